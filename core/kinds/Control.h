/*
 * Gives typed access to the properties of a form control, which live by index in a generic
 * ZCMapObjeto. An accessor pairs one Control_ index with the type that its value is stored as, so
 * callers work with enums, formulas and identifiers instead of raw data. Small numbers and enums
 * are narrowed when written and widened when read, and setters pass on the bool of
 * SetDataPropiedad. The control type steers the rest: it decides how shared properties are read,
 * which formula is shown and which capability flags hold. Further functions turn stored values
 * into Qt terms or resolve identifiers to objects, and a last group is there for the object to
 * call back.
 */
#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Formulario.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

#include <QFrame>
#include <QRect>
#include <QSize>

// Forward declarations are enough here, as the functions below take QIcon by reference and answer
// ZCImagen by pointer. Code that uses either object needs the full definition.
class QIcon;
class ZCImagen;

// One element on a form. Its type decides which of its properties apply.

enum EMITipoControl : int {
    // The number is what the control stores in Control_Tipo, and it is also the key for the text
    // and icon in _apszMOControlTipos. Moving an entry therefore changes what stored numbers mean
    // and shifts the names, so the order has to be kept in step with both.
    ctDibujo = 0,
    ctCajaDeGrupo,
    ctTextoEstatico,
    ctNombreDeCampo,
    ctEdicionAlfabetica,
    ctBoton,
    ctBotonDeRadio,
    ctBotonDeCheck,
    ctEdicionNumerica,
    ctCalendario,
    ctBarraDeProgreso,
    ctDeslizador,
    ctDial,
    ctSeparadorDeFormularios,
    ctComboBox,
    ctListBox,
    ctVistaDeDatos,
    ctCajaDeFormularios,
    ctCajaDeTexto,
    ctPelicula,
    ctVisorHtml,
    ctObjetoDibujo,
    ctLayout,
    ctEspaciador,
    ctEdicionFechaHora,
    ctEdicionFecha,
    ctEdicionHora,
    ctCajaDeTextoEnriquecido,
    ctPilaDeFormularios,
    ctReloj,
    ctManometro,
    ctTermometro,
    ctRueda,
    ctImagenSvg,
    // First of the four adjacent values, 34 to 37, that EsSvgExtControl accepts with a range test.
    // A type inserted between this one and ctRelojIndicadorSvg would join the group by its
    // position alone; ctImagenSvg, at 33, stays outside it.
    ctBotonSvg,
    ctInterruptorSvg,
    ctSwitchSvg,
    ctRelojIndicadorSvg,
    ctMenuArbolado,
    ctEdicionFormula,
    ctEdicionSendaDeFichero,
    ctEdicionSendaDeDirectorio,
    ctSplitter,
    ctDataCatcherEdit,
    ctTreeWidget,
    // Stands for the number of types, 45, and is no type itself. The type is stored in a qint8, so
    // the highest real value must not go past 127.
    ctNumeroDeTipos
};
// Looked up by the numeric value of the type, both for the description and for the icon path.
extern const ZCNombresEnum _apszMOControlTipos;

/// What a button does.
enum EMIComandosControl : int {
    // Stored as a qint8 in Control_Comando and used as the key into _apszMOControlComandos, so the
    // order of the entries is tied to both.
    cmdAceptar = 0,
    cmdCancelar,
    cmdEliminar,
    cmdAltaDeMaestro,
    cmdEdicionDeMaestro,
    cmdLocalizarMaestro,
    cmdAccion,
    cmdMenu,
    cmdEjecutarProceso,
    cmdEjecutarManejador,
    cmdMoverseAHermano,
    cmdSubformularioModal,
    cmdSubformularioPopup,
    cmdAceptarControlado,
    cmdCancelarControlado,
    cmdEliminarControlado,
    cmdDeshacer,
    cmdDeshacerControlado,
    cmdFocoSiguiente,
    cmdFocoAnterior,
    cmdAceptarSinCerrar,
    cmdAltaExtension,
    cmdAltaExtensionControlada,
    // Equals 23, the number of commands above it, as long as it stays last and the values run on
    // from 0 without gaps.
    cmdNumeroDeComandos
};
extern const ZCNombresEnum _apszMOControlComandos;
/// The kind of the object that a command opens or runs; moNinguno for a command without one.
EMITipoMapObjeto GetTipoObjetoComando(EMIComandosControl);
/// The command goes through a pointer field of the control's table.
bool UsaCampoComando(EMIComandosControl);

// A fixed underlying type of int makes the cast from the stored qint8 well defined for every
// value, even for one that has no enumerator. A switch over it should therefore be ready for
// unnamed values.
enum EMIBarraHerramientasControl : int { brhNinguna = 0, brhTexto, brhIconos, brhTextoEIconos };
extern const ZCNombresEnum _apszMOControlBarrasHerramientas;

enum EMITipoEspaciadorControl : int { espFijo = 0, espExpandible };
extern const ZCNombresEnum _apszMOControlTiposEspaciador;

// Used twice by a control, once for its width and once for its height, so the two directions can
// be set differently.
enum EMITipoRedimensionEnLayoutControl : int { layPorDefecto = 0, layFijo, layProporcional };
extern const ZCNombresEnum _apszMOControlTiposRedimensionEnLayout;

enum EMITipoMenuBotonControl : int { btnNinguno = 0, btnIzquierda, btnDerecha, btnOculto };
extern const ZCNombresEnum _apszMOControlTiposMenuBoton;

