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

/// An object for scripts that others own: scripts see what its class declares, cannot delete it, and get the same value
/// for the same object.
inline QScriptValue ObjetoAjenoScript(QScriptEngine* motor, const QObject* objeto)
{
    return motor->newQObject(const_cast<QObject*>(objeto), QScriptEngine::QtOwnership,
                             QScriptEngine::PreferExistingWrapperObject | QScriptEngine::ExcludeSuperClassContents);
}

/// From now on the slots of an engine's objects return a `T*` in that way. Without this they cannot return one at all.
template<class T>
void RegistraObjetoAjenoScript(QScriptEngine* motor)
{
    qScriptRegisterMetaType<T*>(
        motor, [](QScriptEngine* m, T* const& objeto) { return ObjetoAjenoScript(m, objeto); },
        [](const QScriptValue& valor, T*& objeto) { objeto = qobject_cast<T*>(valor.toQObject()); });
}
