#include "core/kinds/Comun.h"
#include "core/kinds/ResolucionTubo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TuboLista.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

namespace {

ZCMapObjeto* GetMapTablaDestino(const ZCMapObjeto* tubo)
{
    return GetEstibador()->GetObjeto(moTabla, GetTablaDestinoTuboLista(tubo));
}

/// The link of the destination to the master that the pipe may add.
ZCMapObjeto* GetMapCampoEnlazado(const ZCMapObjeto* tubo)
{
    const ZCMapObjeto* destino = GetMapTablaDestino(tubo);
    return destino ? GetCampoByIDPrimario(destino, GetCampoEnlazadoEnDestinoTuboLista(tubo)) : nullptr;
}

} // namespace

bool IsVisiblePropiedadTuboLista(int i, ZCMapObjeto* tubo)
{
    switch (i) {
    case TuboLista_UsarActualizacionesEnDestino:
    case TuboLista_ResolucionCamposEnDestino: return false; // it has an editor of its own
    case TuboLista_FormularioPeticionDatosDestino:
    case TuboLista_AltaMaestroEnDestino: return EstaEnCajaAplicacion(tubo);
    case TuboLista_FormularioTablaMaestra: return EsAltaDeMaestroEnDestinoTuboLista(tubo) && EstaEnCajaAplicacion(tubo);
    default: return true;
    }
}

void GetTablaPropiedadTuboLista(int i, ZCMapObjeto* tubo, ZCIdentificadorRef& ref)
{
    if (i == TuboLista_ResolucionCamposEnDestino) {
        ref = GetIdTablaAsociada(tubo);
    } else if (i == TuboLista_CampoEnlazadoATablaMaestraEnDestino) {
        if (const ZCMapObjeto* destino = GetMapTablaDestino(tubo))
            ref = destino->GetFullID();
    }
}

void GetItemsPropiedadTuboLista(int i, ZCMapObjeto* tubo, ZCEnumList& items)
{
    switch (i) {
    case TuboLista_TablaDestino: AddObjetosVisibles(tubo, moTabla, items); break;
    case TuboLista_FormularioPeticionDatosDestino:
        AddObjetosVisibles(tubo, moFormulario, GetTablaDestinoTuboLista(tubo), items, true);
        break;
    case TuboLista_ResolucionCamposEnDestino: AddCamposTubo(GetTablaDestinoTuboLista(tubo), items); break;
    case TuboLista_CampoEnlazadoATablaMaestraEnDestino:
        if (const ZCMapObjeto* destino = GetMapTablaDestino(tubo))
            for (const ZCMapObjeto* campo : GetSubObjetos(destino, moCampo))
                if (GetTipoCampoPuntero(campo) == cpMaestro)
                    AddItemID(campo, items);
        break;
    case TuboLista_FormularioTablaMaestra:
        if (const ZCMapObjeto* campo = GetMapCampoEnlazado(tubo))
            AddObjetosVisibles(tubo, moFormulario, GetIDTablaEnlazada(campo), items, true);
        break;
    }
}

EMIOrigenDeDatos GetDestinoTuboLista(ZCMapObjeto* tubo, ZCIdentificadorRef& ref)
{
    ref = GetTablaDestinoTuboLista(tubo);
    return odLista;
}

ZCMapObjeto* GetObjetoPropiedadTuboLista(int i, const ZCMapObjeto* tubo)
{
    return i == TuboLista_CampoEnlazadoATablaMaestraEnDestino ? GetMapCampoEnlazado(tubo) : GetObjetoPropiedad(i, tubo);
}

bool EsCampoValidoTuboLista(const ZCMapObjeto* campo, const ZCMapObjeto*)
{
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    return !EsCampoFormula(GetTipoCampo(campo)) && (enlace < cpIndirectoReal || enlace > cpHermanoContiguo);
}

bool PuedeFaltarTuboLista(int i, const ZCMapObjeto*) { return i == TuboLista_CampoEnlazadoATablaMaestraEnDestino; }
