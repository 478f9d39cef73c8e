/*
 * Converts numbers, moments and days between scripts and the program's values. Script and
 * QDateTime can disagree on the summer time of a year, so moments are shifted to show the same
 * clock time on both sides. PublicaMomentos and PublicaDias install these conversions in an
 * engine; the latter also marks days, and ResultadoDeScript reads that mark when a script ends.
 */
#include "core/script/LlamadaScript.h"

#include "core/script/ScriptEnMarcha.h"

#include <QDateTime>
#include <QScriptContext>
#include <QScriptEngine>
#include <QVariant>

namespace {

/// Scripts count summer time by today's rules in all years, QDateTime by those of each year.
int SegundosDesdeUtc(const QScriptValue& fecha)
{
    // Scripts give minutes from local time to UTC, hence the sign: -120 becomes 7200 seconds, two
    // hours ahead.
    return -60 * fecha.property(QStringLiteral("getTimezoneOffset")).call(fecha).toInt32();
}

void DiaDeFecha(const QScriptValue& fecha, QDate& dia) { dia = MomentoDeScript(fecha).date(); }

} // namespace

QScriptValue MomentoParaScript(QScriptEngine* motor, const QDateTime& momento)
{
    const QScriptValue fecha = motor->newDate(momento);
    const int segundos = momento.isValid() ? SegundosDesdeUtc(fecha) : 0;
    // If the clock is one hour ahead of UTC but the script assumes two, 12:00 would show as 13:00.
    // The difference is -3600, and the moment moved by it shows 12:00.
    const int faltan = momento.isValid() ? momento.toLocalTime().offsetFromUtc() - segundos : 0;
    if (!faltan)
        return fecha;
    const QScriptValue vista = motor->newDate(momento.addSecs(faltan));
    // The shift can cross the script's own change of hour; then the clock would be wrong again,
    // and the unmoved date is kept.
    return SegundosDesdeUtc(vista) == segundos ? vista : fecha; // that day lacks the hour
}

QDateTime MomentoDeScript(const QScriptValue& fecha)
{
    const QDateTime momento = fecha.toDateTime();
    const int segundos = momento.isValid() ? SegundosDesdeUtc(fecha) : 0;
    if (!momento.isValid() || segundos == momento.offsetFromUtc())
        return momento;
    // Undoes that shift: 10:00 UTC plus the script's two hours reads 12:00, which is then taken as
    // local time by the rules of that year.
    const QDateTime visto = momento.toUTC().addSecs(segundos), suyo(visto.date(), visto.time());
    return suyo.isValid() ? suyo : QDateTime(visto.date(), visto.time().addSecs(3600)); // that day lacks the hour
}

ZCDato DatoDeScript(const QVariant& valor)
{
    if (valor.userType() == QMetaType::Double)
        return NumeroDeScript(valor.toDouble());
    // The script's idea of the offset can only be asked through an engine, so with no script
    // running the moment is taken as it is.
    if (const auto* script = valor.userType() == QMetaType::QDateTime ? ScriptEnMarcha::Este() : nullptr)
        return ZCDato(MomentoDeScript(script->motor.newDate(valor.toDateTime())));
    return valor.isValid() ? ZCDato(valor) : ZCDato(QString());
}

void PublicaMomentos(QScriptEngine& motor)
{
    qScriptRegisterMetaType<QDateTime>(&motor, MomentoParaScript, [](const QScriptValue& fecha, QDateTime& momento) {
        momento = MomentoDeScript(fecha);
    });
    // A day travels as its first moment, and on the way back only the date is read.
    qScriptRegisterMetaType<QDate>(
        &motor, [](QScriptEngine* m, const QDate& dia) { return MomentoParaScript(m, dia.startOfDay()); }, DiaDeFecha);
}

void PublicaDias(QScriptEngine& motor)
{
    // Comes first, because the registration of QDate below replaces the one made in there.
    PublicaMomentos(motor);
    qScriptRegisterMetaType<QDate>(
        &motor,
        [](QScriptEngine* m, const QDate& dia) {
            QScriptValue fecha = MomentoParaScript(m, dia.startOfDay());
            // The mark sits on this one object; a new Date that the script makes from it has none.
            fecha.setData(true);
            return fecha;
        },
        DiaDeFecha);
}

ZCDato ResultadoDeScript(const QScriptValue& valor)
{
    if (valor.isBool())
        return ZCDato(valor.toBool());
    if (valor.isNumber())
        return ZCDato(NumeroDeScript(valor.toNumber()));
    if (valor.isDate()) {
        const QDateTime momento = MomentoDeScript(valor);
        // A script may have changed the marked object. After setHours(9) it is no longer the start
        // of a day and becomes a date-time, while moving it to another day keeps it a day.
        const bool esDia = valor.data().toBool() && (!momento.isValid() || momento == momento.date().startOfDay());
        return esDia ? ZCDato(momento.date()) : ZCDato(momento);
    }
    if (valor.isString())
        return ZCDato(valor.toString());
    if (valor.isVariant()) // a time
        return DatoDeScript(valor.toVariant());
    return ZCDato();
}

void InterrumpeScript(QScriptEngine& motor)
{
    // The engine looks at the mark in loops only. The error ends the rest, unless the script catches it.
    motor.abortEvaluation();
    motor.currentContext()->throwError(QString());
}
