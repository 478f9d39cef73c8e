/*
 * Helpers with which the areas of the application build forms, lists, processes, searches and
 * actions in few words. A Formulario wraps one form object and keeps a place on it: Columna sets
 * that place, and each Campo puts a name and an editor there and moves down a row. Its controls go
 * through `Pon`, which also gives them their size rules if the form has a layout, so Crece or
 * Pequeno must be called before anything is placed. Lists take their columns from a table of
 * formulas and widths. The lists from which a linked record is chosen are found by name, in
 * ListasDeEnlaces for forms and in HazEditable for columns.
 */
#include "examples/ribera/Vistas.h"

#include "core/kinds/Busqueda.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/CondicionEstilo.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Historico.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapObjDeTabla.h"

#include <algorithm>

// A formula with a numeric result counts as a number too, so it is aligned and edited as one.
static bool EsNumero(EMITipoCampo tipo) { return tipo == tcNumerico || tipo == tcFormulaNumerica; }

// Forms

Formulario::Formulario(ZCMapCaja* caja, const char* id, const char* titulo, const char* tabla, const char* icono,
                       int ancho, int altura)
    : m_caja(caja), m_formulario(Nuevo(caja, moFormulario, id, titulo, tabla ? Busca(caja, moTabla, tabla) : nullptr))
{
    // The table given above may be missing. Campo and Contenido resolve their formulas against it.
    SetAnchoFormulario(m_formulario, ancho);
    SetAltoFormulario(m_formulario, altura);
    SetIconoFormulario(m_formulario, Ref(caja, moDibujo, icono));
}

ZCMapObjeto* Formulario::Pon(EMITipoControl tipo, const QByteArray& id, const char* nombre, const QRect& lugar)
{
    ZCMapObjeto* control = m_formulario->NewObjeto(moControl);
    SetTipoControl(control, tipo);
    control->SetIdentificadorOnly(ZCIdentificadorPrimario(id), true);
    control->SetNombres(Textos(nombre));
    SetRectControl(control, lugar);
    // Size rules are given only if the form already has a layout at this moment; a control placed
    // before Crece keeps the default ones. Spacers get theirs from their own type.
    if (HaDeCrecer() && tipo != ctEspaciador) {
        // Controls that show lists, pages or long text take the room that is left. The others keep
        // the size with which they are drawn.
        const bool llena = tipo == ctVistaDeDatos || tipo == ctSeparadorDeFormularios || tipo == ctCajaDeTexto ||
                           tipo == ctVisorHtml || tipo == ctCajaDeTextoEnriquecido;
        SetAnchoEnLayoutControl(control, llena ? layProporcional : layFijo);
        SetAltoEnLayoutControl(control, llena ? layProporcional : layFijo);
    }
    return control;
}

// Read from the form itself and not from a flag, so Arbol, which sets a layout without Crece,
// counts as well.
bool Formulario::HaDeCrecer() const { return GetTipoLayoutFormulario(m_formulario) != tlNinguno; }

void Formulario::Crece(int margen)
{
    SetTipoLayoutFormulario(m_formulario, tlVertical);
    SetEspaciadoFormulario(m_formulario, hueco);
    // The four setters have the same signature and can be run through as one list. A margin of 16
    // is stored as 15 on each side.
    for (const auto pon : {SetMargenIzquierdoFormulario, SetMargenDerechoFormulario, SetMargenSuperiorFormulario,
                           SetMargenInferiorFormulario})
        pon(m_formulario, margen - 1); // the frame of the form takes one
}

void Formulario::Pequeno()
{
    // The layout is set first, as for any form that grows. The flag then keeps the fields from
    // widening and makes Botones add a spacer above the buttons.
    Crece();
    m_pequeno = true;
}

ZCMapObjeto* Formulario::Zona(const QByteArray& id, EMITipoLayout tipo, const QRect& lugar, Qt::Orientations crece)
{
    ZCMapObjeto* zona = Pon(ctLayout, id, "", lugar);
    // Below all that is drawn on it, as the designer has it.
    int zonas = 0;
    // Counts the zones at the front and stops at the new one at the latest, so it never runs past
    // the end. With zone, zone, editor, new zone it stops at 2, and the new one moves between the
    // second zone and the editor. Zones thus stay in the order in which they were made.
    while (GetTipoControl(GetControl(m_formulario, zonas)) == ctLayout && GetControl(m_formulario, zonas) != zona)
        ++zonas;
    m_formulario->MoverObjeto(zona, zonas);
    SetTipoLayoutControl(zona, tipo);
    SetEspaciadoControl(zona, hueco);
    // Replaces the fixed size that Pon may have given: a zone stretches only in the directions
    // asked for.
    SetAnchoEnLayoutControl(zona, crece & Qt::Horizontal ? layProporcional : layPorDefecto);
    SetAltoEnLayoutControl(zona, crece & Qt::Vertical ? layProporcional : layPorDefecto);
    return zona;
}

