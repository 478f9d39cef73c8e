#pragma once

#include <QScriptEngine>

/// Offers a class to the scripts of an engine. What they make with `new` belongs to the engine.
template<class T>
void RegistraClaseScript(QScriptEngine* motor, const char* nombre)
{
    qRegisterMetaType<T*>(); // for the arguments of slots
    const QScriptValue constructor = motor->newFunction(
        [](QScriptContext*, QScriptEngine* m) { return m->newQObject(new T, QScriptEngine::ScriptOwnership); });
    motor->globalObject().setProperty(QLatin1String(nombre), motor->newQMetaObject(&T::staticMetaObject, constructor),
                                      QScriptValue::KeepExistingFlags);
}
