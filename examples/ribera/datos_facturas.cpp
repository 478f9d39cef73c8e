#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/model/ZCBankDir.h"
#include "core/store/ZCMapEstibador.h"

// Invoices with their lines, and what is paid of them. When an invoice is issued it gets its number, its goods leave
// the warehouse, and it counts for its customer. Until then nobody else has to wait for its articles, and it can be
// undone.

static void TablaFacturas(ZCMapCaja* caja)
{
    Tabla facturas(caja, "FACTURAS", "Facturas", "Factura");
    facturas.Codigo("Documento", gclSiguiente, 6);
    facturas.Texto("NUMERO", "Número", 20, tcAlfa40).Ayuda("Correlativo. Se asigna al emitirla.");
    facturas.Enlace("CLIENTE", "Cliente", "CLIENTES");
    facturas.Simple("FECHA", "Fecha", tcFecha).Inicial("today()");
    facturas.Enlace("FORMA_PAGO", "Forma de pago", "FORMAS_PAGO").Inicial("#CLIENTE.FORMA_PAGO");
    facturas.Simple("VENCIMIENTO", "Vencimiento", tcFecha).Inicial("#FECHA+#FORMA_PAGO.DIAS");
    facturas.Estatico("ESTADO", "Estado", "ESTADOS_FACTURA").Inicial("\"P\"");
    facturas.Dinero("BASE", "Base imponible");
    facturas.Dinero("CUOTA", "Cuota de IVA");
    facturas.Dinero("COBRADO", "Cobrado");
    facturas.Calculado("TOTAL", "Total", tcFormulaNumerica, "#BASE+#CUOTA", 2);
    facturas.Calculado("PENDIENTE", "Pendiente", tcFormulaNumerica, "if(#ESTADO=\"E\",#BASE+#CUOTA-#COBRADO,0)", 2)
        .Ayuda("Negativo si hay que devolverlo.");
    facturas.Calculado("SITUACION", "Situación", tcFormulaAlfabetica,
                       "if(#ESTADO=\"P\",~ribera.zcd@POR_EMITIR,if(#BASE+#CUOTA=#COBRADO,~ribera.zcd@COBRADA,"
                       "if(#VENCIMIENTO<today()&#BASE+#CUOTA>#COBRADO,~ribera.zcd@VENCIDA,~ribera.zcd@PENDIENTE)))");
    facturas.Contenido("OBSERVACIONES", "Observaciones", coTexto);
    // What is printed stays as it was when it was issued, whatever becomes of the customer.
    facturas.Texto("NOMBRE", "Nombre del cliente", 48);
    facturas.Texto("DIRECCION", "Dirección del cliente", 48);
    facturas.Texto("POBLACION", "Código postal y población", 48);
    facturas.Texto("NIF", "NIF del cliente", 15, tcAlfa40);
    facturas.Texto("PAGO", "Forma de pago acordada", 32);
    facturas.Texto("ANULA", "Anula la factura", 20, tcAlfa40).Ayuda("El número de la que devuelve, entera o en parte.");
    facturas.Simple("A_MEDIAS", "A medias", tcBooleano).Ayuda("Quien la escribe aún no la ha aceptado.");
    facturas.Simple("RECIBO", "Recibo enviado", tcFecha)
        .Ayuda("El día en que su recibo fue al banco. Si vuelve sin cobrar, borre el día, ponga a 0 su cobro, e irá "
               "con los siguientes.");

    facturas.Indice("ID", "Documento", tiClaveUnica, {"ID"});
    facturas.Indice("NUMERO", "Número", tiClaveUnica, {"NUMERO"}, "#ESTADO=\"E\"");
    facturas.Indice("CLIENTE", "Cliente y fecha", tiAceptaRepetidas, {"CLIENTE", "FECHA"});
    facturas.Indice("FECHA", "Fecha", tiAceptaRepetidas, {"FECHA"});
    facturas.Indice("FORMA_PAGO", "Forma de pago", tiAceptaRepetidas, {"FORMA_PAGO"}); // what is in use stays
    facturas.Indice("ANULA", "Anula la factura", tiAceptaRepetidas, {"ANULA"}, "#ANULA!\"\"");
    facturas.Indice("POR_EMITIR", "Por emitir", tiAceptaRepetidas, {"FECHA"}, "#ESTADO=\"P\"");
    facturas.Indice("PENDIENTES", "Pendientes de cobro", tiAceptaRepetidas, {"VENCIMIENTO"},
                    "#ESTADO=\"E\"&#BASE+#CUOTA>#COBRADO");

    facturas.Actualiza("CLIENTE", {{"FACTURADO", "#BASE+#CUOTA", "#ESTADO=\"E\""}, {"COBRADO", "#COBRADO"}});
    // What has been issued stays as it is, but for its payments and notes.
    facturas.Disparador(
        trgModificacionAnterior,
        {{ciIf,
          {"#ESTADO:oldValue()=\"E\"&(#ESTADO!\"E\"|#ID!#ID:oldValue()|#NUMERO!#NUMERO:oldValue()|"
           "#CLIENTE!#CLIENTE:oldValue()|#FECHA!#FECHA:oldValue()|"
           "#FORMA_PAGO!#FORMA_PAGO:oldValue()|#VENCIMIENTO!#VENCIMIENTO:oldValue()|"
           "#NOMBRE!#NOMBRE:oldValue()|#DIRECCION!#DIRECCION:oldValue()|#POBLACION!#POBLACION:oldValue()|"
           "#NIF!#NIF:oldValue()|#PAGO!#PAGO:oldValue()|#ANULA!#ANULA:oldValue())"},
          Rehusa("~ribera.zcd@FACTURA_FIJA")},
         {ciIf,
          {"#ESTADO=\"E\"&#ESTADO:oldValue()=\"P\""},
          {{ciCargarHistorico,
            {"LINEAS_ID"},
            {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SERVIDA", "1"}, {}}}}}}}}});
    // A draft goes with its lines.
    facturas.Disparador(
        trgBajaAnterior,
        {{ciIf, {"#ESTADO=\"E\""}, Rehusa("~ribera.zcd@FACTURA_QUEDA")},
         {ciElse, {}, {{ciCargarHistorico, {"LINEAS_ID"}, {{ciRecorrerListaEliminandoFichas, {}, {}}}}}}});
}

/// Behind 2026-9999 comes 2026-10000, which the index has before it.
static const char* const buscaUltima = R"js(var ejercicio = theRegisterIn.fieldToDate("FECHA").getFullYear();
var factura = new ZRegister(theRoot);
factura.setTable("(CurrentProject)/FACTURAS");
var hay = factura.readRegister("NUMERO", [String(ejercicio + 1)], ZRegister.SearchPrev);
var partes = hay ? factura.fieldToString("NUMERO").split("-") : [];
var ultima = partes[0] === String(ejercicio) ? Number(partes[1]) : 0;
while (ultima >= 9999 && factura.readRegister("NUMERO", [ejercicio + "-" + (ultima + 1)], ZRegister.SearchThis))
    ++ultima;
ultima;
)js";

/// The numbers of each year follow one another, in whatever order its invoices and those of other years are issued. A
/// year that is not there yet goes on behind the invoices that it has.
static void Numeracion(ZCMapCaja* caja)
{
    Tabla ejercicios(caja, "EJERCICIOS", "Ejercicios", "Ejercicio");
    ejercicios.Codigo("Año", gclNo, 4);
    ejercicios.Numero("ULTIMA", "Última factura", 6);
    ejercicios.Indice("ID", "Año", tiClaveUnica, {"ID"});

    const ZCMapObjeto* facturas = Busca(caja, moTabla, "FACTURAS");
    ZCMapObjeto* ultima = Nuevo(caja, moProceso, "ULTIMA_DEL_ANO", "Busca el último número de un año", facturas);
    SetTipoOrigenProceso(ultima, odFicha);
    PonScript(ultima, &caja->GetBank(), "ultima.js", buscaUltima);

    ZCMapObjeto* numera = Nuevo(caja, moProceso, "NUMERA_FACTURA", "Numera una factura", facturas);
    SetTipoOrigenProceso(numera, odFicha);
    for (const char* id : {"EJERCICIO", "ULTIMA"})
        PonVariable(numera, id, tvNumerico);
    PonVariable(numera, "OK", tvBooleano);
    PonPasos(numera,
             {{ciSetVariableLocal, {"EJERCICIO", "year(#FECHA)"}, {}},
              {ciCargarLista,
               {"EJERCICIOS", "ID", "EJERCICIO"},
               {{ciRecorrerListaLecturaEscritura,
                 {},
                 {{ciModificarCampo, {"ULTIMA", "#ULTIMA+1"}, {}}, {ciSetVariableLocal, {"ULTIMA", "#ULTIMA"}, {}}}}}},
              {ciIf,
               {"ULTIMA=0"},
               {{ciEjecutarProceso, {"ULTIMA_DEL_ANO", "0", "OK", "ULTIMA"}, {}},
                {ciSetVariableLocal,
                 {"ULTIMA", "if(ULTIMA=0&before(~ribera.zcd@PRIMERA_FACTURA,\"-\")=toText(EJERCICIO),"
                            "toNumber(after(~ribera.zcd@PRIMERA_FACTURA,\"-\")),ULTIMA+1)"},
                 {}},
                {ciCrearNuevaFichaMemoria,
                 {"ejercicio", "EJERCICIOS"},
                 {{ciModificarCampo, {"ID", "EJERCICIO"}, {}}, {ciModificarCampo, {"ULTIMA", "ULTIMA"}, {}}}},
                {ciAltaFicha, {"ejercicio"}, {}}}},
              {ciModificarCampo, {"NUMERO", "toText(EJERCICIO)+\"-\"+padLeft(toText(ULTIMA),4,\"0\")"}, {}}});
    // Whoever issues an invoice, and from wherever.
    for (EMITipoTrigger tipo : {trgAltaAnterior, trgModificacionAnterior})
        PonPasos(CrearTriggerTabla(caja->GetObjeto(moTabla, Id("FACTURAS")), tipo),
                 {{ciIf,
                   {"#ESTADO=\"E\"&#NUMERO:isEmpty()"},
                   // Who issues it may have got to the next day before the server has.
                   {{ciIf, {"#FECHA:isEmpty()|#FECHA>today()+1"}, Rehusa("~ribera.zcd@FECHA_FACTURA")},
                    {ciElseIf, {"#VENCIMIENTO<#FECHA&not(#VENCIMIENTO:isEmpty())"}, Rehusa("~ribera.zcd@VENCE_ANTES")},
                    {ciElse,
                     {},
                     {{ciEjecutarProceso, {"NUMERA_FACTURA", ""}, {}},
                      // Who gets an invoice back has there what stands on that one.
                      {ciIf,
                       {"#ANULA=\"\""},
                       {{ciModificarCampo, {"NOMBRE", "#CLIENTE.NAME"}, {}},
                        {ciModificarCampo, {"DIRECCION", "#CLIENTE.DIRECCION"}, {}},
                        {ciModificarCampo, {"POBLACION", "#CLIENTE.CP+\" \"+#CLIENTE.POBLACION"}, {}},
                        {ciModificarCampo, {"NIF", "#CLIENTE.NIF"}, {}}}},
                      {ciModificarCampo, {"PAGO", "#FORMA_PAGO.NAME"}, {}},
                      {ciModificarCampo, {"A_MEDIAS", "0"}, {}}}}}}});
}

static void Lineas(ZCMapCaja* caja)
{
    Tabla lineas(caja, "LINEAS", "Líneas de factura", "Línea de factura", "FACTURAS");
    lineas.Codigo("Línea", gclSiguiente, 3);
    lineas.Enlace("ARTICULO", "Artículo", "ARTICULOS");
    lineas.Texto("CONCEPTO", "Concepto", 48).Inicial("#ARTICULO.NAME");
    lineas.Numero("CANTIDAD", "Cantidad", 6, 0, true).Inicial("1");
    lineas.Numero("PRECIO", "Precio", 8, 2).Inicial("#ARTICULO.PRECIO");
    ZCMapObjeto* descuento = lineas.Numero("DESCUENTO", "Descuento", 4, 2).Ayuda("Por ciento.").Objeto();
    SetMinimoCampo(descuento, 0);
    SetMaximoCampo(descuento, 100);
    lineas.Numero("IVA", "IVA", 4, 2).Inicial("#ARTICULO.IMPUESTO.TIPO").Ayuda("Por ciento.");
    lineas.Calculado("IMPORTE", "Importe", tcFormulaNumerica, "round(#CANTIDAD*#PRECIO*(1-#DESCUENTO/100),2)", 2);
    lineas.Simple("SERVIDA", "Servida", tcBooleano).Ayuda("Ha salido del almacén.");

    lineas.Indice("ID", "Factura y línea", tiClaveUnica, {"ID"});
    lineas.Indice("ARTICULO", "Artículo", tiAceptaRepetidas, {"ARTICULO"});
    lineas.Indice("VENDIDAS", "Vendidas", tiAceptaRepetidas, {"ARTICULO"}, "#SERVIDA");

    lineas.Actualiza("FACTURA", {{"BASE", "#IMPORTE"}});
    lineas.Actualiza("ARTICULO", {{"EXISTENCIAS", "-#CANTIDAD", "#SERVIDA"}});
    // What has been issued stays as it is.
    for (EMITipoTrigger tipo : {trgAltaAnterior, trgBajaAnterior})
        lineas.Disparador(tipo, {{ciIf, {"#FACTURA.ESTADO=\"E\""}, Rehusa("~ribera.zcd@LINEAS_EMITIDAS")}});
    lineas.Disparador(
        trgModificacionAnterior,
        {{ciIf,
          {"#FACTURA.ESTADO=\"E\"&(#FACTURA!#FACTURA:oldValue()|#ID!#ID:oldValue()|#CONCEPTO!#CONCEPTO:oldValue()|"
           "#CANTIDAD!#CANTIDAD:oldValue()|#PRECIO!#PRECIO:oldValue()|#DESCUENTO!#DESCUENTO:oldValue()|"
           "#IVA!#IVA:oldValue()|#SERVIDA!#SERVIDA:oldValue()|#ARTICULO!#ARTICULO:oldValue())"},
          Rehusa("~ribera.zcd@LINEAS_EMITIDAS")}});
}

/// Each rate applies to the sum of its lines, and is rounded once.
static void CuotaDeIva(ZCMapCaja* caja)
{
    ZCMapObjeto* cuota =
        Nuevo(caja, moProceso, "CUOTA_DE_IVA", "Calcula el IVA de una factura", Busca(caja, moTabla, "FACTURAS"));
    SetTipoOrigenProceso(cuota, odFicha);
    for (const char* id : {"TIPO", "SUMA", "CUOTA"})
        PonVariable(cuota, id, tvNumerico, 2);
    PonPasos(cuota, {{ciCargarHistorico,
                      {"LINEAS_ID"},
                      {{ciOrdenarLista, {"#IVA"}, {}},
                       {ciRecorrerListaSoloLectura,
                        {},
                        {{ciIf,
                          {"#IVA!TIPO"},
                          {{ciSetVariableLocal, {"CUOTA", "CUOTA+round(SUMA*TIPO/100,2)"}, {}},
                           {ciSetVariableLocal, {"SUMA", "0"}, {}},
                           {ciSetVariableLocal, {"TIPO", "#IVA"}, {}}}},
                         {ciSetVariableLocal, {"SUMA", "SUMA+#IMPORTE"}, {}}}}}},
                     {ciModificarCampo, {"CUOTA", "CUOTA+round(SUMA*TIPO/100,2)"}, {}}});
    // An invoice that is being issued marks its lines as served, and is written by that.
    const Paso calcula{ciModificarFichaMaestro, {"FACTURA"}, {{ciEjecutarProceso, {"CUOTA_DE_IVA", ""}, {}}}};
    ZCMapObjeto* lineas = caja->GetObjeto(moTabla, Id("LINEAS"));
    for (EMITipoTrigger tipo : {trgAltaPosterior, trgBajaPosterior})
        PonPasos(CrearTriggerTabla(lineas, tipo), {calcula});
    PonPasos(CrearTriggerTabla(lineas, trgModificacionPosterior),
             {{ciIf, {"#IMPORTE!#IMPORTE:oldValue()|#IVA!#IVA:oldValue()"}, {calcula}}});
    // What is issued adds up, whoever has written it.
    PonPasos(CrearTriggerTabla(caja->GetObjeto(moTabla, Id("FACTURAS")), trgModificacionAnterior),
             {{ciIf, {"#ESTADO=\"E\"&#ESTADO:oldValue()=\"P\""}, {{ciEjecutarProceso, {"CUOTA_DE_IVA", ""}, {}}}}});
}

static void Cobros(ZCMapCaja* caja)
{
    Tabla cobros(caja, "COBROS", "Cobros", "Cobro");
    const Tabla::Campo codigo = cobros.Codigo("Número", gclContador, 6);
    codigo.Objeto()->SetDataPropiedad(Campo_VariableContador, Ref(caja, moVariable, "ULTIMO_COBRO"));
    cobros.Enlace("FACTURA", "Factura", "FACTURAS");
    cobros.Simple("FECHA", "Fecha", tcFecha).Inicial("today()");
    cobros.Dinero("IMPORTE", "Importe").Inicial("#FACTURA.PENDIENTE").Ayuda("0 si el banco lo ha devuelto.");
    cobros.Estatico("MEDIO", "Medio de cobro", "MEDIOS_COBRO").Inicial("\"T\"");
    cobros.Texto("APUNTE", "Apunte del banco", 160, tcAlfaUtf16).Ayuda("Como venía en su extracto.");
    cobros.Indice("ID", "Número", tiClaveUnica, {"ID"});
    cobros.Indice("FACTURA", "Factura", tiAceptaRepetidas, {"FACTURA"});
    cobros.Indice("FECHA", "Fecha", tiAceptaRepetidas, {"FECHA"});
    cobros.Indice("APUNTE", "Apunte del banco", tiAceptaRepetidas, {"APUNTE"}, "#APUNTE!\"\"");
    cobros.Actualiza("FACTURA", {{"COBRADO", "#IMPORTE"}});
    // Nobody pays more than is open, nor what has not been issued, nor on a day that has not come. What is given back
    // is negative, as the total of its invoice.
    cobros.Disparador(trgAltaAnterior, {{ciIf, {"#FACTURA.ESTADO=\"P\""}, Rehusa("~ribera.zcd@FACTURA_SIN_EMITIR")},
                                        {ciElseIf, {"#FECHA>today()+1"}, Rehusa("~ribera.zcd@DIA_FUTURO")},
                                        {ciElseIf,
                                         {"if(#FACTURA.TOTAL<0,#IMPORTE>=0|#IMPORTE<#FACTURA.PENDIENTE,"
                                          "#IMPORTE<=0|#IMPORTE>#FACTURA.PENDIENTE)"},
                                         Rehusa("~ribera.zcd@IMPORTE_COBRO")}});
    // What it had paid of the same invoice is open again, all of it when the bank has taken it back. An invoice with a
    // new code is written into its payments, too.
    const QByteArray abierto = "(#FACTURA.PENDIENTE+if(#FACTURA=#FACTURA:oldValue(),#IMPORTE:oldValue(),0))";
    const QByteArray noVale = "#IMPORTE!0&#IMPORTE!#IMPORTE:oldValue()&if(#FACTURA.TOTAL<0,#IMPORTE>=0|#IMPORTE<" +
                              abierto + ",#IMPORTE<=0|#IMPORTE>" + abierto + ")";
    cobros.Disparador(trgModificacionAnterior,
                      {{ciIf, {"#FECHA!#FECHA:oldValue()&#FECHA>today()+1"}, Rehusa("~ribera.zcd@DIA_FUTURO")},
                       {ciElseIf, {noVale.constData()}, Rehusa("~ribera.zcd@IMPORTE_COBRO")}});
    // By its line it is known when the bank tells it again.
    cobros.Disparador(trgBajaAnterior, {{ciIf, {"#APUNTE!\"\""}, Rehusa("~ribera.zcd@COBRO_QUEDA")}});
}

void DatosFacturas(ZCMapCaja* caja)
{
    TablaFacturas(caja);
    Numeracion(caja);
    Lineas(caja);
    CuotaDeIva(caja);
    Cobros(caja);

    // What a customer has bought, by date: the parts of the key lie in the invoice of the line.
    const ZCMapObjeto* lineas = Busca(caja, moTabla, "LINEAS");
    ZCMapObjeto* compras = Nuevo(caja, moIndiceComplejo, "COMPRAS", "Compras de un cliente", lineas);
    SetTablaBusquedasIndiceComplejo(compras, lineas->GetFullID());
    SetTipoIndiceComplejo(compras, tiAceptaRepetidas);
    for (const char* ruta : {"#FACTURA.CLIENTE", "#FACTURA.FECHA"})
        SetCampoParteIndiceComplejo(compras->NewObjeto(moParteIndiceComplejo), Formula(ruta));

    // The last invoice of each customer, found through the plural link that the index of the invoices makes.
    GetEstibador()->ReinitHistoricos();
    ZCMapObjeto* clientes = caja->GetObjeto(moTabla, Id("CLIENTES"));
    ZCMapObjeto* ultima = Nuevo(clientes, moCampo, "ULTIMA_FACTURA", "Última factura");
    SetTipoCampoPuntero(ultima, cpSingularPorIndice);
    SetIDHistoricoDeSingularCampo(ultima, Id("FACTURAS_CLIENTE"));
    SetModoBuscarCampo(ultima, mbuUltimo);
}
