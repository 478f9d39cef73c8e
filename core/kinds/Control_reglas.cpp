/*
 * Holds the rules of a control: which properties it shows, what else changes when one is set, and
 * which objects, tables and Qt values its stored data lead to. Sets of types, kept as bits, give
 * the first answer on visibility, and the command, the layout and the content then narrow it. Much
 * depends on one path: the content is a formula, read against the table of the control, which may
 * lead to a pointer field whose kind decides what is shown. That table comes from the record
 * extension if there is one, and otherwise from the form.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Svg.h"
#include "core/kinds/Svgcontrol.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <QIcon>

namespace {

/// A set of types of control, a bit for each.
using Tipos = quint64;

// Types 1 and 3 give binary 1010. Each type must be below 64, the bits that Tipos has, and at
// least one is needed, as a fold over "|" has no value for an empty list.
template<class... T>
constexpr Tipos Son(T... tipos)
{
    return ((Tipos(1) << tipos) | ...);
}

// Both ends belong to the set: from 2 to 4 it is 32 - 4 = 28, binary 11100. The shift starts from
// 2 so that the last type is included, and unsigned arithmetic keeps the result right even for bit
// 63, where the shift gives 0. The first type must not come after the last.
constexpr Tipos Entre(EMITipoControl primero, EMITipoControl ultimo)
{
    return (Tipos(2) << ultimo) - (Tipos(1) << primero);
}

/// A number that is no type has the last bit, which only the sets "all but" hold.
constexpr bool Esta(EMITipoControl tipo, Tipos tipos)
{
    // The detour to 63 also avoids a shift by a negative number or by 64 and more, which is
    // undefined. The shift binds tighter than "&", so this reads the one bit.
    return tipos >> (tipo >= ctDibujo && tipo < ctNumeroDeTipos ? int(tipo) : 63) & 1;
}

// The sets made with Entre rest on the order of EMITipoControl: a type placed inside a range joins
// it with no change here, so check these sets when the enumeration changes.
constexpr Tipos todos = ~Tipos(0);
constexpr Tipos sinWidget = Son(ctLayout, ctEspaciador);
constexpr Tipos sinFoco = sinWidget | Entre(ctDibujo, ctNombreDeCampo) | Entre(ctReloj, ctTermometro) |
                          Son(ctBarraDeProgreso, ctImagenSvg, ctRelojIndicadorSvg);
constexpr Tipos conLayout = Son(ctDibujo, ctCajaDeGrupo, ctObjetoDibujo, ctLayout);
constexpr Tipos botones = Son(ctBoton, ctBotonSvg);
constexpr Tipos fechas = Entre(ctEdicionFechaHora, ctEdicionHora);
constexpr Tipos textosControl = Son(ctCajaDeTexto, ctCajaDeTextoEnriquecido);
constexpr Tipos formulaYSendas = Entre(ctEdicionFormula, ctEdicionSendaDeDirectorio);
/// The editors of one line.
constexpr Tipos lineas = fechas | formulaYSendas | Son(ctEdicionAlfabetica, ctEdicionNumerica, ctDataCatcherEdit);
/// What shows the value of a field or variable, but for labels, pictures and view containers.
constexpr Tipos valores =
    lineas | textosControl | Entre(ctBotonDeRadio, ctDial) | Entre(ctReloj, ctRueda) |
    Son(ctComboBox, ctListBox, ctPelicula, ctVisorHtml, ctInterruptorSvg, ctSwitchSvg, ctRelojIndicadorSvg);

/// The types of control that may show a property.
Tipos GetTiposConPropiedad(int i)
{
    // Looks at the type alone. IsVisiblePropiedadControl asks this first and then tests the state
    // of the control.
    switch (i) {
    case Control_SeleccionableConTab: return ~sinFoco;
    case Control_CondicionVisible:
    case Control_FondoOpaco:
    case Control_TipoMenuContexto: return ~sinWidget;
    case Control_CondicionActivo:
        return ~(sinWidget | Entre(ctReloj, ctTermometro) | Son(ctDibujo, ctBarraDeProgreso, ctImagenSvg));
    case Control_SoloLectura: return lineas | textosControl | Son(ctObjetoDibujo);
    case Control_Borde:
    case Control_TamanoBorde:
        return fechas | Son(ctDibujo, ctTextoEstatico, ctNombreDeCampo, ctCalendario, ctVistaDeDatos,
                            ctCajaDeFormularios, ctPelicula, ctVisorHtml, ctObjetoDibujo, ctPilaDeFormularios,
                            ctSplitter, ctTreeWidget);
    case Control_FichaExtension:
        return valores | Son(ctCajaDeGrupo, ctTextoEstatico, ctNombreDeCampo, ctBoton, ctVistaDeDatos, ctObjetoDibujo,
                             ctBotonSvg);
    case Control_Contenido: return valores | Son(ctCajaDeGrupo, ctTextoEstatico, ctBoton);
    case Control_Valor: return Son(ctBotonDeRadio);
    case Control_ColorFondo:
        return Entre(ctDibujo, ctNombreDeCampo) | Entre(ctCalendario, ctSeparadorDeFormularios) |
               Son(ctRueda, ctSplitter);
    case Control_ColorPrimerPlano:
        return textosControl | Entre(ctDibujo, ctNombreDeCampo) |
               Son(ctBotonDeRadio, ctBotonDeCheck, ctCalendario, ctBarraDeProgreso, ctSeparadorDeFormularios, ctListBox,
                   ctCajaDeFormularios, ctObjetoDibujo, ctPilaDeFormularios, ctMenuArbolado);
    case Control_ColorBase:
        return lineas | textosControl |
               Son(ctBotonDeRadio, ctBotonDeCheck, ctCalendario, ctComboBox, ctListBox, ctCajaDeFormularios,
                   ctObjetoDibujo, ctPilaDeFormularios, ctReloj, ctManometro, ctMenuArbolado);
    case Control_ColorTexto:
        return lineas | textosControl | Son(ctCalendario, ctComboBox, ctListBox, ctReloj, ctMenuArbolado);
    case Control_ColorBoton:
        return textosControl | Entre(ctBoton, ctCalendario) | Entre(ctDeslizador, ctListBox) |
               Son(ctCajaDeFormularios, ctPilaDeFormularios, ctMenuArbolado);
    case Control_ColorTextoBoton:
        return Son(ctBoton, ctEdicionNumerica, ctCalendario, ctSeparadorDeFormularios, ctComboBox, ctListBox,
                   ctCajaDeFormularios, ctPilaDeFormularios, ctMenuArbolado);
    case Control_Fuente:
        return lineas | textosControl | Entre(ctCajaDeGrupo, ctBarraDeProgreso) |
               Son(ctSeparadorDeFormularios, ctComboBox, ctListBox, ctCajaDeFormularios, ctPilaDeFormularios,
                   ctMenuArbolado);
    case Control_AlineamientoHorizontal:
    case Control_AlineamientoVertical:
        return lineas | conLayout | Son(ctTextoEstatico, ctNombreDeCampo, ctBarraDeProgreso, ctEspaciador);
    case Control_Multilineas: return Son(ctTextoEstatico, ctNombreDeCampo);
    case Control_Dibujo: return Son(ctDibujo, ctCalendario);
    case Control_AspectoDibujo: return Son(ctDibujo, ctCalendario, ctObjetoDibujo);
    case Control_TeclaAceleradora:
    case Control_CombinacionTeclaAceleradora: return Son(ctBoton) | Entre(ctBotonSvg, ctRelojIndicadorSvg);
    case Control_Campo: return Son(ctNombreDeCampo);
    case Control_CampoObjeto: return Son(ctObjetoDibujo);
    case Control_Orientacion: return Son(ctBarraDeProgreso, ctDeslizador, ctRueda);
    case Control_BarrasScroll: return textosControl;
    case Control_Plano: return Son(ctCajaDeGrupo, ctBoton);
    case Control_TextoVisible: return Son(ctBarraDeProgreso);
    case Control_Opciones:
        return Son(ctCalendario, ctSeparadorDeFormularios, ctVisorHtml, ctEdicionFechaHora, ctEdicionFecha, ctSplitter);
    case Control_EstilosAvanzados:
    // An empty set hides these for every type, and for a number that is no type as well.
    case Control_MenuContextoTexto: return 0;
    case Control_Icono: return Entre(ctBoton, ctBotonDeCheck);
    case Control_TamanoIcono: return Entre(ctBoton, ctBotonDeCheck) | Son(ctSeparadorDeFormularios);
    case Control_Minimo:
    case Control_Maximo:
        return Entre(ctBarraDeProgreso, ctDial) | Entre(ctManometro, ctRueda) | Son(ctRelojIndicadorSvg);
    case Control_Contrasena: return Son(ctEdicionAlfabetica);
    case Control_Mascara: return fechas | Son(ctEdicionAlfabetica);
    case Control_BarraHerramientas: return Son(ctVisorHtml, ctCajaDeTextoEnriquecido);
    case Control_EstilosTexto:
    case Control_Formato:
    case Control_Alineacion:
    case Control_NumeracionYVinetas: return Son(ctCajaDeTextoEnriquecido);
    case Control_BotonPorDefecto:
    case Control_Comando:
    case Control_CampoComando:
    case Control_Evento: return botones;
    case Control_ObjetoComando: return botones | Son(ctImagenSvg, ctMenuArbolado);
    case Control_TipoLayout:
    case Control_Espaciado:
    case Control_MargenIzquierdo:
    case Control_MargenDerecho:
    case Control_MargenSuperior:
    case Control_MargenInferior: return conLayout;
    case Control_TipoEspaciador: return Son(ctEspaciador);
    case Control_AnchoEnLayout:
    // What matters here is the layout of the form around the control, which
    // IsVisiblePropiedadControl tests.
    case Control_AltoEnLayout: return ~Son(ctEspaciador);
    case Control_TipoMenuBoton: return fechas | Son(ctEdicionAlfabetica, ctEdicionNumerica, ctDataCatcherEdit);
    case Control_ValorNominal:
    case Control_ValorCritico: return Son(ctManometro, ctTermometro);
    case Control_ValorIncremento: return Son(ctEdicionNumerica, ctDeslizador, ctDial, ctRueda);
    case Control_FormatoLocal:
    case Control_Prefijo:
    case Control_Sufijo:
    case Control_NumeroDecimales: return Son(ctEdicionNumerica);
    case Control_Autocompletar:
    case Control_TipoBotones:
    case Control_VistaDatosLista:
    case Control_ModoValidarEnlazado: return Son(ctEdicionAlfabetica, ctEdicionNumerica, ctDataCatcherEdit);
    case Control_TablaApuntada:
    case Control_CampoVisible:
    case Control_AsignarAContenido:
    case Control_ContenidoInicial: return Son(ctDataCatcherEdit);
    // A property without a case shows for all types, so a new one is visible everywhere until it
    // is listed above.
    default: return EsDeCadena(i, Control_Objeto1) ? Son(ctVistaDeDatos) : todos;
    }
}

/// How the content reaches a field of another table.
EMITipoCampoPuntero GetEnlaceContenido(const ZCMapObjeto* o)
{
    // The identifier of the pointer is not wanted, hence the null. Empty content and content
    // without a pointer both end as cpNinguno, so callers have one value to test.
    const ZCMapObjeto* puntero = GetCampoPunteroContenidoControl(o, nullptr);
    return puntero ? GetTipoCampoPuntero(puntero) : cpNinguno;
}

bool EnlazaMaestroOEstatica(const ZCMapObjeto* o)
{
    const EMITipoCampoPuntero enlace = GetEnlaceContenido(o);
    return enlace == cpMaestro || enlace == cpEstatica;
}

bool EsBotonControl(const ZCMapObjeto* o) { return Esta(GetTipoControl(o), botones); }

/// The object that a button had for another command still suits the new one.
bool ValeParaComando(EMIComandosControl comando, EMITipoMapObjeto kind)
{
    // Going from cmdAltaDeMaestro to cmdEdicionDeMaestro keeps the form, as both take
    // moFormulario; going on to cmdMenu does not. A command that takes no object gives moNinguno,
    // which matches no real object.
    switch (comando) {
    case cmdMoverseAHermano:
    case cmdAltaExtension:
    case cmdAltaExtensionControlada: return true;
    // Needs its own case, since GetTipoObjetoComando gives moNinguno for this command.
    case cmdEjecutarManejador: return kind == moEventoSlot;
    default: return kind == GetTipoObjetoComando(comando);
    }
}

ZCMapObjeto* GetSubObjetoPadre(const ZCMapObjeto* o, EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id)
{
    // Extensions, events and local variables belong to the form, so a control without a parent
    // finds none of them.
    const ZCMapObjeto* padre = o->GetObjetoPadre();
    return padre ? padre->GetObjeto(kind, id) : nullptr;
}

ZCMapObjeto* GetCampoDeTabla(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& id)
{
    // Lets a null table through as "no field", so that a failed search for the table can be passed
    // straight in.
    return tabla ? GetCampoByIDPrimario(tabla, id) : nullptr;
}

} // namespace

// Hooks

void OnInitControl(ZCMapObjeto* o)
{
    // The type as it stands when this runs. A later change to or from ctObjetoDibujo does not
    // bring these colours up to date in PostSetPropiedadControl.
    const bool esDibujo = GetTipoControl(o) == ctObjetoDibujo;
    // Set for all types, even those that take no focus; EsSeleccionableTabControl leaves these out
    // when it reads the value.
    o->SetDataPropiedad(Control_SeleccionableConTab, true);
    SetColorBackgroundControl(o, ZCColor(esDibujo ? QPalette::Base : QPalette::Window));
    if (esDibujo)
        SetFondoOpacoControl(o, true);
    SetColorForegroundControl(o, ZCColor(QPalette::WindowText));
    SetColorBaseControl(o, ZCColor(QPalette::Base));
    SetColorTextControl(o, ZCColor(QPalette::Text));
    SetColorButtonControl(o, ZCColor(QPalette::Button));
    SetColorButtonTextControl(o, ZCColor(QPalette::ButtonText));
    // Counts on the spacing and the margins having consecutive numbers. The cast keeps the value a
    // qint8, where a plain -1 would be an int.
    for (int i = Control_Espaciado; i <= Control_MargenInferior; ++i)
        o->SetDataPropiedad(i, qint8(-1));
    SetMenuContextoCajaTextoControl(o, true);
    SetTipoMenuContextoControl(o, mcPorDefecto);
    // ControlDe0A1 gives the same value to controls saved in the oldest version, so the two should
    // change together.
    SetAutocompletarControl(o, true);
}

bool IsVisiblePropiedadControl(int i, ZCMapObjeto* o)
{
    const EMITipoControl tipo = GetTipoControl(o);
    // The type has the first word, so the cases below need to tell apart just the types that
    // passed.
    if (!Esta(tipo, GetTiposConPropiedad(i)))
        return false;
    const EMIComandosControl comando = GetComandoControl(o);
    switch (i) {
    case Control_FichaExtension:
        // A button shows an extension when its command opens an object other than a menu; the
        // other types show it as they are.
        return tipo != ctBoton || (GetTipoObjetoComando(comando) != moNinguno && comando != cmdMenu);
    case Control_AlineamientoHorizontal:
    case Control_AlineamientoVertical:
        // A picture or a drawing has something to align only once it has a layout.
        return (tipo != ctDibujo && tipo != ctObjetoDibujo) || GetTipoLayoutControl(o) != tlNinguno;
    case Control_Contrasena:
    // The date editors keep the mask; an alphabetic editor loses mask and password once its
    // content goes through a pointer.
    case Control_Mascara: return tipo != ctEdicionAlfabetica || GetEnlaceContenido(o) == cpNinguno;
    case Control_CampoComando: return UsaCampoComando(comando);
    case Control_Evento: return comando == cmdEjecutarManejador;
    // ctImagenSvg and ctMenuArbolado show their object without a command, and a button needs one
    // that takes an object.
    case Control_ObjetoComando: return !EsBotonControl(o) || GetTipoObjetoComando(comando) != moNinguno;
    case Control_Espaciado:
    case Control_MargenIzquierdo:
    case Control_MargenDerecho:
    case Control_MargenSuperior:
    case Control_MargenInferior: return GetTipoLayoutControl(o) != tlNinguno;
    case Control_AnchoEnLayout:
    // The two sizes depend on the layout of the form, unlike the margins above, which depend on
    // the control's own.
    case Control_AltoEnLayout: return GetTipoLayoutFormularioControl(o) != tlNinguno;
    case Control_MenuContexto: return GetTipoMenuContextoControl(o) == mcPersonalizado;
    case Control_MenuBoton: return GetTipoMenuBotonControl(o) != btnNinguno;
    // A numeric editor linked to a master or static table has no step; the other types that passed
    // keep it.
    case Control_ValorIncremento: return tipo != ctEdicionNumerica || !EnlazaMaestroOEstatica(o);
    case Control_Autocompletar:
    case Control_ModoValidarEnlazado: return tipo == ctDataCatcherEdit || EnlazaMaestroOEstatica(o);
    case Control_TipoBotones: return tipo != ctEdicionAlfabetica || GetEnlaceContenido(o) != cpNinguno;
    case Control_VistaDatosLista: return tipo == ctDataCatcherEdit || GetEnlaceContenido(o) == cpMaestro;
    // A link of the chain shows if EstaLlenaCadenaHasta accepts the chain up to it. Properties
    // outside the chain were settled by their type.
    default: return !EsDeCadena(i, Control_Objeto1) || EstaLlenaCadenaHasta(o, Control_Objeto1, i);
    }
}

void PostSetPropiedadControl(int i, ZCMapObjeto* o)
{
    switch (i) {
    case Control_Tipo:
        // These two types bring a base colour of their own, which replaces whatever colour was
        // there, even one chosen by hand.
        if (GetTipoControl(o) == ctReloj)
            SetColorBaseControl(o, QColor(48, 88, 80));
        else if (GetTipoControl(o) == ctManometro)
            SetColorBaseControl(o, QColor(96, 96, 96));
        // The new type may not hold what the old one did. Subcontrols, for example, go when a
        // container of forms becomes a button.
        for (int n = 0; n < o->GetNumeroTiposSubObjetos(); ++n)
            if (o->HaySublista(o->GetTipoSubObjeto(n)) && !o->IsEnableAltaTipoSubObjeto(o->GetTipoSubObjeto(n)))
                o->DeleteAllObjetos(o->GetTipoSubObjeto(n));
        break;
    case Control_Comando:
        // The object goes only if it exists and is of a kind that the new command cannot use. An
        // identifier that leads to no object stays as it is.
        if (EsBotonControl(o) && GetIdObjetoComandoControl(o).GetMapObjeto() &&
            !ValeParaComando(GetComandoControl(o), GetIdObjetoComandoControl(o).GetTipo()))
            SetIdObjetoComandoControl(o, ZCIdentificadorTotal());
        break;
    case Control_TipoMenuContexto:
        // The property for the menu is hidden for other values, so a reference left behind would
        // stay out of sight.
        if (GetTipoMenuContextoControl(o) != mcPersonalizado)
            SetMenuContextoControl(o, ZCIdentificadorRef());
        break;
    case Control_TipoMenuBoton:
        if (GetTipoMenuBotonControl(o) == btnNinguno)
            SetMenuBotonControl(o, ZCIdentificadorRef());
        break;
    default:
        // The position in the chain counts from 0, so after the third object, at Control_Objeto1 +
        // 2, the test looks at position 3, the fourth. It is emptied if it holds something that
        // the chain no longer allows.
        if (EsDeCadena(i, Control_Objeto1) &&
            !GetIdObjetoCadena(o, Control_Objeto1, i + 1 - Control_Objeto1).IsEmpty() &&
            !IsVisiblePropiedadControl(i + 1, o))
            o->SetDataPropiedad(i + 1, ZCIdentificadorTotal()); // which empties the rest
    }
}

void GetTablaPropiedadControl(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // Tells against which table the formula or field of a property is read. Other properties leave
    // tabla as it came, so it should come in empty.
    switch (i) {
    case Control_Contenido:
    case Control_Campo:
    case Control_CampoObjeto:
    case Control_CampoComando:
    case Control_ContenidoInicial: GetIDTablaDelControl(o, tabla); break;
    // These are read against the table of the form even if the control shows the record of an
    // extension.
    case Control_CondicionVisible:
    case Control_CondicionActivo:
    case Control_SoloLectura:
    case Control_Prefijo:
    case Control_Sufijo:
    case Control_NumeroDecimales: tabla = GetIdTablaAsociada(o); break;
    case Control_CampoVisible:
    case Control_AsignarAContenido: tabla = GetTablaApuntadaControl(o); break;
    }
}

bool IsEnableAltaTipoSubObjetoControl(const ZCMapObjeto* o, EMITipoMapObjeto kind)
{
    const EMITipoControl tipo = GetTipoControl(o);
    switch (kind) {
    case moSubcontrol: return ContieneSubformulariosControl(tipo);
    case moSubindexador:
        // The two editors qualify through a pointer to a master table; ctDataCatcherEdit needs
        // none, as it names its table itself.
        return tipo == ctDataCatcherEdit ||
               ((tipo == ctEdicionAlfabetica || tipo == ctEdicionNumerica) && GetEnlaceContenido(o) == cpMaestro);
    default: return true;
    }
}

ZCMapObjeto* GetObjetoPropiedadControl(int i, const ZCMapObjeto* o)
{
    // The general search goes first. What remains are short identifiers that mean something only
    // within an owner: the form for extensions and events, a table for fields.
    if (ZCMapObjeto* objeto = GetObjetoPropiedad(i, o))
        return objeto;
    switch (i) {
    case Control_FichaExtension: return GetMapFichaExtensionControl(o);
    case Control_Evento: return GetMapEventoComandoControl(o);
    // Changing the command does not clear the stored field, so the command is asked before the
    // field is believed.
    case Control_CampoComando: return UsaCampoComando(GetComandoControl(o)) ? GetMapCampoComandoControl(o) : nullptr;
    case Control_CampoVisible:
        return GetCampoDeTabla(GetEstibador()->GetObjeto(moTabla, GetTablaApuntadaControl(o)),
                               GetIDCampoDeLaTablaApuntadaControl(o));
    default: return nullptr;
    }
}

// What the command and the type say

EMITipoMapObjeto GetTipoObjetoComando(EMIComandosControl comando)
{
    // moNinguno stands for "takes no object", and hides Control_ObjetoComando for a button.
    // cmdEjecutarManejador is among these, as its handler is kept in Control_Evento.
    switch (comando) {
    case cmdAltaDeMaestro:
    case cmdEdicionDeMaestro:
    case cmdSubformularioModal:
    case cmdSubformularioPopup: return moFormulario;
    case cmdLocalizarMaestro: return moLocalizador;
    case cmdAccion: return moAction;
    case cmdMenu: return moMenu;
    case cmdEjecutarProceso: return moProceso;
    default: return moNinguno;
    }
}

bool UsaCampoComando(EMIComandosControl comando)
{
    // All four reach their target through a pointer field of the table of the control.
    // AddCamposComando offers the fields by the same test.
    return comando == cmdAltaDeMaestro || comando == cmdEdicionDeMaestro || comando == cmdLocalizarMaestro ||
           comando == cmdMoverseAHermano;
}

unsigned int GetFlagsTipoControl(EMITipoControl tipo)
{
    // Starts from what shows a value and takes away the types that do not count for bit 0x1;
    // ctEdicionNumerica is one of them, though it is an editor.
    constexpr Tipos editan = (valores | Son(ctObjetoDibujo)) &
                             ~(Entre(ctReloj, ctTermometro) |
                               Son(ctEdicionNumerica, ctBarraDeProgreso, ctPelicula, ctVisorHtml, ctRelojIndicadorSvg));
    constexpr Tipos contienen = Son(ctSeparadorDeFormularios, ctCajaDeFormularios, ctPilaDeFormularios, ctSplitter);
    // The two bits are independent. A number that is no type gets 0, because neither set holds the
    // last bit.
    return (Esta(tipo, editan) ? 0x1 : 0) | (Esta(tipo, contienen) ? 0x100 : 0);
}

bool EsLayoutControl(const ZCMapObjeto* o) { return Esta(GetTipoControl(o), conLayout); }

bool EsSeleccionableTabControl(const ZCMapObjeto* o)
{
    // The type overrules the stored value, which OnInitControl sets to true for all.
    return !Esta(GetTipoControl(o), sinFoco) && o->Propiedad<bool>(Control_SeleccionableConTab);
}

// Qt values

int GetQtBordeControl(const ZCMapObjeto* o, QFrame::Shape& forma, QFrame::Shadow& sombra)
{
    constexpr QFrame::Shape formas[] = {QFrame::Box, QFrame::Panel, QFrame::StyledPanel};
    constexpr QFrame::Shadow sombras[] = {QFrame::Plain, QFrame::Sunken, QFrame::Raised};
    const int borde = GetBordeControl(o);
    // 0 is no frame, and 1 to 9 run through three shadows for each of three shapes: 5 gives (5 -
    // 1) / 3 = 1, Panel, and (5 - 1) % 3 = 1, Sunken. With another number forma and sombra stay as
    // the caller had them, so they need a value beforehand.
    if (borde == 0) {
        forma = QFrame::NoFrame;
        sombra = QFrame::Plain;
    } else if (borde > 0 && borde <= 9) {
        forma = formas[(borde - 1) / 3];
        sombra = sombras[(borde - 1) % 3];
    }
    return GetBordeSizeControl(o);
}

Qt::ScrollBarPolicy GetBarrasScrollQtControl(const ZCMapObjeto* o)
{
    // Numbers other than 1 and 2 fall back to showing the bars as needed.
    switch (GetBarrasScrollControl(o)) {
    case 1: return Qt::ScrollBarAlwaysOff;
    case 2: return Qt::ScrollBarAlwaysOn;
    default: return Qt::ScrollBarAsNeeded;
    }
}

int GetPosicionTabsQtControl(const ZCMapObjeto* o)
{
    const int posicion = GetPosicionTabsControl(o);
    // Keeps to the four values of QTabWidget::TabPosition; a number out of range becomes 0, North.
    return posicion >= 1 && posicion <= 3 ? posicion : 0;
}

// Checks no range: NewMapControlDeCampo cuts width and height to 65535 before it calls this.
void SetRectControl(ZCMapObjeto* o, int x, int y, int ancho, int alto)
{
    SetXControl(o, x);
    SetYControl(o, y);
    SetAnchoControl(o, ancho);
    SetAltoControl(o, alto);
}

// Pictures

const ZCImagen* GetImagenDibujoControl(const ZCMapObjeto* o) { return GetImagenDibujo(GetDibujoControl(o)); }
const ZCImagen* GetImagenIconoControl(const ZCMapObjeto* o) { return GetImagenDibujo(GetIconoControl(o)); }
void GetIconoControl(const ZCMapObjeto* o, QIcon& icono) { GetIconoDibujo(GetIconoControl(o), icono); }

QByteArray GetImagenSvgControl(const ZCMapObjeto* o)
{
    const ZCMapObjeto* svg = GetEstibador()->GetObjeto(moSvg, GetSvgControl(o));
    // Empty bytes stand for no picture, and GetSizeSvg turns them into an invalid size.
    return svg ? GetImagenSvg(svg) : QByteArray();
}

// The same first place can hold an object of another kind, so the kind has to be tested by the
// caller, as GetImagenesSvgControl does.
ZCMapObjeto* GetSvgcontrolControl(const ZCMapObjeto* o) { return GetIdObjetoControl(o, 0).GetMapObjeto(); }

void GetImagenesSvgControl(const ZCMapObjeto* o, QList<const ZCMapObjeto*>& imagenes)
{
    // Emptied before the early return, so that pictures from an earlier call do not pass for those
    // of this control.
    imagenes.clear();
    const ZCMapObjeto* svgcontrol = GetSvgcontrolControl(o);
    if (!svgcontrol || svgcontrol->GetTipo() != moSvgcontrol)
        return;
    // The pictures are numbered from 1 and the list from 0: picture 1 lands at position 0, which
    // CalculaSize takes for the size.
    for (int i = 1; i <= GetNumeroImagenesSvgcontrol(svgcontrol); ++i)
        imagenes.append(GetMapObjetoSvgSvgcontrol(svgcontrol, i));
}

// Objects

void GetIdObjetosControl(const ZCMapObjeto* o, QList<ZCIdentificadorTotal>& ids)
{
    GetIdObjetosCadena(o, Control_Objeto1, ids);
}

void SetIdObjetosControl(ZCMapObjeto* o, const QList<ZCIdentificadorTotal>& ids)
{
    SetIdObjetosCadena(o, Control_Objeto1, ids);
}

ZCMapObjeto* GetMapObjetoPVCFinalControl(const ZCMapObjeto* o) { return GetVistaCadena(o, Control_Objeto1); }

ZCMapObjeto* GetMapCampoComandoControl(const ZCMapObjeto* o)
{
    // The field is sought in the table of the control, so choosing another extension can make the
    // same identifier lead elsewhere or nowhere.
    return GetCampoDeTabla(GetMapTablaDelControl(o), GetIDCampoComandoControl(o));
}

ZCMapObjeto* GetMapEventoComandoControl(const ZCMapObjeto* o)
{
    return GetSubObjetoPadre(o, moEventoSlot, GetIDEventoComandoControl(o));
}

ZCMapObjeto* GetMapFichaExtensionControl(const ZCMapObjeto* o)
{
    return GetSubObjetoPadre(o, moFichaExtension, GetIDFichaExtensionControl(o));
}

EMITipoLayout GetTipoLayoutFormularioControl(const ZCMapObjeto* o)
{
    const ZCMapObjeto* formulario = o->GetObjetoPadre();
    // A control without a form counts as having no layout around it, which hides its two layout
    // sizes.
    return formulario ? GetTipoLayoutFormulario(formulario) : tlNinguno;
}

// Tables and fields

ZCMapObjeto* GetTablaFormularioControl(const ZCMapObjeto* o) { return GetTablaAsociada(o); }

void GetIDTablaDelControl(const ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // Three outcomes: no extension gives the table of the form, an extension with a table gives
    // that one, and an extension without a table leaves tabla untouched. An identifier whose
    // extension is not found counts as no extension.
    const ZCMapObjeto* extension = GetMapFichaExtensionControl(o);
    if (!extension)
        tabla = GetIdTablaAsociada(o);
    else if (const ZCMapObjeto* tablaExtension = GetTablaFichaExtension(extension))
        tabla = tablaExtension->GetFullID();
}

ZCMapObjeto* GetMapTablaDelControl(const ZCMapObjeto* o)
{
    // Starts empty on purpose, because GetIDTablaDelControl may leave it as it is.
    ZCIdentificadorRef tabla;
    GetIDTablaDelControl(o, tabla);
    return GetEstibador()->GetObjeto(moTabla, tabla);
}

ZCMapObjeto* GetCampoPunteroContenidoControl(const ZCMapObjeto* o, ZCIdentificadorPrimario* campo)
{
    // With empty content campo is not written. The table is that of the control, so the pointer is
    // sought in the extension if there is one.
    const ZCFormula& contenido = GetContenidoControl(o);
    return contenido.isEmpty() ? nullptr : GetCampoPunteroFormula(contenido, GetMapTablaDelControl(o), campo);
}

QString GetNombreCampoControl(const ZCMapObjeto* o)
{
    if (GetCampoControl(o).isEmpty())
        return {};
    int especial;
    // especial is read further down only once a field was found. Values 1 and 2 stand for the name
    // and the icon of a static table, which have fixed names instead of that of the field.
    const ZCMapObjeto* campo = GetCampoFormula(GetCampoControl(o), GetMapTablaDelControl(o), especial);
    if (!campo)
        return {};
    switch (especial) {
    case 1: return GetNombreCampoNombreTablaEstatica();
    case 2: return GetNombreCampoIconoTablaEstatica();
    default: return campo->GetNombre();
    }
}

void GetInfoNumericoContenidoControl(const ZCMapObjeto* o, int& decimales, double& minimo, double& maximo)
{
    // The three results are written only for a numeric source; in all other cases the values that
    // the caller put in remain, so they must hold defaults.
    const ZCFormula& contenido = GetContenidoControl(o);
    const ZCMapObjeto* variable = nullptr;
    switch (contenido.GetTipo()) {
    case ZCFormula::campo:
    case ZCFormula::ruta: {
        int especial;
        const ZCMapObjeto* campo = GetCampoFormula(contenido, GetMapTablaDelControl(o), especial);
        // tcObjeto stands in for a missing field, as it fails the test below like any type that is
        // not numeric.
        const EMITipoCampo tipo = campo ? GetTipoCampo(campo) : tcObjeto;
        if (tipo == tcNumerico || tipo == tcBooleano || tipo == tcFormulaNumerica) {
            decimales = GetDecimalesCampo(campo);
            GetRangosMinimoMaximoCampo(campo, minimo, maximo);
        }
        return;
    }
    case ZCFormula::variableLocal:
        // A local variable belongs to the form and is found by the text of the formula, which is
        // its identifier.
        variable = GetSubObjetoPadre(o, moVariable, ZCIdentificadorPrimario(contenido.GetTextoCompacto()));
        break;
    case ZCFormula::variableGlobal:
        // A global one is found by the first reference of the formula; value(0) gives an empty
        // reference if there is none.
        variable = GetEstibador()->GetObjeto(moVariable, contenido.GetReferencias().value(0));
        break;
    default: return;
    }
    if (variable && GetTipoVariable(variable) == tvNumerico) {
        decimales = GetDecimalesVariable(variable);
        GetRangosMinimoMaximoVariable(variable, minimo, maximo);
    }
}

bool PuedeFaltarControl(int i, const ZCMapObjeto*) { return i == Control_FichaExtension; }

const ZCMapObjeto* SigueSendaControl(const ZCMapObjeto* control, const ZCIdentificadorPrimario& id,
                                     const ZCMapObjeto*& nombrado)
{
    switch (GetTipoControl(control)) {
    case ctSeparadorDeFormularios:
    case ctCajaDeFormularios:
    case ctPilaDeFormularios:
    // Sets nombrado and returns the same object, so both are null if no subcontrol has that
    // identifier.
    case ctSplitter: return nombrado = control->GetObjeto(moSubcontrol, id);
    case ctVistaDeDatos: { // the element is one of what is shown
        const ZCMapObjeto* vista = GetMapObjetoPVCFinalControl(control);
        // The view takes the step by its own rule if it has one. Otherwise the view itself is the
        // answer, id is not used and nombrado stays as it was; without a view the result is null.
        return vista && vista->GetInfo().SigueSenda ? vista->GetInfo().SigueSenda(vista, id, nombrado) : vista;
    }
    default: return nullptr;
    }
}
