#include "clientgui/session/ZCMainSucursalRunData.h"

bool ZCMainSucursalRunData::LeerRegistro(ZCRegistro*) { return false; }
bool ZCMainSucursalRunData::LeerRegistroFromCache(ZCRegistro*) { return false; }
bool ZCMainSucursalRunData::MultiLeerRegistros(ZCRegistro*, const ZCTabladir*) { return false; }
bool ZCMainSucursalRunData::AgregarRegistro(unsigned int, ZCRegistro*) { return false; }
bool ZCMainSucursalRunData::LockLeerRegistro(unsigned int, ZCRegistro*) { return false; }
bool ZCMainSucursalRunData::ModificarRegistro(unsigned int, ZCRegistro*) { return false; }
bool ZCMainSucursalRunData::BorrarRegistro(unsigned int, ZCRegistro*) { return false; }
bool ZCMainSucursalRunData::BorrarRegistroSinDesactualizar(unsigned int, ZCRegistro*) { return false; }
bool ZCMainSucursalRunData::ModificarRegistroNoAsegurado(ZCRegistro*) { return false; }
bool ZCMainSucursalRunData::ExisteEnIndicesClaveUnica(ZCRegistro*, QList<ZCMapObjeto*>&) { return false; }
