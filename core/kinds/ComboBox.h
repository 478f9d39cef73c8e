/*
 * Gives typed access to the properties of a combo view, which is a generic ZCMapObjeto whose
 * values are reached by index. Each getter and setter pair ties one index of the enum to one C++
 * type, so callers never handle a raw index or a cast. Two functions go further and follow the
 * reference of the empty icon to its drawing and its size. The initial values and the older layout
 * are declared here too, because the map info of the kind takes their addresses.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Lista.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

#include <QSize>

// Shows a list of records as the entries of a drop-down list.

// clang-format off
/// The properties, by index.
enum : int {
    // These numbers tie together the rows of the property table, the accessors below and the
    // targets of the migration map. A property put in the middle shifts those after it: one added
    // before ComboBox_FormularioAlta would move that one from 5 to 6, and stored objects would no
    // longer match without a new older version.
    ComboBox_Icono, ComboBox_IconoNulo, ComboBox_Contenido, ComboBox_Fuente, ComboBox_ColorTexto,
    ComboBox_FormularioAlta, ComboBox_FormularioModificacion, ComboBox_FormularioBaja, ComboBox_TipoMenuContexto,
    ComboBox_MenuContexto, ComboBox_Toolbar, ComboBox_PosicionToolbar, ComboBox_TimerMilisegundos,
    ComboBox_NumeroPropiedades
};

// The type between the angle brackets has to agree with the data type of the row, here tdFormula
// with ZCFormula. The getter gives a reference, so copy the value if it has to outlive the object.
inline const ZCFormula& GetCampoIconoComboBox(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ComboBox_Icono); }
inline bool SetCampoIconoComboBox(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ComboBox_Icono, v); }
// Only the reference; GetMapDibujoIconoVacioComboBox turns it into the drawing.
inline const ZCIdentificadorRef& GetIconoVacioComboBox(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(ComboBox_IconoNulo); }
inline bool SetIconoVacioComboBox(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(ComboBox_IconoNulo, v); }
inline bool TieneFormulaContenidoComboBox(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(ComboBox_Contenido).isEmpty(); }
inline const ZCFormula& GetFormulaContenidoComboBox(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ComboBox_Contenido); }
inline bool SetFormulaContenidoComboBox(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ComboBox_Contenido, v); }
inline const ZCFont& GetFuenteComboBox(const ZCMapObjeto* o) { return o->Propiedad<ZCFont>(ComboBox_Fuente); }
inline bool SetFuenteComboBox(ZCMapObjeto* o, const ZCFont& v) { return o->SetDataPropiedad(ComboBox_Fuente, v); }
inline const ZCColor& GetColorTextComboBox(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(ComboBox_ColorTexto); }
inline bool SetColorTextComboBox(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(ComboBox_ColorTexto, v); }
// The three forms are total references, tdReferenciaTotal in the table, while the menu and the
// toolbar are plain ones. The two types are not interchangeable, which is why the older layout
// needs a conversion for the forms.
inline const ZCIdentificadorTotal& GetFormularioAltaComboBox(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(ComboBox_FormularioAlta); }
inline bool SetFormularioAltaComboBox(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(ComboBox_FormularioAlta, v); }
inline const ZCIdentificadorTotal& GetFormularioModificacionComboBox(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(ComboBox_FormularioModificacion); }
inline bool SetFormularioModificacionComboBox(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(ComboBox_FormularioModificacion, v); }
inline const ZCIdentificadorTotal& GetFormularioBajaComboBox(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(ComboBox_FormularioBaja); }
inline bool SetFormularioBajaComboBox(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(ComboBox_FormularioBaja, v); }
// Stored as tdInt8, so it is read as qint8 and cast afterwards. The cast does not check the range,
// and the values of the enum have to fit in 8 signed bits.
inline EMITipoDeMenupopupGeneric GetTipoDeMenupopupComboBox(const ZCMapObjeto* o) { return EMITipoDeMenupopupGeneric(o->Propiedad<qint8>(ComboBox_TipoMenuContexto)); }
inline bool SetTipoDeMenupopupComboBox(ZCMapObjeto* o, EMITipoDeMenupopupGeneric v) { return o->SetDataPropiedad(ComboBox_TipoMenuContexto, qint8(v)); }
inline const ZCIdentificadorRef& GetMenupopupComboBox(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(ComboBox_MenuContexto); }
inline bool SetMenupopupComboBox(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(ComboBox_MenuContexto, v); }
inline const ZCIdentificadorRef& GetToolbarComboBox(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(ComboBox_Toolbar); }
inline bool SetToolbarComboBox(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(ComboBox_Toolbar, v); }
inline EMIPosicionGeneric GetPosicionToolbarComboBox(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(ComboBox_PosicionToolbar)); }
inline bool SetPosicionToolbarComboBox(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(ComboBox_PosicionToolbar, qint8(v)); }
// Milliseconds in 32 unsigned bits: 1500 is a second and a half, and the largest value is a little
// over 49 days.
inline unsigned int GetTimerComboBox(const ZCMapObjeto* o) { return o->Propiedad<unsigned int>(ComboBox_TimerMilisegundos); }
inline bool SetTimerComboBox(ZCMapObjeto* o, unsigned int v) { return o->SetDataPropiedad(ComboBox_TimerMilisegundos, v); }

// Looked up in the store at each call, so it follows a change of the reference at once.
ZCMapObjeto* GetMapDibujoIconoVacioComboBox(const ZCMapObjeto*);
/// The size of the picture that is shown for an empty icon.
QSize GetQtSizeIconoComboBox(const ZCMapObjeto*);
// Applies the rule that lists follow after a change of the context menu type, without changing
// that type.
inline void CheckMenupopupComboBox(ZCMapObjeto* o) { PostSetPropiedadLista(ComboBox_TipoMenuContexto, o); }
// clang-format on

// Called by the object itself.
void OnInitComboBox(ZCMapObjeto*);
// The size is written out so that the file with the map info knows it without seeing the
// definition. Adding an older version means changing it here too, or the definition does not
// compile. This declaration also gives the constexpr array external linkage.
extern const ZCVersionAnterior versionesComboBox[1];