// There is no enum beside this table: GetBordeControl answers a plain int, and GetQtBordeControl
// turns the setting into a frame shape and shadow.
extern const ZCNombresEnum _apszMOControlBordes;

// As with the borders, the setting is a plain int for callers; GetBarrasScrollQtControl gives the
// matching Qt policy.
extern const ZCNombresEnum _apszMOControlBarrasScroll;

/// "Opciones" of a calendar.
extern const ZCNombresEnum _apszMOControlIniciosSemana;

/// "Opciones" of a form separator.
extern const ZCNombresEnum _apszMOControlPosicionesTabs;

/// "Opciones" of an HTML viewer.
extern const ZCNombresEnum _apszMOControlOpcionesVisorHtml;

/// "Opciones" of a date editor.
extern const ZCNombresEnum _apszMOControlOpcionesEditFecha;

/// "Opciones" of a splitter.
extern const ZCNombresEnum _apszMOControlOpcionesSplitter;

// clang-format off
/// The properties, by index.
enum : int {
    // Numbering starts at 0 and runs on line by line, so an entry added in the middle moves the
    // index of all that follow. The type of a value is not recorded here: a reader and a writer of
    // the same index both have to name the same one, as the accessor pairs below do.
    Control_Tipo, Control_Ancho, Control_Alto, Control_PosicionX, Control_PosicionY, Control_ToolTip,
    Control_SeleccionableConTab, Control_CondicionVisible, Control_CondicionActivo, Control_SoloLectura,
    Control_Borde, Control_TamanoBorde, Control_FichaExtension, Control_Contenido, Control_Valor, Control_ColorFondo,
    Control_ColorPrimerPlano, Control_ColorBase, Control_ColorTexto, Control_ColorBoton, Control_ColorTextoBoton,
    Control_FondoOpaco, Control_Fuente, Control_AlineamientoHorizontal, Control_AlineamientoVertical,
    Control_Multilineas, Control_Dibujo, Control_AspectoDibujo, Control_TeclaAceleradora,
    Control_CombinacionTeclaAceleradora, Control_Campo, Control_CampoObjeto, Control_Orientacion,
    Control_BarrasScroll, Control_Plano, Control_TextoVisible, Control_Opciones, Control_EstilosAvanzados,
    Control_Icono, Control_TamanoIcono, Control_Minimo, Control_Maximo, Control_Contrasena, Control_Mascara,
    Control_BotonPorDefecto, Control_BarraHerramientas, Control_MenuContextoTexto, Control_EstilosTexto,
    Control_Formato, Control_Alineacion, Control_NumeracionYVinetas, Control_Comando, Control_CampoComando,
    // Control_Objeto1 to Control_Objeto10 form one unbroken run, 55 to 64. GetIdObjetoControl
    // passes just the first index and a slot number, so putting another property inside the run
    // would upset the addressing of the slots.
    Control_Evento, Control_ObjetoComando, Control_Objeto1, Control_Objeto2, Control_Objeto3, Control_Objeto4,
    Control_Objeto5, Control_Objeto6, Control_Objeto7, Control_Objeto8, Control_Objeto9, Control_Objeto10,
    Control_TipoLayout, Control_Espaciado, Control_MargenIzquierdo, Control_MargenDerecho, Control_MargenSuperior,
    Control_MargenInferior, Control_TipoEspaciador, Control_AnchoEnLayout, Control_AltoEnLayout,
    Control_TipoMenuContexto, Control_MenuContexto, Control_TipoMenuBoton, Control_MenuBoton, Control_ValorNominal,
    Control_ValorCritico, Control_ValorIncremento, Control_Autocompletar, Control_FormatoLocal, Control_TipoBotones,
    Control_Prefijo, Control_Sufijo, Control_NumeroDecimales, Control_VistaDatosLista, Control_ModoValidarEnlazado,
    Control_TablaApuntada, Control_CampoVisible, Control_AsignarAContenido, Control_ContenidoInicial,
    // One more than the last index: 93 properties, numbered 0 to 92.
    Control_NumeroPropiedades
};

