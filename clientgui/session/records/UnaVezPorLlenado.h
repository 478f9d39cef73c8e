#pragma once

#include "core/values/ZCDato.h"

#include <QHash>
#include <QSet>

/// While it lives, its thread asks the server once for what no cache holds: the value of a global variable, and whether
/// the link that leads nowhere still does. What is filled in one go shows one moment. Those inside another one share
/// its memory; what happens meanwhile while events are let through is other work, and does not.
class UnaVezPorLlenado
{
public:
    struct Memoria
    {
        QHash<QString, ZCDato> variables;
        QSet<QByteArray> sinFicha; ///< keys that no record has
    };

    UnaVezPorLlenado();
    /// With a memory that outlives it.
    explicit UnaVezPorLlenado(Memoria&);
    UnaVezPorLlenado(const UnaVezPorLlenado&) = delete;
    UnaVezPorLlenado& operator=(const UnaVezPorLlenado&) = delete;
    ~UnaVezPorLlenado();

    /// Null when nothing is being filled.
    static Memoria* Get();
    /// What is being filled writes one, and goes on with what is there.
    static void OlvidaVariables();

private:
    struct EnUso
    {
        Memoria* memoria = nullptr;
        int nivel = 0; ///< of the loop of events
    };
    static thread_local EnUso enUso;

    Memoria m_memoria;
    const EnUso m_antes;
};
