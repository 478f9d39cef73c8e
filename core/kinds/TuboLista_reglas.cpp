#include "core/kinds/TuboLista.h"

#include "core/kinds/Campo.h"

bool IsVisiblePropiedadTuboLista(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadTuboLista(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadTuboLista(int, ZCMapObjeto*, ZCEnumList&) {}
EMIOrigenDeDatos GetDestinoTuboLista(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
ZCMapObjeto* GetObjetoPropiedadTuboLista(int, const ZCMapObjeto*) { return nullptr; }

bool EsCampoValidoTuboLista(const ZCMapObjeto* campo, const ZCMapObjeto*)
{
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    return !EsCampoFormula(GetTipoCampo(campo)) && (enlace < cpIndirectoReal || enlace > cpHermanoContiguo);
}
