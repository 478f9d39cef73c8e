/*
 * Gives typed access to the properties of a subcontrol and declares what is worked out from them.
 * The getters and setters go straight to the stored value by its index; the functions after them
 * turn stored references into forms, sheets, tables and images. The last group holds the hooks
 * that the descriptor of the kind points to, and their int is an index of the enum below.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/kinds/InsertarEn.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

class QIcon;
class ZCImagen;

// One form inside a control that holds forms.

// clang-format off
/// The properties, by index.
enum : int {
    // These values are positions in the property table, and so in stored objects too: moving one
    // would make old data be read as another property. The last value is the count, not a
    // property.
    Subcontrol_Formulario, Subcontrol_Icono, Subcontrol_CondicionVisible, Subcontrol_FichaExtension,
    Subcontrol_TablasExtension, Subcontrol_IconoBotonAlta, Subcontrol_IconoBotonBaja,
    Subcontrol_NumeroPropiedades
};

// The type in angle brackets has to agree with the data type in the property table: tdReferencia
// goes with ZCIdentificadorRef, tdIdentificador with ZCIdentificadorPrimario, tdFormula with
// ZCFormula.
inline const ZCIdentificadorRef& GetFormularioSubcontrol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Subcontrol_Formulario); }
inline bool SetFormularioSubcontrol(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Subcontrol_Formulario, v); }
inline const ZCIdentificadorRef& GetIconoSubcontrol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Subcontrol_Icono); }
inline bool SetIconoSubcontrol(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Subcontrol_Icono, v); }
inline const ZCFormula& GetCondicionVisibleSubcontrol(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Subcontrol_CondicionVisible); }
inline bool SetCondicionVisibleSubcontrol(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Subcontrol_CondicionVisible, v); }
// Unlike the form and the icons, this is no full reference: the id has a meaning only inside the
// main object that holds the subcontrol, and is looked up there.
inline const ZCIdentificadorPrimario& GetIDFichaExtensionSubcontrol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Subcontrol_FichaExtension); }
inline bool SetIDFichaExtensionSubcontrol(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Subcontrol_FichaExtension, v); }
inline int GetFlagsTablasExtensionSubcontrol(const ZCMapObjeto* o) { return o->Propiedad<quint8>(Subcontrol_TablasExtension); }
// The bits are stored in one byte, so those above 255 are dropped: 256 would be stored as 0.
inline bool SetFlagsTablasExtensionSubcontrol(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Subcontrol_TablasExtension, quint8(v)); }
inline const ZCIdentificadorRef& GetIconoAltaSubcontrol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Subcontrol_IconoBotonAlta); }
inline bool SetIconoAltaSubcontrol(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Subcontrol_IconoBotonAlta, v); }
inline const ZCIdentificadorRef& GetIconoBajaSubcontrol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Subcontrol_IconoBotonBaja); }
inline bool SetIconoBajaSubcontrol(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Subcontrol_IconoBotonBaja, v); }

// The result can be null, and the rules test for that before they use the form.
ZCMapObjeto* GetMapObjetoFormularioSubcontrol(const ZCMapObjeto*);
void GetIconoSubControl(const ZCMapObjeto*, QIcon&);
const ZCImagen* GetImagenIconoSubcontrol(const ZCMapObjeto*);
// The size belongs to the control around the subcontrol; without one the answer is siPequeno.
EMISizeIconoGeneric GetSizeIconoSubcontrol(const ZCMapObjeto*);
ZCMapObjeto* GetMapFichaExtensionSubcontrol(const ZCMapObjeto*);
void GetIDTablaDelSubcontrol(const ZCMapObjeto*, ZCIdentificadorRef& tabla);
ZCMapObjeto* GetMapTablaDelSubcontrol(const ZCMapObjeto*);
// `flag` is not the bit itself but is translated to one first. A flag that has no bit gives 0, and
// the answer is then false whatever is stored.
inline bool estaActivoFlagsTablasExtensionSubcontrol(const ZCMapObjeto* o, int flag) { const int bit = GetFlag_InsertarEnFlagsTablasExt(flag); return bit && (GetFlagsTablasExtensionSubcontrol(o) & bit); }
void GetIconoAltaSubControl(const ZCMapObjeto*, QIcon&);
const ZCImagen* GetImagenIconoAltaSubcontrol(const ZCMapObjeto*);
void GetIconoBajaSubControl(const ZCMapObjeto*, QIcon&);
const ZCImagen* GetImagenIconoBajaSubcontrol(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadSubcontrol(int, ZCMapObjeto*);
void GetTablaPropiedadSubcontrol(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadSubcontrol(int, ZCMapObjeto*, ZCEnumList&);
ZCMapObjeto* GetObjetoPropiedadSubcontrol(int, const ZCMapObjeto*);
void GetErroresSubcontrol(const ZCMapObjeto*, ZCMapErrorInfo*);
bool PuedeFaltarSubcontrol(int, const ZCMapObjeto*);
// The last parameter is an output: it receives the same object that is returned, null included.
const ZCMapObjeto* SigueSendaSubcontrol(const ZCMapObjeto*, const ZCIdentificadorPrimario&, const ZCMapObjeto*&);
