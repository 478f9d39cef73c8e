#pragma once

#include "core/values/ErroresZatp.h"

#include <QString>

/// Thrown by whoever cannot do what a request asks for; the client receives the code.
struct Rechazo
{
    quint16 error;
    QString motivo{}; ///< what the solution has told of it, for clients that hear it
};
