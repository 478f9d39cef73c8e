/*
 * Times of day, moments and durations for formulas. Times are turned into seconds since midnight,
 * reckoned with as whole numbers and turned back, wrapping round at midnight, whereas moments
 * carry a date and move on to the next day. Tramo puts two times or two moments on one scale and
 * serves both MinutesBetween and OverlapMinutes. Durations are decimal minutes, and DurationText
 * and DurationMinutes convert them to and from hours:minutes. Bodies that accept several types
 * look at the type of the value before they choose their way.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/ArgumentosFormula.h"
#include "core/formula/NumerosFormula.h"
#include "core/values/Momento.h"
#include "core/values/ZCDecimalPartes.h"

#include <QRegularExpression>
#include <QTimeZone>

namespace {

constexpr int SegundosDelDia = 24 * 60 * 60;

int Segundos(const QTime& hora) { return QTime(0, 0).secsTo(hora); }
// Expects 0 to 86399; QTime gives an invalid time beyond the day, so callers bring the seconds
// into range first.
QTime HoraDe(int segundos) { return QTime::fromMSecsSinceStartOfDay(segundos * 1000); }

ZCDato Now(const Argumentos&)
{
    // The clock is read once, so date and time belong together; the milliseconds are then taken
    // off.
    const QDateTime ahora = QDateTime::currentDateTime();
    return ahora.addMSecs(-ahora.time().msec());
}

ZCDato Time(const Argumentos& a) { return QTime(a.Entero(0, 0, 23), a.Entero(1, 0, 59), a.Entero(2, 0, 59, 0)); }

/// What has no hour begins with its day.
ZCDato DateTime(const Argumentos& a)
{
    // Only an empty date makes the result empty. HayVacios would not do here, as an empty hour is
    // accepted and means midnight.
    if (a[0].IsEmpty())
        return QDateTime();
    return TiempoResultado(EnElReloj(QDateTime(a.Fecha(0), a[1].IsEmpty() ? QTime(0, 0) : a.Hora(1))));
}

// The test is needed because QTime answers -1 for the parts of an empty time, unlike QDate with
// its 0.
ZCDato Hour(const Argumentos& a) { return a.HayVacios() ? 0 : a.Hora(0).hour(); }
ZCDato Minute(const Argumentos& a) { return a.HayVacios() ? 0 : a.Hora(0).minute(); }
ZCDato Second(const Argumentos& a) { return a.HayVacios() ? 0 : a.Hora(0).second(); }

ZCDato AddTime(const Argumentos& a)
{
    // Taken before the test for empties, as an empty result must still be of the type of the
    // value.
    const bool esHora = a[0].GetTipo() == ZCDato::Hora;
    if (a.HayVacios())
        return esHora ? ZCDato(QTime()) : ZCDato(QDateTime());
    // Fractions are allowed and only the sum is rounded to seconds: 1.5 hours are 5400.
    const ZCDecimal suma = Redondea((a.Numero(1) * 60 + a.Numero(2, 0)) * 60 + a.Numero(3, 0), 0);
    constexpr qint64 Maximos = Q_INT64_C(366) * 10000 * SegundosDelDia;
    // Must come before the conversions to integers below, so that the sum is known to fit.
    if (abs(suma) > Maximos)
        throw SinResultado();
    if (esHora) {
        // The time wraps round: 23:30 plus 1 hour is 88200 seconds, and 1800 remain, 00:30. The
        // remainder keeps its sign, so 00:30 minus 1 hour gives -1800, and a day is added to reach
        // 23:30.
        const int segundos = (Segundos(a.Hora(0)) + (suma % SegundosDelDia).toInt32()) % SegundosDelDia;
        return HoraDe(segundos < 0 ? segundos + SegundosDelDia : segundos);
    }
    return TiempoResultado(a[0].GetTiempo().addSecs(suma.toInt64()));
}

/// Two moments as seconds on one scale; of two times, an earlier second one is on the next day.
struct Tramo
{
    QDateTime desde, hasta;

    Tramo(const Argumentos& a)
    {
        // Both must be times or neither, as a time alone has no place on the scale of a moment.
        const bool sonHoras = a[0].GetTipo() == ZCDato::Hora;
        if (sonHoras != (a[1].GetTipo() == ZCDato::Hora))
            throw ErrorParametro{1};
        desde = sonHoras ? DeHora(a.Hora(0)) : a[0].GetTiempo();
        hasta = sonHoras ? DeHora(a.Hora(1)) : a[1].GetTiempo();
        // From 22:00 to 06:00 is 8 hours. Equal times stay on one day and give a length of 0.
        if (sonHoras && hasta < desde)
            hasta = hasta.addDays(1);
    }
    /// Any day will do, if no clock is put forward on it.
    static QDateTime DeHora(const QTime& hora) { return QDateTime(QDate(2000, 1, 1), hora, Qt::UTC); }
};

ZCDato MinutesBetween(const Argumentos& a)
{
    if (a.HayVacios())
        return 0;
    const Tramo tramo(a);
    // Decimal division keeps the seconds: 90 of them are 1.5 minutes. Between moments the result
    // is negative if the second is earlier.
    return ZCDecimal(tramo.desde.secsTo(tramo.hasta)) / 60;
}

ZCDato OverlapMinutes(const Argumentos& a)
{
    constexpr int MaximosDias = 366;
    if (a.HayVacios())
        return 0;
    const Tramo turno(a);
    // The loop below takes one turn for each day of the shift, so its length is limited.
    if (turno.desde.daysTo(turno.hasta) > MaximosDias)
        throw ErrorParametro{1};
    const QTime desde = a.Hora(2), hasta = a.Hora(3);
    qint64 segundos = 0;
    // The band that began the day before may still go on.
    for (QDate dia = turno.desde.date().addDays(-1); dia <= turno.hasta.date(); dia = dia.addDays(1)) {
        // The band is built on the same kind of clock as the shift, UTC for plain times, so that
        // both can be compared.
        const Qt::TimeSpec reloj = turno.desde.timeSpec();
        // The overlap runs from the later start to the earlier end. For a shift from 20:00 to
        // 02:00 and a band from 22:00 to 06:00 that is 22:00 to 02:00, 240 minutes.
        const QDateTime inicio = qMax(EnElReloj(QDateTime(dia, desde, reloj)), turno.desde);
        // A band that ends earlier than it begins ends on the next day; the comparison adds that
        // day as 1.
        const QDateTime fin = qMin(EnElReloj(QDateTime(dia.addDays(hasta < desde), hasta, reloj)), turno.hasta);
        // A band that misses the shift gives a negative length, which must not reduce the sum.
        segundos += qMax<qint64>(0, inicio.secsTo(fin));
    }
    return ZCDecimal(segundos) / 60;
}

ZCDato RoundTime(const Argumentos& a)
{
    const ZCDecimal multiplo = a.Numero(1) * 60;
    // The step must be whole seconds, from 1 to a full day: 0.25 minutes are 15 seconds and pass.
    // This is checked even when the value is empty.
    if (multiplo < 1 || multiplo > SegundosDelDia || !EsEntero(multiplo))
        throw ErrorParametro{1};
    // A plain date has no time to round and is returned unchanged, as is an empty value.
    if (a.HayVacios() || a[0].GetTipo() == ZCDato::Fecha)
        return a[0];
    const int paso = multiplo.toInt32();
    const int segundos = Segundos(a[0].GetHora());
    // Rounds to the nearest multiple in whole numbers, halves upwards. With a step of 900,
    // 08:07:30 is 29250, and 59400 / 1800 = 33 steps give 08:15; one second less gives 32 steps,
    // 08:00.
    const int redondeados = (2 * segundos + paso) / (2 * paso) * paso;
    // 23:55 to the quarter rounds up to 86400, which as a time must become 00:00. A moment is
    // moved by the difference instead and so reaches the next day.
    if (a[0].GetTipo() == ZCDato::Hora)
        return HoraDe(redondeados % SegundosDelDia);
    return TiempoResultado(a.Tiempo(0).addSecs(redondeados - segundos));
}

ZCDato DurationText(const Argumentos& a)
{
    const ZCDecimal total = Redondea(a.Numero(0), 0);
    const ZCDecimal minutos = abs(total % 60);
    // An amount without a finite remainder has no hours and minutes to show.
    if (!ZCDecimalPartes::EsFinito(minutos))
        throw SinResultado();
    // The minutes are subtracted first so that the hours divide exactly: 90 gives 30 and 60 / 60,
    // "1:30", and 5 gives "0:05".
    const QString texto = TextoPlano((abs(total) - minutos) / 60) + QLatin1Char(':') +
                          TextoPlano(minutos).rightJustified(2, QLatin1Char('0'));
    // The sign is put in front at the end, because the hours of -30 are 0 and would lose it:
    // "-0:30".
    return total < 0 ? QLatin1Char('-') + texto : texto;
}

ZCDato DurationMinutes(const Argumentos& a)
{
    // Hours may have any number of digits, minutes and seconds two up to 59, and the seconds may
    // be missing. \A and \z make the whole text count. Being static, the expression is built once.
    static const QRegularExpression forma(QStringLiteral("\\A(-?)([0-9]+):([0-5][0-9])(?::([0-5][0-9]))?\\z"));
    if (a.Texto(0).isEmpty())
        return 0;
    const QRegularExpressionMatch partes = forma.match(a.Texto(0));
    if (!partes.hasMatch())
        throw ErrorParametro{0};
    // Read as a decimal because the digits of the hours are not limited and might not fit an int.
    ZCDecimal horas;
    horas.setFromString(partes.captured(2));
    // A missing group is an empty text and counts as 0. "1:30:30" gives 60 + 30 + 0.5 = 90.5.
    const ZCDecimal minutos = horas * 60 + partes.captured(3).toInt() + ZCDecimal(partes.captured(4).toInt()) / 60;
    // The sign is looked up in the text, since in "-0:30" the hours cannot carry it.
    return partes.capturedLength(1) ? -minutos : minutos;
}

ZCDato ChangeZone(const Argumentos& a)
{
    const auto zona = [&a](int i) {
        // An empty name means the zone of the system, so the result may differ between computers.
        const QTimeZone z = a.Texto(i).isEmpty() ? QTimeZone::systemTimeZone() : QTimeZone(a.Texto(i).toLatin1());
        if (!z.isValid())
            throw ErrorParametro{i};
        return z;
    };
    // Both zones are resolved before the test for empties, so a wrong name is reported even if the
    // moment is empty.
    const QTimeZone origen = zona(1), destino = zona(2);
    if (a.HayVacios())
        return QDateTime();
    // Only the date and time shown are taken and read as a clock in the zone of origin.
    const QDateTime otro = QDateTime(a.Tiempo(0).date(), a.Tiempo(0).time(), origen).toTimeZone(destino);
    // The result keeps the reading of the clock at the destination and drops the zone: 12:00 in
    // UTC becomes 13:00 for Europe/Madrid in January.
    return TiempoResultado(QDateTime(otro.date(), otro.time()));
}

} // namespace

// The letter i stands for arguments that may be a time or a moment, h for a time and m for a
// moment. changeZone is Impura because of the system zone, now because of the clock.
static const FuncionFormula filasHoras[] = {
    {"now", 0, ":m", Impura, Cuerpo<Now>, "", QT_TRANSLATE_NOOP("ZCCalculador", "Fecha y hora actuales")},
    {"time", 2, "nnn:h", Pura, Cuerpo<Time>, QT_TRANSLATE_NOOP("ZCCalculador", "hora, minuto, segundo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Hora a partir de horas, minutos y segundos")},
    {"dateTime", 2, "dh:m", Pura, Cuerpo<DateTime>, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, hora"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Une fecha y hora")},
    {"hour", 1, "h:n", Pura, Cuerpo<Hour>, QT_TRANSLATE_NOOP("ZCCalculador", "hora"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Horas, de 0 a 23")},
    {"minute", 1, "h:n", Pura, Cuerpo<Minute>, QT_TRANSLATE_NOOP("ZCCalculador", "hora"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Minutos, de 0 a 59")},
    {"second", 1, "h:n", Pura, Cuerpo<Second>, QT_TRANSLATE_NOOP("ZCCalculador", "hora"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Segundos, de 0 a 59")},
    {"addTime", 2, "innn:i", Pura, Cuerpo<AddTime>,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor, horas, minutos, segundos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Suma horas, minutos y segundos")},
    {"minutesBetween", 2, "ii:n", Pura, Cuerpo<MinutesBetween>, QT_TRANSLATE_NOOP("ZCCalculador", "desde, hasta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Minutos entre dos horas")},
    {"overlapMinutes", 4, "iihh:n", Pura, Cuerpo<OverlapMinutes>,
     QT_TRANSLATE_NOOP("ZCCalculador", "entrada, salida, desde, hasta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Minutos de un turno en una franja: nocturnidad")},
    {"roundTime", 2, "in:i", Pura, Cuerpo<RoundTime>, QT_TRANSLATE_NOOP("ZCCalculador", "valor, minutos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondea la hora: fichajes")},
    {"durationText", 1, "n:t", Pura, Cuerpo<DurationText>, QT_TRANSLATE_NOOP("ZCCalculador", "minutos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Minutos como horas:minutos")},
    {"durationMinutes", 1, "t:n", Pura, Cuerpo<DurationMinutes>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Horas:minutos en minutos")},
    {"changeZone", 3, "mtt:m", Impura, Cuerpo<ChangeZone>, QT_TRANSLATE_NOOP("ZCCalculador", "valor, deZona, aZona"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cambia de zona horaria")},
};

// Hands the rows over under the heading shown to the user; extern gives this const a name other
// files can link to.
extern const CarpetaFunciones FuncionesHoras = {QT_TRANSLATE_NOOP("ZCCalculador", "Horas y duraciones"), filasHoras};
