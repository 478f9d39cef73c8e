#pragma once

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Makes records of another table from a list of records.

// clang-format off
/// The properties, by index.
enum : int {
    TuboLista_TablaDestino, TuboLista_UsarContenidoInicialEnCamposDestino, TuboLista_UsarActualizacionesEnDestino,
    TuboLista_FormularioPeticionDatosDestino, TuboLista_ResolucionCamposEnDestino, TuboLista_AltaMaestroEnDestino,
    TuboLista_CampoEnlazadoATablaMaestraEnDestino, TuboLista_FormularioTablaMaestra,
    TuboLista_NumeroPropiedades
};

inline const ZCIdentificadorRef& GetTablaDestinoTuboLista(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(TuboLista_TablaDestino); }
inline bool SetTablaDestinoTuboLista(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(TuboLista_TablaDestino, v); }
inline bool UsarContenidoInicialEnDestinoTuboLista(const ZCMapObjeto* o) { return o->Propiedad<bool>(TuboLista_UsarContenidoInicialEnCamposDestino); }
inline bool SetUsarContenidoInicialEnDestinoTuboLista(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TuboLista_UsarContenidoInicialEnCamposDestino, v); }
inline bool UsarActualizacionesEnDestinoTuboLista(const ZCMapObjeto* o) { return o->Propiedad<bool>(TuboLista_UsarActualizacionesEnDestino); }
inline bool SetUsarActualizacionesEnDestinoTuboLista(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TuboLista_UsarActualizacionesEnDestino, v); }
inline const ZCIdentificadorRef& GetFormularioPeticionDatosDestinoTuboLista(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(TuboLista_FormularioPeticionDatosDestino); }
inline bool SetFormularioPeticionDatosDestinoTuboLista(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(TuboLista_FormularioPeticionDatosDestino, v); }
inline const ZCListaCampoFormula& GetFormulasResolucionCamposEnDestinoTuboLista(const ZCMapObjeto* o) { return o->Propiedad<ZCListaCampoFormula>(TuboLista_ResolucionCamposEnDestino); }
inline bool SetFormulasResolucionCamposEnDestinoTuboLista(ZCMapObjeto* o, const ZCListaCampoFormula& v) { return o->SetDataPropiedad(TuboLista_ResolucionCamposEnDestino, v); }
inline bool EsAltaDeMaestroEnDestinoTuboLista(const ZCMapObjeto* o) { return o->Propiedad<bool>(TuboLista_AltaMaestroEnDestino); }
inline bool SetAltaDeMaestroEnDestinoTuboLista(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TuboLista_AltaMaestroEnDestino, v); }
inline const ZCIdentificadorPrimario& GetCampoEnlazadoEnDestinoTuboLista(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(TuboLista_CampoEnlazadoATablaMaestraEnDestino); }
inline bool SetCampoEnlazadoEnDestinoTuboLista(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(TuboLista_CampoEnlazadoATablaMaestraEnDestino, v); }
inline const ZCIdentificadorRef& GetFormularioTablaMaestraTuboLista(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(TuboLista_FormularioTablaMaestra); }
inline bool SetFormularioTablaMaestraTuboLista(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(TuboLista_FormularioTablaMaestra, v); }

/// The field can receive a value through the pipe.
bool EsCampoValidoTuboLista(const ZCMapObjeto* campo, const ZCMapObjeto* tubo);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadTuboLista(int, ZCMapObjeto*);
void GetTablaPropiedadTuboLista(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadTuboLista(int, ZCMapObjeto*, ZCEnumList&);
EMIOrigenDeDatos GetDestinoTuboLista(ZCMapObjeto*, ZCIdentificadorRef&);
extern const ZCVersionAnterior versionesTuboLista[1];
ZCMapObjeto* GetObjetoPropiedadTuboLista(int, const ZCMapObjeto*);
bool PuedeFaltarTuboLista(int, const ZCMapObjeto*);
