#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/TablaEstructura.h"

namespace {

/// The link field that the update follows.
const ZCMapObjeto* GetEnlace(const ZCMapObjeto* componente)
{
    const ZCMapObjeto* actualizacion = componente->GetObjetoPadre();
    return actualizacion ? GetMapCampoEnlazadoActualizacion(actualizacion) : nullptr;
}

ZCMapObjeto* GetMapCampo(const ZCMapObjeto* componente)
{
    const ZCMapObjeto* tabla = GetMapTablaCampoEnlazadoCompAct(componente);
    return tabla ? GetCampoByIDPrimario(tabla, GetIDCampoComponenteActualizacion(componente)) : nullptr;
}

bool EsModificable(const ZCMapObjeto* campo)
{
    const EMITipoCampo tipo = GetTipoCampo(campo);
    return !EsCampoFormula(tipo) && tipo != tcObjeto && !EsCampoCodigo(campo);
}

} // namespace

void PostSetPropiedadComponenteActualizacion(int i, ZCMapObjeto* componente)
{
    const ZCMapObjeto* campo = i == ComponenteActualizacion_Campo ? GetMapCampo(componente) : nullptr;
    if (campo && EsCampoAlfabetico(GetTipoCampo(campo)))
        SetModoComponenteActualizacion(componente, actValorAbsoluto);
}

void GetTablaPropiedadComponenteActualizacion(int i, ZCMapObjeto* componente, ZCIdentificadorRef& ref)
{
    if (i == ComponenteActualizacion_Campo) {
        if (const ZCMapObjeto* enlace = GetEnlace(componente))
            ref = GetIDTablaEnlazada(enlace);
    } else if (i == ComponenteActualizacion_CondicionParaModificar || i == ComponenteActualizacion_Formula) {
        const ZCMapObjeto* actualizacion = componente->GetObjetoPadre();
        const ZCMapObjeto* tabla = actualizacion ? GetTablaDelSubObjeto(actualizacion) : nullptr;
        if (tabla)
            ref = tabla->GetFullID();
    }
}

void GetItemsPropiedadComponenteActualizacion(int i, ZCMapObjeto* componente, ZCEnumList& items)
{
    if (i == ComponenteActualizacion_Campo) {
        if (const ZCMapObjeto* tabla = GetMapTablaCampoEnlazadoCompAct(componente))
            for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo))
                if (EsModificable(campo))
                    AddItemID(campo, items);
    } else if (i == ComponenteActualizacion_Modo) {
        const ZCMapObjeto* campo = GetMapCampo(componente);
        if (campo && !EsCampoAlfabetico(GetTipoCampo(campo)))
            _apszMOCompActModos.AddItem(actAcumular, items);
        if (campo)
            _apszMOCompActModos.AddItem(actValorAbsoluto, items);
    }
}

ZCMapObjeto* GetObjetoPropiedadComponenteActualizacion(int i, const ZCMapObjeto* componente)
{
    return i == ComponenteActualizacion_Campo ? GetMapCampo(componente) : nullptr;
}

ZCMapObjeto* GetMapTablaCampoEnlazadoCompAct(const ZCMapObjeto* componente)
{
    const ZCMapObjeto* enlace = GetEnlace(componente);
    return enlace ? GetMapTablaEnlazada(enlace) : nullptr;
}
