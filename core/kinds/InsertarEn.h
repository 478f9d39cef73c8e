#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

class QIcon;
class ZCImagen;

// Puts its owner into an insertion point of another object of the same kind.

/// By the bits of _anMOInsertarEnFlagsTablasExt.
enum EMIInsertarEnFlagsTablasExt : int { insBotonAlta = 0, insBotonBaja };
extern const ZCNombresEnum _apszMOInsertarEnFlagsTablasExt;

// clang-format off
/// The properties, by index.
enum : int {
    InsertarEn_PuntoInsercion, InsertarEn_CondicionVisible, InsertarEn_TablasExtension, InsertarEn_IconoBotonAlta,
    InsertarEn_IconoBotonBaja,
    InsertarEn_NumeroPropiedades
};

inline const ZCFormula& GetCondicionVisibleInsertarEn(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(InsertarEn_CondicionVisible); }
inline bool SetCondicionVisibleInsertarEn(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(InsertarEn_CondicionVisible, v); }
inline int GetFlagsTablasExtensionInsertarEn(const ZCMapObjeto* o) { return o->Propiedad<quint8>(InsertarEn_TablasExtension); }
inline bool SetFlagsTablasExtensionInsertarEn(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(InsertarEn_TablasExtension, quint8(v)); }
inline const ZCIdentificadorRef& GetIconoAltaInsertarEn(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(InsertarEn_IconoBotonAlta); }
inline bool SetIconoAltaInsertarEn(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(InsertarEn_IconoBotonAlta, v); }
inline const ZCIdentificadorRef& GetIconoBajaInsertarEn(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(InsertarEn_IconoBotonBaja); }
inline bool SetIconoBajaInsertarEn(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(InsertarEn_IconoBotonBaja, v); }

inline int GetSize_InsertarEnFlagsTablasExt() { return _apszMOInsertarEnFlagsTablasExt.numero; }
inline QString GetDescripcion_InsertarEnFlagsTablasExt(int flag) { return _apszMOInsertarEnFlagsTablasExt.Texto(flag); }
/// The bit of a flag, 0 for a number that is none.
inline int GetFlag_InsertarEnFlagsTablasExt(int flag) { return flag >= 0 && flag < GetSize_InsertarEnFlagsTablasExt() ? 1 << flag : 0; }
inline bool estaActivoFlagsTablasExtensionInsertarEn(const ZCMapObjeto* o, int flag) { const int bit = GetFlag_InsertarEnFlagsTablasExt(flag); return bit && (GetFlagsTablasExtensionInsertarEn(o) & bit); }
/// The choices of a property that holds these flags.
void AddFlagsTablasExtension(ZCEnumList&);
/// The choices for the icon of one of the two buttons.
void AddIconosBoton(const ZCMapObjeto*, ZCEnumList&);
void GetIconoAltaInsertarEn(const ZCMapObjeto*, QIcon&);
const ZCImagen* GetImagenIconoAltaInsertarEn(const ZCMapObjeto*);
void GetIconoBajaInsertarEn(const ZCMapObjeto*, QIcon&);
const ZCImagen* GetImagenIconoBajaInsertarEn(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadInsertarEn(int, ZCMapObjeto*);
void GetTablaPropiedadInsertarEn(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadInsertarEn(int, ZCMapObjeto*, ZCEnumList&);
/// Nothing shows an insertion: the error says what does.
void GetErroresInsertarEn(const ZCMapObjeto*, ZCMapErrorInfo*);
