#pragma once

#include <QScriptContext>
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

/// An object for scripts that others own: scripts cannot delete it, and get the same value for the same object. They
/// see only what its own class declares, unless something else is to be hidden.
inline QScriptValue
ObjetoAjenoScript(QScriptEngine* motor, const QObject* objeto,
                  QScriptEngine::QObjectWrapOption oculta = QScriptEngine::ExcludeSuperClassContents)
{
    return motor->newQObject(const_cast<QObject*>(objeto), QScriptEngine::QtOwnership,
                             QScriptEngine::PreferExistingWrapperObject | QScriptEngine::ExcludeDeleteLater | oculta);
}

/// From now on the slots of an engine's objects return a `T*` in that way. Without this they cannot return one at all.
template<class T, QScriptEngine::QObjectWrapOption oculta = QScriptEngine::ExcludeSuperClassContents>
void RegistraObjetoAjenoScript(QScriptEngine* motor)
{
    // The engine's own way back to the pointer tells classes apart, which overloaded slots need.
    qScriptRegisterMetaType<T*>(
        motor, [](QScriptEngine* m, T* const& objeto) { return ObjetoAjenoScript(m, objeto, oculta); }, nullptr);
}

/// The same for an engine that outlives them, as another thread may delete them: it would take the next object at that
/// place for the old one. Their values are equal (==) and not identical.
template<class T>
void RegistraObjetoPasajeroScript(QScriptEngine* motor)
{
    qScriptRegisterMetaType<T*>(
        motor,
        [](QScriptEngine* m, T* const& objeto) {
            return m->newQObject(objeto, QScriptEngine::QtOwnership,
                                 QScriptEngine::ExcludeDeleteLater | QScriptEngine::ExcludeSuperClassContents);
        },
        nullptr);
}

/// The same for objects that belong to the one that returns them: the owner lives as long as a script uses them. Their
/// values are equal (==) and not identical, since the engine would keep a shared one, and with it the owner, for good.
template<class T, QScriptEngine::QObjectWrapOption oculta = QScriptEngine::ExcludeSuperClassContents>
void RegistraObjetoConDuenoScript(QScriptEngine* motor)
{
    qScriptRegisterMetaType<T*>(
        motor,
        [](QScriptEngine* m, T* const& objeto) {
            QScriptValue valor =
                m->newQObject(objeto, QScriptEngine::QtOwnership, QScriptEngine::ExcludeDeleteLater | oculta);
            valor.setData(m->currentContext()->thisObject());
            return valor;
        },
        nullptr);
}
