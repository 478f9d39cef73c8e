#pragma once

#include "core/model/ZCValoresPropiedades.h"

class ZCMapObjeto;

/// How an older version of a kind stored its properties, and how they become those of the version after it: by their
/// place where the types agree, then what `resto` adds. A kind keeps its older versions in a list, from version 0 on.
struct ZCVersionAnterior
{
    using Resto = void (*)(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos);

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

    const EMITipoDeDato* tipos = nullptr; ///< tdNinguno: computed, so not stored
    int numero = 0;
    const int* deA = nullptr; ///< the index in the next version, -1 for a dropped value; null when all keep theirs
    Resto resto = nullptr;
};

const EMITipoDeDato* GetInfoVersion(const ZCVersionAnterior* versiones, int n, quint16 version, int& count);
bool Migra(const ZCVersionAnterior* versiones, int n, const ZCMapObjeto*, quint16 version,
           const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos);

template<int N>
const EMITipoDeDato* GetInfoVersion(const ZCVersionAnterior (&versiones)[N], quint16 version, int& count)
{
    return GetInfoVersion(versiones, N, version, count);
}
template<int N>
bool Migra(const ZCVersionAnterior (&versiones)[N], const ZCMapObjeto* o, quint16 version,
           const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    return Migra(versiones, N, o, version, viejos, nuevos);
}

/// Three references to forms, once plain, that now say their kind.
void PonFormularios(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos, int primero);
