#include "core/kinds/ParteIndiceComplejo.h"

#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"

bool IsEnablePropiedadParteIndiceComplejo(int, ZCMapObjeto*) { return true; }
bool IsVisiblePropiedadParteIndiceComplejo(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadParteIndiceComplejo(int, ZCMapObjeto*) {}
void GetTablaPropiedadParteIndiceComplejo(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadParteIndiceComplejo(int, ZCMapObjeto*, ZCEnumList&) {}
void AutoCalculaPropiedadParteIndiceComplejo(int, ZCMapObjeto*) {}

bool SetCampoParteIndiceComplejo(ZCMapObjeto*, const ZCFormula&) { return false; }
ZCMapObjeto* GetMapCampoParteIndiceComplejo(const ZCMapObjeto* parte)
{
    const ZCMapObjeto* indice = parte->GetObjetoPadre();
    const ZCFormula& campo = GetCampoParteIndiceComplejo(parte);
    if (!indice || (campo.GetTipo() != ZCFormula::campo && campo.GetTipo() != ZCFormula::ruta))
        return nullptr;
    int especial = 0;
    return GetCampoByIDCompuesto(GetEstibador()->GetObjeto(moTabla, GetTablaPrimariaIndiceComplejo(indice)),
                                 campo.GetTextoCompacto().mid(1), especial);
}
EMIConversionParteIndice GetConversionParteIndiceComplejo(const ZCMapObjeto*) { return {}; }
bool EsMultiClaveParteIndiceComplejo(const ZCMapObjeto*) { return false; }
bool IsPorcionFijaDeFormulaParteIndiceComplejo(const ZCMapObjeto*) { return false; }
int GetPorcionFijaDeFormulaParteIndiceComplejo(const ZCMapObjeto*) { return 0; }
int GetLongitudRealParteIndiceComplejo(const ZCMapObjeto*) { return 0; }