void Formulario::Hueco(const QByteArray& id, const QRect& lugar)
{
    // An expanding spacer takes up the free room, so that its neighbours keep their size and their
    // side.
    SetTipoEspaciadorControl(Pon(ctEspaciador, id, "", lugar), espExpandible);
}

// Sets the place of the next field: `etiqueta` is the width kept for its name, `ancho` that of a
// full editor. Forgetting the old column makes the next row open a zone of its own.
void Formulario::Columna(int x, int y, int etiqueta, int ancho)
{
    m_lugar = QPoint(x, y);
    m_etiqueta = etiqueta;
    m_ancho = ancho;
    m_columna = m_fila = nullptr;
}

void Formulario::PonFila(const QByteArray& id, int ancho, bool conNombre)
{
    const QRect lugar(m_lugar, QSize(m_etiqueta + m_ancho, alto));
    // The zone of the column is made with its first row, and is called after that row's field.
    if (!m_columna) {
        m_columna = Zona("COLUMNA_" + id, tlVertical, lugar);
        // Rows start `fila` apart and are `alto` high. The difference is the gap between them, so
        // the layout keeps the distances that were drawn.
        SetEspaciadoControl(m_columna, fila - alto);
    }
    // Stretches the column down to the end of this row. In the third row of an undisturbed column
    // the height comes to three times `fila`.
    SetAltoControl(m_columna, lugar.y() + fila - GetYControl(m_columna));
    m_fila = Zona("FILA_" + id, tlHorizontal, lugar);
    // Without a name before it, the control is pushed in by the full width of the names. The
    // spacing is 0 because a name is `hueco` narrower than that width and the spacing makes up for
    // it; here the spacer already covers all of it.
    if (!conNombre) {
        SetEspaciadoControl(m_fila, 0);
        SetTipoEspaciadorControl(Pon(ctEspaciador, "SANGRIA_" + id, "", {m_lugar, QSize(m_etiqueta, alto)}), espFijo);
    }
    // A width of 0 means a field that fills the column, and then the column itself must widen. A
    // narrower one gets a spacer for the rest: in a column of 290, a field of 100 leaves 190 less
    // `hueco`. If no more than `hueco` would be left, none is made.
    if (!ancho && !m_pequeno)
        SetAnchoEnLayoutControl(m_columna, layProporcional);
    else if (ancho && ancho + hueco < m_ancho)
        Hueco("HUECO_" + id, {m_lugar.x() + m_etiqueta + ancho + hueco, m_lugar.y(), m_ancho - ancho - hueco, alto});
}

static EMITipoControl GetEditor(const ZCMapObjeto* campo, bool propio)
{
    if (!propio)
        return ctEdicionAlfabetica; // a linked record goes by its name
    // Asked before the type, since a static link is chosen from a box whatever type its field has.
    if (GetTipoCampoPuntero(campo) == cpEstatica)
        return ctComboBox;
    switch (GetTipoCampo(campo)) {
    case tcNumerico:
    case tcFormulaNumerica: return ctEdicionNumerica;
    case tcFecha: return ctEdicionFecha;
    case tcHora: return ctEdicionHora;
    case tcTiempo: return ctEdicionFechaHora;
    case tcBooleano: return ctBotonDeCheck;
    default: return ctEdicionAlfabetica;
    }
}

