/*
 * Fills the box it is given with the forms, grids, processes, searches and actions by which
 * invoices are written, issued, paid, taken back and repeated. The C++ only creates these objects;
 * conditions, steps and JavaScript are handed over as text, so the compiler does not notice a
 * misspelt id. Several buttons work in two halves: steps check and leave their answer in form
 * variables, and a script reads them and stores, deletes or opens something. AplicacionFacturas is
 * the way in, and its order counts, because later functions look up by id what earlier ones have
 * made.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/Action.h"
#include "core/kinds/Busqueda.h"
#include "core/kinds/Cesta.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/TuboLista.h"

// Invoices with their lines, and their payments.

/// It should have been paid by now.
const char* const vencida = "#PENDIENTE>0&#VENCIMIENTO<today()";

/// What people call an invoice.
static const char* const cualFactura = "if(#ESTADO=\"E\",~ribera.zcd@TEXTO_FACTURA+\" \"+#NUMERO,"
                                       "~ribera.zcd@TEXTO_BORRADOR+\" \"+toText(#ID))";

/// What is written in a new invoice is safe line by line. A dialog would close. Behind the last line the next one
/// begins: scanners end each code with Return.
static const char* const guardaLinea =
    R"js(var vista = typeof theMainWindow == "object" && theMainWindow ? theMainWindow.currentView() : null;
if (theRoot.varToInt("EMPEZADA") && vista && vista.centralWidget() == theRoot.dataView())
    theRoot.acceptNoClose();
var rejilla = theRoot.dataView().control("LINEAS");
if (rejilla.currentSelect() == rejilla.listSize() - 1)
    rejilla.execNewRecordForm();
)js";

// The row leaves the grid only after the stored line has been deleted, so a no to the question or
// a refused deletion changes nothing on the screen. The selection is checked against the list just
// read: with three lines the rows are 0 to 2, and a negative one does nothing. PREGUNTA comes with
// a %1 in it, which is replaced here because only the script knows which line was selected.
static const char* const quitaLinea = R"js(importClass("ZRegisterList");

var rejilla = theRoot.dataView().control("LINEAS");
var lineas = new ZRegisterList(theRoot);
var cual = rejilla.currentSelect();
if (cual >= 0 && rejilla.getList(lineas) && cual < lineas.listSize()) {
    var linea = lineas.readLockingAt(cual);
    var pregunta = theRoot.varToString("PREGUNTA").replace("%1", linea.fieldToString("CONCEPTO"));
    if (confirm(pregunta) && linea.deleteRegister()) {
        rejilla.removeAt(cual);
        rejilla.contenidoChanged();
    }
}
)js";

// Whether the invoice has gone is seen by asking for the record again after eliminate(), not by a
// result of that call. If it is still there, the user is told and the view is cancelled instead.
static const char* const descartaFactura = R"js(if (confirm(theRoot.varToString("PREGUNTA"))) {
    theRoot.dataView().eliminate();
    if (theRegisterIn.exist()) { // nobody answers, or somebody has it
        alert(theRoot.calcFormulaZintra("~ribera.zca@FACTURA_SIN_DESCARTAR"));
        theRoot.dataView().cancel();
    }
}
)js";

/// It is stored as issued, gets its number from the server, and stays open to be printed and paid.
static const char* const emiteFactura = R"js(if (theRoot.varToBool("LISTA")) {
    theRegisterIn.setField("ESTADO", "E");
    theRoot.acceptNoClose();
    if (theRegisterIn.isFieldEmpty("NUMERO")) {
        theRegisterIn.setField("ESTADO", "P");
        theRoot.dataView().updateControls();
    }
}
)js";

/// What takes the invoice back is open to be looked at and issued.
static const char* const abreAnulacion = R"js(if (theRoot.varToBool("OK") && theRoot.varToString("ANULACION")) {
    theRoot.acceptNoClose();
    var anulacion = new ZRegister(theRoot);
    anulacion.setTable("ribera.zcd/FACTURAS");
    anulacion.readRegister("ID", [theRoot.varToString("ANULACION")], ZRegister.SearchThis);
    if (!theMainWindow.addDataView(18, "(CurrentProject)/FACTURA", anulacion))
        alert(theRoot.calcFormulaZintra("~ribera.zca@FACTURA_NUEVA"));
}
)js";

// Stores a script in the form as a handler of its own. It does not tie it to anything: a button
// needs SetIDEventoComandoControl with the same id, and a signal needs Al with that id. The text
// goes through fromUtf8, so the scripts above may hold accents.
static void Guion(Formulario& formulario, const char* id, const char* nombre, const char* guion)
{
    ZCMapObjeto* manejador = Nuevo(formulario.Objeto(), moEventoSlot, id, nombre);
    SetLenguajeEventoSlot(manejador, 1);
    SetFileScriptEventoSlot(manejador, QString::fromUtf8(guion));
}

/// Its script finds the question in the language of who is asked.
static ZCMapObjeto* BotonConPregunta(Formulario& formulario, const char* id, const char* texto, const QRect& lugar,
                                     const char* guion, const char* pregunta)
{
    // Button and script share one id, which is how the command of the button finds its script.
    ZCMapObjeto* boton = formulario.Boton(id, texto, lugar, cmdEjecutarManejador);
    Guion(formulario, id, texto, guion);
    SetIDEventoComandoControl(boton, Id(id));
    // The steps get an id of their own, with P_ in front, because the plain id already belongs to
    // the script: LINEA_FUERA has the script LINEA_FUERA and the steps P_LINEA_FUERA. The script
    // reads PREGUNTA, so the form must have declared that variable, and each press fills it anew,
    // which lets several buttons share it.
    formulario.Al(id, sgBotonPulsado, (QByteArray("P_") + id).constData(), texto,
                  {{ciSetVariableLocal, {"PREGUNTA", pregunta}, {}}});
    return boton;
}

// Makes the form of one line and the three grids that show lines: LINEAS_VENDIDAS to look at,
// LINEAS to edit in place, and LINEAS_FACTURA for writing inside an invoice. They are found by
// these ids later on, so this has to run before the invoice form and the views of purchases are
// built.
static void FichaLinea(ZCMapCaja* caja)
{
    Formulario linea(caja, "LINEA", "Línea de factura", "LINEAS", "FACTURA", 460, Formulario::Alto(7));
    linea.Pequeno();
    linea.Columna(16, 16, 120, 308);
    // Each field is locked by the state of the invoice it belongs to, not by the line itself. A
    // field added to this form has to join the list, or it could still be changed after the
    // invoice was issued.
    for (ZCMapObjeto* control : {linea.Campo("#ARTICULO.NAME"), linea.Campo("#CONCEPTO"), linea.Campo("#CANTIDAD", 120),
                                 linea.Campo("#PRECIO", 120), linea.Campo("#DESCUENTO", 120), linea.Campo("#IVA", 120)})
        SetSoloLecturaControl(control, Formula("#FACTURA.ESTADO=\"E\""));
    linea.SoloLectura("#IMPORTE", 120);
    linea.Botones();
    // The button exists only once Botones() has made it, so this cannot move up. In this language
    // ! between two values means "is not": the line must be stored, and its invoice not issued,
    // before it can be deleted.
    SetCondicionActivoControl(linea.Objeto()->GetObjeto(moControl, Id("ELIMINAR")),
                              Formula("not(#ID:isEmpty())&#FACTURA.ESTADO!\"E\""));
    const std::vector<ColumnaRejilla> columnas{{"#ARTICULO.ID", "Código", 90}, {"#ARTICULO.NAME", "Artículo", 180},
                                               {"#CONCEPTO", "Concepto", 110}, {"#CANTIDAD", "Cantidad", 85},
                                               {"#PRECIO", "Precio", 70},      {"#DESCUENTO", "Dto. %", 72},
                                               {"#IVA", "IVA %", 60},          {"#IMPORTE", "Importe", 90, true}};
    // Most of those that are looked at have been issued; drafts are written where they stand.
    ZCMapObjeto* vendidas = Rejilla(caja, "LINEAS_VENDIDAS", "Líneas", "LINEAS", nullptr, columnas);
    ZCMapObjeto* lineas = Rejilla(caja, "LINEAS", "Líneas", "LINEAS", nullptr, columnas);
    // IVA and IMPORTE stay out here, while LINEAS_FACTURA further down lets IVA be typed too, for
    // lines without an article.
    HazEditable(lineas, {"#ARTICULO.ID", "#ARTICULO.NAME", "#CONCEPTO", "#CANTIDAD", "#PRECIO", "#DESCUENTO"});

    // In an invoice by a scanner, by the code or by the name. What the article has said already is passed by.
    ZCMapObjeto* entrada = Rejilla(caja, "LINEAS_FACTURA", "Líneas de la factura", "LINEAS", nullptr,
                                   {{"#ARTICULO.EAN", "Código de barras", 136},
                                    {"#ARTICULO.ID", "Código", 72},
                                    {"#ARTICULO.NAME", "Artículo", 140},
                                    {"#CONCEPTO", "Concepto", 140},
                                    {"#CANTIDAD", "Cantidad", 74},
                                    {"#PRECIO", "Precio", 68},
                                    {"#DESCUENTO", "Dto. %", 60},
                                    {"#IVA", "IVA %", 54},
                                    {"#IMPORTE", "Importe", 84, true}});
    // The three grids were made with nullptr as their form; here they get LINEA for changing and
    // for deleting. No form is set for adding, since new lines are typed in the grid.
    for (ZCMapObjeto* rejilla : {vendidas, lineas, entrada}) {
        SetFormularioModificacionRejilla(rejilla, Total(linea.Objeto()));
        SetFormularioBajaRejilla(rejilla, Total(linea.Objeto()));
    }
    HazEditable(entrada, {"#ARTICULO.EAN", "#ARTICULO.ID", "#ARTICULO.NAME", "#CONCEPTO", "#CANTIDAD", "#PRECIO",
                          "#DESCUENTO", "#IVA"});
    // Lists of issued lines are not to be shown as one of these.
    for (ZCMapObjeto* editable : {lineas, entrada})
        editable->SetEstilos(eoPrivado);
    for (const char* codigo : {"ARTICULO_EAN", "ARTICULO_ID"}) // all as long, so that names get the room
        SetTipoAnchoColumna(entrada->GetObjeto(moColumna, Id(codigo)), ancInteractivo);
    // Who scans looks at no list, and sees no article to which a code is completed.
    ZCMapObjeto* leido = entrada->GetObjeto(moColumna, Id("ARTICULO_EAN"));
    SetIDObjetoPVCListaColumna(leido, {});
    SetAutocompletarColumna(leido, false);
    // The article supplies these three, so they can be typed only while the line has none. After a
    // scanned code the name, the concept and the VAT are closed; a line of free text, such as one
    // for transport, needs them open.
    for (const char* columna : {"ARTICULO_NAME", "CONCEPTO", "IVA"})
        SetCondicionEdicionCuerpoColumna(entrada->GetObjeto(moColumna, Id(columna)), Formula("#ARTICULO=\"\""));
    // Marks a quantity that is more than what is in stock, as long as the line has not been
    // served. With 3 in stock, 5 is marked and 2 is not. The test for a positive quantity keeps
    // returns out: with a stock of -4, a returned -2 would count as more. Lines without an article
    // have no stock to compare with.
    Resalta(entrada, "#CANTIDAD", "#ARTICULO!\"\"&#SERVIDA=0&#CANTIDAD>0&#CANTIDAD>#ARTICULO.EXISTENCIAS");
}

/// Before an invoice is issued, its button says what is missing, and asks when something is odd.
static std::vector<Paso> CompruebaEmision()
{
    // Numbers and dates rise together. Others may issue some while a question waits for its answer: this one comes
    // last, and again.
    const Paso fecha{ciFor,
                     {"HOY", "1", "HOY&LISTA", ""},
                     {{ciEjecutarProceso, {"EMITIDA_DESPUES", "0", "LISTA", "POSTERIOR"}, {}},
                      {ciSetVariableLocal, {"HOY", "LISTA&POSTERIOR!\"\""}, {}},
                      {ciIf,
                       {"HOY"},
                       // Who has issued the other may have got to the next day already.
                       {{ciSetVariableLocal, {"DESDE", "POSTERIOR"}, {}},
                        {ciSetVariableLocal, {"DESDE", "if(DESDE>today(),DESDE,today())"}, {}},
                        {ciPregunta,
                         {"fill(~ribera.zca@EMITIDA_DESPUES,formatDate(POSTERIOR,~ribera.zca@FECHA),"
                          "formatDate(DESDE,~ribera.zca@FECHA))",
                          "LISTA"},
                         {}},
                        {ciIf,
                         {"LISTA"},
                         // What has been agreed stays, unless it would be over.
                         {{ciSetVariableLocal,
                           {"VENCE", "if(#VENCIMIENTO=#FECHA+#FORMA_PAGO.DIAS|#VENCIMIENTO<DESDE,"
                                     "DESDE+#FORMA_PAGO.DIAS,#VENCIMIENTO)"},
                           {}},
                          {ciModificarCampo, {"FECHA", "DESDE"}, {}},
                          {ciModificarCampo, {"VENCIMIENTO", "VENCE"}, {}}}}}}}};
    // LISTA starts at 0 and becomes 1 only in the last branch, so whatever stops the chain also
    // stops the script of the button, which reads it. The first branch that applies shows its
    // message, and the earlier ones put the cursor where the answer belongs. Customer and due date
    // show the text that QUE_FALTA has left in FALTA. Each question writes its answer into LISTA,
    // so after a no the next one is not asked. The date comes last and is checked again after each
    // change, until no later invoice is found or the user says no.
    return {{ciSetVariableLocal, {"LISTA", "0"}, {}},
            {ciEjecutarProceso, {"QUE_FALTA", "0", "OK", "FALTA"}, {}},
            {ciIf, {"#CLIENTE<=0"}, {{ciMensaje, {"FALTA", "0"}, {}}, {ciInterfazSetFocus, {"CLIENTE_NAME"}, {}}}},
            {ciElseIf, {venceAntes}, {{ciMensaje, {"FALTA", "0"}, {}}, {ciInterfazSetFocus, {"VENCIMIENTO"}, {}}}},
            {ciElseIf,
             {"#FECHA:isEmpty()|#FECHA>today()"},
             {{ciMensaje, {"~ribera.zca@FECHA_FUTURA", "0"}, {}}, {ciInterfazSetFocus, {"FECHA"}, {}}}},
            {ciElseIf, {"FALTA!\"\""}, {{ciMensaje, {"FALTA", "0"}, {}}}},
            {ciElse,
             {},
             {{ciEjecutarProceso, {"SIN_IVA", "0", "OK", "SIN_IVA"}, {}},
              {ciCargarHistorico, {"LINEAS_ID"}, {{ciEjecutarProceso, {"SIN_EXISTENCIAS", "0", "OK", "FALTAN"}, {}}}},
              {ciSetVariableLocal, {"LISTA", "1"}, {}},
              {ciIf,
               {"FALTAN!\"\""},
               {{ciPregunta, {"~ribera.zca@SIN_EXISTENCIAS+FALTAN+~ribera.zca@EMITIR_ASI", "LISTA"}, {}}}},
              {ciIf,
               {"LISTA&SIN_IVA!\"\""},
               {{ciPregunta, {"~ribera.zca@SIN_IVA+SIN_IVA+~ribera.zca@EMITIR_ASI", "LISTA"}, {}}}},
              fecha}}};
}

// Builds the payment form and its grids first, then the invoice form, which shows one of those
// grids and opens that form. VER_LINEAS and VER_COBROS, made in between, lead from an invoice to
// its lines and payments; Repetir and Compras use the first of them again.
static void FichaFactura(ZCMapCaja* caja)
{
    Formulario cobro(caja, "COBRO", "Cobro", "COBROS", "COBRO", 420, Formulario::Alto(4));
    cobro.DiceCual("COBRO");
    cobro.Pequeno();
    cobro.Columna(16, 16, 140, 248);
    SetAutocompletarControl(cobro.Campo("#FACTURA.NUMERO", 140), false); // nobody would see whose it is
    cobro.Campo("#FECHA", 140);
    cobro.Campo("#IMPORTE", 140);
    cobro.Campo("#MEDIO", 180);
    cobro.Botones();
    // What a stored payment has paid of the same invoice is open again.
    const QByteArray porPagar =
        "#FACTURA.PENDIENTE+if(#ID:isEmpty()|#FACTURA!#FACTURA:oldValue(),0,#IMPORTE:oldValue())";
    // Each entry is a condition that must not hold, its message and the control it is about. A
    // payment may be as large as what is open plus what it had itself paid: with 60 open and a
    // stored payment of 40 it may become 100, but a new one, or one moved here from another
    // invoice, stops at 60. Where the total is negative the signs turn round: with -50 open, -50
    // passes and -60 does not. Zero is refused for new payments only.
    cobro.Comprueba(
        {{"#FACTURA<=0", "~ribera.zca@FALTA_FACTURA", "FACTURA_NUMERO"},
         {"#FACTURA.ESTADO=\"P\"", "~ribera.zcd@FACTURA_SIN_EMITIR", "FACTURA_NUMERO"},
         {"#FACTURA.TOTAL>=0&(#IMPORTE<0|#IMPORTE=0&#ID:isEmpty())", "~ribera.zca@COBRO_DE_NADA", "IMPORTE"},
         {("#FACTURA.TOTAL>=0&#IMPORTE>" + porPagar).constData(),
          ("fill(~ribera.zca@COBRO_DE_MAS,#FACTURA.NUMERO,formatNumber(" + porPagar + ",2))").constData(), "IMPORTE"},
         {"#FACTURA.TOTAL<0&(#IMPORTE>0|#IMPORTE=0&#ID:isEmpty())",
          "fill(~ribera.zca@DEVOLUCION_DE_NADA,#FACTURA.NUMERO)", "IMPORTE"},
         {("#FACTURA.TOTAL<0&#IMPORTE<" + porPagar).constData(),
          ("fill(~ribera.zca@DEVOLUCION_DE_MAS,#FACTURA.NUMERO,formatNumber(-(" + porPagar + "),2))").constData(),
          "IMPORTE"},
         {"#FECHA:isEmpty()", "~ribera.zca@FALTA_FECHA", "FECHA"},
         {"#FECHA>today()", aunNo, "FECHA"}});
    // Whoever moves a payment to another invoice has got the same money.
    cobro.Al("FACTURA_NUMERO", sgValueChanged, "MISMO_IMPORTE", "Lo cobrado no cambia",
             {{ciIf, {"not(#ID:isEmpty())"}, {{ciModificarCampo, {"IMPORTE", "#IMPORTE:oldValue()"}, {}}}}});
    // What is paid later may be what the bank tells, too.
    cobro.Al("", sgPreInicializacion, "AL_CONTADO", "Se cobra en el mostrador",
             {{ciIf,
               {"#ID:isEmpty()&#FACTURA.FORMA_PAGO=\"CON\"&#FACTURA.FECHA=today()"},
               {{ciModificarCampo, {"MEDIO", "\"E\""}, {}}}}});
    // What is typed replaces the amount.
    cobro.Al("", sgPostInicializado, "IMPORTE", "Empieza por el importe",
             {{ciIf, {"#IMPORTE!0|not(#ID:isEmpty())"}, {{ciInterfazSetFocus, {"IMPORTE"}, {}}}}});
    // The first grid is shown inside an invoice and so has no column for its number; the second
    // lists payments of all invoices and needs it.
    Rejilla(caja, "COBROS_FACTURA", "Cobros de la factura", "COBROS", "COBRO",
            {{"#FECHA", "Fecha", 116}, {"#MEDIO.NAME", "Medio", 130}, {"#IMPORTE", "Importe", 110, true}});
    Rejilla(caja, "COBROS", "Cobros", "COBROS", "COBRO",
            {{"#FACTURA.NUMERO", "Factura", 112}, // by which people look for one
             {"#ID", "Número", 80},
             {"#FECHA", "Fecha", 110},
             {"#MEDIO.NAME", "Medio", 120},
             {"#IMPORTE", "Importe", 90, true}});

    const ZCMapObjeto* lineas = Plurales(caja, "VER_LINEAS", "Líneas de una factura", "FACTURAS", "LINEAS_ID");
    const ZCMapObjeto* cobros = Plurales(caja, "VER_COBROS", "Cobros de una factura", "FACTURAS", "COBROS_FACTURA");
    Formulario factura(caja, "FACTURA", "Factura", "FACTURAS", "FACTURA", 900, 530);
    factura.Crece();
    SetTituloOpcionalFormulario(
        factura.Objeto(),
        Formula((QByteArray("if(#ID:isEmpty(),~ribera.zcd@TEXTO_BORRADOR,") + cualFactura + ')').constData()));
    // Who has it open works alone: nobody else adds a line or a payment meanwhile.
    factura.Objeto()->SetEstilos(eoBloqueoDuro);
    // What has been issued stays as it is.
    const char* const emitida = "#ESTADO=\"E\"";
    const char* const porEmitir = "#ESTADO=\"P\"";
    SetEspaciadoControl(factura.Zona("CABEZA", tlHorizontal, {16, 16, 868, 60}), 16);
    // The numbers are left edge, top, room for the names and room for the fields. 16+118+330 ends
    // at 464, and with a gap of 16 the next column starts at 480; that ends at 698, the third
    // starts at 714 and ends at 884, the right edge of the zone. Whoever widens one column has to
    // move those after it.
    factura.Columna(16, 16, 118, 330);
    ZCMapObjeto* cliente = factura.Campo("#CLIENTE.NAME");
    ZCMapObjeto* formaPago = factura.Campo("#FORMA_PAGO.NAME");
    factura.Columna(480, 16, 98, 120);
    for (ZCMapObjeto* control : {formaPago, factura.Campo("#FECHA", 120), factura.Campo("#VENCIMIENTO", 120)})
        SetSoloLecturaControl(control, Formula(emitida));
    // What takes an invoice back is for the same customer.
    SetSoloLecturaControl(cliente, Formula("#ESTADO=\"E\"|#ANULA!\"\""));
    // Beside the name of the customer, in its row.
    SetAnchoControl(cliente, 234);
    ZCMapObjeto* buscar = factura.Boton("BUSCAR_CLIENTE", "B&uscar", {376, 16, 88, 24}, cmdLocalizarMaestro,
                                        Total(caja, moLocalizador, "CLIENTES"), "BUSCAR");
    SetIDCampoComandoControl(buscar, Id("CLIENTE"));
    // The exact opposite of the condition that locks the customer field. Both have to change
    // together, or the button would put another customer into an invoice whose field is closed.
    SetCondicionActivoControl(buscar, Formula("#ESTADO=\"P\"&#ANULA=\"\""));
    factura.Columna(714, 16, 76, 94);
    factura.SoloLectura("#NUMERO", 94);
    factura.SoloLectura("#SITUACION", 94);
    // EMPEZADA says whether the form may throw the whole invoice away: the steps of EMPIEZA set
    // it, the script that stores lines reads it, and the buttons in the place of Cancelar show
    // themselves by it. HOY only keeps the date check of CompruebaEmision going round.
    for (const char* id : {"EMPEZADA", "HOY"}) // the invoice has begun in this form
        PonVariable(factura.Objeto(), id, tvNumerico);
    for (const char* id : {"OK", "LISTA"})
        PonVariable(factura.Objeto(), id, tvBooleano);
    // For the date check before issuing. With an invoice of 3 May at 30 days, due 2 June, and
    // another already issued on 10 May, DESDE becomes 10 May and VENCE 9 June. A due date that was
    // agreed, say 20 June, is kept. VENCE is worked out while FECHA still has its old value;
    // afterwards the comparison with #FECHA plus the days would no longer tell an agreed date from
    // a computed one.
    for (const char* id : {"DESDE", "VENCE"})
        PonVariable(factura.Objeto(), id, tvFecha);
    // An invoice counts as begun here when it is not stored yet, or when it takes another back and
    // nobody has accepted it so far. ANULAR_FACTURA stores the latter with A_MEDIAS at 1 before
    // this form opens, so without the second half Cancelar would only undo changes and leave the
    // unwanted draft behind.
    factura.Al("", sgPreInicializacion, "EMPIEZA", "Empieza una factura",
               {{ciIf,
                 {"#ID:isEmpty()|#ANULA!\"\"&#A_MEDIAS"},
                 {{ciSetVariableLocal, {"EMPEZADA", "1"}, {}}, {ciModificarCampo, {"A_MEDIAS", "1"}, {}}}}});
    // Shared by LINEA_FUERA and DESCARTAR, whose steps fill it just before their scripts read it.
    PonVariable(factura.Objeto(), "PREGUNTA", tvAlfabetico);
    // A line needs a customer first: without one the message comes up and the cursor goes to the
    // name, and no line is begun.
    factura.Manejador(
        "LINEA_NUEVA", "Aña&dir línea", {16, 84, 120, 28},
        {{ciIf,
          {"#CLIENTE<=0"},
          {{ciMensaje, {"~ribera.zca@FALTA_CLIENTE", "0"}, {}}, {ciInterfazSetFocus, {"CLIENTE_NAME"}, {}}}},
         {ciElse, {}, {{ciInterfazPVCFormularioAlta, {"LINEAS"}, {}}}}},
        porEmitir);
    SetCondicionActivoControl(BotonConPregunta(factura, "LINEA_FUERA", "&Quitar línea", {144, 84, 120, 28}, quitaLinea,
                                               "~ribera.zca@QUITAR_LINEA"),
                              Formula(porEmitir));
    factura.Zona("ORDENES_LINEAS", tlHorizontal, {16, 84, 868, 30});
    factura.Hueco("TRAS_ORDENES", {272, 84, 348, 28});
    // At the edge, where nothing moves when it is not seen.
    factura.Columna(628, 84, 136, 120);
    factura.Campo("#RECIBO", 120);
    // N_RECIBO is the name beside the field and RECIBO the field; hiding one without the other
    // would leave half of it on the screen. Both appear once the invoice is issued and the code of
    // its way to pay begins with R, so CON shows nothing.
    for (const char* id : {"N_RECIBO", "RECIBO"})
        SetCondicionVisibleControl(factura.Objeto()->GetObjeto(moControl, Id(id)),
                                   Formula("#ESTADO=\"E\"&left(#FORMA_PAGO,1)=\"R\""));
    // VER_LINEAS fetches the lines of the invoice and LINEAS_FACTURA shows them. The id LINEAS is
    // the one that the scripts ask for with control("LINEAS") and that the steps and signals name,
    // so it cannot be changed here alone.
    factura.Vista("LINEAS", {16, 120, 868, 204}, {Total(lineas), Total(caja, moRejilla, "LINEAS_FACTURA")});

    // Below the lines, which take the height: remarks, payments and what the invoice comes to.
    SetEspaciadoControl(factura.Zona("PIE", tlHorizontal, {16, 332, 868, 158}), 16);
    factura.Zona("NOTAS", tlVertical, {16, 332, 250, 158}, Qt::Horizontal);
    factura.Nombre("#OBSERVACIONES", {16, 332, 200, 26});
    SetAltoEnLayoutControl(factura.Contenido("#OBSERVACIONES", {16, 366, 250, 116}), layFijo);
    factura.Zona("PAGOS", tlVertical, {282, 332, 356, 158}, Qt::Horizontal);
    factura.Zona("CABEZA_COBROS", tlHorizontal, {282, 332, 356, 26});
    factura.Rotulo("N_COBROS", "Cobros", {282, 332, 120, 26});
    factura.Hueco("TRAS_COBROS", {402, 332, 136, 26});
    // The next Return is not for another payment.
    factura.Manejador("COBRAR", "&Cobrar", {538, 332, 100, 26},
                      {{ciInterfazPVCFormularioAlta, {"COBROS"}, {}}, {ciInterfazSetFocus, {"COBROS"}, {}}},
                      "#PENDIENTE!0", true);
    SetAltoEnLayoutControl(
        factura.Vista("COBROS", {282, 366, 356, 116}, {Total(cobros), Total(caja, moRejilla, "COBROS_FACTURA")}),
        layFijo);
    factura.Columna(654, 332, 120, 110);
    factura.SoloLectura("#BASE", 110);
    factura.SoloLectura("#CUOTA", 110);
    factura.Destaca(factura.SoloLectura("#TOTAL", 110));
    factura.SoloLectura("#COBRADO", 110);
    factura.SoloLectura("#PENDIENTE", 110);

    // The height of the form, given where it is created, less 40. At 490 the buttons of 28 end at
    // 518, inside the 530. Their left edges follow from the widths with gaps of 8: 124+104+8=236,
    // 236+80+8=324, and so on up to Anular, which ends at 548; Emitir stands further off, at 572.
    constexpr int pie = 530 - 40;
    factura.Boton("VISTA_PREVIA", "Vi&sta previa", {124, pie, 104, 28}, cmdEjecutarProceso,
                  Total(caja, moProceso, "VER_FACTURA"));
    factura.Boton("IMPRIMIR", "I&mprimir", {236, pie, 80, 28}, cmdEjecutarProceso,
                  Total(caja, moProceso, "IMPRIMIR_FACTURA"));
    factura.Boton("PDF", "&PDF", {324, pie, 52, 28}, cmdEjecutarProceso, Total(caja, moProceso, "FACTURA_EN_PDF"));
    factura.Boton("ALBARAN", "Al&barán", {384, pie, 80, 28}, cmdEjecutarProceso, Total(caja, moProceso, "VER_ALBARAN"));
    // They work on what is stored, and an invoice of nobody is not.
    for (const char* impreso : {"VISTA_PREVIA", "IMPRIMIR", "PDF", "ALBARAN"})
        SetCondicionActivoControl(factura.Objeto()->GetObjeto(moControl, Id(impreso)), Formula("#CLIENTE>0"));
    ZCMapObjeto* anular = factura.Boton("ANULAR", "Anular", {472, pie, 76, 28}, cmdEjecutarManejador);
    Guion(factura, "ANULAR", "Anular", abreAnulacion);
    SetIDEventoComandoControl(anular, Id("ANULAR"));
    SetCondicionActivoControl(anular, Formula(emitida));
    // Leaves OK and the ID of the new invoice in the variables that the script of the button
    // reads. When ANULAR_FACTURA makes nothing, because the user said no or the whole has been
    // taken back already, ANULACION stays empty and the script opens nothing.
    factura.Al("ANULAR", sgBotonPulsado, "ANULA", "Hace la que la devuelve",
               {{ciEjecutarProceso, {"ANULAR_FACTURA", "0", "OK", "ANULACION"}, {}}});
    ZCMapObjeto* emitir = factura.Boton("EMITIR", "&Emitir", {572, pie, 96, 28}, cmdEjecutarManejador, {}, "EMITIR");
    Guion(factura, "EMITIR", "&Emitir", emiteFactura);
    SetIDEventoComandoControl(emitir, Id("EMITIR"));
    SetCondicionActivoControl(emitir, Formula(porEmitir));
    // These steps have to be done before the script runs, which goes on only with LISTA at 1. The
    // script then sets ESTADO to E and stores; if NUMERO is still empty after that, it puts ESTADO
    // back to P, so the form stays open as a draft with its fields unlocked.
    factura.Al("EMITIR", sgBotonPulsado, "COMPRUEBA", "Comprueba que se puede emitir", CompruebaEmision());
    factura.Botones(true, 104);
    // A new invoice needs a customer before it can be accepted. One that is stored already can be
    // accepted in any case.
    SetCondicionActivoControl(factura.Objeto()->GetObjeto(moControl, Id("ACEPTAR")),
                              Formula("not(#ID:isEmpty())|#CLIENTE>0"));
    // A_MEDIAS goes to 0 only by way of this button. Until then EMITIR_FACTURAS does not count the
    // draft among those to issue, and names it only in its list of what remains.
    factura.Al("ACEPTAR", sgBotonPulsado, "TERMINA", "Está escrita", {{ciModificarCampo, {"A_MEDIAS", "0"}, {}}});
    // Who agrees on another way to pay, or on another date, need not count the days.
    for (const char* control : {"FORMA_PAGO_NAME", "FECHA"})
        factura.Al(control, sgValueChanged, "VENCE", "Nuevo vencimiento",
                   {{ciModificarCampo, {"VENCIMIENTO", "#FECHA+#FORMA_PAGO.DIAS"}, {}}});
    // The no given back here keeps the editor of the grid from opening on an issued invoice, and
    // the message says why.
    factura.Al(
        "LINEAS", sgEdicionIniciada, "EMITIDA", "No se cambia lo emitido",
        {{ciIf, {emitida}, {{ciSetRetornoProcesoNo, {}, {}}, {ciMensaje, {"~ribera.zcd@LINEAS_EMITIDAS", "0"}, {}}}}});
    // Stores the invoice after each line only if it was begun in this form and the form is the
    // current view of the main window. Changes to an older draft are thus not stored line by line,
    // so that DESHACER can still take them back. With three lines, accepting row 2 opens the next
    // new line, while correcting row 0 opens none.
    Guion(factura, "GUARDA", "Guarda la línea", guardaLinea);
    // There are no steps here: the signal runs the script stored just above under the same id, so
    // GUARDA has to be spelt alike in both.
    factura.Al("LINEAS", sgEdicionAceptada, "GUARDA", "", {});

    // Who gives up a new invoice leaves nothing of it, who gives up changes finds what was there before, and what has
    // been issued can only be closed.
    ZCMapObjeto* cancelar = factura.Objeto()->GetObjeto(moControl, Id("CANCELAR"));
    // Four buttons take turns in this place, and their conditions must not overlap. Not stored
    // yet: CANCELAR. Stored and begun here: DESCARTAR, which deletes it after a question. A draft
    // opened again later: DESHACER. Issued: CERRAR. A new invoice goes from the first to the
    // second with its first stored line, and to the last when it is issued.
    SetComandoControl(cancelar, cmdCancelarControlado);
    SetCondicionVisibleControl(cancelar, Formula("#ID:isEmpty()"));
    // Read from the button that Botones() has placed, so the other three lie exactly over it
    // wherever it stands.
    const QRect lugar = GetRectControl(cancelar);
    factura.Zona("TURNOS", tlGrid, lugar); // in one cell, of which one is seen
    SetCondicionVisibleControl(factura.Boton("DESHACER", "Cancelar", lugar, cmdDeshacerControlado),
                               Formula("#ESTADO=\"P\"&EMPEZADA=0&not(#ID:isEmpty())"));
    ZCMapObjeto* descartar =
        BotonConPregunta(factura, "DESCARTAR", "Cancelar", lugar, descartaFactura, "~ribera.zca@DESCARTAR_FACTURA");
    SetCondicionVisibleControl(descartar, Formula("#ESTADO=\"P\"&EMPEZADA=1&not(#ID:isEmpty())"));
    SetCondicionVisibleControl(factura.Boton("CERRAR", "Cerrar", lugar, cmdCancelarControlado), Formula(emitida));
}

// One copy to be made: the id and name under which it is stored, and the fields that differ
// between taking back and repeating. It holds bare pointers, so the texts have to outlive it; the
// callers pass literals.
struct Tubo
{
    const char *id, *nombre;
    ZCListaCampoFormula campos; ///< besides those that are always the same
};

/// Makes a draft for the customer of an invoice, with the same articles, and hands over its number.
static std::vector<Paso> OtraFactura(ZCMapCaja* caja, const Tubo& factura, const Tubo& lineas)
{
    const ZCMapObjeto* facturas = Busca(caja, moTabla, "FACTURAS");
    const ZCMapObjeto* suyas = Busca(caja, moTabla, "LINEAS");
    // What both kinds of copy have in common: the date of today, the same customer, and the state
    // of a draft whatever the state of the source. A field that is in neither this list nor that
    // of the caller is not copied.
    const ZCListaCampoFormula deHoy{
        {Id("FECHA"), Formula("today()")}, {Id("CLIENTE"), Formula("#CLIENTE")}, {Id("ESTADO"), Formula("\"P\"")}};
    const ZCListaCampoFormula articulo{{Id("ARTICULO"), Formula("#ARTICULO")},
                                       {Id("CONCEPTO"), Formula("#CONCEPTO")},
                                       {Id("DESCUENTO"), Formula("#DESCUENTO")}};
    ZCMapObjeto* otra = Nuevo(caja, moTuboFicha, factura.id, factura.nombre, facturas);
    SetTablaDestinoTuboFicha(otra, facturas->GetFullID());
    SetFormulasResolucionCamposEnDestinoTuboFicha(otra, deHoy + factura.campos);
    ZCMapObjeto* otras = Nuevo(caja, moTuboLista, lineas.id, lineas.nombre, suyas);
    SetTablaDestinoTuboLista(otras, suyas->GetFullID());
    SetUsarContenidoInicialEnDestinoTuboLista(otras, true);
    // Hangs each copied line on the new invoice. The lines themselves do not pass on FACTURA,
    // which would be the old one.
    SetCampoEnlazadoEnDestinoTuboLista(otras, Id("FACTURA"));
    SetFormulasResolucionCamposEnDestinoTuboLista(otras, articulo + lineas.campos);
    // The order matters: the first step makes the invoice in memory under the name "otra" and
    // hands back its ID, and the second reads the lines of the source and sends them to that same
    // name. Written differently in one of the two places, the lines would have no invoice to go
    // to.
    return {
        {ciTuboFicha, {factura.id}, {{ciCrearCopiaFichaMemoria, {"otra"}, {}}, {ciSetDatoRetornoProceso, {"#ID"}, {}}}},
        {ciCargarHistorico, {"LINEAS_ID"}, {{ciTuboListaInducido, {lineas.id, "otra"}, {}}}}};
}

/// What takes an issued invoice back, as it was issued, whatever has become since of its customer, of prices and of
/// VAT. A second one is only for who knows of the first, and that was for a part.
static void Anular(ZCMapCaja* caja)
{
    ZCMapObjeto* anular =
        Nuevo(caja, moProceso, "ANULAR_FACTURA", "Anular una factura", Busca(caja, moTabla, "FACTURAS"));
    SetTipoOrigenProceso(anular, odFicha);
    PonVariable(anular, "HACE", tvBooleano);
    const QByteArray otras = QByteArray("OTRAS+char(10)+") + cualFactura;
    // NUMERO and ENTERA are taken before the list is read, because inside it #NUMERO and #TOTAL
    // belong to the other invoice. For one of 121.00, ENTERA is "-121.00": if an earlier one has
    // that total, HACE becomes 0 and there is only a message. One of -21.00 leads to a question,
    // and its answer goes into HACE. Comparing texts with two decimals keeps tiny differences of
    // rounding out. In the copy a quantity of 3 becomes -3, while price and VAT are those of the
    // old line.
    PonPasos(anular, {{ciSetVariableLocal, {"NUMERO", "#NUMERO"}, {}},
                      {ciSetVariableLocal, {"ENTERA", "formatNumber(-#TOTAL,2)"}, {}},
                      {ciSetVariableLocal, {"HACE", "1"}, {}},
                      {ciCargarLista,
                       {"FACTURAS", "ANULA", "NUMERO"},
                       {{ciFiltrarLista, {"#ANULA=NUMERO"}, {}},
                        {ciRecorrerListaSoloLectura,
                         {},
                         {{ciSetVariableLocal, {"OTRAS", otras.constData()}, {}},
                          {ciIf, {"formatNumber(#TOTAL,2)=ENTERA"}, {{ciSetVariableLocal, {"HACE", "0"}, {}}}}}}}},
                      {ciIf, {"not(HACE)"}, {{ciMensaje, {"fill(~ribera.zca@YA_ANULADA,OTRAS)", "0"}, {}}}},
                      {ciElseIf,
                       {"OTRAS!\"\""},
                       {{ciPregunta, {"fill(~ribera.zca@YA_ANULADA,OTRAS)+~ribera.zca@OTRA_MAS", "HACE"}, {}}}},
                      {ciIf,
                       {"HACE"},
                       OtraFactura(caja,
                                   {"ANULACION",
                                    "La factura que devuelve otra",
                                    {{Id("FORMA_PAGO"), Formula("#FORMA_PAGO")},
                                     {Id("OBSERVACIONES"), Formula("fill(~ribera.zca@ANULA,#NUMERO)")},
                                     {Id("NOMBRE"), Formula("#NOMBRE")},
                                     {Id("DIRECCION"), Formula("#DIRECCION")},
                                     {Id("POBLACION"), Formula("#POBLACION")},
                                     {Id("NIF"), Formula("#NIF")},
                                     {Id("ANULA"), Formula("#NUMERO")},
                                     {Id("A_MEDIAS"), Formula("1")}}},
                                   {"LINEAS_ANULADAS",
                                    "Las líneas de una factura, devueltas",
                                    {{Id("CANTIDAD"), Formula("-#CANTIDAD")},
                                     {Id("PRECIO"), Formula("#PRECIO")},
                                     {Id("IVA"), Formula("#IVA")}}})}});
}

/// "The same as last time": a new invoice with the same lines, articles at the prices of today. Its dates and terms are
/// those of a new one, and remarks were about the first.
static void Repetir(ZCMapCaja* caja)
{
    const ZCMapObjeto* facturas = Busca(caja, moTabla, "FACTURAS");
    ZCMapObjeto* repetir = Nuevo(caja, moProceso, "REPETIR_FACTURA", "Repetir una factura", facturas);
    SetTipoOrigenProceso(repetir, odFicha);
    // A line with an article takes its price and VAT as they are now: sold at 10 and now at 12, it
    // is copied at 12. A line of free text has nowhere else to get them and keeps its own. The
    // discount is copied in both cases. The empty list for the invoice means that the way to pay
    // and the remarks are not passed on.
    PonPasos(repetir, OtraFactura(caja, {"OTRA_FACTURA", "Otra factura para el mismo cliente", {}},
                                  {"MISMAS_LINEAS",
                                   "Las mismas líneas en otra factura",
                                   {{Id("CANTIDAD"), Formula("#CANTIDAD")},
                                    {Id("PRECIO"), Formula("if(#ARTICULO=\"\",#PRECIO,#ARTICULO.PRECIO)")},
                                    {Id("IVA"), Formula("if(#ARTICULO=\"\",#IVA,#ARTICULO.IMPUESTO.TIPO)")}}}));

    // Step by step: which one, what was in it, and then the new one.
    ZCMapObjeto* asistente = Nuevo(caja, moMultiVista, "REPETIR", "Repetir una factura", facturas);
    asistente->SetEstilos(eoPrivado);
    SetModoMultiVista(asistente, mviWizard);
    // Page 0 shows the invoices, process 0 leads from the selected one to its lines, and page 1
    // shows these. The grid FACTURAS and VER_LINEAS must exist by now, so AplicacionFacturas makes
    // both before it calls this function.
    SetIdObjetoMultiVista(asistente, 0, Total(caja, moRejilla, "FACTURAS"));
    SetIdProcesoMultiVista(asistente, 0, Ref(caja, moProceso, "VER_LINEAS"));
    SetIdObjetoMultiVista(asistente, 1, Total(caja, moRejilla, "LINEAS_VENDIDAS"));
    ZCMapObjeto* elegida = Nuevo(caja, moProceso, "REPETIR_ELEGIDA", "Repetir la factura elegida", facturas);
    SetTipoOrigenProceso(elegida, odLista);
    const Paso dicho{ciMensaje, {"~ribera.zca@FACTURA_REPETIDA", "0"}, {}};
    // The wizard hands over a list, while REPETIR_FACTURA works on one record. This process stands
    // between them: it reads the selected invoice and runs the other on it.
    PonPasos(elegida, {{ciLeerFichaSeleccionada, {}, {{ciEjecutarProceso, {"REPETIR_FACTURA", "0"}, {dicho}}}}});
    Accion(caja, "REPETIR", "Repetir una factura", "FACTURA",
           {Total(caja, moProceso, "ULTIMAS_FACTURAS"), Total(asistente), Total(elegida)},
           "Otra para el mismo cliente, con los mismos artículos a los precios de hoy");
}

/// Customers, what they have bought, and what that was.
static void Compras(ZCMapCaja* caja)
{
    // Three grids with two processes between them: customers, then the invoices of the selected
    // one, then the lines of the selected invoice. Process 0 fills grid 1 and process 1 fills grid
    // 2, so there is always one process less than there are grids.
    ZCMapObjeto* compras =
        Nuevo(caja, moMultiVista, "COMPRAS", "Compras de los clientes", Busca(caja, moTabla, "CLIENTES"));
    compras->SetEstilos(eoVertical);
    SetIdObjetoMultiVista(compras, 0, Total(caja, moRejilla, "CLIENTES"));
    SetIdProcesoMultiVista(compras, 0, Ref(caja, moProceso, "VER_FACTURAS_DEL_CLIENTE"));
    SetIdObjetoMultiVista(compras, 1, Total(caja, moRejilla, "FACTURAS_DEL_CLIENTE"));
    SetIdProcesoMultiVista(compras, 1, Ref(caja, moProceso, "VER_LINEAS"));
    SetIdObjetoMultiVista(compras, 2, Total(caja, moRejilla, "LINEAS_VENDIDAS"));
    Accion(caja, "COMPRAS", "Compras", "CLIENTE", {Total(caja, moProceso, "TODOS_LOS_CLIENTES"), Total(compras)},
           "Los clientes, con sus facturas y lo que llevan");

    // The same as one tree, and step by step.
    const struct
    {
        EMIModoMultiVista modo;
        const char* id;
        const char* nombre;
        const char* ayuda;
    } otras[] = {
        {mviArbol, "ARBOL_COMPRAS", "Árbol de compras", "Clientes, facturas y líneas en un árbol"},
        {mviWizard, "BUSCAR_COMPRA", "Buscar una compra", "De quién es, en qué factura está y qué llevaba"},
    };
    // The tree and the wizard copy their grids and processes from COMPRAS, which therefore has to
    // be complete before this loop. A change made above reaches all three; a fourth level would
    // also need both counts below raised.
    for (const auto& otra : otras) {
        ZCMapObjeto* vista = Nuevo(caja, moMultiVista, otra.id, otra.nombre, Busca(caja, moTabla, "CLIENTES"));
        SetModoMultiVista(vista, otra.modo);
        for (int i = 0; i < 3; ++i)
            SetIdObjetoMultiVista(vista, i, GetIdObjetoMultiVista(compras, i));
        for (int i = 0; i < 2; ++i)
            SetIdProcesoMultiVista(vista, i, GetIdProcesoMultiVista(compras, i));
        Accion(caja, otra.id, otra.nombre, "CLIENTE", {Total(caja, moProceso, "TODOS_LOS_CLIENTES"), Total(vista)},
               otra.ayuda);
    }
}

/// All that are ready, after a question, which comes again when its answer has taken long and they have changed. The
/// function that does it is the one that the server runs, too.
static void EmitirTodas(ZCMapCaja* caja)
{
    ZCMapObjeto* emitir = Nuevo(caja, moProceso, "EMITIR_FACTURAS", "Emitir facturas");
    for (const char* id : {"CUANTAS", "EMITIDAS", "SIGUE"})
        PonVariable(emitir, id, tvNumerico);
    PonVariable(emitir, "SUMA", tvNumerico, 2);
    PonVariable(emitir, "PRONTO", tvTiempo);
    for (const char* id : {"OK", "EMITE"})
        PonVariable(emitir, id, tvBooleano);
    // QUEDAN: all of them, also those that somebody is writing.
    const Paso una{
        ciIf,
        {"FALTA=\"\""},
        {{ciSetVariableLocal, {"QUEDAN", "QUEDAN+char(10)+#CLIENTE.NAME+\", \"+formatNumber(#TOTAL,2)+\" €\""}, {}},
         {ciIf,
          {"not(#A_MEDIAS)"},
          {{ciSetVariableLocal, {"CUANTAS", "CUANTAS+1"}, {}},
           {ciSetVariableLocal, {"CUALES", "CUALES+toText(#ID)+\";\""}, {}},
           {ciSetVariableLocal, {"SUMA", "SUMA+#TOTAL"}, {}},
           {ciEjecutarProceso, {"SIN_IVA", "0", "OK", "LINEAS"}, {}},
           {ciSetVariableLocal, {"SIN_IVA", "SIN_IVA+replace(LINEAS,char(10),char(10)+#CLIENTE.NAME+\": \")"}, {}}}}}};
    // Counts what can be issued, and starts from nothing each time because it runs again in the
    // loop; otherwise the sums would double. CUALES keeps a semicolon on both sides of each ID:
    // after 12 and 7 it is ";12;7;", so looking for ";2;" does not find 12. The filter then leaves
    // only the counted invoices, whose lines are checked against the stock together, since two
    // invoices may want the same article.
    const std::vector<Paso> cuenta{
        {ciSetVariableLocal, {"CUANTAS", "0"}, {}},
        {ciSetVariableLocal, {"CUALES", "\";\""}, {}},
        {ciSetVariableLocal, {"SUMA", "0"}, {}},
        {ciSetVariableLocal, {"SIN_IVA", "\"\""}, {}},
        {ciSetVariableLocal, {"QUEDAN", "\"\""}, {}},
        {ciCargarLista,
         {"FACTURAS", "POR_EMITIR"},
         {{ciRecorrerListaSoloLectura, {}, {{ciEjecutarProceso, {"QUE_FALTA", "0", "OK", "FALTA"}, {}}, una}},
          {ciFiltrarLista, {"contains(CUALES,\";\"+toText(#ID)+\";\")"}, {}},
          {ciCargarHistorico, {"LINEAS_ID"}, {{ciEjecutarProceso, {"SIN_EXISTENCIAS", "0", "OK", "FALTAN"}, {}}}}}},
        {ciSetVariableLocal,
         {"PREGUNTA", "fill(~ribera.zca@EMITIR_TODAS,plural(CUANTAS,~ribera.zca@FACTURA,~ribera.zca@FACTURAS),"
                      "formatNumber(SUMA,2))+if(FALTAN=\"\",\"\",char(10)+char(10)+~ribera.zca@SIN_EXISTENCIAS+FALTAN)+"
                      "if(SIN_IVA=\"\",\"\",char(10)+char(10)+~ribera.zca@SIN_IVA+SIN_IVA)"},
         {}},
        {ciSetVariableLocal,
         {"QUEDAN", "if(QUEDAN=\"\",\"\",char(10)+char(10)+~ribera.zca@FACTURAS_EN_USO+QUEDAN)"},
         {}}};
    // Both begin as copies of the count: once to ask about it, and once more after issuing, to
    // tell what remains.
    std::vector<Paso> pregunta = cuenta, emite = cuenta;
    // SIGUE is 1 only while there is something to issue and the text differs from the one last
    // asked. A yes given before PRONTO ends the loop. After a later yes everything is counted
    // again: with the same text EMITE stays 1 and the issuing goes ahead; with another text the
    // question is put once more. After a no, EMITE and SIGUE are both 0 and nothing is issued.
    pregunta.insert(pregunta.end(), {{ciSetVariableLocal, {"SIGUE", "CUANTAS>0&PREGUNTA!DICHO"}, {}},
                                     {ciIf,
                                      {"SIGUE"},
                                      {{ciSetVariableLocal, {"DICHO", "PREGUNTA"}, {}},
                                       {ciSetVariableLocal, {"PRONTO", "addTime(now(),0,0,5)"}, {}},
                                       {ciPregunta, {"PREGUNTA", "EMITE"}, {}},
                                       {ciSetVariableLocal, {"SIGUE", "EMITE&now()>PRONTO"}, {}}}}});
    // Put before the count, so that QUEDAN lists what is left after the server function has done
    // its work and not what was there before. EMITIDAS is the number that function gives back,
    // which may differ from CUANTAS.
    emite.insert(emite.begin(), {ciSetVariableLocal, {"EMITIDAS", "fun:ribera.zca@EMITIR_FACTURAS(today())"}, {}});
    emite.push_back(
        {ciMensaje, {"plural(EMITIDAS,~ribera.zca@FACTURA_EMITIDA,~ribera.zca@FACTURAS_EMITIDAS)+QUEDAN", "0"}, {}});
    // SIGUE starts at 1, so the count runs at least once. CUANTAS is looked at before EMITE
    // because a yes may be out of date: if the second count finds nothing left, the user reads
    // that there is nothing to issue.
    PonPasos(emitir, {{ciFor, {"SIGUE", "1", "SIGUE", ""}, pregunta},
                      {ciIf, {"CUANTAS=0"}, {{ciMensaje, {"~ribera.zca@NADA_QUE_EMITIR+QUEDAN", "0"}, {}}}},
                      {ciElseIf, {"EMITE"}, emite}});
}

static ZCMapObjeto* ListaFacturas(ZCMapCaja* caja, const char* id, const char* titulo)
{
    ZCMapObjeto* facturas = Rejilla(caja, id, titulo, "FACTURAS", "FACTURA",
                                    {{"#NUMERO", "Número", 112},
                                     {"#FECHA", "Fecha", 112},
                                     {"#CLIENTE.NAME", "Cliente", 170},
                                     {"#VENCIMIENTO", "Vencimiento", 124},
                                     {"#TOTAL", "Total", 100, true},
                                     {"#PENDIENTE", "Pendiente", 112, true},
                                     {"#SITUACION", "Situación", 100}});
    // An invoice due today is not marked yet, and neither is one with a negative amount open.
    Resalta(facturas, "#SITUACION", vencida);
    SetMultiseleccionRejilla(facturas, true);
    return facturas;
}

// Puts the parts together in the order in which they need each other: the lines and ANULAR_FACTURA
// before the invoice form, the form before the grids that open it, and the grid FACTURAS and the
// process ULTIMAS_FACTURAS before Repetir. The actions come last, since they only join a list to
// what shows it.
void AplicacionFacturas(ZCMapCaja* caja)
{
    FichaLinea(caja);
    Anular(caja);
    FichaFactura(caja);
    const ZCMapObjeto* facturas = ListaFacturas(caja, "FACTURAS", "Facturas");
    // The same list, by the names of what is in it.
    ZCMapObjeto* sinEmitir = ListaFacturas(caja, "POR_EMITIR", "Por emitir");
    ZCMapObjeto* sinCobrar = ListaFacturas(caja, "VENCIDAS", "Vencidas");
    for (ZCMapObjeto* otra : {sinEmitir, sinCobrar})
        otra->SetEstilos(eoPrivado);
    // This grid exists already, but could not be given its form before FACTURA was built.
    ConFormulario(caja->GetObjeto(moRejilla, Id("FACTURAS_DEL_CLIENTE")), "FACTURA");
    Todos(caja, "TODAS_LAS_FACTURAS", "Todas las facturas", "FACTURAS", "FECHA"); // for the bank
    const ZCMapObjeto* recientes =
        Todos(caja, "ULTIMAS_FACTURAS", "Todas las facturas, desde la última", "FACTURAS", "FECHA", true);
    Repetir(caja);
    Compras(caja);

    const ZCMapObjeto* tabla = Busca(caja, moTabla, "FACTURAS");
    ZCMapObjeto* vencidas = Nuevo(caja, moBusqueda, "VENCIDAS", "Facturas vencidas", tabla);
    ZCMapObjeto* hastaHoy = Nuevo(vencidas, moComponenteBusqueda, "HASTA_AYER", "Pendientes que vencieron");
    SetIndiceComponenteBusqueda(hastaHoy, Id("PENDIENTES"));
    SetModoComponenteBusqueda(hastaHoy, busEntreLimites);
    // Both limits belong to the index PENDIENTES. The last day is yesterday, which agrees with the
    // mark in the grids: on 10 May the search goes up to 9 May, and what is due on the 10th is not
    // overdue. Whoever changes this day has to change the condition vencida too.
    SetFormulasLimiteInicialComponenteBusqueda(hastaHoy, {Formula("date(2000,1,1)")});
    SetFormulasLimiteFinalComponenteBusqueda(hastaHoy, {Formula("today()-1")});

    ZCMapObjeto* porEmitir = Nuevo(caja, moBusqueda, "POR_EMITIR", "Facturas por emitir", tabla);
    // No limits are set, so the search takes the whole index. EMITIR_FACTURAS loads the same
    // index, and so both start from the same invoices.
    SetIndiceComponenteBusqueda(Nuevo(porEmitir, moComponenteBusqueda, "TODAS", "Todas"), Id("POR_EMITIR"));

    EmitirTodas(caja);

    // Those about which somebody has to call.
    ZCMapObjeto* reclamar = Nuevo(caja, moCesta, "POR_RECLAMAR", "Facturas que reclamar (hasta salir)", tabla);
    SetRejillaCesta(reclamar, facturas->GetFullID());

    Accion(caja, "FACTURAS", "Facturas", "FACTURA", {Total(recientes), Total(facturas)},
           "Todas las facturas, desde la última");
    AccionAlta(caja, "NUEVA_FACTURA", "Nueva factura", "FACTURA_NUEVA", "FACTURA",
               "Escribe una factura, la emite y la cobra");
    AccionAlta(caja, "NUEVO_COBRO", "Nuevo cobro", "COBRO", "COBRO", "Anota lo que se ha cobrado de una factura");
    // The search, the grid and the action are all called POR_EMITIR. They are objects of different
    // kinds, and an object is looked up by kind and id together, so the names do not clash; the
    // same holds for VENCIDAS.
    Accion(caja, "POR_EMITIR", "Por emitir", "FACTURA", {Total(porEmitir), Total(sinEmitir)},
           "Lo que todavía no tiene número");
    Accion(caja, "VENCIDAS", "Vencidas", "AVISO", {Total(vencidas), Total(sinCobrar)},
           "Lo que ya se tendría que haber cobrado");
    Accion(caja, "EMITIR", "Emitir facturas", "EMITIR", {Total(caja, moProceso, "EMITIR_FACTURAS")},
           "Numera todas las que están por emitir");
    const ZCMapObjeto* cobros = Todos(caja, "TODOS_LOS_COBROS", "Todos los cobros", "COBROS", "FECHA");
    Accion(caja, "COBROS", "Cobros", "COBRO", {Total(cobros), Total(caja, moRejilla, "COBROS")});
}
