#pragma once

#include "core/values/ErroresZatp.h"

/// Thrown by whoever cannot do what a request asks for; the client receives the code.
struct Rechazo
{
    quint16 error;
};
