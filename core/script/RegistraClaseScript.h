#pragma once

#include <QScriptEngine>

/// What `new` does for a class that needs nothing.
template<class T>
QScriptValue NuevoDeScript(QScriptContext*, QScriptEngine* motor)
{
    return motor->newQObject(new T, QScriptEngine::ScriptOwnership);
}

/// Offers a class to the scripts of an engine. What they make with `new` belongs to the engine.
template<class T>
void RegistraClaseScript(QScriptEngine* motor, const char* nombre,
                         QScriptEngine::FunctionSignature nuevo = NuevoDeScript<T>)
{
    qRegisterMetaType<T*>(); // for the arguments of slots
    motor->globalObject().setProperty(QLatin1String(nombre),
                                      motor->newQMetaObject(&T::staticMetaObject, motor->newFunction(nuevo)),
                                      QScriptValue::KeepExistingFlags);
}
