/*
 * Calendar functions for formulas, worked out on the proleptic calendar of QDate. A body reads its
 * arguments by position through Argumentos, where ranges and defaults are passed along, and
 * returns a ZCDato. Empty input gives an empty or zero result, while a wrong argument leaves as an
 * ErrorParametro that carries its index. The table at the end ties a formula name to its body, and
 * MesesEntre is the shared count behind the ages and the months between dates.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/ArgumentosFormula.h"

#include <QCoreApplication>

namespace {

ZCDato Today(const Argumentos&) { return QDate::currentDate(); }

ZCDato Date(const Argumentos& a)
{
    // Year and month come first, because the range of the day is taken from them: 2024 and 2 allow
    // up to 29, 2023 and 2 up to 28.
    const int ano = a.Entero(0, 1, 9999), mes = a.Entero(1, 1, 12);
    return QDate(ano, mes, a.Entero(2, 1, QDate(ano, mes, 1).daysInMonth()));
}

// QDate gives 0 for the parts of an empty date.
ZCDato Year(const Argumentos& a) { return a.Fecha(0).year(); }
ZCDato Month(const Argumentos& a) { return a.Fecha(0).month(); }
ZCDato Day(const Argumentos& a) { return a.Fecha(0).day(); }
ZCDato Weekday(const Argumentos& a) { return a.Fecha(0).dayOfWeek(); }
// The ISO week, so the first days of January may belong to the last week of the year before: 1
// January 2021 gives 53.
ZCDato Week(const Argumentos& a) { return a.Fecha(0).weekNumber(); }

// The year that goes with the number from Week. For 1 January 2021 it is 2020, as that day lies in
// week 53 of 2020.
ZCDato WeekYear(const Argumentos& a)
{
    int ano = 0;
    a.Fecha(0).weekNumber(&ano);
    return a.HayVacios() ? 0 : ano;
}

// Integer division groups the months in threes: 3 gives 5 / 3 = 1, 4 gives 6 / 3 = 2 and 12 gives
// 14 / 3 = 4. An empty date has month 0 and gives 2 / 3 = 0, so no test is needed.
ZCDato Quarter(const Argumentos& a) { return (a.Fecha(0).month() + 2) / 3; }

ZCDato FiscalYear(const Argumentos& a)
{
    const int mes = a.Entero(1, 1, 12);
    // The comparison counts as 1 for a month before the starting one. With a start in 9, 15 March
    // 2024 belongs to 2023 and 1 September 2024 to 2024.
    return a.HayVacios() ? 0 : a.Fecha(0).year() - (a.Fecha(0).month() < mes);
}

ZCDato MonthStart(const Argumentos& a)
{
    if (a.HayVacios())
        return QDate();
    // addMonths falls back to the last day of a shorter month, so the shift always lands in the
    // intended month: 31 January 2024 plus 1 is 29 February, from which the first day is taken.
    const QDate fecha = a.Fecha(0).addMonths(a.Cuenta(1));
    return FechaResultado(QDate(fecha.year(), fecha.month(), 1));
}

ZCDato MonthEnd(const Argumentos& a)
{
    if (a.HayVacios())
        return QDate();
    const QDate fecha = a.Fecha(0).addMonths(a.Cuenta(1));
    // The length is that of the month reached, not of the one left: 30 April plus 1 gives 31 May.
    return FechaResultado(QDate(fecha.year(), fecha.month(), fecha.daysInMonth()));
}

ZCDato WeekDate(const Argumentos& a)
{
    const int ano = a.Entero(0, 1, 9999);
    // 4 January and 28 December always lie in the first and in the last week.
    const int semana = a.Entero(1, 1, QDate(ano, 12, 28).weekNumber());
    const QDate cuatro(ano, 1, 4);
    // Going back from 4 January by its own weekday reaches the Sunday before week 1, from where
    // weeks and days are added. For 2020, week 53, day 5: 4 January is a Saturday, so 364 + 5 - 6
    // = 363 days lead to 1 January 2021. The result may thus lie in a neighbouring year. The day
    // is Monday when left out.
    return FechaResultado(cuatro.addDays(7 * (semana - 1) + a.Entero(2, 1, 7, 1) - cuatro.dayOfWeek()));
}

ZCDato AddMonths(const Argumentos& a)
{
    // The day is cut to the end of a shorter month and not restored later: 31 January 2024 plus 1
    // is 29 February, and one more month from there is 29 March.
    return a.HayVacios() ? QDate() : FechaResultado(a.Fecha(0).addMonths(a.Cuenta(1)));
}

/// The most whole months that lead from one date towards another without passing it.
int MesesEntre(const QDate& desde, const QDate& hasta)
{
    // The difference of the calendar months alone, which ignores the days. It can be at most one
    // month too far from 0, so a single correction below is enough.
    const int meses = (hasta.year() - desde.year()) * 12 + hasta.month() - desde.month();
    // From 15 January to 14 March the difference is 2, but 15 March is past the end, so 1 remains.
    // From 31 January to 28 February 2023 it is 1, because addMonths stops at the 28th.
    if (desde <= hasta)
        return desde.addMonths(meses) > hasta ? meses - 1 : meses;
    // Backwards the count is negative and corrected upwards: from 15 March to 16 January, -2 would
    // reach 15 January, so the answer is -1.
    return desde.addMonths(meses) < hasta ? meses + 1 : meses;
}

ZCDato MonthsBetween(const Argumentos& a) { return a.HayVacios() ? 0 : MesesEntre(a.Fecha(0), a.Fecha(1)); }

// The fallback to today is why age and ageText are marked Impura in the table.
QDate HastaOHoy(const Argumentos& a) { return a.Hay(1) ? a.Fecha(1) : QDate::currentDate(); }

// Division cuts towards 0, so a start less than a year ahead gives 0. Someone born on 29 February
// completes a year on 28 February of a common year.
ZCDato Age(const Argumentos& a) { return a.HayVacios() ? 0 : MesesEntre(a.Fecha(0), HastaOHoy(a)) / 12; }

ZCDato AgeText(const Argumentos& a)
{
    if (a.HayVacios())
        return QString();
    const QDate desde = a.Fecha(0), hasta = HastaOHoy(a);
    // Past this test neither the months nor the days can be negative, which the parts below rely
    // on.
    if (desde > hasta)
        throw ErrorParametro{0};
    const int meses = MesesEntre(desde, hasta);
    // Days are counted from the last whole month reached. From 31 January to 1 March 2023 one
    // month leads to 28 February, and 1 day is left.
    const int dias = int(desde.addMonths(meses).daysTo(hasta));
    // The context must be the one given to QT_TRANSLATE_NOOP, or the translations would not be
    // found.
    const auto traduce = [](const char* texto) { return QCoreApplication::translate("ZCCalculador", texto); };
    QStringList partes;
    // Parts that are 0 are left out, and 1 takes the singular: 14 months and 0 days become "1 año"
    // and "2 meses".
    const auto anade = [&](int n, const char* uno, const char* varios) {
        if (n > 0)
            partes.append(QString::number(n) + QLatin1Char(' ') + traduce(n == 1 ? uno : varios));
    };
    anade(meses / 12, QT_TRANSLATE_NOOP("ZCCalculador", "año"), QT_TRANSLATE_NOOP("ZCCalculador", "años"));
    anade(meses % 12, QT_TRANSLATE_NOOP("ZCCalculador", "mes"), QT_TRANSLATE_NOOP("ZCCalculador", "meses"));
    anade(dias, QT_TRANSLATE_NOOP("ZCCalculador", "día"), QT_TRANSLATE_NOOP("ZCCalculador", "días"));
    // Both dates are the same day, so there was no part to add.
    if (partes.isEmpty())
        return QLatin1String("0 ") + traduce("días");
    // The last part is taken off because it is joined with " y " instead of a comma: "1 año, 2
    // meses y 3 días". A part on its own is returned as it is.
    const QString ultima = partes.takeLast();
    return partes.isEmpty()
               ? ultima
               : partes.join(QLatin1String(", ")) + traduce(QT_TRANSLATE_NOOP("ZCCalculador", " y ")) + ultima;
}

ZCDato FormatDate(const Argumentos& a)
{
    if (a.HayVacios())
        return QString();
    const QLocale& idioma = IdiomaDeFormulas();
    // The type of the value decides how it is read and which format serves when none is given.
    switch (a[0].GetTipo()) {
    case ZCDato::Fecha: return idioma.toString(a.Fecha(0), a.Texto(1, "dd/MM/yyyy"));
    case ZCDato::Hora: return idioma.toString(a.Hora(0), a.Texto(1, "HH:mm"));
    default: return idioma.toString(a.Tiempo(0), a.Texto(1, "dd/MM/yyyy HH:mm"));
    }
}

} // namespace

// A row holds the name, how many arguments are required, their types and after the colon that of
// the result, whether the result depends on the arguments alone, the body, and the texts for the
// user. weekDate asks for 2 of its 3 arguments, so its day may be left out.
static const FuncionFormula filasFechas[] = {
    {"today", 0, ":d", Impura, Cuerpo<Today>, "", QT_TRANSLATE_NOOP("ZCCalculador", "Fecha de hoy")},
    {"date", 3, "nnn:d", Pura, Cuerpo<Date>, QT_TRANSLATE_NOOP("ZCCalculador", "año, mes, día"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Fecha a partir de año, mes y día")},
    {"year", 1, "d:n", Pura, Cuerpo<Year>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Año de una fecha")},
    {"month", 1, "d:n", Pura, Cuerpo<Month>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Mes de una fecha")},
    {"day", 1, "d:n", Pura, Cuerpo<Day>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Día del mes")},
    {"weekday", 1, "d:n", Pura, Cuerpo<Weekday>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Día de la semana: lunes 1, domingo 7")},
    {"week", 1, "d:n", Pura, Cuerpo<Week>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Semana del año (ISO)")},
    {"weekYear", 1, "d:n", Pura, Cuerpo<WeekYear>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Año al que pertenece esa semana")},
    {"quarter", 1, "d:n", Pura, Cuerpo<Quarter>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Trimestre de una fecha")},
    {"fiscalYear", 2, "dn:n", Pura, Cuerpo<FiscalYear>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, mes"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Año en que empezó el ejercicio o curso")},
    {"monthStart", 1, "dn:d", Pura, Cuerpo<MonthStart>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, meses"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Primer día del mes o de otro posterior")},
    {"monthEnd", 1, "dn:d", Pura, Cuerpo<MonthEnd>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, meses"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Último día del mes o de otro posterior")},
    {"weekDate", 2, "nnn:d", Pura, Cuerpo<WeekDate>, QT_TRANSLATE_NOOP("ZCCalculador", "año, semana, día"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Fecha de una semana del año")},
    {"addMonths", 2, "dn:d", Pura, Cuerpo<AddMonths>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, meses"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Suma meses sin pasar del fin de mes")},
    {"monthsBetween", 2, "dd:n", Pura, Cuerpo<MonthsBetween>, QT_TRANSLATE_NOOP("ZCCalculador", "desde, hasta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Meses completos entre dos fechas")},
    {"age", 1, "dd:n", Impura, Cuerpo<Age>, QT_TRANSLATE_NOOP("ZCCalculador", "nacimiento, fecha"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Edad o años completos")},
    {"ageText", 1, "dd:t", Impura, Cuerpo<AgeText>, QT_TRANSLATE_NOOP("ZCCalculador", "nacimiento, fecha"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Edad en años, meses y días")},
    {"formatDate", 1, "it:t", Impura, Cuerpo<FormatDate>, QT_TRANSLATE_NOOP("ZCCalculador", "valor, formato"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Fecha u hora con formato")},
};

// A const at namespace level is private to its file unless declared extern, so the word is needed
// for other files to link to it.
extern const CarpetaFunciones FuncionesFechas = {QT_TRANSLATE_NOOP("ZCCalculador", "Fechas"), filasFechas};
