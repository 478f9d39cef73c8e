#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "core/values/ZCIdentificadorRef.h"

void ZCMainSucursalRunApp::BorraCestas() {}
void ZCMainSucursalRunApp::CreaCestas() {}
const ZCMapObjeto* ZCMainSucursalRunApp::GetMapTablaCesta(const ZCIdentificadorPrimario&) { return nullptr; }
ZCIdentificadorRef ZCMainSucursalRunApp::GetIDTablaCesta(const ZCIdentificadorPrimario&) { return {}; }
ZCProcesadorListaClient* ZCMainSucursalRunApp::CreaCopiaProcesadorCesta(const ZCIdentificadorPrimario&)
{
    return nullptr;
}
ZCTabladir* ZCMainSucursalRunApp::CreaCopiaTabladirCesta(const ZCIdentificadorPrimario&) { return nullptr; }
void ZCMainSucursalRunApp::SetTabladirCesta(const ZCIdentificadorPrimario&, const ZCTabladir*) {}
void ZCMainSucursalRunApp::AddTabladirToCesta(const ZCIdentificadorPrimario&, ZCTabladir&) {}
void ZCMainSucursalRunApp::AddDirToCesta(const ZCIdentificadorPrimario&, unsigned int) {}
void ZCMainSucursalRunApp::QuitarTabladirDeCesta(const ZCIdentificadorPrimario&, ZCTabladir&) {}
void ZCMainSucursalRunApp::QuitarDirDeCesta(const ZCIdentificadorPrimario&, unsigned int) {}
void ZCMainSucursalRunApp::CruzarTabladirConCesta(const ZCIdentificadorPrimario&, ZCTabladir&) {}
void ZCMainSucursalRunApp::ClearTabladirCesta(const ZCIdentificadorPrimario&) {}
int ZCMainSucursalRunApp::LocalizarDirEnCesta(const ZCIdentificadorPrimario&, unsigned int) { return -1; }
void ZCMainSucursalRunApp::EnviarMensajeToCesta(const ZCIdentificadorPrimario& cesta, const QString& texto)
{
    emit cestaMensaje(cesta, texto);
}

void GetCestasDeLaTabla(const ZCMapObjeto*, QList<const ZCMapObjeto*>&) {}
const ZCMapObjeto* GetCestaCurrentDeLaTabla(const ZCMapObjeto*) { return nullptr; }
void SetCestaCurrentDeLaTabla(const ZCMapObjeto*, const ZCMapObjeto*) {}
