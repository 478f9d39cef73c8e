#include "core/kinds/TraspasoCampo.h"

void GetTablaPropiedadTraspasoCampo(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadTraspasoCampo(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadTraspasoCampo(int, const ZCMapObjeto*) { return nullptr; }

bool GetTraspasoDeCampo(const ZCMapObjeto*, const ZCIdentificadorPrimario&, QString&, const ZCFormula**)
{
    return false;
}