ZCMapObjeto* Formulario::Campo(const char* formula, int ancho)
{
    int especial = 0;
    const ZCMapObjeto* tabla = GetTablaAsociada(m_formulario);
    // Resolves the formula from the table of the form, through a link if it has a dot. A name that
    // leads nowhere ends the program at once, with the formula and the form in the message.
    const ZCMapObjeto* campo = GetCampoFormula(Formula(formula), tabla, especial);
    if (!campo)
        qFatal("%s: campo inexistente en %s", formula, m_formulario->GetIdentificador().GetID().constData());
    // The first character of the formula is dropped and dots are replaced: "#FECHA" gives FECHA,
    // "#A.B" gives A_B.
    const QByteArray id = QByteArray(formula + 1).replace('.', '_');
    // With "#A.B", where B is a text, the editor is one for text and the name shown is that of A.
    // Where B is a number, both editor and name are those of B.
    const bool propio = !strchr(formula, '.') || EsNumero(GetTipoCampo(campo)); // no record goes by a number
    const EMITipoControl tipo = GetEditor(campo, propio);
    if (HaDeCrecer())
        PonFila(id, ancho, tipo != ctBotonDeCheck);

    // A check box shows its own text, set below from the names of the field, and needs no name
    // beside it.
    if (tipo != ctBotonDeCheck) {
        // A linked record is announced by the name of the link.
        const QByteArray enlace = QByteArray(formula).split('.').first();
        Nombre(propio ? formula : enlace.constData(), QRect(m_lugar, QSize(m_etiqueta - hueco, alto)));
    }
    const QRect lugar(m_lugar + QPoint(m_etiqueta, 0), QSize(ancho ? ancho : m_ancho, alto));
    ZCMapObjeto* control = Pon(tipo, id, "", lugar);
    control->SetNombres(campo->GetNombres());
    SetContenidoControl(control, Formula(formula));
    // Pon has fixed the width; a field that fills the column must be freed from that, or only the
    // column around it would widen.
    if (HaDeCrecer() && !ancho && !m_pequeno)
        SetAnchoEnLayoutControl(control, layProporcional);
    // The property is asked for first, because not each kind of editor chosen above need have it.
    if (control->IsVisiblePropiedad(Control_AlineamientoVertical))
        SetAlineamientoVerticalControl(control, avCentrado);
    if (tipo == ctEdicionFecha)
        control->SetDataPropiedad(Control_Opciones, qint8(1)); // with a calendar
    if (EsNumero(GetTipoCampo(campo)) && propio) {
        SetAlineamientoHorizontalControl(control, ahDerecha);
        if (GetDecimalesCampo(campo))
            SetFormatoNumericoControl(control, fnLocal);
    }
    // What the field's comment in the data box says becomes the tip of the editor, so one text
    // serves for both.
    if (!campo->GetComentarios().isEmpty())
        control->SetDataPropiedad(Control_ToolTip, Textos(campo->GetComentarios().toUtf8().constData()));
    // Moves on by one row, where the next Campo will stand. Whatever is placed by an explicit
    // rectangle leaves this untouched.
    m_lugar.ry() += fila;
    return control;
}

ZCMapObjeto* Formulario::SoloLectura(const char* formula, int ancho)
{
    ZCMapObjeto* control = Campo(formula, ancho);
    // The property takes a formula, and the constant 1 holds at all times. The tab key then passes
    // the control by, and a number loses its buttons, which would have nothing to change.
    SetSoloLecturaControl(control, Formula("1"));
    control->SetDataPropiedad(Control_SeleccionableConTab, false);
    if (GetTipoControl(control) == ctEdicionNumerica)
        SetTipoBotonesControl(control, bsOcultos);
    return control;
}

// To be called right after the Campo that made the control: it also raises the row and the column
// made last, and lowers the place of the next field by the same 8. Without a layout there is no
// row or column, and only the control grows.
void Formulario::Destaca(ZCMapObjeto* campo)
{
    constexpr int mas = 8;
    ZCFont fuente;
    fuente.setSistemaFont(true, false, false, false, 4);
    SetFuenteControl(campo, fuente);
    for (ZCMapObjeto* control : {campo, m_fila, m_columna})
        if (control)
            SetAltoControl(control, GetAltoControl(control) + mas);
    m_lugar.ry() += mas;
}

void Formulario::DiceCual(const char* cual)
{
    // Needs two texts in the application box. For X the formula becomes
    // if(#ID:isEmpty(),~ribera.zca@X_NUEVO,fill(~ribera.zca@X,toText(#ID))): a record without a
    // number gets the first title, any other the second with its number filled in.
    const QByteArray texto = QByteArray("~ribera.zca@") + cual;
    SetTituloOpcionalFormulario(
        m_formulario, Formula(("if(#ID:isEmpty()," + texto + "_NUEVO,fill(" + texto + ",toText(#ID)))").constData()));
}

ZCMapObjeto* Formulario::Nombre(const char* formula, const QRect& lugar)
{
    // The prefix keeps the identifier apart from that of the editor, which is made from the same
    // formula. The text is not given here but comes from the field set below.
    ZCMapObjeto* nombre = Pon(ctNombreDeCampo, "N_" + QByteArray(formula + 1).replace('.', '_'), "", lugar);
    SetCampoControl(nombre, Formula(formula));
    SetAlineamientoVerticalControl(nombre, avCentrado);
    return nombre;
}

ZCMapObjeto* Formulario::Rotulo(const char* id, const char* texto, const QRect& lugar)
{
    ZCMapObjeto* rotulo = Pon(ctTextoEstatico, id, texto, lugar);
    SetAlineamientoVerticalControl(rotulo, avCentrado);
    return rotulo;
}

