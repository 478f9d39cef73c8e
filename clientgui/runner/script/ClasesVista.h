#pragma once

#include <QMetaType>
#include <QObject>

class QScriptEngine;
class ZCPVControl;

/// What scripts on the GUI thread know besides the run: theMainWindow, and classes by name, for their enumerations.
/// `vista`: where the script runs.
void PublicaClasesVista(QScriptEngine&, ZCPVControl* vista = nullptr);

void AnotaClaseVista(const char* nombre, const QMetaObject& clase);

/// A class of windows that scripts know: a static object in the source of the class. They hand its objects to the
/// functions of others; without a name that is all.
template<class T>
class RegistraClaseVista
{
public:
    explicit RegistraClaseVista(const char* nombre = nullptr)
    {
        qRegisterMetaType<T*>();
        if (nombre)
            AnotaClaseVista(nombre, T::staticMetaObject);
    }
};

/// Several at once, which scripts call as they are called here.
template<class... T>
class RegistraClasesVista
{
public:
    RegistraClasesVista() { (RegistraClaseVista<T>(T::staticMetaObject.className()), ...); }
};
/// As mere types.
template<class... T>
class RegistraTiposVista
{
public:
    RegistraTiposVista() { (RegistraClaseVista<T>(), ...); }
};