// The cast does not check the number, so a stored value outside 0 to 44 comes back as an
// EMITipoControl without a name. Most decisions about a control begin with this call.
inline EMITipoControl GetTipoControl(const ZCMapObjeto* o) { return EMITipoControl(o->Propiedad<qint8>(Control_Tipo)); }
inline bool SetTipoControl(ZCMapObjeto* o, EMITipoControl v) { return o->SetDataPropiedad(Control_Tipo, qint8(v)); }
inline int GetAnchoControl(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Control_Ancho); }
// Stored as a quint16, so the caller keeps the width within 0 to 65535. Outside that range the
// value wraps: 70000 would be stored as 4464.
inline bool SetAnchoControl(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Control_Ancho, quint16(v)); }
inline int GetAltoControl(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Control_Alto); }
inline bool SetAltoControl(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Control_Alto, quint16(v)); }
inline int GetXControl(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Control_PosicionX); }
// Positions are unsigned as well. A control is placed at 0 or further right, since -10 would be
// stored as 65526; the same holds for the vertical position.
inline bool SetXControl(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Control_PosicionX, quint16(v)); }
inline int GetYControl(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Control_PosicionY); }
inline bool SetYControl(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Control_PosicionY, quint16(v)); }
// Answers the whole set of texts by language, not the text for the current one; choosing the
// language is left to the caller.
inline const ZCStringsMapIdiomas& GetToolTipControl(const ZCMapObjeto* o) { return o->Propiedad<ZCStringsMapIdiomas>(Control_ToolTip); }
// A formula, not a result: the caller has to evaluate it to learn whether the control is shown.
// The same goes for the condition that enables the control.
inline const ZCFormula& GetCondicionVisibleControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Control_CondicionVisible); }
inline bool SetCondicionVisibleControl(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Control_CondicionVisible, v); }
inline const ZCFormula& GetCondicionActivoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Control_CondicionActivo); }
inline bool SetCondicionActivoControl(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Control_CondicionActivo, v); }
// Read-only is a formula too, unlike the plain bool flags further down, so it can't be tested
// directly as a yes or no.
inline const ZCFormula& GetSoloLecturaControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Control_SoloLectura); }
inline bool SetSoloLecturaControl(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Control_SoloLectura, v); }
inline int GetBordeControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_Borde); }
// Held in a quint8, which limits it to 0 to 255. GetQtBordeControl is the one that answers a line
// width for a Qt frame.
inline int GetBordeSizeControl(const ZCMapObjeto* o) { return o->Propiedad<quint8>(Control_TamanoBorde); }
// The identifier as stored. GetMapFichaExtensionControl answers an object, and
// GetIDTablaDelControl takes the extension into account before falling back to the table of the
// form.
inline const ZCIdentificadorPrimario& GetIDFichaExtensionControl(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Control_FichaExtension); }
inline bool SetIDFichaExtensionControl(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Control_FichaExtension, v); }
// For a ctObjetoDibujo this is not what is shown, because that type takes its formula from
// Control_CampoObjeto. Code that must work for all types should ask GetFormulaContenidoControl
// instead.
inline const ZCFormula& GetContenidoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Control_Contenido); }
inline bool SetContenidoControl(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Control_Contenido, v); }
inline const QString& GetValorControl(const ZCMapObjeto* o) { return o->Propiedad<QString>(Control_Valor); }
// The six colours go by the names of Qt palette roles, while their indexes are in Spanish:
// background is Control_ColorFondo and foreground is Control_ColorPrimerPlano. Take care not to
// mix up base with background or text with foreground, as each has its own index.
inline const ZCColor& GetColorBackgroundControl(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Control_ColorFondo); }
inline bool SetColorBackgroundControl(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Control_ColorFondo, v); }
inline const ZCColor& GetColorForegroundControl(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Control_ColorPrimerPlano); }
inline bool SetColorForegroundControl(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Control_ColorPrimerPlano, v); }
inline const ZCColor& GetColorBaseControl(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Control_ColorBase); }
inline bool SetColorBaseControl(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Control_ColorBase, v); }
inline const ZCColor& GetColorTextControl(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Control_ColorTexto); }
inline bool SetColorTextControl(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Control_ColorTexto, v); }
inline const ZCColor& GetColorButtonControl(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Control_ColorBoton); }
inline bool SetColorButtonControl(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Control_ColorBoton, v); }
inline const ZCColor& GetColorButtonTextControl(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Control_ColorTextoBoton); }
inline bool SetColorButtonTextControl(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Control_ColorTextoBoton, v); }
// Kept apart from the background colour, so setting a colour through SetColorBackgroundControl
// does not by itself pass a value for this flag.
inline bool GetFondoOpacoControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_FondoOpaco); }
inline bool SetFondoOpacoControl(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Control_FondoOpaco, v); }
inline const ZCFont& GetFuenteControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFont>(Control_Fuente); }
inline bool SetFuenteControl(ZCMapObjeto* o, const ZCFont& v) { return o->SetDataPropiedad(Control_Fuente, v); }
// Horizontal and vertical alignment are two properties with separate enums.
// GetAlineamientoQtControl joins them into the single Qt::Alignment that widgets expect.
inline EMIAlineacionHorizontalGeneric GetAlineamientoHorizontalControl(const ZCMapObjeto* o) { return EMIAlineacionHorizontalGeneric(o->Propiedad<qint8>(Control_AlineamientoHorizontal)); }
inline bool SetAlineamientoHorizontalControl(ZCMapObjeto* o, EMIAlineacionHorizontalGeneric v) { return o->SetDataPropiedad(Control_AlineamientoHorizontal, qint8(v)); }
inline EMIAlineacionVerticalGeneric GetAlineamientoVerticalControl(const ZCMapObjeto* o) { return EMIAlineacionVerticalGeneric(o->Propiedad<qint8>(Control_AlineamientoVertical)); }
inline bool SetAlineamientoVerticalControl(ZCMapObjeto* o, EMIAlineacionVerticalGeneric v) { return o->SetDataPropiedad(Control_AlineamientoVertical, qint8(v)); }
inline bool GetMultilineasControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_Multilineas); }
inline bool SetMultilineasControl(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Control_Multilineas, v); }
// The stored reference to the picture, not the picture itself; GetImagenDibujoControl answers an
// image.
inline const ZCIdentificadorRef& GetDibujoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Control_Dibujo); }
inline bool SetDibujoControl(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Control_Dibujo, v); }
inline EMIAspectoDibujoGeneric GetAspectoDibujoControl(const ZCMapObjeto* o) { return EMIAspectoDibujoGeneric(o->Propiedad<qint8>(Control_AspectoDibujo)); }
// The accelerator is split in two: the key is here and the keys held with it are in
// Control_CombinacionTeclaAceleradora. A shortcut is complete only when both are read, and
// changing it takes both setters.
inline EMITeclaAceleradoraGeneric GetTeclaAceleradoraControl(const ZCMapObjeto* o) { return EMITeclaAceleradoraGeneric(o->Propiedad<qint8>(Control_TeclaAceleradora)); }
inline bool SetTeclaAceleradoraControl(ZCMapObjeto* o, EMITeclaAceleradoraGeneric v) { return o->SetDataPropiedad(Control_TeclaAceleradora, qint8(v)); }
inline EMICombinacionTeclasAceleradorasGeneric GetCombinacionTeclaAceleradoraControl(const ZCMapObjeto* o) { return EMICombinacionTeclasAceleradorasGeneric(o->Propiedad<qint8>(Control_CombinacionTeclaAceleradora)); }
inline bool SetCombinacionTeclaAceleradoraControl(ZCMapObjeto* o, EMICombinacionTeclasAceleradorasGeneric v) { return o->SetDataPropiedad(Control_CombinacionTeclaAceleradora, qint8(v)); }
inline const ZCFormula& GetCampoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Control_Campo); }
inline bool SetCampoControl(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Control_Campo, v); }
// Replaces the ordinary content for the type ctObjetoDibujo; see GetFormulaContenidoControl, which
// makes that choice.
inline const ZCFormula& GetCampoObjetoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Control_CampoObjeto); }
inline bool SetCampoObjetoControl(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Control_CampoObjeto, v); }
// General orientation of the control. A splitter does not use it in
// GetOrientacionSplitterQtControl, which reads Control_Opciones instead.
inline EMIOrientacionGeneric GetOrientacionControl(const ZCMapObjeto* o) { return EMIOrientacionGeneric(o->Propiedad<qint8>(Control_Orientacion)); }
// The raw stored number; use GetBarrasScrollQtControl for a value that can be given to a Qt scroll
// area.
inline int GetBarrasScrollControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_BarrasScroll); }
inline bool GetPlanoControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_Plano); }
inline bool GetTextoVisibleControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_TextoVisible); }
// This overload answers the reference to the icon. The overload with a second argument fills in a
// QIcon, so the number of arguments decides which of the two is called.
inline const ZCIdentificadorRef& GetIconoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Control_Icono); }
inline bool SetIconoControl(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Control_Icono, v); }
inline EMISizeIconoGeneric GetSizeIconoControl(const ZCMapObjeto* o) { return EMISizeIconoGeneric(o->Propiedad<qint8>(Control_TamanoIcono)); }
inline bool SetSizeIconoControl(ZCMapObjeto* o, EMISizeIconoGeneric v) { return o->SetDataPropiedad(Control_TamanoIcono, qint8(v)); }
inline double GetMinimoControl(const ZCMapObjeto* o) { return o->Propiedad<double>(Control_Minimo); }
// Nothing here compares the minimum with the maximum, so a caller that changes both is responsible
// for keeping them in order.
inline bool SetMinimoControl(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Control_Minimo, v); }
inline double GetMaximoControl(const ZCMapObjeto* o) { return o->Propiedad<double>(Control_Maximo); }
inline bool SetMaximoControl(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Control_Maximo, v); }
// A flag, despite its name: it holds no password text, just a yes or no.
inline bool GetPasswordControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_Contrasena); }
inline bool SetPasswordControl(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Control_Contrasena, v); }
inline const QString& GetMascaraControl(const ZCMapObjeto* o) { return o->Propiedad<QString>(Control_Mascara); }
inline bool GetDefaultControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_BotonPorDefecto); }
inline bool SetDefaultControl(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Control_BotonPorDefecto, v); }
inline EMIBarraHerramientasControl GetBarraHerramientasControl(const ZCMapObjeto* o) { return EMIBarraHerramientasControl(o->Propiedad<qint8>(Control_BarraHerramientas)); }
inline bool SetBarraHerramientasControl(ZCMapObjeto* o, EMIBarraHerramientasControl v) { return o->SetDataPropiedad(Control_BarraHerramientas, qint8(v)); }
// A plain flag for the menu of the text box. The menu that is chosen by type and reference is in
// Control_TipoMenuContexto and Control_MenuContexto.
inline bool GetMenuContextoCajaTextoControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_MenuContextoTexto); }
inline bool SetMenuContextoCajaTextoControl(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Control_MenuContextoTexto, v); }
inline bool GetEstilosTextoControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_EstilosTexto); }
inline bool SetEstilosTextoControl(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Control_EstilosTexto, v); }
// Not the numeric format: this is the bool in Control_Formato, while GetFormatoNumericoControl
// reads an enum from Control_FormatoLocal.
inline bool GetFormatoControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_Formato); }
inline bool SetFormatoControl(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Control_Formato, v); }
// A flag in its own index, easily confused with GetAlineamientoHorizontalControl, which answers
// the actual alignment.
inline bool GetAlineacionControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_Alineacion); }
inline bool SetAlineacionControl(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Control_Alineacion, v); }
inline bool GetNumeracionVinetasControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_NumeracionYVinetas); }
inline bool SetNumeracionVinetasControl(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Control_NumeracionYVinetas, v); }
// The command decides what its companion properties mean: GetTipoObjetoComando tells which kind of
// object goes with it, and UsaCampoComando whether the field identifier takes part. Ask those two
// before relying on either property.
inline EMIComandosControl GetComandoControl(const ZCMapObjeto* o) { return EMIComandosControl(o->Propiedad<qint8>(Control_Comando)); }
inline bool SetComandoControl(ZCMapObjeto* o, EMIComandosControl v) { return o->SetDataPropiedad(Control_Comando, qint8(v)); }
// An identifier on its own; GetMapCampoComandoControl answers the object of the field.
inline const ZCIdentificadorPrimario& GetIDCampoComandoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Control_CampoComando); }
inline bool SetIDCampoComandoControl(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Control_CampoComando, v); }
inline const ZCIdentificadorPrimario& GetIDEventoComandoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Control_Evento); }
inline bool SetIDEventoComandoControl(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Control_Evento, v); }
// The layout of this control itself. The layout of the form that it belongs to comes from
// GetTipoLayoutFormularioControl.
inline EMITipoLayout GetTipoLayoutControl(const ZCMapObjeto* o) { return EMITipoLayout(o->Propiedad<qint8>(Control_TipoLayout)); }
inline bool SetTipoLayoutControl(ZCMapObjeto* o, EMITipoLayout v) { return o->SetDataPropiedad(Control_TipoLayout, qint8(v)); }
inline int GetEspaciadoControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_Espaciado); }
// Spacing and the four margins are stored in a qint8, so they have to stay within -128 to 127. A
// margin of 100 is kept as it is, but 200 would come back as -56.
inline bool SetEspaciadoControl(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Control_Espaciado, qint8(v)); }
inline int GetMargenIzquierdoControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_MargenIzquierdo); }
inline bool SetMargenIzquierdoControl(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Control_MargenIzquierdo, qint8(v)); }
inline int GetMargenDerechoControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_MargenDerecho); }
inline bool SetMargenDerechoControl(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Control_MargenDerecho, qint8(v)); }
inline int GetMargenSuperiorControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_MargenSuperior); }
inline bool SetMargenSuperiorControl(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Control_MargenSuperior, qint8(v)); }
inline int GetMargenInferiorControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_MargenInferior); }
inline bool SetMargenInferiorControl(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Control_MargenInferior, qint8(v)); }
inline EMITipoEspaciadorControl GetTipoEspaciadorControl(const ZCMapObjeto* o) { return EMITipoEspaciadorControl(o->Propiedad<qint8>(Control_TipoEspaciador)); }
inline bool SetTipoEspaciadorControl(ZCMapObjeto* o, EMITipoEspaciadorControl v) { return o->SetDataPropiedad(Control_TipoEspaciador, qint8(v)); }
// Width and height share one enum but not one index, so a control can be fixed in one direction
// and proportional in the other.
inline EMITipoRedimensionEnLayoutControl GetAnchoEnLayoutControl(const ZCMapObjeto* o) { return EMITipoRedimensionEnLayoutControl(o->Propiedad<qint8>(Control_AnchoEnLayout)); }
inline bool SetAnchoEnLayoutControl(ZCMapObjeto* o, EMITipoRedimensionEnLayoutControl v) { return o->SetDataPropiedad(Control_AnchoEnLayout, qint8(v)); }
inline EMITipoRedimensionEnLayoutControl GetAltoEnLayoutControl(const ZCMapObjeto* o) { return EMITipoRedimensionEnLayoutControl(o->Propiedad<qint8>(Control_AltoEnLayout)); }
inline bool SetAltoEnLayoutControl(ZCMapObjeto* o, EMITipoRedimensionEnLayoutControl v) { return o->SetDataPropiedad(Control_AltoEnLayout, qint8(v)); }
// Tells how the menu is chosen, while Control_MenuContexto holds the reference to a menu. The
// setters write them one at a time, so a change to both needs two calls.
inline EMITipoMenuContexto GetTipoMenuContextoControl(const ZCMapObjeto* o) { return EMITipoMenuContexto(o->Propiedad<qint8>(Control_TipoMenuContexto)); }
inline bool SetTipoMenuContextoControl(ZCMapObjeto* o, EMITipoMenuContexto v) { return o->SetDataPropiedad(Control_TipoMenuContexto, qint8(v)); }
inline const ZCIdentificadorRef& GetMenuContextoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Control_MenuContexto); }
inline bool SetMenuContextoControl(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Control_MenuContexto, v); }
// Separate from the context menu, with a type and a reference of its own in Control_TipoMenuBoton
// and Control_MenuBoton.
inline EMITipoMenuBotonControl GetTipoMenuBotonControl(const ZCMapObjeto* o) { return EMITipoMenuBotonControl(o->Propiedad<qint8>(Control_TipoMenuBoton)); }
inline bool SetTipoMenuBotonControl(ZCMapObjeto* o, EMITipoMenuBotonControl v) { return o->SetDataPropiedad(Control_TipoMenuBoton, qint8(v)); }
inline const ZCIdentificadorRef& GetMenuBotonControl(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Control_MenuBoton); }
inline bool SetMenuBotonControl(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Control_MenuBoton, v); }
// The nominal and critical values and the increment are doubles like the minimum and maximum, and
// are stored here without being compared with them.
inline double GetValorNominalControl(const ZCMapObjeto* o) { return o->Propiedad<double>(Control_ValorNominal); }
inline bool SetValorNominalControl(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Control_ValorNominal, v); }
inline double GetValorCriticoControl(const ZCMapObjeto* o) { return o->Propiedad<double>(Control_ValorCritico); }
inline bool SetValorCriticoControl(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Control_ValorCritico, v); }
inline double GetValorIncrementoControl(const ZCMapObjeto* o) { return o->Propiedad<double>(Control_ValorIncremento); }
inline bool SetValorIncrementoControl(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Control_ValorIncremento, v); }
inline bool GetAutocompletarControl(const ZCMapObjeto* o) { return o->Propiedad<bool>(Control_Autocompletar); }
inline bool SetAutocompletarControl(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Control_Autocompletar, v); }
// The name of the index differs from that of the accessor: the numeric format is in
// Control_FormatoLocal.
inline EMITipoFormatoNumerico GetFormatoNumericoControl(const ZCMapObjeto* o) { return EMITipoFormatoNumerico(o->Propiedad<qint8>(Control_FormatoLocal)); }
inline bool SetFormatoNumericoControl(ZCMapObjeto* o, EMITipoFormatoNumerico v) { return o->SetDataPropiedad(Control_FormatoLocal, qint8(v)); }
inline EMITipoBotonesSpinBox GetTipoBotonesControl(const ZCMapObjeto* o) { return EMITipoBotonesSpinBox(o->Propiedad<qint8>(Control_TipoBotones)); }
inline bool SetTipoBotonesControl(ZCMapObjeto* o, EMITipoBotonesSpinBox v) { return o->SetDataPropiedad(Control_TipoBotones, qint8(v)); }
inline const ZCFormula& GetPrefijoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Control_Prefijo); }
inline bool SetPrefijoControl(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Control_Prefijo, v); }
// Looks at the stored formula without evaluating it. A formula that yields an empty text still
// counts as present.
inline bool TieneFormulaPrefijoControl(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Control_Prefijo).isEmpty(); }
inline const ZCFormula& GetSufijoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Control_Sufijo); }
inline bool SetSufijoControl(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Control_Sufijo, v); }
inline bool TieneFormulaSufijoControl(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Control_Sufijo).isEmpty(); }
inline const ZCFormula& GetDecimalesControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Control_NumeroDecimales); }
inline bool SetDecimalesControl(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Control_NumeroDecimales, v); }
// Tells a missing formula from one whose result is 0. With the formula present, zero decimals is a
// real answer; without it, the number of decimals must come from elsewhere.
inline bool TieneFormulaDecimalesControl(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Control_NumeroDecimales).isEmpty(); }
// A total identifier, like that of the command object, but kept in Control_VistaDatosLista, so the
// two can be set independently.
inline const ZCIdentificadorTotal& GetIDObjetoPVCListaControl(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Control_VistaDatosLista); }
inline bool SetIDObjetoPVCListaControl(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Control_VistaDatosLista, v); }
inline EMIModoValidarEnlazado GetModoValidarEnlazadoControl(const ZCMapObjeto* o) { return EMIModoValidarEnlazado(o->Propiedad<qint8>(Control_ModoValidarEnlazado)); }
inline bool SetModoValidarEnlazadoControl(ZCMapObjeto* o, EMIModoValidarEnlazado v) { return o->SetDataPropiedad(Control_ModoValidarEnlazado, qint8(v)); }
// First of three properties that are read together: the table, the field of it in
// Control_CampoVisible and the formula in Control_AsignarAContenido. They are written by separate
// setters, so replacing the table should go along with a look at the other two.
inline const ZCIdentificadorRef& GetTablaApuntadaControl(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Control_TablaApuntada); }
inline bool SetTablaApuntadaControl(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Control_TablaApuntada, v); }
inline const ZCIdentificadorPrimario& GetIDCampoDeLaTablaApuntadaControl(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Control_CampoVisible); }
inline bool SetIDCampoDeLaTablaApuntadaControl(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Control_CampoVisible, v); }
inline const ZCFormula& GetFormulaResultTablaApuntadaControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Control_AsignarAContenido); }
inline bool SetFormulaResultTablaApuntadaControl(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Control_AsignarAContenido, v); }
// Answers whether the third property of the group is filled in, without running the formula.
inline bool TieneFormulaResultTablaApuntadaControl(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Control_AsignarAContenido).isEmpty(); }
// Separate from Control_Contenido, so a control can have both an ordinary and an initial content.
// TieneFormulaContenidoInicialControl tells whether there is one.
inline const ZCFormula& GetContenidoInicialControl(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Control_ContenidoInicial); }
inline bool SetContenidoInicialControl(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Control_ContenidoInicial, v); }
inline bool TieneFormulaContenidoInicialControl(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Control_ContenidoInicial).isEmpty(); }