ZCMapObjeto* Formulario::Contenido(const char* formula, const QRect& lugar)
{
    int especial = 0;
    const ZCMapObjeto* campo = GetCampoFormula(Formula(formula), GetTablaAsociada(m_formulario), especial);
    // The kind of content chooses the control: a picture, a plain text box, and for all the rest a
    // box of rich text. The formula must name an object field of the form's table.
    const EMITipoCampoObjeto contenido = GetTipoCampoObjeto(campo);
    ZCMapObjeto* control = Pon(contenido == coDibujo  ? ctObjetoDibujo
                               : contenido == coTexto ? ctCajaDeTexto
                                                      : ctCajaDeTextoEnriquecido,
                               formula + 1, "", lugar);
    control->SetNombres(campo->GetNombres());
    // A picture is bound through the object field, the two text boxes through the content formula
    // as ordinary editors are.
    if (contenido == coDibujo) {
        SetCampoObjetoControl(control, Formula(formula));
        control->SetDataPropiedad(Control_AspectoDibujo, qint8(adProporcionar));
    } else {
        SetContenidoControl(control, Formula(formula));
    }
    return control;
}

ZCMapObjeto* Formulario::Titulo(const char* formula, const QRect& lugar, double puntos)
{
    // The identifier is fixed, so a form has room for one title; the same goes for Dibujo.
    ZCMapObjeto* control = Pon(ctTextoEstatico, "TITULO", "", lugar);
    SetContenidoControl(control, Formula(formula));
    SetAlineamientoVerticalControl(control, avCentrado);
    ZCFont fuente;
    fuente.setSistemaFont(true, false, false, false, puntos);
    SetFuenteControl(control, fuente);
    return control;
}

ZCMapObjeto* Formulario::Dibujo(const char* dibujo, const QRect& lugar)
{
    ZCMapObjeto* control = Pon(ctDibujo, "DIBUJO", "", lugar);
    SetDibujoControl(control, Ref(m_caja, moDibujo, dibujo));
    control->SetDataPropiedad(Control_AspectoDibujo, qint8(adProporcionar));
    return control;
}

ZCMapObjeto* Formulario::Medidor(const char* variable, const char* nombre, const QRect& lugar, int maximo,
                                 const char* color)
{
    ZCMapObjeto* control = Pon(ctManometro, variable, nombre, lugar);
    // One name serves as identifier of the control and inside the formula, which shows the
    // variable without decimals.
    SetContenidoControl(control, Formula(("round(" + QByteArray(variable) + ",0)").constData()));
    SetMaximoControl(control, maximo);
    SetColorBaseControl(control, QColor(color));
    return control;
}

ZCMapObjeto* Formulario::Arbol(const char* id, const ZCIdentificadorTotal& menu, const QRect& lugar)
{
    ZCMapObjeto* control = Pon(ctMenuArbolado, id, "", lugar);
    SetIdObjetoComandoControl(control, menu);
    control->SetEstilos(eoSimpleClickDispara);
    // Set after the control is placed, so Pon has given the tree no fixed size that would keep it
    // from filling the form.
    SetTipoLayoutFormulario(m_formulario, tlVertical);
    for (const auto pon : {SetMargenIzquierdoFormulario, SetMargenDerechoFormulario, SetMargenSuperiorFormulario,
                           SetMargenInferiorFormulario})
        pon(m_formulario, 0); // the panel in which it stands has a frame
    return control;
}

ZCMapObjeto* Formulario::Vista(const char* id, const QRect& lugar, const QList<ZCIdentificadorTotal>& cadena)
{
    ZCMapObjeto* control = Pon(ctVistaDeDatos, id, "", lugar);
    SetIdObjetosControl(control, cadena);
    control->SetDataPropiedad(Control_Borde, qint8(8)); // as the editors have it
    return control;
}

// The forms must exist already: each page takes its identifier, its title and its table from the
// form that it shows.
ZCMapObjeto* Formulario::Pestanas(const char* id, const QRect& lugar, const std::vector<const char*>& formularios)
{
    ZCMapObjeto* control = Pon(ctSeparadorDeFormularios, id, "", lugar);
    for (const char* nombre : formularios) {
        const ZCMapObjeto* formulario = Busca(m_caja, moFormulario, nombre);
        ZCMapObjeto* pagina = Nuevo(control, moSubcontrol, nombre, "");
        pagina->SetNombres(formulario->GetNombres());
        SetFormularioSubcontrol(pagina, formulario->GetFullID());
        const ZCMapObjeto* tabla = GetTablaAsociada(formulario);
        // A page on an ordinary table is complete here. One on an extension table also needs the
        // extension record declared in this form.
        if (GetTipoTabla(tabla) != ttExtension)
            continue;
        // It comes and goes with the record; before that, when somebody writes something into it.
        ZCMapObjeto* extension = m_formulario->NewObjeto(moFichaExtension);
        SetCampoPunteroFichaExtension(extension, ComponerIDCampoExtension(tabla));
        // Storing a new record stores the extension with it. A later change may also create it,
        // for records that have none yet, and a deletion takes it along.
        SetFlagsAltaFichaExtension(extension, extAlta);
        SetFlagsModificacionFichaExtension(extension, extAlta | extModificacion);
        SetFlagsBajaFichaExtension(extension, extPrevio | extBaja);
        // Ties the page to the extension just declared, so that its form works on that record and
        // not on the main one.
        SetIDFichaExtensionSubcontrol(pagina, extension->GetIdentificador());
    }
    return control;
}

