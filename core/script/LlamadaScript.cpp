#include "core/script/LlamadaScript.h"

#include <QScriptContext>
#include <QScriptEngine>

void InterrumpeScript(const QScriptable& objeto)
{
    // The engine looks at the mark in loops only. The error ends the rest, unless the script catches it.
    objeto.engine()->abortEvaluation();
    objeto.context()->throwError(QString());
}
