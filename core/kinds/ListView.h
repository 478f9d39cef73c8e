/*
 * Gives typed access to the sixteen properties of a list view, which shows records as a list or as
 * icons. Each accessor pairs an index with the C++ type that its row in the table declares, and
 * reading with another type would not match the stored value. Enums travel as a signed byte, while
 * formulas, references, fonts and colours are returned by reference to what the object holds.
 * Visibility, choices and checks come from the rules that all lists share.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Lista.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

#include <QSize>

// Shows a list of records as a list or as icons.

enum EMIViewModeListView : int { visLista = 0, visIconos };
// Declared extern so that the constexpr definition gets external linkage and other sources can use
// it.
extern const ZCNombresEnum _apszMOListViewModes;

// clang-format off
/// The properties, by index.
enum : int {
    // The shared list rules reach a partner by adding or subtracting one:
    // ListView_TipoMenuContexto (11) must be followed by ListView_MenuContexto (12), and
    // ListView_Toolbar (13) by ListView_PosicionToolbar (14).
    ListView_ModoVista, ListView_Icono, ListView_IconoNulo, ListView_Contenido, ListView_Fuente, ListView_ColorTexto,
    ListView_Espaciado, ListView_Wrapping, ListView_FormularioAlta, ListView_FormularioModificacion,
    ListView_FormularioBaja, ListView_TipoMenuContexto, ListView_MenuContexto, ListView_Toolbar,
    ListView_PosicionToolbar, ListView_TimerMilisegundos,
    ListView_NumeroPropiedades
};

// Stored as a byte and cast back without a range check, so only values of the enum should ever be
// written.
inline EMIViewModeListView GetViewModeListView(const ZCMapObjeto* o) { return EMIViewModeListView(o->Propiedad<qint8>(ListView_ModoVista)); }
inline bool SetViewModeListView(ZCMapObjeto* o, EMIViewModeListView v) { return o->SetDataPropiedad(ListView_ModoVista, qint8(v)); }
inline const ZCFormula& GetCampoIconoListView(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ListView_Icono); }
inline bool SetCampoIconoListView(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ListView_Icono, v); }
// A reference to a drawing, not the drawing itself; GetMapDibujoIconoVacioListView looks it up.
inline const ZCIdentificadorRef& GetIconoVacioListView(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(ListView_IconoNulo); }
inline bool SetIconoVacioListView(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(ListView_IconoNulo, v); }
// An empty formula means that no content has been given; test this before relying on the formula.
inline bool TieneFormulaContenidoListView(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(ListView_Contenido).isEmpty(); }
inline const ZCFormula& GetFormulaContenidoListView(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ListView_Contenido); }
inline bool SetFormulaContenidoListView(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ListView_Contenido, v); }
inline const ZCFont& GetFuenteListView(const ZCMapObjeto* o) { return o->Propiedad<ZCFont>(ListView_Fuente); }
inline bool SetFuenteListView(ZCMapObjeto* o, const ZCFont& v) { return o->SetDataPropiedad(ListView_Fuente, v); }
inline const ZCColor& GetColorTextListView(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(ListView_ColorTexto); }
inline bool SetColorTextListView(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(ListView_ColorTexto, v); }
inline int GetEspaciadoListView(const ZCMapObjeto* o) { return o->Propiedad<quint16>(ListView_Espaciado); }
// The value is narrowed to 16 bits, so callers must keep it within 0 to 65535. For instance, 70000
// would be stored as 4464, and -1 as 65535.
inline bool SetEspaciadoListView(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ListView_Espaciado, quint16(v)); }
inline bool GetWrappingListView(const ZCMapObjeto* o) { return o->Propiedad<bool>(ListView_Wrapping); }
inline bool SetWrappingListView(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ListView_Wrapping, v); }
// The three forms use ZCIdentificadorTotal, unlike the menu and the toolbar, which are plain
// references. Their type is also how the shared rules recognise them.
inline const ZCIdentificadorTotal& GetFormularioAltaListView(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(ListView_FormularioAlta); }
inline bool SetFormularioAltaListView(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(ListView_FormularioAlta, v); }
inline const ZCIdentificadorTotal& GetFormularioModificacionListView(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(ListView_FormularioModificacion); }
inline bool SetFormularioModificacionListView(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(ListView_FormularioModificacion, v); }
inline const ZCIdentificadorTotal& GetFormularioBajaListView(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(ListView_FormularioBaja); }
inline bool SetFormularioBajaListView(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(ListView_FormularioBaja, v); }
// Decides whether the menu in the next property counts: it does for mpPersonalizado.
inline EMITipoDeMenupopupGeneric GetTipoDeMenupopupListView(const ZCMapObjeto* o) { return EMITipoDeMenupopupGeneric(o->Propiedad<qint8>(ListView_TipoMenuContexto)); }
inline bool SetTipoDeMenupopupListView(ZCMapObjeto* o, EMITipoDeMenupopupGeneric v) { return o->SetDataPropiedad(ListView_TipoMenuContexto, qint8(v)); }
inline const ZCIdentificadorRef& GetMenupopupListView(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(ListView_MenuContexto); }
inline bool SetMenupopupListView(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(ListView_MenuContexto, v); }
inline const ZCIdentificadorRef& GetToolbarListView(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(ListView_Toolbar); }
inline bool SetToolbarListView(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(ListView_Toolbar, v); }
// The position is shown to the user only while a toolbar is named.
inline EMIPosicionGeneric GetPosicionToolbarListView(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(ListView_PosicionToolbar)); }
inline bool SetPosicionToolbarListView(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(ListView_PosicionToolbar, qint8(v)); }
// In Qt quint32 is unsigned int, so this matches the tdUInt32 of the row.
inline unsigned int GetTimerListView(const ZCMapObjeto* o) { return o->Propiedad<unsigned int>(ListView_TimerMilisegundos); }
inline bool SetTimerListView(ZCMapObjeto* o, unsigned int v) { return o->SetDataPropiedad(ListView_TimerMilisegundos, v); }

inline QString GetDescripcionViewModeListView(const ZCMapObjeto* o) { return _apszMOListViewModes.Texto(GetViewModeListView(o)); }
ZCMapObjeto* GetMapDibujoIconoVacioListView(const ZCMapObjeto*);
// The size is that of the drawing named for an empty icon, not of the icons of the records.
QSize GetQtSizeIconoListView(const ZCMapObjeto*);
// Applies the rule that follows a change of the menu type: unless the type is mpPersonalizado, the
// named menu is emptied. Useful after setting the type and the menu in code.
inline void CheckMenupopupListView(ZCMapObjeto* o) { PostSetPropiedadLista(ListView_TipoMenuContexto, o); }
// clang-format on

// Called by the object itself.
void OnInitListView(ZCMapObjeto*);
// The bound is part of the declaration, so another earlier layout means changing it here and in
// the definition.
extern const ZCVersionAnterior versionesListView[1];