ZCMapObjeto* Formulario::Boton(const char* id, const char* texto, const QRect& lugar, EMIComandosControl comando,
                               const ZCIdentificadorTotal& objeto, const char* icono)
{
    ZCMapObjeto* boton = Pon(ctBoton, id, texto, lugar);
    SetComandoControl(boton, comando);
    SetIdObjetoComandoControl(boton, objeto);
    if (icono)
        SetIconoControl(boton, Ref(m_caja, moDibujo, icono));
    return boton;
}

ZCMapObjeto* Formulario::Manejador(const char* id, const char* texto, const QRect& lugar,
                                   const std::vector<Paso>& pasos, const char* condicion, bool guarda)
{
    // With `guarda` the command of the button saves and the steps hang on its click. Without it,
    // running the steps is the command itself.
    ZCMapObjeto* boton = Boton(id, texto, lugar, guarda ? cmdAceptarSinCerrar : cmdEjecutarManejador);
    SetCondicionActivoControl(boton, Formula(condicion));
    if (guarda) {
        Al(id, sgBotonPulsado, id, texto, pasos); // the instructions come first
    } else {
        PonPasos(Nuevo(m_formulario, moEventoSlot, id, texto), pasos);
        // The handler bears the same identifier as the button. They do not clash, being objects of
        // different kinds.
        SetIDEventoComandoControl(boton, Id(id));
    }
    return boton;
}

void Formulario::Al(const char* control, EMISignalEventoConnect cuando, const char* id, const char* nombre,
                    const std::vector<Paso>& pasos)
{
    // A handler is made once for each identifier. Later calls with the same one only add a
    // connection, and their name and steps are not used; in this way several controls can share a
    // handler.
    if (!m_formulario->GetObjeto(moEventoSlot, Id(id)))
        PonPasos(Nuevo(m_formulario, moEventoSlot, id, nombre), pasos);
    ZCMapObjeto* conexion = m_formulario->NewObjeto(moEventoConnect);
    SetIDCompuestoControlEventoConnect(conexion, QLatin1String(control));
    SetSignalEventoConnect(conexion, cuando);
    SetIDSlotEventoConnect(conexion, Id(id));
}

void Formulario::Botones(bool deFicha, int mas)
{
    // Counted from the lower right corner, so the size of the form must be final. With a width of
    // 420, Aceptar runs from 196 to 296 and Cancelar from 304 to 404, which leaves 16 at the edge.
    const int ancho = GetAnchoFormulario(m_formulario);
    const int y = GetAltoFormulario(m_formulario) - 40;
    const int x = ancho - 224;
    if (HaDeCrecer()) {
        Zona("BOTONES", tlHorizontal, {16, y, ancho - 32, 28});
        // Pushes the buttons to the right when the form grows. `mas` is the width kept free before
        // Aceptar for further buttons of the caller.
        Hueco("HUECO_BOTONES", {x - mas - 2 * hueco, y, hueco, 28});
        // The fields of a small form do not grow, so this spacer takes the extra height and keeps
        // the buttons at the bottom.
        if (m_pequeno)
            Hueco("HUECO_ABAJO", {16, y - hueco, hueco, hueco});
    }
    SetDefaultControl(Boton("ACEPTAR", "Acepta&r", {x, y, 100, 28}, cmdAceptar), true);
    Boton("CANCELAR", "Cancelar", {x + 108, y, 100, 28}, cmdCancelar);
    // The last one to which the keyboard comes, and of no use before the record is stored.
    if (deFicha)
        SetCondicionActivoControl(Boton("ELIMINAR", "Eliminar", {16, y, 100, 28}, cmdEliminarControlado),
                                  Formula("not(#ID:isEmpty())"));
}

// Makes one chain out of the faults: If the first, ElseIf each further one, Else accept. Only the
// first that holds is told, and the keyboard goes to its control. At least one fault is needed for
// the chain to begin with If, and Botones must have made the button before.
void Formulario::Comprueba(const std::vector<Falta>& faltas)
{
    std::vector<Paso> pasos;
    for (const Falta& falta : faltas)
        pasos.push_back({pasos.empty() ? ciIf : ciElseIf,
                         {falta.si},
                         {{ciMensaje, {falta.mensaje, "0"}, {}}, {ciInterfazSetFocus, {falta.control}, {}}}});
    pasos.push_back({ciElse, {}, {{ciInterfazAceptar, {}, {}}}});
    PonPasos(Nuevo(m_formulario, moEventoSlot, "ACEPTAR", "Aceptar"), pasos);
    ZCMapObjeto* boton = m_formulario->GetObjeto(moControl, Id("ACEPTAR"));
    // The button no longer accepts by itself. Its handler does so in the last branch, so a fault
    // leaves the form open.
    SetComandoControl(boton, cmdEjecutarManejador);
    SetIDEventoComandoControl(boton, Id("ACEPTAR"));
}

