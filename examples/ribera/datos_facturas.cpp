#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/store/ZCMapEstibador.h"

// Invoices with their lines, and what is paid of them. When an invoice is issued it gets its number, its goods leave
// the warehouse, and it counts for its customer. Until then nobody else has to wait for its articles, and it can be
// undone.

static void TablaFacturas(ZCMapCaja* caja)
{
    Tabla facturas(caja, "FACTURAS", "Facturas", "Factura");
    facturas.Codigo("Documento", gclSiguiente, 6);
    facturas.Texto("NUMERO", "Número", 12, tcAlfa40).Ayuda("Correlativo. Se asigna al emitirla.");
    facturas.Enlace("CLIENTE", "Cliente", "CLIENTES");
    facturas.Simple("FECHA", "Fecha", tcFecha).Inicial("today()");
    facturas.Enlace("FORMA_PAGO", "Forma de pago", "FORMAS_PAGO").Inicial("#CLIENTE.FORMA_PAGO");
    facturas.Simple("VENCIMIENTO", "Vencimiento", tcFecha).Inicial("#FECHA+#FORMA_PAGO.DIAS");
    facturas.Estatico("ESTADO", "Estado", "ESTADOS_FACTURA").Inicial("\"P\"");
    facturas.Dinero("BASE", "Base imponible");
    facturas.Dinero("CUOTA", "Cuota de IVA");
    facturas.Dinero("COBRADO", "Cobrado");
    facturas.Calculado("TOTAL", "Total", tcFormulaNumerica, "#BASE+#CUOTA", 2);
    facturas.Calculado("PENDIENTE", "Pendiente", tcFormulaNumerica, "#BASE+#CUOTA-#COBRADO", 2);
    facturas.Calculado("SITUACION", "Situación", tcFormulaAlfabetica,
                       "if(#ESTADO=\"P\",~ribera.zcd@POR_EMITIR,if(#BASE+#CUOTA<=#COBRADO,~ribera.zcd@COBRADA,"
                       "if(#VENCIMIENTO<today(),~ribera.zcd@VENCIDA,~ribera.zcd@PENDIENTE)))");
    facturas.Contenido("OBSERVACIONES", "Observaciones", coTexto);

    facturas.Indice("ID", "Documento", tiClaveUnica, {"ID"});
    facturas.Indice("NUMERO", "Número", tiClaveUnica, {"NUMERO"}, "#ESTADO=\"E\"");
    facturas.Indice("CLIENTE", "Cliente y fecha", tiAceptaRepetidas, {"CLIENTE", "FECHA"});
    facturas.Indice("FECHA", "Fecha", tiAceptaRepetidas, {"FECHA"});
    facturas.Indice("POR_EMITIR", "Por emitir", tiAceptaRepetidas, {"FECHA"}, "#ESTADO=\"P\"");
    facturas.Indice("PENDIENTES", "Pendientes de cobro", tiAceptaRepetidas, {"VENCIMIENTO"},
                    "#ESTADO=\"E\"&#BASE+#CUOTA>#COBRADO");

    facturas.Actualiza("CLIENTE", {{"FACTURADO", "#BASE+#CUOTA", "#ESTADO=\"E\""}, {"COBRADO", "#COBRADO"}});
    // What has been issued stays as it is, but for its payments and notes.
    facturas.Disparador(
        trgModificacionAnterior,
        {{ciIf,
          {"#ESTADO:oldValue()=\"E\"&(#ESTADO!\"E\"|#NUMERO!#NUMERO:oldValue()|#CLIENTE!#CLIENTE:oldValue()|"
           "#FECHA!#FECHA:oldValue()|#FORMA_PAGO!#FORMA_PAGO:oldValue()|#VENCIMIENTO!#VENCIMIENTO:oldValue())"},
          {{ciSetRetornoProcesoNo, {}, {}}}},
         {ciIf,
          {"#ESTADO=\"E\"&#ESTADO:oldValue()=\"P\""},
          {{ciCargarHistorico,
            {"LINEAS_ID"},
            {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SERVIDA", "1"}, {}}}}}}}}});
    // Whoever issues an invoice, and from wherever: the numbers follow one another, and begin anew each year.
    for (EMITipoTrigger tipo : {trgAltaAnterior, trgModificacionAnterior})
        facturas.Disparador(
            tipo, {{ciIf,
                    {"#ESTADO=\"E\"&#NUMERO:isEmpty()"},
                    {{ciIf,
                      {"year(#FECHA)>$ribera.zcd@EJERCICIO"},
                      {{ciIf, {"$ribera.zcd@EJERCICIO>0"}, {{ciModificarVariableGlobal, {"ULTIMA_FACTURA", "0"}, {}}}},
                       {ciModificarVariableGlobal, {"EJERCICIO", "year(#FECHA)"}, {}}}},
                     {ciModificarVariableGlobal, {"ULTIMA_FACTURA", "$ribera.zcd@ULTIMA_FACTURA+1"}, {}},
                     {ciModificarCampo,
                      {"NUMERO", "toText($ribera.zcd@EJERCICIO)+\"-\"+padLeft($ribera.zcd@ULTIMA_FACTURA,4,\"0\")"},
                      {}}}}});
    // A draft goes with its lines.
    facturas.Disparador(
        trgBajaAnterior,
        {{ciIf, {"#ESTADO=\"E\""}, {{ciSetRetornoProcesoNo, {}, {}}}},
         {ciElse, {}, {{ciCargarHistorico, {"LINEAS_ID"}, {{ciRecorrerListaEliminandoFichas, {}, {}}}}}}});
}

static void Lineas(ZCMapCaja* caja)
{
    Tabla lineas(caja, "LINEAS", "Líneas de factura", "Línea de factura", "FACTURAS");
    lineas.Codigo("Línea", gclSiguiente, 3);
    lineas.Enlace("ARTICULO", "Artículo", "ARTICULOS");
    lineas.Texto("CONCEPTO", "Concepto", 48).Inicial("#ARTICULO.NAME");
    lineas.Numero("CANTIDAD", "Cantidad", 6, 0, true).Inicial("1");
    lineas.Numero("PRECIO", "Precio", 8, 2).Inicial("#ARTICULO.PRECIO");
    lineas.Numero("DESCUENTO", "Descuento", 4, 2).Ayuda("Por ciento.");
    lineas.Numero("IVA", "IVA", 4, 2).Inicial("#ARTICULO.IMPUESTO.TIPO").Ayuda("Por ciento.");
    lineas.Calculado("IMPORTE", "Importe", tcFormulaNumerica, "round(#CANTIDAD*#PRECIO*(1-#DESCUENTO/100),2)", 2);
    lineas.Calculado("CUOTA", "Cuota de IVA", tcFormulaNumerica,
                     "round(round(#CANTIDAD*#PRECIO*(1-#DESCUENTO/100),2)*#IVA/100,2)", 2);
    lineas.Simple("SERVIDA", "Servida", tcBooleano).Ayuda("Ha salido del almacén.");

    lineas.Indice("ID", "Factura y línea", tiClaveUnica, {"ID"});
    lineas.Indice("ARTICULO", "Artículo", tiAceptaRepetidas, {"ARTICULO"});

    lineas.Actualiza("FACTURA", {{"BASE", "#IMPORTE"}, {"CUOTA", "#CUOTA"}});
    lineas.Actualiza("ARTICULO", {{"EXISTENCIAS", "-#CANTIDAD", "#SERVIDA"}});
    // What has been issued stays as it is.
    for (EMITipoTrigger tipo : {trgAltaAnterior, trgModificacionAnterior, trgBajaAnterior})
        lineas.Disparador(tipo, {{ciIf, {"#FACTURA.ESTADO=\"E\""}, {{ciSetRetornoProcesoNo, {}, {}}}}});
}

static void Cobros(ZCMapCaja* caja)
{
    Tabla cobros(caja, "COBROS", "Cobros", "Cobro");
    const Tabla::Campo codigo = cobros.Codigo("Número", gclContador, 6);
    codigo.Objeto()->SetDataPropiedad(Campo_VariableContador, Ref(caja, moVariable, "ULTIMO_COBRO"));
    cobros.Enlace("FACTURA", "Factura", "FACTURAS");
    cobros.Simple("FECHA", "Fecha", tcFecha).Inicial("today()");
    cobros.Dinero("IMPORTE", "Importe").Inicial("#FACTURA.PENDIENTE");
    cobros.Estatico("MEDIO", "Medio de cobro", "MEDIOS_COBRO").Inicial("\"T\"");
    cobros.Indice("ID", "Número", tiClaveUnica, {"ID"});
    cobros.Indice("FACTURA", "Factura", tiAceptaRepetidas, {"FACTURA"});
    cobros.Indice("FECHA", "Fecha", tiAceptaRepetidas, {"FECHA"});
    cobros.Actualiza("FACTURA", {{"COBRADO", "#IMPORTE"}});
    // Nobody pays more than is open, nor what has not been issued.
    cobros.Disparador(
        trgAltaAnterior,
        {{ciIf, {"#IMPORTE<=0|#IMPORTE>#FACTURA.PENDIENTE|#FACTURA.ESTADO=\"P\""}, {{ciSetRetornoProcesoNo, {}, {}}}}});
}

void DatosFacturas(ZCMapCaja* caja)
{
    TablaFacturas(caja);
    Lineas(caja);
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