// "Opciones" means something else for each type of control.
inline int GetInicioSemanaControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_Opciones); }
// Reads the same number as its neighbours and does not check the type of the control. A stored 1
// is a tab position for a form separator, a viewer option for an HTML viewer and vertical for a
// splitter, so the caller must know the type first.
inline int GetPosicionTabsControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_Opciones); }
inline int GetTipoContenidoVisorHtmlControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_Opciones); }
inline int GetOpcionEditFechaControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_Opciones); }
inline int GetOrientacionSplitterControl(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Control_Opciones); }
// Just the value 1 answers true; 0 and any other number answer false. Ask this for a date editor
// alone, as a splitter whose option is 1 would answer true as well.
inline bool EsCalendarioOpcionEditFechaControl(const ZCMapObjeto* o) { return GetOpcionEditFechaControl(o) == 1; }
/// Never for the types that take no focus.
bool EsSeleccionableTabControl(const ZCMapObjeto*);
// This property has a second use: GetSvgControl reads its reference from here too. What it holds
// therefore depends on the type of the control.
inline const ZCIdentificadorTotal& GetIdObjetoComandoControl(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Control_ObjetoComando); }
inline bool SetIdObjetoComandoControl(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Control_ObjetoComando, v); }
// The slot number is handed on unchecked together with the index of the first slot. The control
// has ten slots, and a number beyond them would reach past the run into other properties.
inline const ZCIdentificadorTotal& GetIdObjetoControl(const ZCMapObjeto* o, int n) { return GetIdObjetoCadena(o, Control_Objeto1, n); }
// Clearing a slot in the middle hides the ones after it from GetIdObjetosControl, which stops at
// the first empty one: with A, empty, C it gives just A. To remove an object, close the gap.
inline bool SetIdObjetoControl(ZCMapObjeto* o, int n, const ZCIdentificadorTotal& v) { return SetIdObjetoCadena(o, Control_Objeto1, n, v); }
/// The slots up to the first empty one.
void GetIdObjetosControl(const ZCMapObjeto*, QList<ZCIdentificadorTotal>&);
// Ten slots bound what can be read back, and an empty identifier inside the list would end the
// reading early.
void SetIdObjetosControl(ZCMapObjeto*, const QList<ZCIdentificadorTotal>&);
/// The view at the end of the chain of objects.
ZCMapObjeto* GetMapObjetoPVCFinalControl(const ZCMapObjeto*);
/// Bit 0: edits the value of a field or variable; bit 8: holds forms.
unsigned int GetFlagsTipoControl(EMITipoControl);
// Same answer as the overload for a type, taking the type from the object. The capability tests
// below come in the same two forms, so a type can be examined before a control of it exists.
inline unsigned int GetFlagsTipoControl(const ZCMapObjeto* o) { return GetFlagsTipoControl(GetTipoControl(o)); }
// The mask keeps bit 0 and the conversion to bool makes any non-zero result true. Flags of 0x101
// pass both this test and the one for holding forms.
inline bool PuedeEditarCampoOrVariableControl(EMITipoControl v) { return GetFlagsTipoControl(v) & 0x1; }
inline bool PuedeEditarCampoOrVariableControl(const ZCMapObjeto* o) { return PuedeEditarCampoOrVariableControl(GetTipoControl(o)); }
// Keeps bit 8, that is 0x100. The result has to go straight to bool or stay in a wide integer,
// because an 8-bit variable would drop the bit and read as 0.
inline bool ContieneSubformulariosControl(EMITipoControl v) { return GetFlagsTipoControl(v) & 0x100; }
inline bool ContieneSubformulariosControl(const ZCMapObjeto* o) { return ContieneSubformulariosControl(GetTipoControl(o)); }
// A second name for ContieneSubformulariosControl, which it calls, so the two can't give different
// answers.
inline bool EsTipoContenedorFormulariosControl(EMITipoControl v) { return ContieneSubformulariosControl(v); }
inline bool EsTipoContenedorFormulariosControl(const ZCMapObjeto* o) { return ContieneSubformulariosControl(o); }
/// Holds a layout.
bool EsLayoutControl(const ZCMapObjeto*);
/// Draws itself from an SVG control object.
inline bool EsSvgExtControl(const ZCMapObjeto* o) { return GetTipoControl(o) >= ctBotonSvg && GetTipoControl(o) <= ctRelojIndicadorSvg; }
/// Shape and shadow of the frame; answers the width of the line.
int GetQtBordeControl(const ZCMapObjeto*, QFrame::Shape&, QFrame::Shadow&);
// Brings the two stored alignments together, so a change to either one shows up at the next call;
// nothing is cached here.
inline Qt::Alignment GetAlineamientoQtControl(const ZCMapObjeto* o) { return AlineacionGenericToQt(GetAlineamientoHorizontalControl(o), GetAlineamientoVerticalControl(o)); }
inline Qt::Orientation GetOrientacionQtControl(const ZCMapObjeto* o) { return OrientacionGenericToQt(GetOrientacionControl(o)); }
// Turns the plain number of GetBarrasScrollControl into the policy type that Qt scroll areas take.
Qt::ScrollBarPolicy GetBarrasScrollQtControl(const ZCMapObjeto*);
/// QTabWidget::TabPosition.
int GetPosicionTabsQtControl(const ZCMapObjeto*);
// Zero gives horizontal and every other value vertical. In a QSplitter, horizontal means that the
// parts lie side by side, not that the dividing bar is horizontal.
inline Qt::Orientation GetOrientacionSplitterQtControl(const ZCMapObjeto* o) { return GetOrientacionSplitterControl(o) ? Qt::Vertical : Qt::Horizontal; }
// The last two numbers are sizes, not a corner. For x 10, y 20, width 100 and height 30, QRect
// reports 109 as its right edge, since QRect counts the last pixel as inside.
inline QRect GetRectControl(const ZCMapObjeto* o) { return {GetXControl(o), GetYControl(o), GetAnchoControl(o), GetAltoControl(o)}; }
// Takes position and size in the order that GetRectControl uses. The four properties behind it are
// quint16, so the values should lie between 0 and 65535.
void SetRectControl(ZCMapObjeto*, int x, int y, int ancho, int alto);
// Uses width() and height() rather than right() and bottom(), which for a QRect are one less than
// position plus size. A default QRect gives 0 for all four numbers.
inline void SetRectControl(ZCMapObjeto* o, const QRect& r) { SetRectControl(o, r.x(), r.y(), r.width(), r.height()); }
/// What the control shows: a formula, or the object field of a picture.
inline const ZCFormula& GetFormulaContenidoControl(const ZCMapObjeto* o) { return GetTipoControl(o) == ctObjetoDibujo ? GetCampoObjetoControl(o) : GetContenidoControl(o); }
const ZCImagen* GetImagenDibujoControl(const ZCMapObjeto*);
const ZCImagen* GetImagenIconoControl(const ZCMapObjeto*);
// Fills the icon passed by the caller instead of answering one.
void GetIconoControl(const ZCMapObjeto*, QIcon&);
// An SVG reference is kept in the property of the command object, so no index of its own exists.
// The total identifier found there is used here as a plain reference.
inline const ZCIdentificadorRef& GetSvgControl(const ZCMapObjeto* o) { return GetIdObjetoComandoControl(o); }
// Adds the kind moSvg to the reference, because the shared property holds a total identifier.
// Whatever command object was stored there is replaced.
inline bool SetSvgControl(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return SetIdObjetoComandoControl(o, ZCIdentificadorTotal(moSvg, v)); }
QByteArray GetImagenSvgControl(const ZCMapObjeto*);
/// The SVG control object of an SVG-extended type.
ZCMapObjeto* GetSvgcontrolControl(const ZCMapObjeto*);
// Results go into the list of the caller, as pointers to const objects: they are meant to be read,
// not changed.
void GetImagenesSvgControl(const ZCMapObjeto*, QList<const ZCMapObjeto*>&);
inline QString GetDescripcionTipoControl(EMITipoControl v) { return _apszMOControlTipos.Texto(v); }
// The path comes back through the argument, whose former text is replaced. The type is the key,
// just as for the description.
inline void GetMimeSourceIcosTipoControl(EMITipoControl v, QString& ruta) { ruta = _apszMOControlTipos.Icono(v); }
inline QString GetDescripcionComando(EMIComandosControl v) { return _apszMOControlComandos.Texto(v); }
inline QString GetDescripcionTipoEspaciadorControl(EMITipoEspaciadorControl v) { return _apszMOControlTiposEspaciador.Texto(v); }
// Works as its counterpart for control types, but with the table of spacer types.
inline void GetMimeSourceIcosTipoEspaciadorControl(EMITipoEspaciadorControl v, QString& ruta) { ruta = _apszMOControlTiposEspaciador.Icono(v); }
inline QString GetDescripcionTipoMenuBotonControl(EMITipoMenuBotonControl v) { return _apszMOControlTiposMenuBoton.Texto(v); }
/// The field that the command works on.
ZCMapObjeto* GetMapCampoComandoControl(const ZCMapObjeto*);
// Goes with GetIDEventoComandoControl: that one reads the stored identifier, this one answers an
// object.
ZCMapObjeto* GetMapEventoComandoControl(const ZCMapObjeto*);
/// The layout of the form.
EMITipoLayout GetTipoLayoutFormularioControl(const ZCMapObjeto*);
ZCMapObjeto* GetTablaFormularioControl(const ZCMapObjeto*);
/// The table that the control works on: that of its record extension, else that of its form.
void GetIDTablaDelControl(const ZCMapObjeto*, ZCIdentificadorRef& tabla);
// Answers an object where GetIDTablaDelControl gives a reference through its second argument. Both
// are about the table of the control, which differs from that of the form when a record extension
// applies; for the latter use GetTablaFormularioControl.
ZCMapObjeto* GetMapTablaDelControl(const ZCMapObjeto*);
ZCMapObjeto* GetMapFichaExtensionControl(const ZCMapObjeto*);
/// The pointer field through which the content shows a field of another table, whose identifier goes to `campo`.
ZCMapObjeto* GetCampoPunteroContenidoControl(const ZCMapObjeto*, ZCIdentificadorPrimario* campo);
/// The name that a field label shows.
QString GetNombreCampoControl(const ZCMapObjeto*);
/// Unchanged for a content that is no number.
void GetInfoNumericoContenidoControl(const ZCMapObjeto*, int& decimales, double& minimo, double& maximo);
/// A new control of the form that shows what `formula` reaches from the form's table: `campo`, or another object.
ZCMapObjeto* NewMapControlDeCampo(ZCMapObjeto* formulario, EMITipoControl, const ZCMapObjeto* campo, const QByteArray& formula, int x, int y, int ancho, int* anchoFinal, int* altoFinal);
/// The default size by type and content; unchanged where there is none.
void GetSizeHintControl(const ZCMapObjeto*, QSize&);
// Answers by value, as does the function for the name. GetSizeHintControl instead works on a QSize
// of the caller, which must hold a usable size beforehand because it stays unchanged where there
// is no default.
QSize GetSizeHintContenidoControl(const ZCMapObjeto*);
QSize GetSizeHintNombreControl(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
void OnInitControl(ZCMapObjeto*);
// In this group, an int as first argument is a property index from the Control_ enum. The object
// is not const here or in the next three functions, so callers must have a modifiable one.
bool IsVisiblePropiedadControl(int, ZCMapObjeto*);
// Takes the index of the property that was set, after the fact, so the new value can already be
// read from the object.
void PostSetPropiedadControl(int, ZCMapObjeto*);
// The table comes back through the last argument, as the function itself answers nothing.
void GetTablaPropiedadControl(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadControl(int, ZCMapObjeto*, ZCEnumList&);
bool IsEnableAltaTipoSubObjetoControl(const ZCMapObjeto*, EMITipoMapObjeto);
// The bound of 5 is part of the declared type, so the definition must have the same number of
// entries. It also lets code that includes this header take the size of the array.
extern const ZCVersionAnterior versionesControl[5];
ZCMapObjeto* GetObjetoPropiedadControl(int, const ZCMapObjeto*);
bool PuedeFaltarControl(int, const ZCMapObjeto*);
// The last argument is a reference to a pointer, so the call can redirect a pointer of the caller
// besides answering one. Pass a variable that may be changed.
const ZCMapObjeto* SigueSendaControl(const ZCMapObjeto*, const ZCIdentificadorPrimario&, const ZCMapObjeto*&);
