#pragma once

#include <QString>

class ZCEnumList;

/// What people read for the values of an enumeration, from 0 on: texts in a translation context of their own, and for
/// some enumerations icons.
struct ZCNombresEnum
{
    constexpr ZCNombresEnum() = default;
    template<int N>
    constexpr ZCNombresEnum(const char* contexto, const char* const (&nombres)[N])
        : contexto(contexto), nombres(nombres), numero(N)
    {
    }
    template<int N>
    constexpr ZCNombresEnum(const char* contexto, const char* const (&nombres)[N], const char* const (&iconos)[N])
        : contexto(contexto), nombres(nombres), iconos(iconos), numero(N)
    {
    }

    /// Translated; `otro` for a value without a name.
    QString Texto(int valor, const char* otro = "") const;
    QString Original(int valor) const;
    /// The path of the resource; empty for a value without an icon.
    QString Icono(int valor) const;
    void AddItem(int valor, ZCEnumList&) const;
    /// One choice for each value.
    void AddItems(ZCEnumList&) const;

    const char* contexto = nullptr;
    const char* const* nombres = nullptr;
    const char* const* iconos = nullptr;
    int numero = 0;
};
