#pragma once

#include "core/store/ZCInstancia.h"

/// An installed application box.
class ZCInstanciaApp : public ZCInstancia
{
    Q_OBJECT
};
