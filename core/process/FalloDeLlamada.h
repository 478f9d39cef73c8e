#pragma once

#include "core/values/Fallo.h"

/// A process has failed in the transaction of the one that has called it, which ends with it, or half of the work would
/// be stored. A script that has called it ends, too.
struct FalloDeLlamada : Fallo
{
    explicit FalloDeLlamada(const Fallo& fallo) : Fallo(fallo) {}
};
