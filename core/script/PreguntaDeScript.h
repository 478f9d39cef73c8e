#pragma once

#include "core/process/CursorNormal.h"
#include "core/script/ZCZintraRootObjectForScript.h"

#include <QScriptEngine>

#include <optional>

/// Has a script ask the user something, in the midst of the run to which it belongs. Pages in QML have no engine.
template<class F>
auto PreguntaDeScript(const QScriptEngine* motor, F f) -> decltype(f())
{
    const auto* raiz = motor ? qobject_cast<const ZCZintraRootObjectForScript*>(
                                   motor->globalObject().property(QStringLiteral("theRoot")).toQObject())
                             : nullptr;
    std::optional<EnDialogo> enDialogo;
    if (raiz && raiz->GetProcesador())
        enDialogo.emplace(*raiz->GetProcesador());
    return f();
}
