#include "core/kinds/Instruccion.h"

void OnInitInstruccion(ZCMapObjeto*) {}
bool OnDeleteInstruccion(ZCMapObjeto*) { return true; }
bool IsEnablePropiedadInstruccion(int, ZCMapObjeto*) { return true; }
bool PreSetPropiedadInstruccion(int, ZCMapObjeto*, void*) { return true; }
void PostSetPropiedadInstruccion(int, ZCMapObjeto*) {}
void GetTablaPropiedadInstruccion(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadInstruccion(int, ZCMapObjeto*, ZCEnumList&) {}
EMITipoDeDato ResuelvePropiedadVariable_Instruccion(int, const ZCMapObjeto*, EMITipoMapObjeto*, EMITipoEditor*)
{
    return {};
}
EMIOrigenDeDatos GetOrigenInstruccion(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
EMIOrigenDeDatos GetDestinoInstruccion(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
ZCMapObjeto* GetObjetoPropiedadInstruccion(int, const ZCMapObjeto*) { return nullptr; }

bool SetParamInstruccion(ZCMapObjeto*, int, const QString&) { return false; }
void SetDesactivadaInstruccion(ZCMapObjeto*, bool) {}
ZCMapObjeto* GetInstruccionPadreInstruccion(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetProcesoInstruccion(ZCMapObjeto*) { return nullptr; }
int GetNumeroParametrosComandoInstruccion(const ZCMapObjeto*) { return 0; }
int GetNumeroMinimoParametrosComandoInstruccion(const ZCMapObjeto*) { return 0; }
QString GetDescripcionComandoInstruccion(const ZCMapObjeto*) { return {}; }
void GetMimeSourceIcosComandoInstruccion(const ZCMapObjeto*, QString&) {}
bool AceptaOrigenNingunoInstruccion(const ZCMapObjeto*) { return false; }
bool AceptaOrigenFichaInstruccion(const ZCMapObjeto*) { return false; }
bool AceptaOrigenListaInstruccion(const ZCMapObjeto*) { return false; }
bool TransaccionaInstruccion(const ZCMapObjeto*) { return false; }
bool EsParamVariableLocal(const ZCMapObjeto*, int) { return false; }
bool ExisteVariableLocal(const ZCMapObjeto*, const ZCIdentificadorPrimario&) { return false; }
bool GetPermiteComandoInstruccion(ZCMapObjeto*, EMIComandoInstruccion) { return false; }
QString GetDescripcionInstruccion(const ZCMapObjeto*) { return {}; }
EMIOrigenDeDatos GetDestinoCalculadoInstruccion(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
void GetTablaDestinoInstruccion(ZCMapObjeto*, ZCIdentificadorRef&) {}
ZCMapObjeto* GetTablaOrigenInstruccion(ZCMapObjeto*) { return nullptr; }
EMIOrigenDeDatos GetDestinoProcesoInstruccion(const ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
ZCMapObjeto* BuscaInstruccionPrevia(EMIComandoInstruccion, const ZCMapObjeto*, int, const QString&,
                                    const ZCContenedorMapObjetos*)
{
    return nullptr;
}
ZCMapObjeto* BuscaInstruccionesPrevias(const QList<EMIComandoInstruccion>&, const ZCMapObjeto*, int, const QString&,
                                       const ZCContenedorMapObjetos*)
{
    return nullptr;
}
ZCMapObjeto* GetObjetoManejadorInstruccion(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetMapObjetoByIdCompuestoControl(const ZCMapObjeto*) { return nullptr; }
EMIOrigenDeDatos GetOrigenIdCompuestoControl(const ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