// A formula for messages: it fills the date of #FECHA, written in the format of another text, into
// AUN_NO. The record at hand must have that field.
const char* const aunNo = "fill(~ribera.zca@AUN_NO,formatDate(#FECHA,~ribera.zca@FECHA))";

static const char* const paraElegir = "ELEGIR_";

// A list made by ParaElegir for this table has precedence. Next comes the one that bears the
// identifier of the table itself; null if there is neither.
static const ZCMapObjeto* ListaParaElegir(const ZCMapCaja* caja, const ZCMapObjeto* tabla)
{
    const ZCIdentificadorPrimario id = tabla->GetIdentificador();
    const ZCMapObjeto* propia = caja->GetObjeto(moRejilla, ZCIdentificadorPrimario(paraElegir + id.GetID()));
    return propia ? propia : caja->GetObjeto(moRejilla, id);
}

void ListasDeEnlaces(ZCMapCaja* caja)
{
    for (const ZCMapObjeto* formulario : *caja->GetSubcaja(moFormulario)) {
        for (ZCMapObjeto* control : GetSubObjetos(formulario, moControl)) {
            // Campo uses this kind of editor for the name of a linked record, but also for plain
            // text. Each lookup below yields null when the one before did, so controls without a
            // link or without a list stay as they are.
            const bool linea = GetTipoControl(control) == ctEdicionAlfabetica;
            const ZCMapObjeto* enlace = linea ? GetCampoPunteroContenidoControl(control, nullptr) : nullptr;
            const ZCMapObjeto* tabla = enlace ? GetMapTablaEnlazada(enlace) : nullptr;
            const ZCMapObjeto* rejilla = tabla ? ListaParaElegir(caja, tabla) : nullptr;
            if (rejilla)
                SetIDObjetoPVCListaControl(control, Total(rejilla));
        }
    }
}

// Lists

/// The widest take the room that the others leave, and so do texts that are nearly as wide: else all of it would lie
/// between a name and its figures.
static bool Crece(const ZCMapObjeto* columna, const std::vector<ColumnaRejilla>& columnas)
{
    // Compares with the widths asked for, not with those of the columns made so far. With 300, 160
    // and 140, a text of 160 grows, for half of 300 is 150, and one of 140 does not; a date of 160
    // would not either, since it would need the full 300.
    const auto mayor = std::max_element(columnas.begin(), columnas.end(),
                                        [](const auto& a, const auto& b) { return a.ancho < b.ancho; });
    const ZCMapObjeto* campo = GetMapCampoContenidoColumna(columna);
    // A column that shows an expression instead of a field is treated as text.
    const EMITipoCampo tipo = campo ? GetTipoCampo(campo) : tcAlfa256;
    const bool texto = !EsNumero(tipo) && tipo != tcFecha && tipo != tcObjeto && tipo != tcBooleano;
    return GetAnchoColumna(columna) >= (texto ? mayor->ancho / 2 : mayor->ancho);
}

ZCMapObjeto* Rejilla(ZCMapCaja* caja, const char* id, const char* titulo, const char* tabla, const char* formulario,
                     const std::vector<ColumnaRejilla>& columnas)
{
    ZCMapObjeto* rejilla = Nuevo(caja, moRejilla, id, titulo, Busca(caja, moTabla, tabla));
    if (formulario)
        ConFormulario(rejilla, formulario);
    SetModoVerCabecerasRejilla(rejilla, cabHorizontal);
    for (const ColumnaRejilla& datos : columnas) {
        ZCMapObjeto* columna = rejilla->NewObjeto(moColumna);
        // Same rule as in Campo: "#A.B" gives the column A_B.
        columna->SetIdentificadorOnly(ZCIdentificadorPrimario(QByteArray(datos.formula).replace('.', '_').mid(1)),
                                      true);
        columna->SetNombres(Textos(datos.cabecera));
        SetContenidoCuerpoColumna(columna, Formula(datos.formula));
        SetAnchoColumna(columna, datos.ancho);
        // Comes after content and width, because Crece reads both from the column.
        if (Crece(columna, columnas))
            SetTipoAnchoColumna(columna, ancMaximoDisponible);
        SetAlineamientoVerticalTextoCabecera(columna, avCentrado);
        SetAlineamientoVerticalTextoCuerpo(columna, avCentrado);
        SetAlineamientoVerticalTextoPie(columna, avCentrado);
        const ZCMapObjeto* campo = GetMapCampoContenidoColumna(columna);
        if (campo && EsNumero(GetTipoCampo(campo))) {
            SetAlineamientoHorizontalTextoCabecera(columna, ahDerecha);
            SetAlineamientoHorizontalTextoCuerpo(columna, ahDerecha);
            SetAlineamientoHorizontalTextoPie(columna, ahDerecha);
            // Codes and years are no quantities.
            if (GetDecimalesCampo(campo))
                SetFormatoNumericoCuerpoColumna(columna, fnLocal);
        }
        // One column with a sum is enough to switch on the footer of the whole list. The sum has
        // as many decimals as its field, or none if the column shows no field.
        if (datos.suma) {
            SetPieActivoRejilla(rejilla, true);
            SetTipoContenidoPieColumna(columna, pieSuma);
            SetNumeroDecimalesPieColumna(columna, campo ? GetDecimalesCampo(campo) : 0);
            SetFormatoNumericoPieColumna(columna, fnLocal);
        }
    }
    return rejilla;
}

