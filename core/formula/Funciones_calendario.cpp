/*
 * Bodies of the formula functions that reckon with dates: days of work, Easter, anniversaries,
 * payment days, common days and months of 30 days. Those about days of work build a Calendario
 * from a list of holidays and the rest days that follow it, and then ask it to test, count or
 * advance. They build it before looking for empty dates, so a wrong list is an error even when
 * there is no date to work on. The others reckon directly on QDate.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/ArgumentosFormula.h"

#include <algorithm>
#include <vector>

namespace {

constexpr int UltimoAno = 9999;

/// Which days are worked: not the rest days of the week, not the holidays of a list (2026-04-03 for one day, 01-06 for
/// every year).
class Calendario
{
public:
    /// `i` is the place of the list; the rest days follow it.
    Calendario(const Argumentos& a, int i)
    {
        // Days go from 1, Monday, to 7, Sunday, as in QDate::dayOfWeek; Saturday and Sunday rest
        // by default.
        for (const QChar c : a.Texto(i + 1, "67")) {
            const int dia = c.unicode() - '0';
            if (dia < 1 || dia > 7)
                throw ErrorParametro{i + 1};
            m_descanso[dia] = true;
        }
        // Counted from the marks and not from the text, so "667" still leaves 5 days of work.
        for (int dia = 1; dia <= 7; ++dia)
            m_porSemana += !m_descanso[dia];

        for (const QString& texto : a.Elementos(i)) {
            QDate fecha;
            if (texto.isEmpty())
                continue;
            // 2000 has a 29 February.
            if (texto.size() == 5 && LeeFecha(QLatin1String("2000-") + texto, fecha))
                m_anuales.push_back({fecha.month(), fecha.day()});
            else if (LeeFecha(texto, fecha))
                m_fijos.push_back(fecha);
            else
                throw ErrorParametro{i};
        }
        Ordena(m_anuales);
        Ordena(m_fijos);
        // Laborables takes away both lists, so a day in the two of them would be taken away twice.
        m_fijos.erase(std::remove_if(m_fijos.begin(), m_fijos.end(), [this](const QDate& f) { return EsAnual(f); }),
                      m_fijos.end());
    }

    bool EsLaborable(const QDate& fecha) const
    {
        return !m_descanso[fecha.dayOfWeek()] && !EsAnual(fecha) &&
               !std::binary_search(m_fijos.begin(), m_fijos.end(), fecha);
    }

    /// Both ends counted: whole weeks and the days that are over, less the holidays that fall on a day of work.
    qint64 Laborables(const QDate& desde, const QDate& hasta) const
    {
        const qint64 dias = desde.daysTo(hasta) + 1;
        if (dias <= 0)
            return 0;
        qint64 n = dias / 7 * m_porSemana;
        // Past whole weeks, the days left fall on the same weekdays as the first ones from
        // `desde`. Taking 1 away and adding it back makes Monday follow Sunday.
        for (int i = 0; i < dias % 7; ++i)
            n += !m_descanso[(desde.dayOfWeek() - 1 + i) % 7 + 1];
        const auto quita = [&](const QDate& festivo) {
            // A 29 February is not valid in common years, and a holiday on a rest day was not
            // counted in the first place.
            n -= festivo.isValid() && festivo >= desde && festivo <= hasta && !m_descanso[festivo.dayOfWeek()];
        };
        for (int ano = desde.year(); ano <= hasta.year() && !m_anuales.empty(); ++ano) {
            for (const MesYDia& dia : m_anuales)
                quita(QDate(ano, dia.first, dia.second));
        }
        for (auto f = std::lower_bound(m_fijos.begin(), m_fijos.end(), desde); f != m_fijos.end() && *f <= hasta; ++f)
            quita(*f);
        return n;
    }

    /// The nth day of work behind a date, or before it when n is negative.
    QDate Suma(QDate fecha, int n) const
    {
        constexpr std::size_t DiasDelAno = 366;
        const int paso = n < 0 ? -1 : 1;
        // With no day of work in the week, or with the 366 days of the year as holidays, the
        // search would have no end. Throwing first also avoids dividing by a week of 0 days.
        const bool nunca = m_porSemana == 0 || m_anuales.size() == DiasDelAno;
        qint64 faltan = qAbs(n);
        while (faltan > 0) {
            if (nunca || fecha.year() > UltimoAno || fecha.year() < 1)
                throw SinResultado();
            // As many weeks as can be passed without passing the day that is sought.
            if (const qint64 semanas = qMin<qint64>(faltan / m_porSemana, 53 * UltimoAno); semanas > 0) {
                // A week holds at most m_porSemana days of work, so this jump uses up no more than
                // `faltan`.
                const QDate lejos = fecha.addDays(paso * 7 * semanas);
                // The day of departure is left out and the day of arrival counted, in both
                // directions.
                faltan -= paso > 0 ? Laborables(fecha.addDays(1), lejos) : Laborables(lejos, fecha.addDays(-1));
                fecha = lejos;
            } else {
                fecha = fecha.addDays(paso);
                faltan -= EsLaborable(fecha);
            }
        }
        // Whole weeks may end on days of rest.
        while (n != 0 && !EsLaborable(fecha))
            fecha = fecha.addDays(-paso);
        // From a Saturday, 5 days of work jump to the next Saturday and step back to Friday, the
        // last day counted.
        return fecha;
    }

private:
    using MesYDia = std::pair<int, int>;

    // The binary searches need the order. Repeated days must go, or Laborables would take them
    // away twice and the size of m_anuales could reach 366 with days still free.
    template<class T>
    static void Ordena(std::vector<T>& dias)
    {
        std::sort(dias.begin(), dias.end());
        dias.erase(std::unique(dias.begin(), dias.end()), dias.end());
    }
    bool EsAnual(const QDate& fecha) const
    {
        return std::binary_search(m_anuales.begin(), m_anuales.end(), MesYDia(fecha.month(), fecha.day()));
    }

    // Indexed by day of the week, 1 to 7; place 0 is not used.
    bool m_descanso[8] = {};
    // Days of work in a week before holidays, 0 to 7.
    int m_porSemana = 0;
    std::vector<MesYDia> m_anuales;
    std::vector<QDate> m_fijos; ///< none that is in the other list
};

ZCDato IsWorkday(const Argumentos& a)
{
    const Calendario calendario(a, 1);
    return !a[0].IsEmpty() && calendario.EsLaborable(a.Fecha(0));
}

ZCDato Workdays(const Argumentos& a)
{
    const Calendario calendario(a, 2);
    if (a[0].IsEmpty() || a[1].IsEmpty())
        return 0;
    const QDate desde = a.Fecha(0), hasta = a.Fecha(1);
    // Dates in reverse order give the same count with a minus sign; a single day of work counts as
    // 1.
    return desde <= hasta ? calendario.Laborables(desde, hasta) : -calendario.Laborables(hasta, desde);
}

ZCDato AddWorkdays(const Argumentos& a)
{
    const Calendario calendario(a, 2);
    return a[0].IsEmpty() ? QDate() : FechaResultado(calendario.Suma(a.Fecha(0), a.Cuenta(1)));
}

ZCDato NextWorkday(const Argumentos& a)
{
    const Calendario calendario(a, 1);
    // Starting the day before makes the date itself the first candidate.
    return a[0].IsEmpty() ? QDate() : FechaResultado(calendario.Suma(a.Fecha(0).addDays(-1), 1));
}

// For 2026, `siglo` is 20 and `aureo` 12, which gives 252 and a remainder of 12: full moon on
// Thursday 2 April and Easter on 5 April.
ZCDato Easter(const Argumentos& a)
{
    constexpr int PrimerAnoGregoriano = 1583;
    const int ano = a.Entero(0, PrimerAnoGregoriano, UltimoAno);
    const int siglo = ano / 100;
    const int aureo = ano % 19;
    // The age of the moon, then the days from 21 March to the Sunday behind the full moon.
    const int sinCorregir = (siglo - siglo / 4 - (8 * siglo + 13) / 25 + 19 * aureo + 15) % 30;
    // The two highest ages drop by one day, 29 to 28 and, late in the cycle of 19 years, 28 to 27.
    const int luna = sinCorregir - (sinCorregir == 29 || (sinCorregir == 28 && aureo > 10));
    const QDate llena = QDate(ano, 3, 21).addDays(luna);
    // A full moon on a Sunday moves on a whole week, since 7 % 7 is 0.
    return llena.addDays(7 - llena.dayOfWeek() % 7);
}

ZCDato NextAnniversary(const Argumentos& a)
{
    if (a.HayVacios())
        return QDate();
    const QDate fecha = a.Fecha(0), desde = a.Hay(1) ? a.Fecha(1) : QDate::currentDate();
    // At least one year, so the date is not its own anniversary.
    const int anos = qMax(1, desde.year() - fecha.year());
    // Years are added to the first date and not to the last result, so a 29 February that falls
    // back to the 28th returns in leap years.
    const QDate este = fecha.addYears(anos);
    return FechaResultado(este < desde ? fecha.addYears(anos + 1) : este);
}

ZCDato DueDate(const Argumentos& a)
{
    std::vector<int> diasPago;
    for (const ZCDecimal& dia : a.Numeros(2)) {
        diasPago.push_back(dia.toInt32());
        // Comparing with the integer rejects fractions such as 15.5.
        if (dia != ZCDecimal(diasPago.back()) || dia < 1 || dia > 31)
            throw ErrorParametro{2};
    }
    if (a[0].IsEmpty())
        return QDate();
    const QDate fecha = a.Fecha(0).addDays(a.Cuenta(1));
    if (diasPago.empty())
        return FechaResultado(fecha);
    QDate vencimiento;
    // Two months are enough: when the payment days of this month have passed, those of the next
    // are still ahead.
    for (int mes = 0; mes < 2; ++mes) {
        const QDate primero = QDate(fecha.year(), fecha.month(), 1).addMonths(mes);
        for (const int dia : diasPago) {
            // A day beyond the end of the month becomes its last one. A due date of 2026-02-19
            // with days 5 and 31 is paid on 2026-02-28.
            const QDate pago = primero.addDays(qMin(dia, primero.daysInMonth()) - 1);
            if (pago >= fecha && (!vencimiento.isValid() || pago < vencimiento))
                vencimiento = pago;
        }
    }
    return FechaResultado(vencimiento);
}

ZCDato OverlapDays(const Argumentos& a)
{
    if (a.HayVacios())
        return 0;
    // From the later beginning to the earlier end, both counted; periods that are apart give a
    // negative number, raised to 0.
    const QDate desde = qMax(a.Fecha(0), a.Fecha(2)), hasta = qMin(a.Fecha(1), a.Fecha(3));
    return qMax<qint64>(0, desde.daysTo(hasta) + 1);
}

ZCDato CommercialDays(const Argumentos& a)
{
    if (a.HayVacios())
        return 0;
    // Day 31 counts as 30, but the end of February is not stretched: from 28 February to 1 March
    // there are 3 days.
    const auto dias = [](const QDate& f) { return (f.year() * 12 + f.month()) * 30 + qMin(f.day(), 30); };
    return dias(a.Fecha(1)) - dias(a.Fecha(0));
}

} // namespace

// NextAnniversary is marked Impura because its result can depend on the current date; the other
// bodies depend on their arguments alone.
static const FuncionFormula filasCalendario[] = {
    {"isWorkday", 1, "dlt:n", Pura, Cuerpo<IsWorkday>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, festivos, descanso"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es día laborable")},
    {"workdays", 2, "ddlt:n", Pura, Cuerpo<Workdays>,
     QT_TRANSLATE_NOOP("ZCCalculador", "desde, hasta, festivos, descanso"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Días laborables entre dos fechas")},
    {"addWorkdays", 2, "dnlt:d", Pura, Cuerpo<AddWorkdays>,
     QT_TRANSLATE_NOOP("ZCCalculador", "fecha, días, festivos, descanso"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Suma días laborables")},
    {"nextWorkday", 1, "dlt:d", Pura, Cuerpo<NextWorkday>,
     QT_TRANSLATE_NOOP("ZCCalculador", "fecha, festivos, descanso"),
     QT_TRANSLATE_NOOP("ZCCalculador", "La fecha o, si no es laborable, el siguiente que lo sea")},
    {"easter", 1, "n:d", Pura, Cuerpo<Easter>, QT_TRANSLATE_NOOP("ZCCalculador", "año"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Domingo de Pascua")},
    {"nextAnniversary", 1, "dd:d", Impura, Cuerpo<NextAnniversary>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, desde"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Próximo aniversario o cumpleaños")},
    {"dueDate", 2, "dnl:d", Pura, Cuerpo<DueDate>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, días, díasPago"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Vencimiento con días fijos de pago")},
    {"overlapDays", 4, "dddd:n", Pura, Cuerpo<OverlapDays>,
     QT_TRANSLATE_NOOP("ZCCalculador", "desde1, hasta1, desde2, hasta2"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Días comunes a dos periodos")},
    {"commercialDays", 2, "dd:n", Pura, Cuerpo<CommercialDays>, QT_TRANSLATE_NOOP("ZCCalculador", "desde, hasta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Días con meses de 30 (año de 360)")},
};

extern const CarpetaFunciones FuncionesCalendario = {QT_TRANSLATE_NOOP("ZCCalculador", "Calendario y plazos"),
                                                     filasCalendario};
