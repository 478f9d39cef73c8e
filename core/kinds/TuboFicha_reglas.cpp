#include "core/kinds/TuboFicha.h"

#include "core/kinds/TuboLista.h"

bool IsVisiblePropiedadTuboFicha(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadTuboFicha(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadTuboFicha(int, ZCMapObjeto*, ZCEnumList&) {}
EMIOrigenDeDatos GetDestinoTuboFicha(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }

bool EsCampoValidoTuboFicha(const ZCMapObjeto* campo, const ZCMapObjeto* tubo)
{
    return EsCampoValidoTuboLista(campo, tubo);
}