void ParaElegir(ZCMapCaja* caja, const char* titulo, const char* tabla, const char* formulario,
                const std::vector<ColumnaRejilla>& columnas)
{
    // The prefix before the name of the table is what ListaParaElegir looks for, so nothing else
    // has to refer to this list.
    Rejilla(caja, (QByteArray(paraElegir) + tabla).constData(), titulo, tabla, formulario, columnas)
        ->SetEstilos(eoPrivado);
}

void ConFormulario(ZCMapObjeto* rejilla, const char* formulario)
{
    // One form serves to add, change and delete.
    const ZCIdentificadorTotal edita = Total(rejilla->GetCaja(), moFormulario, formulario);
    SetFormularioAltaRejilla(rejilla, edita);
    SetFormularioModificacionRejilla(rejilla, edita);
    SetFormularioBajaRejilla(rejilla, edita);
}

void HazEditable(ZCMapObjeto* rejilla, const std::vector<const char*>& formulas)
{
    SetEditableRejilla(rejilla, true);
    for (ZCMapObjeto* columna : GetSubObjetos(rejilla, moColumna)) {
        // Columns are recognised by the exact text of their content, so the formulas must be
        // written as they were when the list was made. The others remain read-only.
        const QString contenido = GetContenidoCuerpoColumna(columna).GetTexto();
        if (std::none_of(formulas.begin(), formulas.end(),
                         [&](const char* f) { return contenido == QLatin1String(f); }))
            continue;
        SetEditableCuerpoColumna(columna, true);
        // A column that shows a linked record also gets the list to choose from, by the same rule
        // as the editors of a form.
        const ZCMapObjeto* enlace = GetCampoPunteroContenidoColumna(columna, nullptr);
        const ZCMapObjeto* tabla = enlace ? GetMapTablaEnlazada(enlace) : nullptr;
        const ZCMapObjeto* lista = tabla ? ListaParaElegir(rejilla->GetCaja(), tabla) : nullptr;
        if (lista)
            SetIDObjetoPVCListaColumna(columna, Total(lista));
    }
}

void Resalta(ZCMapObjeto* rejilla, const char* formula, const char* condicion)
{
    for (ZCMapObjeto* columna : GetSubObjetos(rejilla, moColumna)) {
        // A column may be given several conditions by calling this again, as each call adds a
        // style and replaces none.
        if (GetContenidoCuerpoColumna(columna).GetTexto() != QLatin1String(formula))
            continue;
        // Can be read on light desktops and on dark ones.
        ZCMapObjeto* estilo = columna->NewObjeto(moCondicionEstilo);
        SetFormulaCondicionEstilo(estilo, Formula(condicion));
        SetColorTextoCondicionEstilo(estilo, QColor(Qt::white));
        SetColorFondoCondicionEstilo(estilo, QColor(0xa8, 0x32, 0x2c));
    }
}

// The common shape of a process that hands over a list: `carga` loads the records, and the steps
// inside it add them to the output. Only the command and the parameters of `carga` are used, since
// its inner steps are made here.
static ZCMapObjeto* Entrega(ZCMapCaja* caja, const char* id, const char* nombre, const ZCMapObjeto* tabla,
                            EMIOrigenDeDatos origen, const ZCIdentificadorRef& destino, const Paso& carga,
                            bool invertida = false)
{
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, nombre, tabla);
    if (tabla)
        SetTipoOrigenProceso(proceso, origen);
    SetTablaDestinoProceso(proceso, destino);
    SetTipoDestinoProceso(proceso, odLista);
    std::vector<Paso> pasos{{ciAddListaSalida, {}, {}}};
    // The list is turned round before it is added to the output; the other way about, the order
    // handed over would not change.
    if (invertida)
        pasos.insert(pasos.begin(), {ciInvertirLista, {}, {}});
    PonPasos(proceso, {{carga.comando, carga.parametros, pasos}});
    return proceso;
}

