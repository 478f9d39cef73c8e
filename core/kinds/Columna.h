/*
 * Gives typed access to the properties of a grid column, which is a plain ZCMapObjeto and not a
 * class of its own. The state lives in that object under the Columna_ indexes; the inline getters
 * and setters fix the type of each value and cast enums to the integers kept there. The functions
 * after them build on these: they turn formulas into fields, pick an editor or measure a width.
 * The last group holds the rules by property index: start values, visibility, follow-up changes,
 * tables and choices.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// One column of a grid: its header, its cells and its footer.

enum EMITipoAnchoColumna : int { ancInteractivo = 0, ancFijo, ancMaximoDisponible, ancAdaptadoAlContenido };
// Looked up by enum value, both for the description further down and for the choices that
// GetItemsPropiedadColumna offers.
extern const ZCNombresEnum _apszMOColumnaTiposAncho;

/// edcNinguno: no editor applies.
enum EMITipoEditorColumna : int {
    // Negative, so it relies on the signed qint8 in which the editor is kept. As a stored choice
    // it is final: only edcPorDefecto leads on to the default calculation.
    edcNinguno = -1,
    // Zero means that no editor was chosen; CalculaTipoEditorCuerpoColumna then replaces it by one
    // that suits the field.
    edcPorDefecto = 0,
    edcAlfabetico,
    edcTextEditBrowser,
    edcNumerico,
    // The default whenever the body reaches its field through a pointer, whatever type that field
    // has.
    edcBoundFieldEdit,
    edcFechaHora,
    edcFecha,
    edcHora,
    edcComboBox,
    edcImageEdit,
    edcFormula,
    edcSendaDeFichero,
    edcSendaDeDirectorio,
    // Comes only from an explicit choice, as the default calculation has no path to it. Choosing
    // it brings out the pointed table and the properties that go with it.
    edcDataCatcherEdit,
    // Comes to 14: the count starts at edcPorDefecto and leaves edcNinguno out.
    edcNumeroDeEditores
};
// Also has to answer for edcPorDefecto, because the description is asked for the stored choice and
// not for the calculated editor.
extern const ZCNombresEnum _apszMOColumnaTiposEditor;

// The kind decides which footer properties matter. Text and both formula kinds use
// Columna_ContenidoPie; pieSuma takes its field from the body, and choosing it copies number
// format, decimals and alignment where the footer still has the plain values.
enum EMITipoContenidoPieColumna : int {
    pieSinContenido = 0,
    pieTexto,
    pieSuma,
    pieFormulaAbsoluta,
    pieFormulaAcumulable
};
extern const ZCNombresEnum _apszMOColumnaTiposContenidoPie;

// Kept in Columna_TipoMenuEdicion, apart from the menu itself in Columna_MenuEdicionCuerpo.
// Setting mecNinguno makes PostSetPropiedadColumna empty the menu reference.
enum EMITipoMenuEdicionCuerpoColumna : int { mecNinguno = 0, mecIzquierda, mecDerecha, mecOculto };
extern const ZCNombresEnum _apszMOColumnaTiposMenuEdicionCuerpo;

// clang-format off
/// The properties, by index.
enum : int {
    // The position is the key to the stored value, and the type map in the migration lists its
    // types in this same order. Inserting or moving a name shifts all those after it, so a new
    // property belongs at the end, before Columna_NumeroPropiedades.
    Columna_Ancho, Columna_TipoAncho, Columna_AnchoRedimensionable, Columna_CondicionVisible,
    Columna_ContenidoCabecera, Columna_FuenteTextoCabecera, Columna_ColorTextoCabecera,
    Columna_AlineamientoHorizontalTextoCabecera, Columna_AlineamientoVerticalTextoCabecera, Columna_ContenidoCuerpo,
    Columna_IconoCuerpo, Columna_FuenteTextoCuerpo, Columna_ColorTextoCuerpo,
    Columna_AlineamientoHorizontalTextoCuerpo, Columna_AlineamientoVerticalTextoCuerpo, Columna_MultilineasCuerpo,
    Columna_AcumuladorCuerpo, Columna_EditableCuerpo, Columna_CondicionParaEditarCuerpo, Columna_TipoEditorCuerpo,
    Columna_MenuEdicionCuerpo, Columna_FormatoNumericoCuerpo, Columna_AspectoDibujo, Columna_ContenidoPie,
    Columna_FuenteTextoPie, Columna_AlineamientoHorizontalTextoPie, Columna_AlineamientoVerticalTextoPie,
    Columna_FormatoNumericoPie, Columna_DecimalesPie, Columna_TipoContenidoPie, Columna_ToolTip,
    Columna_FichaExtension, Columna_Minimo, Columna_Maximo, Columna_Contrasena, Columna_Mascara,
    Columna_TipoMenuContexto, Columna_MenuContexto, Columna_TipoMenuEdicion, Columna_ValorIncremento,
    Columna_TipoBotones, Columna_Prefijo, Columna_Sufijo, Columna_NumeroDecimales, Columna_Autocompletar,
    Columna_ModoValidarEnlazado, Columna_VistaDatosLista, Columna_TablaApuntada, Columna_CampoVisible,
    Columna_AsignarAContenido, Columna_ContenidoInicial, Columna_CampoModificable,
    // Not a property but their number, 52, since the indexes run from 0 to 51.
    Columna_NumeroPropiedades
};

// Kept as quint16 and widened to int here, so the result lies between 0 and 65535.
inline int GetAnchoColumna(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Columna_Ancho); }
// The cast wraps without a warning: 70000 would be kept as 4464 and -1 as 65535. Callers must stay
// within the range.
inline bool SetAnchoColumna(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Columna_Ancho, quint16(v)); }
// Getter and setter of a pair must name the same stored type, here qint8; the enum exists only on
// the outside. The cast back does not check that the number is one of the enum's values.
inline EMITipoAnchoColumna GetTipoAnchoColumna(const ZCMapObjeto* o) { return EMITipoAnchoColumna(o->Propiedad<qint8>(Columna_TipoAncho)); }
inline bool SetTipoAnchoColumna(ZCMapObjeto* o, EMITipoAnchoColumna v) { return o->SetDataPropiedad(Columna_TipoAncho, qint8(v)); }
inline bool EsAnchoRedimensionableColumna(const ZCMapObjeto* o) { return o->Propiedad<bool>(Columna_AnchoRedimensionable); }
inline bool SetAnchoRedimensionableColumna(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Columna_AnchoRedimensionable, v); }
// An empty formula stands for no condition. The other Tiene functions follow the same convention.
inline bool TieneCondicionDeVisibleColumna(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Columna_CondicionVisible).isEmpty(); }
inline const ZCFormula& GetCondicionDeVisibleColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Columna_CondicionVisible); }
inline bool SetCondicionDeVisibleColumna(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Columna_CondicionVisible, v); }
inline const ZCFormula& GetContenidoCabeceraColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Columna_ContenidoCabecera); }
inline bool SetContenidoCabeceraColumna(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Columna_ContenidoCabecera, v); }
inline const ZCFont& GetFuenteCabeceraColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFont>(Columna_FuenteTextoCabecera); }
inline bool SetFuenteCabeceraColumna(ZCMapObjeto* o, const ZCFont& v) { return o->SetDataPropiedad(Columna_FuenteTextoCabecera, v); }
inline const ZCColor& GetColorTextoCabeceraColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Columna_ColorTextoCabecera); }
inline bool SetColorTextoCabeceraColumna(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Columna_ColorTextoCabecera, v); }
// Horizontal and vertical alignment are separate properties; GetAlineamientoTextoCabecera joins
// them into the flags that Qt takes.
inline EMIAlineacionHorizontalGeneric GetAlineamientoHorizontalTextoCabecera(const ZCMapObjeto* o) { return EMIAlineacionHorizontalGeneric(o->Propiedad<qint8>(Columna_AlineamientoHorizontalTextoCabecera)); }
inline bool SetAlineamientoHorizontalTextoCabecera(ZCMapObjeto* o, EMIAlineacionHorizontalGeneric v) { return o->SetDataPropiedad(Columna_AlineamientoHorizontalTextoCabecera, qint8(v)); }
inline EMIAlineacionVerticalGeneric GetAlineamientoVerticalTextoCabecera(const ZCMapObjeto* o) { return EMIAlineacionVerticalGeneric(o->Propiedad<qint8>(Columna_AlineamientoVerticalTextoCabecera)); }
inline bool SetAlineamientoVerticalTextoCabecera(ZCMapObjeto* o, EMIAlineacionVerticalGeneric v) { return o->SetDataPropiedad(Columna_AlineamientoVerticalTextoCabecera, qint8(v)); }
inline const ZCFormula& GetContenidoCuerpoColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Columna_ContenidoCuerpo); }
inline bool SetContenidoCuerpoColumna(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Columna_ContenidoCuerpo, v); }
// Despite the name this gives the formula, not the field; GetMapCampoIconoColumna resolves it to
// one.
inline const ZCFormula& GetCampoIconoCuerpoColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Columna_IconoCuerpo); }
inline bool SetCampoIconoCuerpoColumna(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Columna_IconoCuerpo, v); }
inline const ZCFont& GetFuenteCuerpoColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFont>(Columna_FuenteTextoCuerpo); }
inline bool SetFuenteCuerpoColumna(ZCMapObjeto* o, const ZCFont& v) { return o->SetDataPropiedad(Columna_FuenteTextoCuerpo, v); }
inline const ZCColor& GetColorCuerpoColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Columna_ColorTextoCuerpo); }
inline bool SetColorCuerpoColumna(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Columna_ColorTextoCuerpo, v); }
inline EMIAlineacionHorizontalGeneric GetAlineamientoHorizontalTextoCuerpo(const ZCMapObjeto* o) { return EMIAlineacionHorizontalGeneric(o->Propiedad<qint8>(Columna_AlineamientoHorizontalTextoCuerpo)); }
inline bool SetAlineamientoHorizontalTextoCuerpo(ZCMapObjeto* o, EMIAlineacionHorizontalGeneric v) { return o->SetDataPropiedad(Columna_AlineamientoHorizontalTextoCuerpo, qint8(v)); }
inline EMIAlineacionVerticalGeneric GetAlineamientoVerticalTextoCuerpo(const ZCMapObjeto* o) { return EMIAlineacionVerticalGeneric(o->Propiedad<qint8>(Columna_AlineamientoVerticalTextoCuerpo)); }
inline bool SetAlineamientoVerticalTextoCuerpo(ZCMapObjeto* o, EMIAlineacionVerticalGeneric v) { return o->SetDataPropiedad(Columna_AlineamientoVerticalTextoCuerpo, qint8(v)); }
inline bool EsMultilineasCuerpoColumna(const ZCMapObjeto* o) { return o->Propiedad<bool>(Columna_MultilineasCuerpo); }
inline bool SetMultilineasCuerpoColumna(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Columna_MultilineasCuerpo, v); }
// Only the column's own switch. The rules treat a column as editable when its grid allows it too,
// so this alone does not settle the matter.
inline bool EsEditableCuerpoColumna(const ZCMapObjeto* o) { return o->Propiedad<bool>(Columna_EditableCuerpo); }
inline bool SetEditableCuerpoColumna(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Columna_EditableCuerpo, v); }
// Tells whether there is a condition at all; it does not evaluate it.
inline bool TieneCondicionEdicionCuerpoColumna(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Columna_CondicionParaEditarCuerpo).isEmpty(); }
inline const ZCFormula& GetCondicionEdicionCuerpoColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Columna_CondicionParaEditarCuerpo); }
inline bool SetCondicionEdicionCuerpoColumna(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Columna_CondicionParaEditarCuerpo, v); }
// The stored choice, which may be edcPorDefecto. Use CalculaTipoEditorCuerpoColumna to learn which
// editor really applies.
inline EMITipoEditorColumna GetTipoEditorCuerpoColumna(const ZCMapObjeto* o) { return EMITipoEditorColumna(o->Propiedad<qint8>(Columna_TipoEditorCuerpo)); }
inline bool SetTipoEditorCuerpoColumna(ZCMapObjeto* o, EMITipoEditorColumna v) { return o->SetDataPropiedad(Columna_TipoEditorCuerpo, qint8(v)); }
// Goes together with GetTipoMenuEdicionCuerpoColumna: once that kind is set to mecNinguno, this
// reference is emptied.
inline const ZCIdentificadorRef& GetMenuEdicionCuerpoColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Columna_MenuEdicionCuerpo); }
inline bool SetMenuEdicionCuerpoColumna(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Columna_MenuEdicionCuerpo, v); }
// When the footer is switched to a sum and has fnNinguno, it takes over this format.
inline EMITipoFormatoNumerico GetFormatoNumericoCuerpoColumna(const ZCMapObjeto* o) { return EMITipoFormatoNumerico(o->Propiedad<qint8>(Columna_FormatoNumericoCuerpo)); }
inline bool SetFormatoNumericoCuerpoColumna(ZCMapObjeto* o, EMITipoFormatoNumerico v) { return o->SetDataPropiedad(Columna_FormatoNumericoCuerpo, qint8(v)); }
// IsVisiblePropiedadColumna hides this property in all cases, though the value can still be read
// and set here.
inline EMIAspectoDibujoGeneric GetAspectoDibujoCuerpoColumna(const ZCMapObjeto* o) { return EMIAspectoDibujoGeneric(o->Propiedad<qint8>(Columna_AspectoDibujo)); }
inline bool SetAspectoDibujoCuerpoColumna(ZCMapObjeto* o, EMIAspectoDibujoGeneric v) { return o->SetDataPropiedad(Columna_AspectoDibujo, qint8(v)); }
// Has a meaning for pieTexto, pieFormulaAbsoluta and pieFormulaAcumulable; the property is hidden
// for the other kinds.
inline const ZCFormula& GetContenidoPieColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Columna_ContenidoPie); }
inline const ZCFont& GetFuentePieColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFont>(Columna_FuenteTextoPie); }
inline EMIAlineacionHorizontalGeneric GetAlineamientoHorizontalTextoPie(const ZCMapObjeto* o) { return EMIAlineacionHorizontalGeneric(o->Propiedad<qint8>(Columna_AlineamientoHorizontalTextoPie)); }
inline bool SetAlineamientoHorizontalTextoPie(ZCMapObjeto* o, EMIAlineacionHorizontalGeneric v) { return o->SetDataPropiedad(Columna_AlineamientoHorizontalTextoPie, qint8(v)); }
inline EMIAlineacionVerticalGeneric GetAlineamientoVerticalTextoPie(const ZCMapObjeto* o) { return EMIAlineacionVerticalGeneric(o->Propiedad<qint8>(Columna_AlineamientoVerticalTextoPie)); }
inline bool SetAlineamientoVerticalTextoPie(ZCMapObjeto* o, EMIAlineacionVerticalGeneric v) { return o->SetDataPropiedad(Columna_AlineamientoVerticalTextoPie, qint8(v)); }
inline EMITipoFormatoNumerico GetFormatoNumericoPieColumna(const ZCMapObjeto* o) { return EMITipoFormatoNumerico(o->Propiedad<qint8>(Columna_FormatoNumericoPie)); }
inline bool SetFormatoNumericoPieColumna(ZCMapObjeto* o, EMITipoFormatoNumerico v) { return o->SetDataPropiedad(Columna_FormatoNumericoPie, qint8(v)); }
// A plain number, unlike the decimals of the body, which are a formula. Zero also counts as not
// yet chosen when the footer becomes a sum.
inline int GetNumeroDecimalesPieColumna(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Columna_DecimalesPie); }
// The cast to qint8 limits the value to the range from -128 to 127.
inline bool SetNumeroDecimalesPieColumna(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Columna_DecimalesPie, qint8(v)); }
// Stored as a full int, where the other enums here use qint8. This agrees with the tdInt32 at
// index 29 of the migration's type map; reading it as qint8 would ask for another type than the
// one written.
inline EMITipoContenidoPieColumna GetTipoContenidoPieColumna(const ZCMapObjeto* o) { return EMITipoContenidoPieColumna(o->Propiedad<int>(Columna_TipoContenidoPie)); }
inline bool SetTipoContenidoPieColumna(ZCMapObjeto* o, EMITipoContenidoPieColumna v) { return o->SetDataPropiedad(Columna_TipoContenidoPie, int(v)); }
inline EMITipoMenuEdicionCuerpoColumna GetTipoMenuEdicionCuerpoColumna(const ZCMapObjeto* o) { return EMITipoMenuEdicionCuerpoColumna(o->Propiedad<qint8>(Columna_TipoMenuEdicion)); }
inline bool SetTipoMenuEdicionCuerpoColumna(ZCMapObjeto* o, EMITipoMenuEdicionCuerpoColumna v) { return o->SetDataPropiedad(Columna_TipoMenuEdicion, qint8(v)); }
// Offered only while the numeric editor applies, whether chosen or found by default.
inline double GetValorIncrementoColumna(const ZCMapObjeto* o) { return o->Propiedad<double>(Columna_ValorIncremento); }
inline bool SetValorIncrementoColumna(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Columna_ValorIncremento, v); }
// Offered for the numeric, the bound field and the data catcher editors.
inline EMITipoBotonesSpinBox GetTipoBotonesSpinBoxColumna(const ZCMapObjeto* o) { return EMITipoBotonesSpinBox(o->Propiedad<qint8>(Columna_TipoBotones)); }
inline bool SetTipoBotonesSpinBoxColumna(ZCMapObjeto* o, EMITipoBotonesSpinBox v) { return o->SetDataPropiedad(Columna_TipoBotones, qint8(v)); }
// Prefix and suffix are offered only if the body shows a numeric field or a numeric formula field.
inline bool TieneFormulaPrefijoColumna(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Columna_Prefijo).isEmpty(); }
inline const ZCFormula& GetPrefijoColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Columna_Prefijo); }
inline bool SetPrefijoColumna(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Columna_Prefijo, v); }
inline bool TieneFormulaSufijoColumna(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Columna_Sufijo).isEmpty(); }
inline const ZCFormula& GetSufijoColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Columna_Sufijo); }
inline bool SetSufijoColumna(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Columna_Sufijo, v); }
inline bool TieneFormulaDecimalesColumna(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Columna_NumeroDecimales).isEmpty(); }
// A formula, so the number of decimals need not be fixed. The footer does not take it over: for a
// sum it asks the field itself.
inline const ZCFormula& GetDecimalesColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Columna_NumeroDecimales); }
inline bool SetDecimalesColumna(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Columna_NumeroDecimales, v); }
inline bool GetAutocompletarColumna(const ZCMapObjeto* o) { return o->Propiedad<bool>(Columna_Autocompletar); }
inline bool SetAutocompletarColumna(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Columna_Autocompletar, v); }
// Offered only with edcBoundFieldEdit, that is, where the cell edits a link.
inline EMIModoValidarEnlazado GetModoValidarEnlazadoColumna(const ZCMapObjeto* o) { return EMIModoValidarEnlazado(o->Propiedad<qint8>(Columna_ModoValidarEnlazado)); }
inline bool SetModoValidarEnlazadoColumna(ZCMapObjeto* o, EMIModoValidarEnlazado v) { return o->SetDataPropiedad(Columna_ModoValidarEnlazado, qint8(v)); }
// Identifies the list that the editor uses. Its candidates depend on the editor: lists of the
// table that a master pointer links to for edcBoundFieldEdit, lists of the pointed table for
// edcDataCatcherEdit.
inline const ZCIdentificadorTotal& GetIDObjetoPVCListaColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Columna_VistaDatosLista); }
inline bool SetIDObjetoPVCListaColumna(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Columna_VistaDatosLista, v); }
// Set for edcDataCatcherEdit. Columna_CampoVisible and Columna_AsignarAContenido are read against
// this table, so changing it changes what they refer to.
inline const ZCIdentificadorRef& GetTablaApuntadaColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Columna_TablaApuntada); }
inline bool SetTablaApuntadaColumna(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Columna_TablaApuntada, v); }
// Reads Columna_CampoVisible. The identifier is primary only, so it finds a field just within the
// pointed table; GetObjetoPropiedadColumna does that search.
inline const ZCIdentificadorPrimario& GetIDCampoDeLaTablaApuntadaColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Columna_CampoVisible); }
inline bool SetIDCampoDeLaTablaApuntadaColumna(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Columna_CampoVisible, v); }
inline bool TieneFormulaResultTablaApuntadaColumna(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Columna_AsignarAContenido).isEmpty(); }
// Reads Columna_AsignarAContenido, whose formula is written over the fields of the pointed table
// and not over those of the grid's own.
inline const ZCFormula& GetFormulaResultTablaApuntadaColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Columna_AsignarAContenido); }
inline bool SetFormulaResultTablaApuntadaColumna(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Columna_AsignarAContenido, v); }
inline bool TieneFormulaContenidoInicialColumna(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Columna_ContenidoInicial).isEmpty(); }
// Unlike the formula to assign, this one refers to the table associated with the column.
inline const ZCFormula& GetContenidoInicialColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Columna_ContenidoInicial); }
inline bool SetContenidoInicialColumna(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Columna_ContenidoInicial, v); }
// Also a primary identifier, but of a field in the associated table, whereas the visible field
// belongs to the pointed one. Mixing up the two tables would find no field or a wrong one.
inline const ZCIdentificadorPrimario& GetIDCampoModificableColumna(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Columna_CampoModificable); }
inline bool SetIDCampoModificableColumna(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Columna_CampoModificable, v); }

inline QString GetDescripcionTipoAnchoColumna(EMITipoAnchoColumna v) { return _apszMOColumnaTiposAncho.Texto(v); }
// Describes the choice as stored, so a column left at edcPorDefecto gets the text for that value
// and not the name of the calculated editor.
inline QString GetDescripcionTipoEditorCuerpoColumna(const ZCMapObjeto* o) { return _apszMOColumnaTiposEditor.Texto(GetTipoEditorCuerpoColumna(o)); }
inline QString GetDescripcionTipoContenidoPieColumna(EMITipoContenidoPieColumna v) { return _apszMOColumnaTiposContenidoPie.Texto(v); }
inline QString GetDescripcionTipoMenuEdicionCuerpoColumna(EMITipoMenuEdicionCuerpoColumna v) { return _apszMOColumnaTiposMenuEdicionCuerpo.Texto(v); }
/// QHeaderView::ResizeMode.
int GetResizeModeQtColumna(const ZCMapObjeto*);
// Joins both stored halves into one Qt value, which is what a header or a delegate expects.
inline Qt::Alignment GetAlineamientoTextoCabecera(const ZCMapObjeto* o) { return AlineacionGenericToQt(GetAlineamientoHorizontalTextoCabecera(o), GetAlineamientoVerticalTextoCabecera(o)); }
inline Qt::Alignment GetAlineamientoTextoCuerpo(const ZCMapObjeto* o) { return AlineacionGenericToQt(GetAlineamientoHorizontalTextoCuerpo(o), GetAlineamientoVerticalTextoCuerpo(o)); }
inline Qt::Alignment GetAlineamientoTextoPie(const ZCMapObjeto* o) { return AlineacionGenericToQt(GetAlineamientoHorizontalTextoPie(o), GetAlineamientoVerticalTextoPie(o)); }
/// The footer of the grid is on.
bool EsPieActivoColumnaRejilla(const ZCMapObjeto*);
/// The chosen editor, else the one that suits the field shown.
EMITipoEditorColumna CalculaTipoEditorCuerpoColumna(const ZCMapObjeto*);
// Ignores the stored choice and looks only at the field shown. Gives edcNinguno when the body
// shows no single field, and does not return edcPorDefecto, so the calculation ends here.
EMITipoEditorColumna CalculaTipoEditorDefaultCuerpoColumna(const ZCMapObjeto*);
/// The one that suits what a field holds, links aside.
EMITipoEditorColumna GetTipoEditorDeCampo(const ZCMapObjeto* campo);
/// The field that the body shows.
ZCMapObjeto* GetMapCampoContenidoColumna(const ZCMapObjeto*);
// Null when the icon formula is empty; callers must test for it.
ZCMapObjeto* GetMapCampoIconoColumna(const ZCMapObjeto*);
/// The pointer field through which the body shows a field of another table, whose identifier goes to `campo`.
ZCMapObjeto* GetCampoPunteroContenidoColumna(const ZCMapObjeto*, ZCIdentificadorPrimario* campo);
/// In pixels.
unsigned int CalculaAnchoContenidoColumna(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
void OnInitColumna(ZCMapObjeto*);
// Tells whether a property applies in the present state of the column and its grid. Indexes
// without a rule of their own count as visible.
bool IsVisiblePropiedadColumna(int, ZCMapObjeto*);
// Must run after the new value is stored, because it reads it back through the getters. It may
// change further properties.
void PostSetPropiedadColumna(int, ZCMapObjeto*);
// Writes the table against which the property is to be read, or an empty reference if it has none.
void GetTablaPropiedadColumna(int, ZCMapObjeto*, ZCIdentificadorRef&);
// Adds the possible values of a property to the list; an index that has no list leaves it as it
// was.
void GetItemsPropiedadColumna(int, ZCMapObjeto*, ZCEnumList&);
// The size is part of the declaration, so another entry in the migration table needs a change here
// too.
extern const ZCVersionAnterior versionesColumna[3];
// The object to which a property refers, or null when a field property finds no table.
ZCMapObjeto* GetObjetoPropiedadColumna(int, const ZCMapObjeto*);
