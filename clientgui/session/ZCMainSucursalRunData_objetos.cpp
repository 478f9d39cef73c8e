#include "clientgui/session/ZCMainSucursalRunData.h"

bool ZCMainSucursalRunData::LoadCampoObjeto(ZCRegistro*, const ZCIdentificadorPrimario&) { return false; }
bool ZCMainSucursalRunData::LoadCampoObjetoFromCache(ZCRegistro*, const ZCIdentificadorPrimario&, QString&)
{
    return false;
}
bool ZCMainSucursalRunData::LoadCampoObjeto(const ZCIdentificadorPrimario&, const QString&) { return false; }
bool ZCMainSucursalRunData::LoadMultiCampoObjeto(const ZCIdentificadorPrimario&, const QStringList&) { return false; }
