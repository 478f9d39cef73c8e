#include "core/script/LlamadaScript.h"

#include <QDateTime>
#include <QScriptContext>
#include <QScriptEngine>
#include <QVariant>

ZCDato DatoDeScript(const QVariant& valor)
{
    if (valor.userType() == QMetaType::Double)
        return NumeroDeScript(valor.toDouble());
    return valor.isValid() ? ZCDato(valor) : ZCDato(QString());
}

void PublicaDias(QScriptEngine& motor)
{
    qScriptRegisterMetaType<QDate>(
        &motor,
        [](QScriptEngine* m, const QDate& dia) {
            QScriptValue fecha = m->newDate(QDateTime(dia));
            fecha.setData(true);
            return fecha;
        },
        [](const QScriptValue& fecha, QDate& dia) { dia = fecha.toDateTime().date(); });
}

ZCDato ResultadoDeScript(const QScriptValue& valor)
{
    if (valor.isBool())
        return ZCDato(valor.toBool());
    if (valor.isNumber())
        return ZCDato(NumeroDeScript(valor.toNumber()));
    if (valor.isDate()) {
        const QDateTime momento = valor.toDateTime();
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
