#pragma once

#include "core/model/ZCMapObjeto.h"

// Instructions with a wait between two runs.

// clang-format off
/// The properties, by index.
enum : int {
    Demonio_MilisegundosEspera,
    Demonio_NumeroPropiedades
};
// clang-format on
