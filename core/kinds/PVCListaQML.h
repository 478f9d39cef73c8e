/*
 * Gives typed access to the properties of a QML list, stored by index in a ZCMapObjeto. Each
 * accessor fixes an index and the type held there, and casts enums to and from one signed byte.
 * The forms are total identifiers, while the menu and the toolbar are plain references. The
 * setters only store their own property and return the result of the store call; bringing a
 * dependent property into line is a separate step, as in CheckMenupopupPVCListaQML.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Lista.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Shows a list of records through a QML file.

// clang-format off
/// The properties, by index.
enum : int {
    // Index 0 is the script and the rest follow in table order. The conversion of old objects also
    // relies on these numbers, since its maps write the target positions as plain figures from 0
    // to 11.
    PVCListaQML_FicheroScriptQml, PVCListaQML_Redimensionamiento, PVCListaQML_Contenido, PVCListaQML_UrlImagen,
    // Indexes 4, 5 and 6. The conversion from the previous layout is given only the first of them.
    PVCListaQML_FormularioAlta, PVCListaQML_FormularioModificacion, PVCListaQML_FormularioBaja,
    PVCListaQML_TipoMenuContexto, PVCListaQML_MenuContexto, PVCListaQML_Toolbar, PVCListaQML_PosicionToolbar,
    PVCListaQML_TimerMilisegundos,
    PVCListaQML_NumeroPropiedades
};

// Returns a reference, so copy the text if it has to outlive a later change of the property.
inline const QString& GetPathFileScriptPVCListaQML(const ZCMapObjeto* o) { return o->Propiedad<QString>(PVCListaQML_FicheroScriptQml); }
inline bool SetPathFileScriptPVCListaQML(ZCMapObjeto* o, const QString& v) { return o->SetDataPropiedad(PVCListaQML_FicheroScriptQml, v); }
// One signed byte cast to the enum, with no check that the value is a known mode.
inline EMIResizeModeQML GetResizeModeListaQML(const ZCMapObjeto* o) { return EMIResizeModeQML(o->Propiedad<qint8>(PVCListaQML_Redimensionamiento)); }
inline bool SetResizeModeListaQML(ZCMapObjeto* o, EMIResizeModeQML v) { return o->SetDataPropiedad(PVCListaQML_Redimensionamiento, qint8(v)); }
// True when a formula is present; it says nothing about what the formula yields.
inline bool TieneFormulaContenidoPVCListaQML(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(PVCListaQML_Contenido).isEmpty(); }
inline const ZCFormula& GetFormulaContenidoPVCListaQML(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(PVCListaQML_Contenido); }
inline bool SetFormulaContenidoPVCListaQML(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(PVCListaQML_Contenido, v); }
inline bool TieneFormulaUrlImagenPVCListaQML(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(PVCListaQML_UrlImagen).isEmpty(); }
inline const ZCFormula& GetFormulaUrlImagenPVCListaQML(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(PVCListaQML_UrlImagen); }
inline bool SetFormulaUrlImagenPVCListaQML(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(PVCListaQML_UrlImagen, v); }
// This row was a plain reference in the earlier layouts and is now a total identifier, so reading
// it with the old type would not match the table.
inline const ZCIdentificadorTotal& GetFormularioAltaPVCListaQML(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(PVCListaQML_FormularioAlta); }
inline bool SetFormularioAltaPVCListaQML(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(PVCListaQML_FormularioAlta, v); }
inline const ZCIdentificadorTotal& GetFormularioModificacionPVCListaQML(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(PVCListaQML_FormularioModificacion); }
inline bool SetFormularioModificacionPVCListaQML(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(PVCListaQML_FormularioModificacion, v); }
inline const ZCIdentificadorTotal& GetFormularioBajaPVCListaQML(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(PVCListaQML_FormularioBaja); }
inline bool SetFormularioBajaPVCListaQML(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(PVCListaQML_FormularioBaja, v); }
inline EMITipoDeMenupopupGeneric GetTipoDeMenupopupPVCListaQML(const ZCMapObjeto* o) { return EMITipoDeMenupopupGeneric(o->Propiedad<qint8>(PVCListaQML_TipoMenuContexto)); }
// Stores only the kind of menu. The chosen menu is another property, index 8, and this line
// doesn't touch it.
inline bool SetTipoDeMenupopupPVCListaQML(ZCMapObjeto* o, EMITipoDeMenupopupGeneric v) { return o->SetDataPropiedad(PVCListaQML_TipoMenuContexto, qint8(v)); }
inline const ZCIdentificadorRef& GetMenupopupPVCListaQML(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(PVCListaQML_MenuContexto); }
inline bool SetMenupopupPVCListaQML(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(PVCListaQML_MenuContexto, v); }
inline const ZCIdentificadorRef& GetToolbarPVCListaQML(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(PVCListaQML_Toolbar); }
inline bool SetToolbarPVCListaQML(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(PVCListaQML_Toolbar, v); }
inline EMIPosicionGeneric GetPosicionToolbarPVCListaQML(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(PVCListaQML_PosicionToolbar)); }
inline bool SetPosicionToolbarPVCListaQML(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(PVCListaQML_PosicionToolbar, qint8(v)); }
inline unsigned int GetTimerPVCListaQML(const ZCMapObjeto* o) { return o->Propiedad<unsigned int>(PVCListaQML_TimerMilisegundos); }
// Milliseconds by the property's caption, held in 32 unsigned bits; a negative argument would turn
// into a very large value.
inline bool SetTimerPVCListaQML(ZCMapObjeto* o, unsigned int v) { return o->SetDataPropiedad(PVCListaQML_TimerMilisegundos, v); }

// Reads the stored mode first and leaves the text to the shared function for resize modes.
inline QString GetDescripcionResizeModeListaQML(const ZCMapObjeto* o) { return GetDescripcionResizeModeQML(GetResizeModeListaQML(o)); }
// Applies the list's after-set rule as if TipoMenuContexto, index 7, had just been changed,
// without writing the kind again.
inline void CheckMenupopupPVCListaQML(ZCMapObjeto* o) { PostSetPropiedadLista(PVCListaQML_TipoMenuContexto, o); }
// clang-format on

// Called by the object itself.
extern const ZCVersionAnterior versionesPVCListaQML[2];
