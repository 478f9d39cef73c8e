#include "core/model/ZCMapCajaAplicacion.h"

ZCMapCajaAplicacion::ZCMapCajaAplicacion() : ZCMapCaja(cajaAplicacion) { SetCompleta(cajaAplicacion); }

ZCMapCajaAplicacion::ZCMapCajaAplicacion(const ZCMapCajaAplicacion& otra) : ZCMapCaja(otra)
{
    SetCompleta(cajaAplicacion);
}

ZCMapCajaAplicacion& ZCMapCajaAplicacion::operator=(const ZCMapCajaAplicacion& otra)
{
    ZCMapCaja::operator=(otra);
    return *this;
}
