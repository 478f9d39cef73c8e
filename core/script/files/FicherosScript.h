#pragma once

#include "core/process/ZCProcesador.h"

#include <QScriptContext>
#include <QScriptEngine>

// What scripts do with files and folders of the computer. The run must be allowed to touch them; what it has changed
// there is noted, so that it does not do it twice unasked.

inline bool PuedeTocar(const QString& ruta) { return ZCProcesador::PuedeSalirHilo(ruta); }
/// Whether it may hear that there is such a file. A client tells so formulas that stand in records, too, as it does in
/// the own language.
bool PuedeSaberDe(const QString& ruta);
/// Answers whether it has been done.
inline bool AnotaSi(bool hecho)
{
    if (hecho)
        ZCProcesador::AnotaHecho();
    return hecho;
}

/// False when the target exists. A copy that found no room on the disk is taken away again.
bool CopiaFicheroScript(const QString& origen, const QString& destino);

/// What `new` does for a class that is made with a path.
template<class T>
QScriptValue NuevoConRuta(QScriptContext* contexto, QScriptEngine* motor)
{
    const QString ruta = contexto->argumentCount() ? contexto->argument(0).toString() : QString();
    return motor->newQObject(new T(ruta), QScriptEngine::ScriptOwnership);
}
