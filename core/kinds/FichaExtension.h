#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

// How a form reaches the record that extends the one it shows, and what it may do to it.

/// How the extension record is reached.
enum EMIFichaExtensionModes : int { extCampoPuntero = 0, extProceso };
extern const ZCNombresEnum _apszMOFichaExtensionModes;

/// What may be done to the extension record when the main one is added, deleted or modified.
enum EMIFichaExtensionOpFlags : int { extPrevio = 1, extAlta = 2, extBaja = 4, extModificacion = 8 };
/// By bit.
extern const ZCNombresEnum _apszMOFichaExtensionOpFlags;

// clang-format off
/// The properties, by index.
enum : int {
    FichaExtension_Modo, FichaExtension_CampoPuntero, FichaExtension_Proceso, FichaExtension_Tabla,
    FichaExtension_AltaFichaPrincipal, FichaExtension_BajaFichaPrincipal, FichaExtension_ModificacionFichaPrincipal,
    FichaExtension_NumeroPropiedades
};

inline EMIFichaExtensionModes GetModoFichaExtension(const ZCMapObjeto* o) { return EMIFichaExtensionModes(o->Propiedad<qint8>(FichaExtension_Modo)); }
inline bool SetModoFichaExtension(ZCMapObjeto* o, EMIFichaExtensionModes v) { return o->SetDataPropiedad(FichaExtension_Modo, qint8(v)); }
inline const ZCIdentificadorPrimario& GetCampoPunteroFichaExtension(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(FichaExtension_CampoPuntero); }
inline const ZCIdentificadorRef& GetIdProcesoFichaExtension(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(FichaExtension_Proceso); }
inline bool SetIdProcesoFichaExtension(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(FichaExtension_Proceso, v); }
inline int GetFlagsAltaFichaExtension(const ZCMapObjeto* o) { return o->Propiedad<quint8>(FichaExtension_AltaFichaPrincipal); }
inline bool SetFlagsAltaFichaExtension(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(FichaExtension_AltaFichaPrincipal, quint8(v)); }
inline int GetFlagsBajaFichaExtension(const ZCMapObjeto* o) { return o->Propiedad<quint8>(FichaExtension_BajaFichaPrincipal); }
inline bool SetFlagsBajaFichaExtension(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(FichaExtension_BajaFichaPrincipal, quint8(v)); }
inline int GetFlagsModificacionFichaExtension(const ZCMapObjeto* o) { return o->Propiedad<quint8>(FichaExtension_ModificacionFichaPrincipal); }
inline bool SetFlagsModificacionFichaExtension(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(FichaExtension_ModificacionFichaPrincipal, quint8(v)); }

/// Also names the extension after the field.
bool SetCampoPunteroFichaExtension(ZCMapObjeto*, const ZCIdentificadorPrimario&);
ZCMapObjeto* GetMapCampoPunteroFichaExtension(const ZCMapObjeto*);
ZCMapObjeto* GetTablaDelFormularioDeLaFichaExtension(const ZCMapObjeto*);
/// The table of the extension record.
ZCMapObjeto* GetTablaFichaExtension(const ZCMapObjeto*);
// Operations: 0 addition, 1 deletion, 2 modification.
/// The extension record goes before the main one.
bool EsPreFichaExtensionOnOperacion(const ZCMapObjeto*, int operacion);
bool hayPermisoOperacionFichaExtension(const ZCMapObjeto*, int operacion, int operacionExtension);
/// The usual extension of a form on an extension table; null for any other form.
ZCMapObjeto* CreateFichaExtensionParaFormularioDeTablaExtension(ZCMapObjeto* formulario);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadFichaExtension(int, ZCMapObjeto*);
void GetItemsPropiedadFichaExtension(int, ZCMapObjeto*, ZCEnumList&);
void AutoCalculaPropiedadFichaExtension(int, ZCMapObjeto*);
ZCMapObjeto* GetObjetoPropiedadFichaExtension(int, const ZCMapObjeto*);
