/*
 * Defines the exchange with the outside as processes made of steps, which run later and pass their
 * data along in local variables. The web orders and the bank statement are read row by row,
 * matched with records by an index and written as invoices or payments, while a TCP service
 * answers the scanners and a serial port feeds the label printer. Work that must be known to be
 * stored before going on is put in a process of its own, whose answer the caller tests.
 * AplicacionExterior builds these processes first and then the actions that start them.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/DispositivoSerie.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/ProtocoloTCP.h"
#include "core/model/ZCBankDir.h"

// What comes from outside and goes there: the orders of the web shop, the payments that the bank tells, the scanners of
// the warehouse and its printer of labels.

// Lists are loaded by the beginning of a key: what was asked for is looked at once more.

/// Each order becomes an invoice that waits to be issued. Who buys for the first time has no customer yet, and what the
/// shop sells without our knowing is a line without an article: people see to both.
static void PedidosWeb(ZCMapCaja* caja, ZCBankDir* exterior)
{
    // The value of the script comes back to PEDIDOS_WEB in GUARDADOS. The commit is made here and
    // not left to the end of that process, because the shop may be told only after the invoices
    // are known to be stored.
    PonScript(Nuevo(caja, moProceso, "GUARDA_PEDIDOS", "Guarda los pedidos de la web"), exterior, "guarda.js",
              "theRoot.commitTrans() ? 1 : 0;");

    ZCMapObjeto* traer = Nuevo(caja, moProceso, "PEDIDOS_WEB", "Traer los pedidos de la web");
    // ANTERIOR holds the number of the last order met and PEDIDOS how many there were. After the
    // reading both decide which orders of the shop are marked, and whether that number is right.
    for (const char* id : {"PEDIDO", "ANTERIOR", "UNIDADES", "PEDIDOS", "FILAS"})
        PonVariable(traer, id, tvNumerico);
    // LEIDA tells that the query could be run, even if it gave no rows; GUARDADOS that the
    // invoices were committed.
    for (const char* id : {"OK", "LEIDA", "GUARDADOS"})
        PonVariable(traer, id, tvBooleano);
    // Runs for each row but acts only when the order changes, which works because the rows come
    // sorted by order: rows 7, 7, 9 make two invoices and leave PEDIDOS at 2 and ANTERIOR at 9.
    // CLIENTE is emptied first, or an unknown buyer would get the customer of the order before. An
    // empty NIF matches nobody. Without a customer the number of the order, and the NIF if there
    // is one, go into OBSERVACIONES. DOCUMENTO keeps the ID of the new invoice for its lines.
    const Paso factura{ciIf,
                       {"PEDIDO!ANTERIOR"},
                       {{ciSetVariableLocal, {"ANTERIOR", "PEDIDO"}, {}},
                        {ciSetVariableLocal, {"PEDIDOS", "PEDIDOS+1"}, {}},
                        {ciBDGetColumnaPorNombre, {"tienda", "\"nif\"", "NIF"}, {}},
                        {ciSetVariableLocal, {"CLIENTE", "\"\""}, {}},
                        {ciCargarLista,
                         {"CLIENTES", "NIF", "NIF"},
                         {{ciRecorrerListaSoloLectura,
                           {},
                           {{ciIf, {"NIF!\"\"&#NIF=upper(NIF)"}, {{ciSetVariableLocal, {"CLIENTE", "#ID"}, {}}}}}}}},
                        {ciCrearNuevaFichaMemoria,
                         {"factura", "FACTURAS"},
                         {{ciIf, {"CLIENTE!\"\""}, {{ciModificarCampo, {"CLIENTE", "CLIENTE"}, {}}}},
                          {ciElse,
                           {},
                           {{ciModificarCampo,
                             {"OBSERVACIONES", "fill(~ribera.zca@PEDIDO_WEB,toText(PEDIDO))+"
                                               "if(NIF=\"\",\"\",\". \"+fill(~ribera.zca@NIF_CLIENTE,NIF))"},
                             {}}}}}},
                        {ciAltaFicha, {"factura"}, {{ciSetVariableLocal, {"DOCUMENTO", "#ID"}, {}}}}}};
    // Only fills a line in memory; the step ciAltaFicha after it in the loop adds it. When no
    // article was found the bar code goes into the text of the line, so that it is not lost.
    const Paso linea{ciCrearNuevaFichaMemoria,
                     {"linea", "LINEAS"},
                     {{ciModificarCampo, {"FACTURA", "DOCUMENTO"}, {}},
                      {ciIf, {"ARTICULO!\"\""}, {{ciModificarCampo, {"ARTICULO", "ARTICULO"}, {}}}},
                      {ciElse, {}, {{ciModificarCampo, {"CONCEPTO", "~ribera.zca@ARTICULO_DESCONOCIDO+EAN"}, {}}}},
                      {ciModificarCampo, {"CANTIDAD", "UNIDADES"}, {}}}};
    // The order of the steps matters: the invoice has to exist before a line can point to it
    // through DOCUMENTO. ARTICULO is emptied for each row, as otherwise an unknown bar code would
    // be sold as the article of the row before.
    const Paso recorre{ciBDRecorrerLista,
                       {"tienda"},
                       {{ciBDGetColumnaPorNombre, {"tienda", "\"id\"", "PEDIDO"}, {}},
                        factura,
                        {ciBDGetColumnaPorNombre, {"tienda", "\"ean\"", "EAN"}, {}},
                        {ciBDGetColumnaPorNombre, {"tienda", "\"unidades\"", "UNIDADES"}, {}},
                        {ciSetVariableLocal, {"ARTICULO", "\"\""}, {}},
                        {ciCargarLista,
                         {"ARTICULOS", "EAN", "EAN"},
                         {{ciRecorrerListaSoloLectura,
                           {},
                           {{ciIf, {"EAN!\"\"&#EAN=EAN"}, {{ciSetVariableLocal, {"ARTICULO", "#ID"}, {}}}}}}}},
                        linea,
                        {ciAltaFicha, {"linea"}, {}}}};
    // Each person says where the shop lies, and the computer remembers it as long as its orders are there. They count
    // as fetched there, all or none, when they are stored here.
    constexpr const char *raiz = "\"Tostadero La Ribera\"", *seccion = "\"conexiones\"", *entrada = "\"tienda\"";
    // Marks in the shop exactly what was read, inside an exclusive transaction. If 7 and 9 were
    // read, order 8 without lines is passed over by the subquery, and 12, come in meanwhile, by
    // id<=9. Should another computer have fetched 7 already, one row changes instead of two,
    // nothing is committed and the invoices are undone. The invoices are committed before the
    // shop, so orders are not marked for invoices that failed to be stored. A path that could not
    // be read is remembered as empty, which makes the next run ask again.
    PonPasos(
        traer,
        {{ciSettingsGetString, {raiz, seccion, entrada, "RUTA"}, {}},
         {ciIf,
          {"existsFile(RUTA)=0"},
          {{ciSetVariableLocal, {"RUTA", "\"\""}, {}},
           {ciVentanaSeleccionFichero, {"RUTA", "OK", "~ribera.zca@TIENDA"}, {}}}},
         {ciBDCrearManejador, {"tienda", "QSQLITE", "RUTA"}, {}},
         {ciIf,
          {"RUTA!\"\""},
          {{ciBDConectar,
            {"tienda", "", "", "OK", "MOTIVO"},
            {{ciBDSql,
              {"tienda",
               "\"SELECT p.id, p.nif, l.ean, l.unidades FROM pedidos p JOIN lineas l ON l.pedido=p.id "
               "WHERE p.recogido=0 ORDER BY p.id, l.rowid\"",
               "FILAS"},
              {{ciSetVariableLocal, {"LEIDA", "1"}, {}}, recorre}},
             {ciIf,
              {"PEDIDOS>0"},
              {{ciBDSql,
                {"tienda", "\"BEGIN EXCLUSIVE\"", "FILAS"},
                {{ciBDSql,
                  {"tienda",
                   "\"UPDATE pedidos SET recogido=1 WHERE recogido=0 AND id IN "
                   "(SELECT pedido FROM lineas) AND id<=\"+toText(ANTERIOR)",
                   "FILAS"},
                  {}}}},
               {ciIf, {"FILAS=PEDIDOS"}, {{ciEjecutarProceso, {"GUARDA_PEDIDOS", "0", "OK", "GUARDADOS"}, {}}}},
               {ciIf, {"GUARDADOS"}, {{ciBDSql, {"tienda", "\"COMMIT\"", "FILAS"}, {}}}},
               {ciElse,
                {},
                {{ciDeshacerTransaccion, {}, {}}, {ciSetVariableLocal, {"FALLO", "~ribera.zca@SIN_RECOGER"}, {}}}}}}}},
           {ciSettingsSetString, {raiz, seccion, entrada, "if(LEIDA,RUTA,\"\")"}, {}},
           {ciIf, {"OK=0"}, {{ciMensaje, {"~ribera.zca@SIN_TIENDA+MOTIVO", "2"}, {}}}},
           {ciElseIf, {"LEIDA=0"}, {{ciMensaje, {"~ribera.zca@SIN_PEDIDOS+RUTA", "2"}, {}}}},
           {ciElseIf, {"FALLO!\"\""}, {{ciMensaje, {"FALLO", "2"}, {}}}},
           {ciElse, {}, {{ciMensaje, {"fill(~ribera.zca@PEDIDOS_TRAIDOS,toText(PEDIDOS))", "0"}, {}}}}}}});
}

/// QUE is then "1" for a payment that has been noted, "0" for one that was there before, "+" for one that is more than
/// is open, and "?" for one without an amount. Nothing, when somebody is at work on the invoice.
static const char* const anotaCobro = R"js(var facturas = new ZRegisterList(theRoot);
facturas.setTable("ribera.zcd/FACTURAS");
facturas.load("ID", [theRoot.varToString("DOCUMENTO")]);
theRoot.beginTrans("Anotar un cobro");
var factura = facturas.readLockingAt(0);

// VECES: how often the line has come by now, but for the payments that have it, of whichever invoice by now.
function porAnotar() {
    var veces = theRoot.varToInt("VECES");
    var cobros = new ZRegisterList(theRoot);
    cobros.setTable("ribera.zcd/COBROS");
    cobros.load("APUNTE", [theRoot.varToString("APUNTE")]);
    for (var i = 0; i < cobros.size(); ++i)
        if (cobros.readAt(i).fieldToString("APUNTE") === theRoot.varToString("APUNTE"))
            --veces;
    return veces > 0;
}

function anota() {
    var importe = theRoot.varToDouble("IMPORTE");
    var signo = factura.fieldToDouble("TOTAL") < 0 ? -1 : 1; // what is given back is negative
    if (importe * signo <= 0)
        return "?";
    // Somebody may have noted it by hand, some days before the bank or later. That payment gets the line.
    var cobros = factura.loadPlurals("COBROS_FACTURA");
    for (var i = 0; i < cobros.listSize(); ++i) {
        var suyo = cobros.readAt(i);
        if (suyo.fieldToString("MEDIO") === "T" && suyo.fieldToString("APUNTE") === "" &&
            suyo.fieldToDouble("IMPORTE") === importe &&
            Math.abs(suyo.fieldToDate("FECHA") - theRoot.varToDate("FECHA")) < 6 * 24 * 3600 * 1000) {
            suyo = cobros.readLockingAt(i);
            if (!suyo.isOK())
                return "";
            suyo.setField("APUNTE", theRoot.varToString("APUNTE"));
            return suyo.modifyRegister() ? "0" : "";
        }
    }
    if (importe * signo > factura.fieldToDouble("PENDIENTE") * signo)
        return "+";
    var cobro = new ZRegister(theRoot);
    cobro.setTable("ribera.zcd/COBROS", true);
    cobro.setField("FACTURA", theRoot.varToString("DOCUMENTO"));
    cobro.setField("IMPORTE", importe);
    cobro.setField("FECHA", theRoot.varToDate("FECHA"));
    cobro.setField("MEDIO", "T");
    cobro.setField("APUNTE", theRoot.varToString("APUNTE"));
    return cobro.addRegister() ? "1" : "?";
}

if (factura.isOK())
    theRoot.setVar("QUE", porAnotar() ? anota() : "0");
)js";

/// A line of the bank is "date;amount;text", and the text names the invoice. Each payment keeps its line: what is read
/// twice pays nothing twice, but two equal lines of one file are two payments. Each is noted in a transaction of its
/// own, so that an invoice that somebody has open keeps no other from being paid. It is locked before its payments are
/// looked at: what somebody else is reading, or has left half read, may still be undone.
static void CobrosBanco(ZCMapCaja* caja, ZCBankDir* exterior)
{
    // A process apart for one payment, started by LEER_EXTRACTO for each line that has found its
    // invoice. The caller fills its variables, fires it and reads QUE; if the invoice cannot be
    // locked, QUE is not set.
    ZCMapObjeto* uno = Nuevo(caja, moProceso, "ANOTA_COBRO", "Anota un cobro del banco");
    // The sign makes refunds comparable: with -30 against an open -50, 30 is not above 50 and is
    // noted, while 60 against an open 40 gives "+". A transfer entered by hand is taken over if it
    // has the same amount, no line yet and a date up to five days away; that gives "0", since no
    // payment is added. This search comes before the comparison with PENDIENTE, which that payment
    // may have lowered already. "?" also comes back for an amount of the opposite sign, or when
    // the payment cannot be added.
    PonScript(uno, exterior, "cobro.js", anotaCobro);
    for (const char* id : {"DOCUMENTO", "APUNTE", "QUE"})
        PonVariable(uno, id, tvAlfabetico);
    PonVariable(uno, "FECHA", tvFecha);
    PonVariable(uno, "IMPORTE", tvNumerico, 2);
    // With two equal lines in a file, the first comes with 1 against no stored payment and the
    // second with 2 against one, so both are noted. Reading the file again gives 1 and 2 against
    // two, and neither is.
    PonVariable(uno, "VECES", tvNumerico);
    // The step that makes a handle for the process wants its full identifier as text, so it is
    // asked for here and not written by hand.
    QString idCobro;
    Total(uno).GetIDCompuesto(idCobro);
    const QByteArray cobro = idCobro.toLatin1();

    ZCMapObjeto* cobros = Nuevo(caja, moProceso, "LEER_EXTRACTO", "Leer un extracto del banco");
    PonVariable(cobros, "FECHA", tvFecha);
    PonVariable(cobros, "IMPORTE", tvNumerico, 2);
    for (const char* id : {"N", "COBROS"})
        PonVariable(cobros, id, tvNumerico);
    for (const char* id : {"OK", "HAY"})
        PonVariable(cobros, id, tvBooleano);
    // Used twice, for the two ways of spelling a number. The comparison matters, since a load by
    // 2027-0001 may also bring 2027-00012. DOCUMENTO stays empty when nothing is equal.
    const Paso busca{ciCargarLista,
                     {"FACTURAS", "NUMERO", "NUMERO"},
                     {{ciRecorrerListaSoloLectura,
                       {},
                       {{ciIf, {"#NUMERO=NUMERO"}, {{ciSetVariableLocal, {"DOCUMENTO", "#ID"}, {}}}}}}}};
    // Many a firm numbers them 13/2027 or FRA-2027-0013. A day begins with two numbers and two signs.
    const Paso aSuManera{ciIf,
                         {"DOCUMENTO=\"\""},
                         {{ciSetVariableLocal,
                           {"NUMERO", "extract(LINEA,\"(?<![[:alnum:]/-])(?![0-9]+[/-][0-9]+[/-])"
                                      "[[:alnum:]]+([/-][[:alnum:]]+)*[/-][0-9]+(?![[:alnum:]/-])\")"},
                           {}},
                          {ciIf, {"NUMERO!\"\""}, {busca}}}};
    // For lines that could not be dealt with now. They are not added to LEIDO, so an equal line
    // further on is counted as if this one had not come.
    const Paso espera{ciSetVariableLocal, {"ESPERAN", "ESPERAN+char(10)+LINEA"}, {}};
    // For lines without an invoice and for those answered with "?".
    const Paso sobra{ciSetVariableLocal, {"SOBRAN", "SOBRAN+char(10)+LINEA"}, {}};
    // An Else, so it has to stand right behind the test for an empty DOCUMENTO. VECES is counted
    // by length: if LEIDO has 126 characters, APUNTE has 42 and taking it out leaves 84, the line
    // came (126-84)/42=1 time before and this is the second. A date still to come is noted as
    // today. The line breaks around APUNTE serve only this count and are taken off before it is
    // stored.
    const Paso anota{ciElse,
                     {},
                     {{ciCrearManejadorObjeto, {"cobro", cobro.constData()}, {}},
                      {ciSetVariableLocalObjeto, {"cobro", "DOCUMENTO", "DOCUMENTO"}, {}},
                      {ciSetVariableLocalObjeto, {"cobro", "FECHA", "if(FECHA>today(),today(),FECHA)"}, {}},
                      {ciSetVariableLocalObjeto, {"cobro", "IMPORTE", "IMPORTE"}, {}},
                      {ciSetVariableLocalObjeto, {"cobro", "APUNTE", "replace(APUNTE,char(10),\"\")"}, {}},
                      {ciSetVariableLocalObjeto,
                       {"cobro", "VECES", "1+(length(LEIDO)-length(replace(LEIDO,APUNTE,\"\")))/length(APUNTE)"},
                       {}},
                      {ciDispararObjeto, {"cobro", "0", "OK"}, {}},
                      {ciGetVariableLocalObjeto, {"cobro", "QUE", "QUE"}, {}},
                      {ciIf, {"OK=0|QUE=\"\""}, {espera}},
                      {ciElse,
                       {},
                       {{ciSetVariableLocal, {"LEIDO", "LEIDO+APUNTE"}, {}},
                        {ciIf, {"QUE=\"1\""}, {{ciSetVariableLocal, {"COBROS", "COBROS+1"}, {}}}},
                        {ciElseIf, {"QUE=\"+\""}, {{ciSetVariableLocal, {"DE_MAS", "DE_MAS+char(10)+LINEA"}, {}}}},
                        {ciElseIf, {"QUE=\"?\""}, {sobra}}}}}};
    // From "30.12.26;45,50;Factura 2026-0013" come the day, IMPORTE 45.5 and NUMERO 2026-0013. A
    // day that cannot be read becomes today, and an amount that is no number becomes 0, which the
    // script answers with "?". APUNTE keeps the first 160 characters, so lines that differ only
    // beyond them count as equal. Its line breaks on both sides keep a short line from being found
    // inside a longer one. DOCUMENTO is emptied before the search, or a line without a number
    // would pay the invoice of the line before.
    const Paso linea{ciIf,
                     {"HAY&trim(LINEA)!\"\""},
                     {{ciSetVariableLocal, {"LINEA", "replacePattern(LINEA,\"\\x00\",\"\")"}, {}}, // fields end there
                      {ciSetVariableLocal, {"DOCUMENTO", "\"\""}, {}},
                      {ciSetVariableLocal, {"APUNTE", "char(10)+trim(left(LINEA,160))+char(10)"}, {}},
                      {ciSetVariableLocal, {"NUMERO", "extract(LINEA,\"[0-9]{4}-[0-9]{4,}\")"}, {}},
                      {ciSetVariableLocal, {"CIFRA", "before(after(LINEA,\";\"),\";\")"}, {}},
                      {ciSetVariableLocal, {"IMPORTE", "if(isNumber(CIFRA,\",\"),toNumber(CIFRA,\",\"),0)"}, {}},
                      {ciSetVariableLocal, {"DIA", "trim(before(LINEA,\";\"))"}, {}},
                      // Banks write 30/12/2026, 30-12-2026, 30.12.26.
                      {ciSetVariableLocal,
                       {"FECHA", "ifEmpty(ifError(toDate(DIA),ifError(toDate(replacePattern(DIA,\"[-.]\",\"/\"),"
                                 "\"d/M/yy\"),\"\")),today())"},
                       {}},
                      {ciIf, {"NUMERO!\"\""}, {busca}},
                      aSuManera,
                      {ciIf, {"DOCUMENTO=\"\""}, {sobra}},
                      anota}};
    // HAY starts as 1 to let the loop in, and each reading then sets it; at the end of the file it
    // stops the loop, and the step for the line does nothing. The result is one text: the number
    // of payments noted, then each of the three lists of lines, with its heading, only if it has
    // any.
    PonPasos(cobros,
             {{ciVentanaSeleccionFichero, {"RUTA", "OK", "~ribera.zca@EXTRACTO"}, {}},
              {ciIf,
               {"OK"},
               {{ciFicheroAbrir,
                 {"extracto", "RUTA", "0", "OK", "UTF-8"},
                 {{ciSetVariableLocal, {"HAY", "1"}, {}},
                  {ciFor, {"N", "1", "HAY", "1"}, {{ciFicheroLeerLinea, {"extracto", "LINEA", "HAY"}, {}}, linea}}}},
                {ciIf,
                 {"OK"},
                 {{ciSetDatoRetornoProceso,
                   {"fill(~ribera.zca@COBROS_ANOTADOS,toText(COBROS))+if(SOBRAN=\"\",\"\",char(10)+char(10)+"
                    "~ribera.zca@COBROS_SIN_FACTURA+SOBRAN)+if(DE_MAS=\"\",\"\",char(10)+char(10)+"
                    "~ribera.zca@COBROS_DE_MAS+DE_MAS)+if(ESPERAN=\"\",\"\",char(10)+char(10)+"
                    "~ribera.zca@COBROS_OCUPADOS+ESPERAN)"},
                   {}}}},
                {ciElse, {}, {{ciMensaje, {"~ribera.zca@SIN_LEER+RUTA", "2"}, {}}}}}}});

    ZCMapObjeto* anotar = Nuevo(caja, moProceso, "COBROS_BANCO", "Anotar los cobros del banco");
    PonVariable(anotar, "OK", tvBooleano);
    // The text is shown here, after the process that read the file has returned. When the choice
    // of a file is cancelled DICHO stays empty and no message appears.
    PonPasos(anotar, {{ciEjecutarProceso, {"LEER_EXTRACTO", "0", "OK", "DICHO"}, {}},
                      {ciIf, {"DICHO!\"\""}, {{ciMensaje, {"DICHO", "0"}, {}}}}});
}

/// A scanner sends a bar code and hears what the article is called and how many there should be. With "=" and a number
/// behind the code somebody has counted them; that is stored before he hears the answer.
static void Lectores(ZCMapCaja* caja)
{
    // Receives the movement that the service has filled in memory, copies it and adds the copy.
    // The ID it returns arrives in GUARDADO, and an empty one tells the service that nothing was
    // stored.
    ZCMapObjeto* guarda =
        Nuevo(caja, moProceso, "GUARDA_RECUENTO", "Guarda un recuento", Busca(caja, moTabla, "MOVIMIENTOS"));
    SetTipoOrigenProceso(guarda, odFicha);
    PonPasos(guarda, {{ciCrearCopiaFichaMemoria, {"movimiento"}, {}},
                      {ciAltaFicha, {"movimiento"}, {{ciSetDatoRetornoProceso, {"#ID"}, {}}}}});
    ZCMapObjeto* lectores = Nuevo(caja, moProtocoloTCP, "LECTORES", "Lectores del almacén");
    // The constant PUERTO_LECTORES decides if it is above zero; otherwise the port is 7070.
    SetFormulaPuertoProtocoloTCP(lectores, Formula("if($ribera.zcd@PUERTO_LECTORES>0,$ribera.zcd@PUERTO_LECTORES,"
                                                   "7070)"));
    PonVariable(lectores, "DIFERENCIA", tvNumerico);
    for (const char* id : {"LEIDO", "EAN", "CONTADOS", "ARTICULO", "RESPUESTA", "GUARDADO"})
        PonVariable(lectores, id, tvAlfabetico);
    PonVariable(lectores, "OK", tvBooleano);
    ZCMapObjeto* servidor = GetIntercomunicadorProtocoloTCP(lectores, comServidor);
    // For "8412345678905=12" with 15 in stock, DIFERENCIA is 12-15=-3, a movement "R" of -3 is
    // stored and the answer is the name and 15, the stock before the count. A count that agrees
    // stores nothing and gets the same answer. The code alone only asks. A "=" without one to six
    // digits at the end, as in "=1234567", is answered "?" and not taken for a question. RESPUESTA
    // begins as "?", so an unknown code gets an answer too.
    PonPasos(servidor ? servidor : CrearIntercomunicadorProtocoloTCP(lectores, comServidor),
             {{ciTCPRecibirLinea, {"LEIDO", "30"}, {}},
              {ciSetVariableLocal, {"EAN", "onlyDigits(if(contains(LEIDO,\"=\"),before(LEIDO,\"=\"),LEIDO))"}, {}},
              {ciSetVariableLocal, {"CONTADOS", "extract(LEIDO,\"= *([0-9]{1,6})[[:space:]]*$\",1)"}, {}},
              {ciSetVariableLocal, {"RESPUESTA", "\"?\""}, {}},
              {ciIf,
               {"EAN!\"\"&(CONTADOS!\"\"|not(contains(LEIDO,\"=\")))"},
               {{ciCargarLista,
                 {"ARTICULOS", "EAN", "EAN"},
                 {{ciRecorrerListaSoloLectura,
                   {},
                   {{ciIf,
                     {"#EAN=EAN"},
                     {{ciSetVariableLocal, {"ARTICULO", "#ID"}, {}},
                      {ciSetVariableLocal, {"DIFERENCIA", "toNumber(CONTADOS)-#EXISTENCIAS"}, {}},
                      {ciSetVariableLocal, {"RESPUESTA", "#NAME+\";\"+toText(#EXISTENCIAS)"}, {}}}}}}}}}},
              {ciIf,
               {"CONTADOS!\"\"&ARTICULO!\"\"&DIFERENCIA!0"},
               {{ciCrearNuevaFichaMemoria,
                 {"movimiento", "MOVIMIENTOS"},
                 {{ciModificarCampo, {"ARTICULO", "ARTICULO"}, {}},
                  {ciModificarCampo, {"MOTIVO", "\"R\""}, {}},
                  {ciModificarCampo, {"UNIDADES", "DIFERENCIA"}, {}},
                  {ciEjecutarProceso, {"GUARDA_RECUENTO", "0", "OK", "GUARDADO"}, {}}}},
                {ciIf, {"GUARDADO=\"\""}, {{ciSetVariableLocal, {"RESPUESTA", "\"?\""}, {}}}}}},
              {ciTCPEnviarLinea, {"RESPUESTA", "30"}, {}}});

    ZCMapObjeto* atender = Nuevo(caja, moProceso, "ATENDER_LECTORES", "Atender a los lectores del almacén");
    PonVariable(atender, "OK", tvBooleano);
    // One action both starts and stops the service, depending on whether it is running at that
    // moment.
    PonPasos(atender,
             {{ciTCPServicioEsIniciado, {"LECTORES", "OK"}, {}},
              {ciIf,
               {"OK"},
               {{ciTCPTerminarServicio, {"LECTORES", "OK"}, {}}, {ciMensaje, {"~ribera.zca@SIN_LECTORES", "0"}, {}}}},
              {ciElse,
               {},
               {{ciTCPIniciarServicio, {"LECTORES", "OK"}, {}},
                {ciIf, {"OK"}, {{ciMensaje, {"~ribera.zca@CON_LECTORES", "0"}, {}}}}}}});
}

/// The printer of the warehouse takes plain lines and cuts at a form feed.
static void Etiquetadora(ZCMapCaja* caja)
{
    // These are the settings it begins with; CONECTAR_ETIQUETADORA below opens the configuration
    // of the same device.
    SetConfiguracionPOSIXDispositivoSerie(Nuevo(caja, moDispositivoSerie, "ETIQUETADORA", "Impresora de etiquetas"),
                                          QStringLiteral("/dev/ttyS0,12,3,0,0,0,10,0"));
    ZCMapObjeto* etiqueta =
        Nuevo(caja, moProceso, "ETIQUETA", "Etiqueta para la estantería", Busca(caja, moTabla, "ARTICULOS"));
    SetTipoOrigenProceso(etiqueta, odFicha);
    PonVariable(etiqueta, "OK", tvBooleano);
    // The price is printed with tax: 10 at 21 per cent gives 10*(1+21/100), "12.10 EUR" or with a
    // comma, as formatNumber writes it. The port is open only while one label is sent. Sending
    // writes its result into OK again, which is why the message hangs on a test of its own at the
    // end and not on an Else: it covers a port that does not open and a label that does not go
    // out.
    PonPasos(
        etiqueta,
        {{ciSerialPortAbrir, {"ETIQUETADORA", "OK", "UTF-8"}, {}},
         {ciIf,
          {"OK"},
          {{ciSerialPortEnviar,
            {"ETIQUETADORA",
             "#NAME+char(10)+formatNumber(#PRECIO*(1+#IMPUESTO.TIPO/100),2)+\" EUR\"+char(10)+#EAN+char(12)", "OK"},
            {}},
           {ciSerialPortCerrar, {"ETIQUETADORA"}, {}}}},
         {ciIf, {"OK=0"}, {{ciMensaje, {"~ribera.zca@SIN_ETIQUETADORA", "2"}, {}}}}});

    ZCMapObjeto* conectar = Nuevo(caja, moProceso, "CONECTAR_ETIQUETADORA", "Conectar la impresora de etiquetas");
    PonPasos(conectar, {{ciSerialPortConfigurar, {"ETIQUETADORA"}, {}}});
}

void AplicacionExterior(ZCMapCaja* caja)
{
    // The folder for the scripts guarda.js and cobro.js, which is why only the first two functions
    // get it.
    ZCBankDir* exterior = caja->GetBank().NewItemDir(QStringLiteral("exterior"));
    PedidosWeb(caja, exterior);
    CobrosBanco(caja, exterior);
    Lectores(caja);
    Etiquetadora(caja);
    // The actions name their processes by identifier, and the four calls above have created them
    // by now.
    Accion(caja, "PEDIDOS_WEB", "Traer pedidos de la web", "FACTURA", {Total(caja, moProceso, "PEDIDOS_WEB")},
           "Hace una factura por emitir de cada pedido nuevo");
    Accion(caja, "COBROS_BANCO", "Cobros del banco", "COBRO", {Total(caja, moProceso, "COBROS_BANCO")},
           "Anota lo que dice el extracto del banco");
    Accion(caja, "ETIQUETADORA", "Impresora de etiquetas", "INFORME", {Total(caja, moProceso, "CONECTAR_ETIQUETADORA")},
           "A qué puerto está conectada");
    Accion(caja, "LECTORES", "Lectores del almacén", "ALMACEN", {Total(caja, moProceso, "ATENDER_LECTORES")},
           "Empieza a atenderlos, o deja de hacerlo");
}
