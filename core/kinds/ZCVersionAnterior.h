#pragma once

#include "core/model/ZCValoresPropiedades.h"

/// How an older version of a kind stored its properties, and how they become those of the version after it: by their
/// place where the types agree, then what `resto` adds. A kind keeps its older versions in a list, from version 0 on.
struct ZCVersionAnterior
{
    using Resto = void (*)(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos);

    /// Properties have only been added since: it stored the first `numero` of today's. Once one of these moves or goes,
    /// the types must be written out.
    constexpr ZCVersionAnterior(int numero, Resto resto = nullptr) : numero(numero), resto(resto) {}
    template<int N>
    constexpr ZCVersionAnterior(const EMITipoDeDato (&tipos)[N], std::nullptr_t = nullptr, Resto resto = nullptr)
        : tipos(tipos), numero(N), resto(resto)
    {
    }
    /// The first `numero` types of a later version.
    constexpr ZCVersionAnterior(const EMITipoDeDato* tipos, int numero, std::nullptr_t = nullptr, Resto resto = nullptr)
        : tipos(tipos), numero(numero), resto(resto)
    {
    }
    template<int N>
    constexpr ZCVersionAnterior(const EMITipoDeDato (&tipos)[N], const int (&deA)[N], Resto resto = nullptr)
        : tipos(tipos), numero(N), deA(deA), resto(resto)
    {
    }

    const EMITipoDeDato* tipos = nullptr; ///< tdNinguno: computed, so not stored; null for today's
    int numero = 0;
    const int* deA = nullptr; ///< the index in the next version, -1 for a dropped value; null when all keep theirs
    Resto resto = nullptr;
};

/// Three references to forms, once plain, that now say their kind.
void PonFormularios(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos, int primero);
