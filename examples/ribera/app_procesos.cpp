/*
 * Defines what the application does with invoices, payments, stock and customers, as functions
 * that can be called from outside and processes that they or the client run. Some are trees of
 * steps, each with a command, its arguments and the steps inside it; others are scripts kept in
 * the directory scripts of the bank. In the formulas a name with # is a field of the record at
 * hand, and one without it a variable or parameter. They call each other by name: EMITIR_FACTURAS
 * runs QUE_FALTA and EMITE_FACTURA, CERRAR_DIA runs CLASIFICAR_CLIENTES, and CIFRAS_DEL_DIA runs
 * IMPORTES_DEL_DIA.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/Funcion.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCBankDir.h"

// The work of a day. The functions can be run on the server by whoever has an account: a web shop, a till, a script.

static ZCMapObjeto* Funcion(ZCMapCaja* caja, const char* id, const char* nombre, const char* ayuda,
                            const std::vector<std::pair<const char*, EMITipoVariable>>& parametros)
{
    ZCMapObjeto* funcion = Nuevo(caja, moFuncion, id, nombre);
    funcion->SetComentarios(QString::fromUtf8(ayuda));
    // This style sets the functions apart from processes made with Nuevo alone, such as QUE_FALTA,
    // which do not get it here.
    funcion->SetEstilos(eoEjecutableEnRemoto);
    QList<ZCIdentificadorPrimario> ids;
    for (const auto& parametro : parametros) {
        PonVariable(funcion, parametro.first, parametro.second, parametro.second == tvNumerico ? 2 : 0);
        ids.append(Id(parametro.first));
    }
    // Only the variables listed here are parameters, in the order of the list. What a caller of
    // Funcion adds later with PonVariable, like DIFERENCIA in Recontar, stays internal.
    SetIdVariablesFuncion(funcion, ids);
    return funcion;
}

static void Vender(ZCMapCaja* caja)
{
    ZCMapObjeto* vender =
        Funcion(caja, "VENDER", "Servir un artículo",
                "Añade una línea a la factura por emitir de un cliente; si no tiene ninguna, o solo a medias, abre "
                "otra. Devuelve el documento; nada cuando la línea no se ha podido guardar.",
                {{"CLIENTE", tvAlfabetico}, {"ARTICULO", tvAlfabetico}, {"CANTIDAD", tvNumerico}});
    // An invoice counts as open for the customer if it annuls no other, is not half made and has
    // no date in the future. When several fit, DOCUMENTO ends up with the last one of the list,
    // since each overwrites the one before. It is still empty when none fits, and then a new
    // invoice is added and gives its ID. The steps inside ciAltaFicha belong to a record that has
    // been stored, which is why the result is set there: a line that is refused returns nothing.
    PonPasos(vender,
             {{ciCargarLista,
               {"FACTURAS", "POR_EMITIR"},
               {{ciFiltrarLista, {"#CLIENTE=CLIENTE&#ANULA=\"\"&not(#A_MEDIAS)&#FECHA<=today()"}, {}},
                {ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"DOCUMENTO", "#ID"}, {}}}}}},
              {ciIf,
               {"DOCUMENTO=\"\""},
               {{ciCrearNuevaFichaMemoria, {"factura", "FACTURAS"}, {{ciModificarCampo, {"CLIENTE", "CLIENTE"}, {}}}},
                {ciAltaFicha, {"factura"}, {{ciSetVariableLocal, {"DOCUMENTO", "#ID"}, {}}}}}},
              {ciCrearNuevaFichaMemoria,
               {"linea", "LINEAS"},
               {{ciModificarCampo, {"FACTURA", "DOCUMENTO"}, {}},
                {ciModificarCampo, {"ARTICULO", "ARTICULO"}, {}},
                {ciModificarCampo, {"CANTIDAD", "CANTIDAD"}, {}}}},
              {ciAltaFicha, {"linea"}, {{ciSetDatoRetornoProceso, {"DOCUMENTO"}, {}}}}});
}

// An empty due date must not count as an early one, hence the second half. An invoice of 10 March
// that is due on 5 March fits; one without a due date does not.
const char* const venceAntes = "#VENCIMIENTO<#FECHA&not(#VENCIMIENTO:isEmpty())";
static const char* const diceVenceAntes = "fill(~ribera.zca@VENCE_ANTES,formatDate(#VENCIMIENTO,~ribera.zca@FECHA))";

/// Why an invoice cannot be issued today, in a sentence; nothing when it can.
static void QueFalta(ZCMapCaja* caja)
{
    ZCMapObjeto* falta =
        Nuevo(caja, moProceso, "QUE_FALTA", "Qué falta para emitir una factura", Busca(caja, moTabla, "FACTURAS"));
    // With odFicha the process works on a single invoice, whose fields the formulas read with #.
    // SinExistencias takes a list instead.
    SetTipoOrigenProceso(falta, odFicha);
    // Numbers are declared, so that LINEAS+1 adds up. Texts such as FALTA are used without it, and
    // start empty.
    PonVariable(falta, "LINEAS", tvNumerico);
    // The loop counts the lines and notes the first one that has neither article nor price; the
    // test FALTA="" keeps later ones from replacing it. Then the first condition of the chain that
    // holds overwrites that note, so an invoice without a customer and with an incomplete line
    // only tells of the customer. When none holds, the note on the line remains, or nothing.
    // EMITIR_FACTURAS takes an empty result as leave to issue, so whatever is added here also
    // stops the issuing.
    PonPasos(falta, {{ciCargarHistorico,
                      {"LINEAS_ID"},
                      {{ciRecorrerListaSoloLectura,
                        {},
                        {{ciSetVariableLocal, {"LINEAS", "LINEAS+1"}, {}},
                         {ciIf,
                          {"#ARTICULO=\"\"&#PRECIO=0&FALTA=\"\""},
                          {{ciSetVariableLocal,
                            {"FALTA", "fill(~ribera.zca@LINEA_INCOMPLETA,ifEmpty(#CONCEPTO,toText(#ID)))"},
                            {}}}}}}}},
                     {ciIf, {"#CLIENTE<=0"}, {{ciSetVariableLocal, {"FALTA", "~ribera.zca@FALTA_CLIENTE"}, {}}}},
                     {ciElseIf, {venceAntes}, {{ciSetVariableLocal, {"FALTA", diceVenceAntes}, {}}}},
                     {ciElseIf, {"LINEAS=0"}, {{ciSetVariableLocal, {"FALTA", "~ribera.zca@SIN_LINEAS"}, {}}}},
                     {ciElseIf, {"#FECHA>today()"}, {{ciSetVariableLocal, {"FALTA", "~ribera.zca@FECHA_FUTURA"}, {}}}},
                     {ciSetDatoRetornoProceso, {"FALTA"}, {}}});
}

/// The lines of an invoice that have no VAT, or another one than their article by now, each behind a line break. What
/// is given back has the rate at which it was sold.
static void SinIva(ZCMapCaja* caja)
{
    ZCMapObjeto* sinIva =
        Nuevo(caja, moProceso, "SIN_IVA", "Qué líneas no llevan su IVA", Busca(caja, moTabla, "FACTURAS"));
    SetTipoOrigenProceso(sinIva, odFicha);
    // Lines of an invoice that annuls another are left out. If the article has no tax, a line is
    // listed when its rate is 0; otherwise when its quantity is positive and its rate is not that
    // of the article. With an article at 21, a line of 2 units at 10 is listed with both rates,
    // and one of -2 units is not.
    PonPasos(sinIva,
             {{ciCargarHistorico,
               {"LINEAS_ID"},
               {{ciFiltrarLista,
                 {"#FACTURA.ANULA=\"\"&if(#ARTICULO.IMPUESTO=\"\",#IVA=0,#CANTIDAD>0&#IVA!#ARTICULO.IMPUESTO.TIPO)"},
                 {}},
                {ciRecorrerListaSoloLectura,
                 {},
                 {{ciSetVariableLocal,
                   {"CUALES", "CUALES+char(10)+if(#ARTICULO.IMPUESTO=\"\",#CONCEPTO,fill(~ribera.zca@OTRO_IVA,"
                              "#CONCEPTO,formatNumber(#IVA,2),formatNumber(#ARTICULO.IMPUESTO.TIPO,2)))"},
                   {}}}}}},
              {ciSetDatoRetornoProceso, {"CUALES"}, {}}});
}

/// The articles of some lines that are not in stock, each behind a line break. The same one may stand in several lines.
static void SinExistencias(ZCMapCaja* caja)
{
    ZCMapObjeto* faltan =
        Nuevo(caja, moProceso, "SIN_EXISTENCIAS", "De qué no hay bastante", Busca(caja, moTabla, "LINEAS"));
    SetTipoOrigenProceso(faltan, odLista);
    // Runs when the article changes. FALTA still holds the text about the article before, which is
    // now final and goes to FALTAN, and the count starts again at 0. At the first line FALTA is
    // empty, so nothing is added.
    const Paso articulo{ciIf,
                        {"#ARTICULO!ARTICULO"},
                        {{ciSetVariableLocal, {"FALTAN", "FALTAN+FALTA"}, {}},
                         {ciSetVariableLocal, {"ARTICULO", "#ARTICULO"}, {}},
                         {ciSetVariableLocal, {"UNIDADES", "0"}, {}}}};
    PonVariable(faltan, "UNIDADES", tvNumerico);
    // Lines without an article have to go first, because an empty ARTICULO stands for not having
    // begun. The sorting brings the lines of an article together; without it the count would start
    // again in between. With 5 in stock and lines of 3 and 4 units, FALTA is empty after the first
    // and tells of 7 against 5 after the second. No change of article follows the last one, so its
    // FALTA is added in the result. A total of 0 or less is not reported, however low the stock
    // is.
    PonPasos(faltan, {{ciFiltrarLista, {"#ARTICULO!\"\""}, {}},
                      {ciOrdenarLista, {"#ARTICULO"}, {}},
                      {ciRecorrerListaSoloLectura,
                       {},
                       {articulo,
                        {ciSetVariableLocal, {"UNIDADES", "UNIDADES+#CANTIDAD"}, {}},
                        {ciSetVariableLocal,
                         {"FALTA", "if(UNIDADES>0&UNIDADES>#ARTICULO.EXISTENCIAS,char(10)+fill(~ribera.zca@HAY_MENOS,"
                                   "#ARTICULO.NAME,formatNumber(UNIDADES,0),"
                                   "formatNumber(#ARTICULO.EXISTENCIAS,0)),\"\")"},
                         {}}}},
                      {ciSetDatoRetornoProceso, {"FALTAN+FALTA"}, {}}});
}

/// The record at hand says which invoice it is, and the date that it gets. Only a script can tell a busy one from
/// others and go on.
static const char* const emiteUna = R"js(var facturas = new ZRegisterList(theRoot);
facturas.setTable("ribera.zcd/FACTURAS");
facturas.load("ID", [theRegisterIn.fieldToString("ID")]);
if (!theRoot.existTrans())
    theRoot.beginTrans("Emitir una factura");
var factura = facturas.readLockingAt(0);

function vence(desde) {
    return new Date(desde.getFullYear(), desde.getMonth(), desde.getDate() + factura.fieldToInt("FORMA_PAGO.DIAS"));
}

// One that somebody has open stays as it is.
var emite = factura.isOK() && factura.fieldToString("ESTADO") === "P";
if (emite) {
    var fecha = theRegisterIn.fieldToDate("FECHA");
    var acordado = factura.fieldToDate("VENCIMIENTO");
    // What has been agreed stays, unless it would be over. Another date counts it anew.
    if (acordado.getTime() === vence(factura.fieldToDate("FECHA")).getTime() || !(acordado >= fecha))
        acordado = vence(fecha);
    factura.setField("FECHA", fecha);
    factura.setField("VENCIMIENTO", acordado);
    factura.setField("ESTADO", "E");
    emite = factura.modifyRegister();
}
emite ? 1 : 0;
)js";

static void EmitirFacturas(ZCMapCaja* caja, ZCBankDir* scripts)
{
    // Each in a transaction of its own, so that one that somebody has open keeps no other from being issued.
    ZCMapObjeto* una = Nuevo(caja, moProceso, "EMITE_FACTURA", "Emite una factura", Busca(caja, moTabla, "FACTURAS"));
    SetTipoOrigenProceso(una, odFicha);
    // The script reads the invoice again by its ID and locks it, and gives 1 only if it was still
    // in state P and could be stored. Take 30 days of payment and an invoice of 1 March, due on 31
    // March, that is issued on 10 March: the due date is the one counted from the old date, so it
    // becomes 9 April. An agreed 20 March would stay, while 5 March would already be over and also
    // become 9 April. The negated comparison catches a date that is not valid, too, as it compares
    // as false.
    PonScript(una, scripts, "emite.js", emiteUna);

    ZCMapObjeto* emitir =
        Funcion(caja, "EMITIR_FACTURAS", "Emitir facturas",
                "Emite las facturas por emitir a las que no les falta nada, por orden de fecha, menos "
                "las que alguien tiene abiertas o a medias. Devuelve cuántas eran.",
                {{"FECHA", tvFecha}});
    for (const char* id : {"CUANTAS", "EMITIDA"})
        PonVariable(emitir, id, tvNumerico);
    PonVariable(emitir, "OK", tvBooleano);
    // A date in the future issues nothing and returns 0. QUE_FALTA runs before the new date is put
    // into the record, so it judges each invoice by the date it has, and one dated tomorrow is
    // left alone. The changed field then carries the date to EMITE_FACTURA. EMITIDA goes back to 0
    // before each call, so that a run that fails cannot count the invoice before it once more. Of
    // three invoices, one without a customer and one open elsewhere, the result is 1.
    PonPasos(emitir, {{ciIf,
                       {"FECHA<=today()"},
                       {{ciCargarLista,
                         {"FACTURAS", "POR_EMITIR"},
                         // Whoever was writing one may only have been cut off.
                         {{ciFiltrarLista, {"not(#A_MEDIAS)"}, {}},
                          {ciRecorrerListaSoloLectura,
                           {},
                           {{ciEjecutarProceso, {"QUE_FALTA", "0", "OK", "FALTA"}, {}},
                            {ciIf,
                             {"FALTA=\"\""},
                             {{ciModificarCampo, {"FECHA", "FECHA"}, {}},
                              {ciSetVariableLocal, {"EMITIDA", "0"}, {}},
                              {ciEjecutarProceso, {"EMITE_FACTURA", "0", "OK", "EMITIDA"}, {}},
                              {ciSetVariableLocal, {"CUANTAS", "CUANTAS+if(OK,EMITIDA,0)"}, {}}}}}}}}}},
                      {ciSetDatoRetornoProceso, {"CUANTAS"}, {}}});
}

static void Cobrar(ZCMapCaja* caja)
{
    ZCMapObjeto* cobrar = Funcion(caja, "COBRAR", "Cobrar una factura",
                                  "Anota un cobro de la factura con ese número. Devuelve el número del cobro; nada "
                                  "cuando la factura no existe o se cobraría de más.",
                                  {{"NUMERO", tvAlfabetico}, {"IMPORTE", tvNumerico}, {"MEDIO", tvAlfabetico}});
    // The ID of the invoice is kept in DOCUMENTO because within the steps of the new record #
    // means the payment. The result is set only once that payment is stored, so a number that is
    // not found and a payment that is refused both return nothing.
    PonPasos(cobrar, {{ciCargarLista,
                       {"FACTURAS", "NUMERO", "NUMERO"},
                       {{ciRecorrerListaSoloLectura,
                         {},
                         {{ciSetVariableLocal, {"DOCUMENTO", "#ID"}, {}},
                          {ciCrearNuevaFichaMemoria,
                           {"cobro", "COBROS"},
                           {{ciModificarCampo, {"FACTURA", "DOCUMENTO"}, {}},
                            {ciModificarCampo, {"IMPORTE", "IMPORTE"}, {}},
                            {ciModificarCampo, {"MEDIO", "MEDIO"}, {}}}},
                          {ciAltaFicha, {"cobro"}, {{ciSetDatoRetornoProceso, {"#ID"}, {}}}}}}}}});
}

static void Recontar(ZCMapCaja* caja)
{
    ZCMapObjeto* recontar =
        Funcion(caja, "RECONTAR", "Recontar un artículo",
                "Pone las existencias en lo que hay de verdad en la estantería, con un movimiento de "
                "almacén. Devuelve la diferencia que se ha anotado.",
                {{"ARTICULO", tvAlfabetico}, {"UNIDADES", tvNumerico}});
    PonVariable(recontar, "DIFERENCIA", tvNumerico);
    // With 15 in stock and 12 counted, DIFERENCIA is -3, and a movement of -3 units with the
    // reason R is added. The stock itself is not written here. The result is 0 until the movement
    // has been stored, so 0 comes back when the count was right, but also when the article is not
    // found or the movement is refused.
    PonPasos(recontar,
             {{ciCargarLista,
               {"ARTICULOS", "ID", "ARTICULO"},
               {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"DIFERENCIA", "UNIDADES-#EXISTENCIAS"}, {}}}}}},
              {ciSetDatoRetornoProceso, {"0"}, {}},
              {ciIf,
               {"DIFERENCIA!0"},
               {{ciCrearNuevaFichaMemoria,
                 {"movimiento", "MOVIMIENTOS"},
                 {{ciModificarCampo, {"ARTICULO", "ARTICULO"}, {}},
                  {ciModificarCampo, {"MOTIVO", "\"R\""}, {}},
                  {ciModificarCampo, {"UNIDADES", "DIFERENCIA"}, {}}}},
                {ciAltaFicha, {"movimiento"}, {{ciSetDatoRetornoProceso, {"DIFERENCIA"}, {}}}}}}});
}

/// What a web shop asks before it greets a customer.
static void Preguntas(ZCMapCaja* caja)
{
    ZCMapObjeto* ultima = Funcion(caja, "ULTIMA_COMPRA", "Última compra",
                                  "La fecha de la última factura de un cliente.", {{"CLIENTE", tvAlfabetico}});
    // The date is reached through the customer's own reference to the last invoice, so no invoices
    // have to be loaded. A customer that is not found returns nothing.
    PonPasos(ultima,
             {{ciCargarLista,
               {"CLIENTES", "ID", "CLIENTE"},
               {{ciRecorrerListaSoloLectura, {}, {{ciSetDatoRetornoProceso, {"#ULTIMA_FACTURA.FECHA"}, {}}}}}}});

    ZCMapObjeto* comprado =
        Funcion(caja, "COMPRADO", "Unidades compradas", "Cuántas unidades de un artículo ha comprado un cliente.",
                {{"CLIENTE", tvAlfabetico}, {"ARTICULO", tvAlfabetico}});
    PonVariable(comprado, "UNIDADES", tvNumerico);
    // The quantities are added with their sign, so a line with a negative one lowers the result.
    // Lines that are not SERVIDA do not count.
    PonPasos(comprado,
             {{ciCargarListaIndiceComplejo,
               {"COMPRAS", "CLIENTE"},
               {{ciFiltrarLista, {"#ARTICULO=ARTICULO&#SERVIDA"}, {}},
                {ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"UNIDADES", "UNIDADES+#CANTIDAD"}, {}}}}}},
              {ciSetDatoRetornoProceso, {"UNIDADES"}, {}}});
}

/// What follows from sorting and adding up is told in JavaScript.
static const char* const clasifica = R"js(#include "(CurrentProject)/comun/clientes.js"

// Who makes the sales? The customers that together stand for 80 % of them are
// of class A, the next 15 % of class B, all others of class C.
var clientes = [];
var total = 0;
for (var i = 0; i < theRegisterListIn.size(); ++i) {
    var ficha = theRegisterListIn.readAt(i);
    var facturado = ficha.fieldToDouble("FACTURADO");
    clientes.push({ lugar: i, nombre: ficha.fieldToString("NAME"), facturado: facturado,
                    clase: ficha.fieldToString("CLASE") });
    total += facturado;
}
clientes.sort(function (a, b) { return b.facturado - a.facturado || a.lugar - b.lugar; });

// Without one the client has said why, as when its server is gone.
var abierta = theRoot.existTrans() || theRoot.beginTrans("Clasificar clientes");
var suma = 0;
var cambiados = 0;
clientes.forEach(function (cliente) {
    var clase = claseDeCliente(suma / total);
    suma += cliente.facturado;
    if (!abierta || clase === cliente.clase)
        return;
    var ficha = theRegisterListIn.readLockingAt(cliente.lugar);
    // All of them or none: nothing has been stored yet when the first one is busy.
    if (!ficha.isOK())
        throw new Error(theRoot.calcFormulaZintra("~ribera.zca@CLIENTE_OCUPADO") + cliente.nombre);
    ficha.setField("CLASE", clase);
    if (ficha.modifyRegister())
        ++cambiados;
});
cambiados;
)js";

/// The date of an invoice of the same year that has been issued with a later one.
static const char* const buscaPosterior = R"js(var fecha = theRegisterIn.fieldToDate("FECHA");
var otra = new ZRegister(theRoot);
otra.setTable("ribera.zcd/FACTURAS");
var hay = otra.readRegister("FECHA", [new Date(fecha.getFullYear() + 1, 0, 1)], ZRegister.SearchPrev);
while (hay && otra.fieldToDate("FECHA") > fecha && otra.fieldToString("ESTADO") !== "E")
    hay = otra.readPrevRegister("FECHA");
var suya = hay ? otra.fieldToDate("FECHA") : fecha;
suya > fecha ? [suya.getDate(), suya.getMonth() + 1, suya.getFullYear()].join("/") : "";
)js";

static void EmitidaDespues(ZCMapCaja* caja, ZCBankDir* scripts)
{
    ZCMapObjeto* despues = Nuevo(caja, moProceso, "EMITIDA_DESPUES", "La fecha de otra factura posterior",
                                 Busca(caja, moTabla, "FACTURAS"));
    SetTipoOrigenProceso(despues, odFicha);
    // The script starts at 1 January of the next year and goes back by date, past invoices that
    // are not issued, until it meets one in state E or one that is no later than this. For an
    // invoice of 10 March, with another issued on 15 March and one of 20 March not yet issued, it
    // gives the 15th, as day/month/year. Without a later one the text is empty. It reads just the
    // end of the index, not the whole year.
    PonScript(despues, scripts, "posterior.js", buscaPosterior);
}

/// What the start page shows. However much there is, the client asks once, and the server reads little of it.
static const char* const cuentaCifras = R"js(importClass("ZProcess");

function lista(tabla, indice) {
    var fichas = new ZRegisterList(theRoot);
    fichas.setTable("ribera.zcd/" + tabla);
    fichas.load(indice, []);
    return fichas;
}

// The unpaid invoices come in the order in which they are due.
function vencidas(facturas) {
    var hoy = new Date();
    hoy.setHours(0, 0, 0, 0);
    var desde = 0;
    var hasta = facturas.listSize();
    while (desde < hasta) {
        var medio = (desde + hasta) >> 1;
        if (facturas.readAt(medio).fieldToDate("VENCIMIENTO") < hoy)
            desde = medio + 1;
        else
            hasta = medio;
    }
    return desde;
}

var importes = new ZProcess(theRoot);
importes.setProcess("(CurrentProject)/IMPORTES_DEL_DIA");
importes.exec();
theRoot.setVar("FACTURADO", importes.varToDouble("FACTURADO"));
theRoot.setVar("COBRADO", importes.varToDouble("COBRADO"));
theRoot.setVar("POR_EMITIR", lista("FACTURAS", "POR_EMITIR").listSize());
theRoot.setVar("VENCIDAS", vencidas(lista("FACTURAS", "PENDIENTES")));
theRoot.setVar("POR_REPONER", lista("ARTICULOS", "REPONER").listSize());
theRoot.setVar("AVISOS", lista("AVISOS", "POR_ATENDER").listSize());
)js";

static void CifrasDelDia(ZCMapCaja* caja, ZCBankDir* scripts)
{
    ZCMapObjeto* importes = Nuevo(caja, moProceso, "IMPORTES_DEL_DIA", "Lo facturado y lo cobrado hoy");
    ZCMapObjeto* cifras = Nuevo(caja, moProceso, "CIFRAS_DEL_DIA", "Cifras del día");
    // The script finds how many invoices are overdue by halving the list, which only works while
    // PENDIENTES is sorted by due date. With five invoices of which two are overdue, it reads the
    // third, then the second, and stops at 2. The time of day is set to 0, so what is due today is
    // not overdue yet.
    PonScript(cifras, scripts, "cifras.js", cuentaCifras);
    for (const char* importe : {"FACTURADO", "COBRADO"}) {
        // The script copies both amounts from one process to the other by name, so they have to be
        // declared in each, and alike.
        PonVariable(importes, importe, tvNumerico, 2);
        PonVariable(cifras, importe, tvNumerico, 2);
    }
    for (const char* cuantas : {"POR_EMITIR", "VENCIDAS", "POR_REPONER", "AVISOS"})
        PonVariable(cifras, cuantas, tvNumerico);
    // Makes the step that loads the records of today from a table and adds them up in a variable.
    // The formula has to name that variable itself, as it replaces the old value.
    const auto suma = [](const char* tabla, const char* variable, const char* formula) {
        return Paso{ciCargarLista,
                    {tabla, "FECHA", "today()"},
                    {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {variable, formula}, {}}}}}};
    };
    // An invoice that is not in state E adds 0, though it has today's date. Payments count in
    // full.
    PonPasos(importes, {suma("FACTURAS", "FACTURADO", "FACTURADO+if(#ESTADO=\"E\",#TOTAL,0)"),
                        suma("COBROS", "COBRADO", "COBRADO+#IMPORTE")});
}

static void CerrarDia(ZCMapCaja* caja, ZCBankDir* scripts)
{
    ZCMapObjeto* clasificar =
        Nuevo(caja, moProceso, "CLASIFICAR_CLIENTES", "Clasificar clientes", Busca(caja, moTabla, "CLIENTES"));
    SetTipoOrigenProceso(clasificar, odLista);
    // The script asks for the class with the share sold by the customers before, not counting the
    // customer's own. With sales of 50, 40 and 10 the shares are 0, 0.5 and 0.9, so whoever
    // crosses a limit still belongs to the better class. Sorting moves only the array: lugar
    // remembers the place in the list, which is needed to lock the record, and settles ties.
    // Customers whose class stays the same are not locked. A busy one ends the script with an
    // error, and without a transaction nothing is changed.
    PonScript(clasificar, scripts, "clasifica.js", clasifica);

    ZCMapObjeto* cerrar = Funcion(caja, "CERRAR_DIA", "Cerrar el día",
                                  "Clasifica los clientes y devuelve lo que está pendiente de cobro.", {});
    PonVariable(cerrar, "PENDIENTE", tvNumerico, 2);
    // The customers are loaded as a whole, since the shares need the total of them all. The number
    // of changed ones is not passed on: the result is only the sum of what is unpaid, where
    // PENDIENTE is the variable and #PENDIENTE the field of each invoice.
    PonPasos(cerrar,
             {{ciCargarLista, {"CLIENTES", "ID"}, {{ciEjecutarProceso, {"CLASIFICAR_CLIENTES", "0"}, {}}}},
              {ciCargarLista,
               {"FACTURAS", "PENDIENTES"},
               {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"PENDIENTE", "PENDIENTE+#PENDIENTE"}, {}}}}}},
              {ciSetDatoRetornoProceso, {"PENDIENTE"}, {}}});
}

void AplicacionProcesos(ZCMapCaja* caja)
{
    Vender(caja);
    QueFalta(caja);
    SinIva(caja);
    SinExistencias(caja);
    // Has to be there before the four functions that receive it. They put their scripts into the
    // same directory, so each script needs a file name of its own.
    ZCBankDir* scripts = caja->GetBank().NewItemDir(QStringLiteral("scripts"));
    EmitirFacturas(caja, scripts);
    Cobrar(caja);
    Recontar(caja);
    Preguntas(caja);
    EmitidaDespues(caja, scripts);
    CerrarDia(caja, scripts);
    CifrasDelDia(caja, scripts);
}
