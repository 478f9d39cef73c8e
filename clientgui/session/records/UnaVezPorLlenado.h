#pragma once

#include "core/values/ZCDato.h"

#include <QHash>
#include <QSet>

/// While it lives, its thread asks the server once for what no cache holds: the value of a global variable, and whether
/// the link that leads nowhere still does. What is filled in one go shows one moment. Those inside another one share
/// its memory.
class UnaVezPorLlenado
{
public:
    UnaVezPorLlenado();
    UnaVezPorLlenado(const UnaVezPorLlenado&) = delete;
    UnaVezPorLlenado& operator=(const UnaVezPorLlenado&) = delete;
    ~UnaVezPorLlenado();

    struct Memoria
    {
        QHash<QString, ZCDato> variables;
        QSet<QByteArray> sinFicha; ///< keys that no record has
    };
    /// Null when nothing is being filled.
    static Memoria* Get();

private:
    Memoria m_memoria;
};
