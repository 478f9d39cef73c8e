#include "core/kinds/Comun.h"
#include "core/kinds/TraspasoCampo.h"

static const ZCIdentificadorPrimario& GetCampoNuevo(const ZCMapObjeto* traspaso)
{
    return traspaso->Propiedad<ZCIdentificadorPrimario>(TraspasoCampo_CampoNuevo);
}

void GetTablaPropiedadTraspasoCampo(int i, ZCMapObjeto* traspaso, ZCIdentificadorRef& ref)
{
    const ZCMapObjeto* tabla = traspaso->GetObjetoPadre();
    if (tabla && (i == TraspasoCampo_CampoNuevo || i == TraspasoCampo_Formula))
        ref = tabla->GetFullID();
}

void GetItemsPropiedadTraspasoCampo(int i, ZCMapObjeto* traspaso, ZCEnumList& items)
{
    if (i == TraspasoCampo_CampoNuevo)
        AddItemsID(traspaso->GetObjetoPadre(), moCampo, items);
}

ZCMapObjeto* GetObjetoPropiedadTraspasoCampo(int i, const ZCMapObjeto* traspaso)
{
    const ZCMapObjeto* tabla = i == TraspasoCampo_CampoNuevo ? traspaso->GetObjetoPadre() : nullptr;
    return tabla ? tabla->GetObjeto(moCampo, GetCampoNuevo(traspaso)) : nullptr;
}

bool GetTraspasoDeCampo(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& nuevo, QString& viejo,
                        const ZCFormula** formula)
{
    for (const ZCMapObjeto* traspaso : GetSubObjetos(tabla, moTraspasoCampo)) {
        if (GetCampoNuevo(traspaso) != nuevo)
            continue;
        viejo = traspaso->Propiedad<QString>(TraspasoCampo_CampoViejo);
        *formula = HayFormulaTraspasoCampo(traspaso) ? &GetFormulaTraspasoCampo(traspaso) : nullptr;
        return true;
    }
    return false;
}
