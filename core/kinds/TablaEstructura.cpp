#include "core/kinds/TablaEstructura.h"

int GetPosBufCampo(const ZCMapObjeto*, int) { return 0; }
bool EsCampoCodigo(const ZCMapObjeto*) { return false; }
bool EsCampoNombre(const ZCMapObjeto*) { return false; }
bool TieneCampoCodigo(const ZCMapObjeto*) { return false; }
ZCMapObjeto* GetCampoCodigo(const ZCMapObjeto*) { return nullptr; }
int GetNumeroCampoCodigo(const ZCMapObjeto*) { return -1; }
bool TieneCampoNombre(const ZCMapObjeto*) { return false; }
ZCMapObjeto* GetCampoNombre(const ZCMapObjeto*) { return nullptr; }
int GetNumeroCampoNombre(const ZCMapObjeto*) { return -1; }
ZCMapObjeto* CrearCampo(ZCMapObjeto*, EMITipoCampo) { return nullptr; }
ZCMapObjeto* CrearCampo(ZCMapObjeto*, EMITipoCampo, const QString&) { return nullptr; }
ZCMapObjeto* CrearCampoObjeto(ZCMapObjeto*, EMITipoCampoObjeto) { return nullptr; }
ZCMapObjeto* CrearCampoObjeto(ZCMapObjeto*, EMITipoCampoObjeto, const QString&) { return nullptr; }
ZCMapObjeto* CrearCampoCodigo(ZCMapObjeto*, EMIModoGenerarClaves) { return nullptr; }
ZCMapObjeto* CrearCampoNombre(ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* CrearCampoPuntero(ZCMapObjeto*, const ZCMapObjeto*, int) { return nullptr; }
ZCMapObjeto* CrearCampoPunteroEstatica(ZCMapObjeto*, const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* CrearCampoAutoPunteroTablaExtension(ZCMapObjeto*) { return nullptr; }
void GetAllCamposTabla(const ZCMapObjeto*, ZCEnumList&) {}
void GetCamposPorTipo(const ZCMapObjeto*, EMITipoCampo, ZCEnumList&) {}
void GetCamposObjetoPorTipo(const ZCMapObjeto*, EMITipoCampoObjeto, ZCEnumList&) {}
void GetCamposPunteroTabla(const ZCMapObjeto*, ZCEnumList&) {}
void GetCamposPunteroMaestro(const ZCMapObjeto*, ZCEnumList&) {}
bool TieneAlgunCampoPunteroMaestroA(const ZCMapObjeto*, const ZCIdentificadorRef&) { return false; }
bool TieneAlgunCampoObjeto(const ZCMapObjeto*) { return false; }
ZCMapObjeto* GetCampoByIDCompuesto(const ZCMapObjeto*, const QString&, int&) { return nullptr; }
ZCMapObjeto* GetCampoPunteroFormula(const ZCFormula&, const ZCMapObjeto*, ZCIdentificadorPrimario*) { return nullptr; }
int GetCampoDescompuestoFormula(const ZCFormula&, const ZCMapObjeto*, QList<ZCMapObjeto*>&) { return 0; }
bool EsOK_ControlRedundanciaFormulasCampo(const ZCMapObjeto*) { return true; }
bool EsOK_ControlRedundanciaFormulasCampo(const ZCMapObjeto*, int) { return true; }
bool EsIndiceCodigo(const ZCMapObjeto*) { return false; }
bool EsIndiceNombre(const ZCMapObjeto*) { return false; }
bool TieneIndiceCodigo(const ZCMapObjeto*) { return false; }
ZCMapObjeto* GetIndiceCodigo(const ZCMapObjeto*) { return nullptr; }
int GetNumeroIndiceCodigo(const ZCMapObjeto*) { return -1; }
bool TieneIndiceNombre(const ZCMapObjeto*) { return false; }
ZCMapObjeto* GetIndiceNombre(const ZCMapObjeto*) { return nullptr; }
int GetNumeroIndiceNombre(const ZCMapObjeto*) { return -1; }
ZCMapObjeto* GetIndiceDelCampo(const ZCMapObjeto*, const ZCIdentificadorPrimario&) { return nullptr; }
ZCMapObjeto* GetIndiceCompletoDelCampo(const ZCMapObjeto*, const ZCIdentificadorPrimario&) { return nullptr; }
int GetNumeroIndiceCompletoDelCampo(const ZCMapObjeto*, const ZCIdentificadorPrimario&) { return -1; }
bool AfectaElCampoEnIndice(const ZCMapObjeto*, const ZCIdentificadorPrimario&) { return false; }
bool AfectaElCampoEnAlgunIndice(const ZCMapObjeto*, const ZCIdentificadorPrimario&) { return false; }
bool AfectaAlgunCampoObjetoEnIndice(const ZCMapObjeto*) { return false; }
bool AfectaAlgunCampoObjetoEnAlgunIndice(const ZCMapObjeto*) { return false; }
void GetAllIndicesTabla(const ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* CrearIndice(ZCMapObjeto*, EMITipoIndice) { return nullptr; }
ZCMapObjeto* CrearIndiceCodigo(ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* CrearIndiceNombre(ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* CrearIndicePalabras(ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* CrearIndiceTrozos(ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* CrearParteIndice(ZCMapObjeto*, EMIModoParteIndice, EMIConversionParteIndice) { return nullptr; }
ZCMapObjeto* CrearParteIndiceCampoCompleto(ZCMapObjeto*, ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* CrearParteIndiceCampoPorcion(ZCMapObjeto*, ZCMapObjeto*) { return nullptr; }
