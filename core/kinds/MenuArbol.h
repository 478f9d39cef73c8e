#pragma once

#include "core/model/ZCMapObjeto.h"

// A menu shown as a tree.

// clang-format off
/// The properties, by index.
enum : int {
    MenuArbol_VerImagenes,
    MenuArbol_NumeroPropiedades
};
// clang-format on
