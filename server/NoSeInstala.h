#pragma once

#include "core/protocol/ZCCambioInstalacion.h"

/// The records do not go together with what an installation brings. Nothing of it is done.
struct NoSeInstala
{
    CambiosInstalacion porque;
};
