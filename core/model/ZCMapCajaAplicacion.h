#pragma once

#include "core/model/ZCMapCaja.h"

/// An application box: the user interface and the logic of a solution.
class ZCMapCajaAplicacion : public ZCMapCaja
{
    Q_OBJECT
public:
    ZCMapCajaAplicacion();
    ZCMapCajaAplicacion(const ZCMapCajaAplicacion&);
    using ZCMapCaja::operator=;
    ZCMapCajaAplicacion& operator=(const ZCMapCajaAplicacion&);
};
