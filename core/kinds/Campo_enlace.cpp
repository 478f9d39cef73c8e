/*
 * Reads a field's link type from property 0; its checks accept and its adjustments change nothing.
 */
#include "core/kinds/Campo.h"

#include "core/model/ZCMapObjeto.h"

EMITipoCampoPuntero GetTipoCampoPuntero(const ZCMapObjeto* campo)
{
    return EMITipoCampoPuntero(campo->Propiedad<signed char>(0));
}

bool IsOKInfoCampoPuntero(const ZCMapObjeto*) { return true; }

void AjustaInfoCampoPuntero(ZCMapObjeto*) {}
