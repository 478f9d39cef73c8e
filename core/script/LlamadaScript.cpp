#include "core/script/LlamadaScript.h"

#include <QScriptContext>
#include <QScriptEngine>
#include <QVariant>

ZCDato DatoDeScript(const QVariant& valor)
{
    if (valor.userType() == QMetaType::Double)
        return NumeroDeScript(valor.toDouble());
    return valor.isValid() ? ZCDato(valor) : ZCDato(QString());
}

void InterrumpeScript(const QScriptable& objeto)
{
    // The engine looks at the mark in loops only. The error ends the rest, unless the script catches it.
    objeto.engine()->abortEvaluation();
    objeto.context()->throwError(QString());
}
