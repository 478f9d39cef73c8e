#include "core/kinds/TablaEnlaces.h"

#include "core/kinds/Campo.h"

ZCMapObjeto* CrearEnlace(ZCMapObjeto*, ZCMapObjeto*, bool) { return nullptr; }
void CrearHistoricosAlIndice(const ZCMapObjeto*) {}
void CrearHistoricosEnLosMaestrosDe(const ZCMapObjeto*) {}
void HeredarHistoricosTablaExtension(ZCMapObjeto*) {}
bool AfectaMapHistorico(const ZCMapObjeto*) { return false; }
int GetNumeroHistoricosEntreLasTablas(const ZCMapObjeto*, const ZCMapObjeto*) { return 0; }
bool HayHistoricosEntreLasTablas(const ZCMapObjeto*, const ZCMapObjeto*) { return false; }
bool BuscaHistoricoTabla(const ZCMapObjeto*, const ZCIdentificadorRef&, const ZCIdentificadorPrimario&,
                         ZCIdentificadorPrimario&)
{
    return false;
}
void GetAllHistoricosTabla(const ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetActualizacionDelCampo(const ZCMapObjeto*, const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetTriggerTabla(const ZCMapObjeto* tabla, EMITipoTrigger tipo)
{
    return tabla->GetObjeto(moTrigger, GetIDTrigger(tipo));
}
ZCMapObjeto* CrearTriggerTabla(ZCMapObjeto*, EMITipoTrigger) { return nullptr; }
void GetTriggersSinUsarTabla(const ZCMapObjeto*, ZCEnumList&) {}

void LimpiarHistoricos(ZCMapObjeto* tabla)
{
    tabla->DeleteAllObjetos(moHistorico);
    const ZCSublista* campos = tabla->GetSublista(moCampo);
    for (int i = campos ? campos->count() - 1 : -1; i >= 0; --i)
        if (GetTipoCampoPuntero(campos->at(i)) == cpMaestroExtension)
            delete campos->at(i);
}
