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

ZCDato ResultadoDeScript(const QScriptValue& valor)
{
    if (valor.isBool())
        return ZCDato(valor.toBool());
    if (valor.isNumber())
        return ZCDato(NumeroDeScript(valor.toNumber()));
    if (valor.isDate())
        return ZCDato(valor.toDateTime());
    if (valor.isString())
        return ZCDato(valor.toString());
    if (valor.isVariant()) // a time
        return DatoDeScript(valor.toVariant());
    return ZCDato();
}

void InterrumpeScript(const QScriptable& objeto)
{
    // The engine looks at the mark in loops only. The error ends the rest, unless the script catches it.
    objeto.engine()->abortEvaluation();
    objeto.context()->throwError(QString());
}
