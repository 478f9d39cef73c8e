#pragma once

#include "core/store/DesdeCaja.h"

#include <QObject>

#include <exception>
#include <memory>
#include <vector>

class QScriptEngine;
class ZCCalculador;

/// The script that a thread is running, for whatever serves the scripts of all threads. One inside another hides it.
class ScriptEnMarcha
{
public:
    /// `aparcada` keeps what has ended it; `caja` is the box in which it is written.
    ScriptEnMarcha(QScriptEngine&, std::exception_ptr& aparcada, const ZCMapCaja* caja,
                   ZCCalculador* calculador = nullptr, bool deRegistro = false);
    ~ScriptEnMarcha();
    ScriptEnMarcha(const ScriptEnMarcha&) = delete;
    ScriptEnMarcha& operator=(const ScriptEnMarcha&) = delete;

    /// Null outside of scripts.
    static ScriptEnMarcha* Este();

    /// Hands an object to the script that nobody else has. It lives as long as the script runs.
    QObject* Presta(std::unique_ptr<QObject>);

    QScriptEngine& motor;
    std::exception_ptr& aparcada;
    ZCCalculador* const calculador; ///< of a formula; null in a process
    const bool deRegistro;          ///< a formula that stands in a record: MotorJavaScript::CalculaDeRegistro

private:
    const DesdeCaja m_desde;
    std::vector<std::unique_ptr<QObject>> m_prestados;
    ScriptEnMarcha* const m_fuera;
};