ZCMapObjeto* Plurales(ZCMapCaja* caja, const char* id, const char* nombre, const char* tabla, const char* plural,
                      EMIOrigenDeDatos origen)
{
    const ZCMapObjeto* maestra = Busca(caja, moTabla, tabla);
    const ZCMapObjeto* historico = maestra->GetObjeto(moHistorico, Id(plural));
    // A wrong name ends the program here, as in Campo. The table of the records handed over is
    // taken from the plural and need not be given.
    if (!historico)
        qFatal("%s: plural inexistente en %s", plural, tabla);
    return Entrega(caja, id, nombre, maestra, origen, GetIDTablaHistorico(historico),
                   {ciCargarHistorico, {plural}, {}});
}

ZCMapObjeto* Todos(ZCMapCaja* caja, const char* id, const char* nombre, const char* tabla, const char* indice,
                   bool invertida)
{
    return Entrega(caja, id, nombre, nullptr, odNinguno, Ref(caja, moTabla, tabla),
                   {ciCargarLista, {tabla, indice}, {}}, invertida);
}

ZCMapObjeto* PorPartes(ZCMapCaja* caja, const char* formulario, const char* titulo, const char* tabla,
                       const std::vector<std::pair<const char*, const char*>>& campos)
{
    // What is typed into the form is what the search looks for.
    Formulario pregunta(caja, formulario, titulo, tabla, "BUSCAR", 420, Formulario::Alto(int(campos.size())));
    // Must come before the first field, or the rows would get no zones and the controls no size
    // rules.
    pregunta.Pequeno();
    pregunta.Columna(16, 16, 90, 290);
    ZCMapObjeto* busqueda = Nuevo(caja, moBusqueda, tabla, titulo, Busca(caja, moTabla, tabla));
    SetFormularioBusqueda(busqueda, pregunta.Objeto()->GetFullID());
    for (const auto& [campo, indice] : campos) {
        const ZCMapObjeto* control = pregunta.Campo(campo);
        ZCMapObjeto* componente = busqueda->NewObjeto(moComponenteBusqueda);
        // Control and component share an identifier, and that is how a typed value finds its part
        // of the search.
        componente->SetIdentificadorOnly(control->GetIdentificador(), true);
        componente->SetNombres(control->GetNombres());
        SetIndiceComponenteBusqueda(componente, Id(indice));
        // A field left empty takes no part. For "#FECHA" the condition is not(#FECHA:isEmpty()).
        SetCondicionActivoComponenteBusqueda(componente, Formula(("not(" + QByteArray(campo) + ":isEmpty())").data()));
    }
    pregunta.Botones(false);
    return busqueda;
}

// Actions

ZCMapObjeto* Accion(ZCMapCaja* caja, const char* id, const char* texto, const char* icono,
                    const QList<ZCIdentificadorTotal>& cadena, const char* ayuda)
{
    ZCMapObjeto* accion = Nuevo(caja, moAction, id, texto);
    SetIconoAction(accion, Ref(caja, moDibujo, icono));
    accion->SetDataPropiedad(Action_TextoIcono, Textos(texto));
    // Without help the tip repeats the text of the action, while the status line stays empty.
    // `ayuda` may be empty but not null, since its first character is read.
    accion->SetDataPropiedad(Action_TextoTooltip, Textos(*ayuda ? ayuda : texto));
    accion->SetDataPropiedad(Action_TextoEstado, Textos(ayuda));
    SetComandoAction(accion, accDispararObjetos);
    SetIdObjetosAction(accion, cadena);
    return accion;
}

ZCMapObjeto* AccionAlta(ZCMapCaja* caja, const char* id, const char* texto, const char* icono, const char* formulario,
                        const char* ayuda)
{
    ZCMapObjeto* accion = Accion(caja, id, texto, icono, {}, ayuda);
    // Replaces the command that Accion has set; the chain of objects was left empty, as the form
    // given next is all that this command is told.
    SetComandoAction(accion, accFichaAlta);
    SetFormularioAction(accion, Ref(caja, moFormulario, formulario));
    return accion;
}

void Lanzador(ZCMapObjeto* en, const char* accion)
{
    ZCMapObjeto* lanzador = en->NewObjeto(moLanzadorAction);
    // With no action given, the launcher stays as it was created, without identifier, style or
    // target of its own.
    if (!accion)
        return;
    lanzador->SetIdentificadorOnly(Id(accion), true);
    SetEstiloLanzadorAction(lanzador, lanAccion);
    SetActionLanzadorAction(lanzador, Ref(en->GetCaja(), moAction, accion));
}
