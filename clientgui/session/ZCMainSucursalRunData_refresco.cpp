#include "clientgui/session/ZCMainSucursalRunData.h"

#include "core/values/ZCIdentificadorRef.h"

ZCCacheRegistrosTabla* ZCMainSucursalRunData::GetCacheRegistros(const ZCIdentificadorRef&) { return nullptr; }
bool ZCMainSucursalRunData::RunControlRefresco(ZCMultiTabladir&) { return false; }
bool ZCMainSucursalRunData::RefrescaCacheRegistros(ZCMultiTabladir&) { return false; }
bool ZCMainSucursalRunData::Refresca() { return false; }
void ZCMainSucursalRunData::RefrescaSiHaceFalta() {}
bool ZCMainSucursalRunData::TieneAlgoEnCache() const { return false; }
void ZCMainSucursalRunData::VaciaCaches() {}
void ZCMainSucursalRunData::LiberarCache(int) {}
void ZCMainSucursalRunData::LiberarCache() {}
ZCMainSucursalRunData* ZCMainSucursalRunData::GetSucursalHistorica(const QString&) { return nullptr; }
ZCMainSucursalRunData* ZCMainSucursalRunData::GetInfoHistorico(const ZCIdentificadorPrimario&,
                                                               const ZCIdentificadorPrimario&, ZCIdentificadorPrimario&,
                                                               ZCIdentificadorPrimario&)
{
    return nullptr;
}
void ZCMainSucursalRunData::RegistralaComoHistoricoEnMaestros(ZCMainSucursalRunData*) {}
