/*
 * Gives typed access to the properties of a multipanel, which are stored by index in a general
 * ZCMapObjeto. Each getter and setter pairs one enum index with the C++ type of its row in the
 * property table, so callers never deal with indexes or storage types. Small numbers and enums are
 * widened on reading and narrowed on writing. The last declarations are the rules that the kind's
 * description plugs in as hooks.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// A forward declaration is enough, as only a pointer to the image is returned.
class ZCImagen;

// Shows one view in panels.

enum EMIModoMultipanel : int { mpaNormal = 0, mpaMultipartir };
// This declaration gives the constexpr table in the source file external linkage.
extern const ZCNombresEnum _apszMOMultipanelModos;

// clang-format off
/// The properties, by index.
enum : int {
    // The values are positions in the stored layout, from 0 for Modo to 11 for PosicionToolbar.
    // Inserting or reordering one without the same change in the table makes the accessors read
    // another property.
    Multipanel_Modo, Multipanel_Proceso, Multipanel_Objeto, Multipanel_Campo, Multipanel_Columnas,
    Multipanel_AltoItem, Multipanel_ColorFondo, Multipanel_ImagenFondo, Multipanel_Estilos, Multipanel_ZoomInicial,
    Multipanel_Toolbar, Multipanel_PosicionToolbar,
    // Not a property but their count, 12; it stays last.
    Multipanel_NumeroPropiedades
};

// The stored byte is cast without a range check, so a value outside the enum comes through
// unchanged.
inline EMIModoMultipanel GetModoMultipanel(const ZCMapObjeto* o) { return EMIModoMultipanel(o->Propiedad<qint8>(Multipanel_Modo)); }
inline bool SetModoMultipanel(ZCMapObjeto* o, EMIModoMultipanel v) { return o->SetDataPropiedad(Multipanel_Modo, qint8(v)); }
// Returns a reference instead of a copy; copy it first if the old value is still needed after
// calling the setter.
inline const ZCIdentificadorRef& GetProcesoMultipanel(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Multipanel_Proceso); }
inline bool SetProcesoMultipanel(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Multipanel_Proceso, v); }
// The view is held as a total identifier, unlike the process, the image and the toolbar, which are
// plain references.
inline const ZCIdentificadorTotal& GetIdObjetoMultipanel(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Multipanel_Objeto); }
inline bool SetIdObjetoPVCMultipanel(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Multipanel_Objeto, v); }
// Lets a caller tell an absent formula from one to evaluate, without fetching it.
inline bool TieneFormulaCampoMultipanel(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Multipanel_Campo).isEmpty(); }
inline const ZCFormula& GetFormulaCampoMultipanel(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Multipanel_Campo); }
inline bool SetFormulaCampoMultipanel(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Multipanel_Campo, v); }
inline bool TieneFormulaColumnasMultipanel(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Multipanel_Columnas).isEmpty(); }
inline const ZCFormula& GetFormulaColumnasMultipanel(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Multipanel_Columnas); }
inline bool SetFormulaColumnasMultipanel(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Multipanel_Columnas, v); }
inline int GetAltoItemMultipanel(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Multipanel_AltoItem); }
// Narrowed to 16 bits, so the range is 0 to 65535 and larger values wrap: 65816 would be stored as
// 280.
inline bool SetAltoItemMultipanel(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Multipanel_AltoItem, quint16(v)); }
inline const ZCColor& GetColorFondoMultipanel(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Multipanel_ColorFondo); }
inline bool SetColorFondoMultipanel(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Multipanel_ColorFondo, v); }
inline const ZCIdentificadorRef& GetIDImagenFondoMultipanel(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Multipanel_ImagenFondo); }
inline bool SetIDImagenFondoMultipanel(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Multipanel_ImagenFondo, v); }
inline int GetZoomMultipanel(const ZCMapObjeto* o) { return o->Propiedad<quint8>(Multipanel_ZoomInicial); }
// Narrowed to 8 bits: 50 is kept, but 306 would also become 50 and -1 would become 255.
inline bool SetZoomMultipanel(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Multipanel_ZoomInicial, quint8(v)); }
inline const ZCIdentificadorRef& GetToolbarMultipanel(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Multipanel_Toolbar); }
inline bool SetToolbarMultipanel(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Multipanel_Toolbar, v); }
inline EMIPosicionGeneric GetPosicionToolbarMultipanel(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(Multipanel_PosicionToolbar)); }
inline bool SetPosicionToolbarMultipanel(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(Multipanel_PosicionToolbar, qint8(v)); }

inline QString GetDescripcionModoMultipanel(const ZCMapObjeto* o) { return _apszMOMultipanelModos.Texto(GetModoMultipanel(o)); }
// Resolves the drawing reference to its image, where GetIDImagenFondoMultipanel gives only the
// reference.
const ZCImagen* GetImagenFondoMultipanel(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
void OnInitMultipanel(ZCMapObjeto*);
bool IsVisiblePropiedadMultipanel(int, ZCMapObjeto*);
// Writes the table only for Multipanel_Campo and otherwise leaves the caller's value alone.
void GetTablaPropiedadMultipanel(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadMultipanel(int, ZCMapObjeto*, ZCEnumList&);
