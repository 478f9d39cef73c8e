/*
 * Builds the printed matter of an application as objects in a ZCMapCaja: reports, the processes
 * that feed or run them, and the actions that start them. No page is printed while this code runs:
 * contents, sums, conditions and paths are handed over as formula text to be worked out later. A
 * report prints from a list of records, so whatever runs one has to bring that list first, either
 * as an earlier step of the process or as an earlier entry of the action. AplicacionImpresos makes
 * the invoice and the delivery note with the processes of the invoice form; AplicacionInformes
 * makes the rest, and names the FACTURA report and printer made there.
 */
#include "examples/ribera/Impresos.h"
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/AgrupamientoInforme.h"
#include "core/kinds/Proceso.h"

// What is printed.

/// An invoice goes into a file of its own name, and a draft, too. `factura` leads there.
static QByteArray RutaFactura(const QByteArray& factura)
{
    // The prefix goes before ESTADO, NUMERO and ID alike, so it has to end where a field name can
    // follow. From a line it is "#FACTURA.", which gives #FACTURA.NUMERO; on the invoice itself it
    // is "#", which gives #NUMERO. Both must lead to the same name. A draft is named by its ID
    // instead of by NUMERO.
    return "joinPath(systemPath(\"documentos\"),safeFileName(if(" + factura +
           "ESTADO=\"E\",~ribera.zcd@TEXTO_FACTURA+\" \"+" + factura +
           "NUMERO,~ribera.zcd@TEXTO_BORRADOR+\" \"+toText(" + factura + "ID)),\"_\")+\".pdf\")";
}

/// Who writes, and what: on every page.
static void Membrete(ZCMapObjeto* informe, const char* titulo)
{
    // The texts start at 82 to clear the logo, which is 68 wide. The title is a formula and not
    // plain text: a caller passes a constant such as ~ribera.zca@SALDOS, or an if() that chooses
    // one.
    Seccion membrete(informe, secCabeceraDePagina, 84);
    membrete.Dibujo("LOGO_IMPRESO", {0, 0, 68, 68});
    membrete.Parrafo("~ribera.zcd@EMPRESA", 82, 2, 350, Letra::Titulo);
    membrete.Parrafo("~ribera.zcd@DOMICILIO", 82, 34, 350, Letra::Pequena);
    membrete.Texto("~ribera.zcd@NIF", 82, 50, 350, Letra::Pequena);
    membrete.Numero(titulo, 440, 2, 300, Letra::Titulo);
}

/// What an invoice has kept since it was issued; what holds now where that was unknown.
static QByteArray DeEntonces(const char* guardado, const char* ahora)
{
    // Both arguments are pieces of formula, so the choice is made when the page is printed, not
    // here.
    return QByteArray("ifEmpty(") + guardado + ',' + ahora + ')';
}

/// The customer, where a window envelope shows him.
static void Destinatario(Seccion& seccion)
{
    const QByteArray nif = DeEntonces("#FACTURA.NIF", "#FACTURA.CLIENTE.NIF");
    seccion.Parrafo(DeEntonces("#FACTURA.NOMBRE", "#FACTURA.CLIENTE.NAME"), 400, 66, 340, Letra::Negrita);
    // Streets and towns of two addresses are none.
    const auto lugar = [](const char* guardado, const char* ahora) {
        // Street and town are chosen by the same test, so they come from the same source. If
        // either of the stored ones is empty, both calls below fall back on the customer's present
        // address. The test asks what is missing, which is why the present value stands first in
        // the if().
        return QByteArray("if(#FACTURA.DIRECCION=\"\"|trim(#FACTURA.POBLACION)=\"\",") + ahora + ',' + guardado + ')';
    };
    seccion.Parrafo(lugar("#FACTURA.DIRECCION", "#FACTURA.CLIENTE.DIRECCION"), 400, 85, 340);
    seccion.Parrafo(lugar("#FACTURA.POBLACION", "#FACTURA.CLIENTE.CP+\" \"+#FACTURA.CLIENTE.POBLACION"), 400, 104, 340);
    seccion.Texto("fill(~ribera.zca@NIF_CLIENTE," + nif + ")", 400, 123, 340);
}

/// With no more decimals than it has: 3, 12,5. Who sells by weight or by the hour gives them to the quantity, and
/// others to the price, which has two at least.
static QByteArray Justo(const QByteArray& x, bool esPrecio = false)
{
    // Four decimals are written first, and the pattern then cuts zeros from the end. 3 becomes
    // 3,0000 and loses ",0000"; 12,5 becomes 12,5000 and loses "000"; 100,0000 keeps the zeros
    // before the comma, since the match has to reach the end. The price pattern takes two zeros at
    // most and no separator, so 12,5000 ends as 12,50 and 0,0125 stays whole.
    return "replacePattern(formatNumber(" + x + ",4),\"" + (esPrecio ? "0{1,2}$" : "[^0-9]?0{1,4}$") + "\",\"\")";
}

// The result is still a formula, so it can be put inside another one, as the discount and the
// price list do.
static QByteArray PorCiento(const QByteArray& x) { return Justo(x) + "+\" %\""; }

/// Up to four rates of tax, in the order in which the lines bring them, with what they add up to.
static constexpr int tiposDeIva = 4;
// Gives the report three variables for each rate: TIPO for the rate, HAY for whether it is in use
// and BASE for the sum of its amounts. The row of a rate in the totals of the invoice is drawn
// from them. HAY is needed because 0 is a rate too, and an unused TIPO is 0 as well.
static void SumaPorTipo(ZCMapObjeto* informe)
{
    // HAY2 says that there is a second rate, TIPO2 which one it is.
    QByteArray otros = "1";
    // Lines with 10, 21 and 10 go like this: the first sets TIPO1 to 10, the second differs from
    // it and sets TIPO2 to 21, and the third finds TIPO1 again and adds to BASE1.
    for (int i = 1; i <= tiposDeIva; ++i) {
        const QByteArray n = QByteArray::number(i);
        // A rate once taken is kept. TIPO comes before HAY because it tests the HAY left by
        // earlier lines: were that already 1 on the line that brings the rate, TIPO would keep its
        // old value instead of taking #IVA.
        Calcula(informe, "TIPO" + n, "if(HAY" + n + ",TIPO" + n + ",if(" + otros + ",#IVA,0))");
        Calcula(informe, "HAY" + n, "if(HAY" + n + "|(" + otros + "),1,0)");
        Suma(informe, "BASE" + n, "if(HAY" + n + "&#IVA=TIPO" + n + ",#IMPORTE,0)");
        // The condition grows with each turn. A line may open rate 3 when HAY1 and HAY2 are set
        // and its #IVA differs from TIPO1 and from TIPO2, so the rates fill up from the first
        // without gaps or repeats.
        otros += "&HAY" + n + "&#IVA!TIPO" + n;
    }
}

/// One invoice, from its lines, in the language of who prints it.
static ZCMapObjeto* Factura(ZCMapCaja* caja)
{
    // The report runs over LINEAS, so a plain field such as #CONCEPTO belongs to the line, and
    // whatever belongs to the invoice is reached through #FACTURA.
    ZCMapObjeto* informe = NuevoInforme(caja, "FACTURA", "Factura", "LINEAS");
    SetPathFicheroInforme(informe, Formula(RutaFactura("#FACTURA.").constData()));
    SumaPorTipo(informe);
    Membrete(informe, "if(#FACTURA.ESTADO=\"E\",~ribera.zcd@TEXTO_FACTURA+\" \"+#FACTURA.NUMERO,"
                      "~ribera.zcd@TEXTO_BORRADOR)");

    // The condition keeps dates and customer to the first page, while the letterhead and the
    // column titles around it have none.
    Seccion primera(informe, secCabeceraDePagina, 176, "sysPageCurrent=1");
    primera.Texto("~ribera.zcd@TEXTO_FECHA", 0, 66, 110);
    primera.Texto("formatDate(#FACTURA.FECHA,~ribera.zca@FECHA)", 112, 66, 120);
    primera.Texto("~ribera.zcd@TEXTO_VENCE", 0, 85, 110);
    primera.Texto("formatDate(#FACTURA.VENCIMIENTO,~ribera.zca@FECHA)", 112, 85, 120);
    Destinatario(primera);

    Seccion titulos(informe, secCabeceraDePagina, 24);
    titulos.Texto("~ribera.zcd@TEXTO_CONCEPTO", 0, 2, 350, Letra::Negrita);
    titulos.Numero("~ribera.zcd@TEXTO_CANTIDAD", 360, 2, 80, Letra::Negrita);
    titulos.Numero("~ribera.zcd@TEXTO_PRECIO", 446, 2, 74, Letra::Negrita);
    titulos.Numero("~ribera.zcd@TEXTO_DESCUENTO", 526, 2, 54, Letra::Negrita);
    titulos.Numero("~ribera.zcd@TEXTO_IVA", 586, 2, 54, Letra::Negrita);
    titulos.Numero("~ribera.zcd@TEXTO_IMPORTE", 646, 2, 94, Letra::Negrita);
    titulos.Raya(20);

    Seccion linea(informe, secDetalle, 18);
    linea.Parrafo("#CONCEPTO", 0, 0, 350);
    linea.Numero(Justo("#CANTIDAD"), 360, 0, 80);
    linea.Numero(Justo("#PRECIO", true), 446, 0, 74);
    // A discount of 0 leaves the column blank instead of printing "0 %".
    linea.Numero("if(#DESCUENTO!0," + PorCiento("#DESCUENTO") + ",\"\")", 526, 0, 54);
    linea.Numero(PorCiento("#IVA"), 586, 0, 54);
    linea.Numero("formatNumber(#IMPORTE,2)", 646, 0, 94);

    // The left half sets out the tax by rate, from the variables of SumaPorTipo. The right half
    // prints the totals stored in the invoice, which are not added up again here.
    Seccion totales(informe, secPieDeInforme, 126);
    totales.Raya(6);
    totales.Numero("~ribera.zcd@TEXTO_IVA", 0, 14, 60, Letra::Negrita);
    totales.Numero("~ribera.zcd@TEXTO_BASE", 70, 14, 130, Letra::Negrita);
    totales.Numero("~ribera.zcd@TEXTO_CUOTA", 210, 14, 110, Letra::Negrita);
    // The rows stand 18 apart below the titles at 14, so they lie at 32, 50, 68 and 86. The number
    // of turns has to match SumaPorTipo, as the formulas name its variables.
    for (int i = 1; i <= tiposDeIva; ++i) {
        const QByteArray n = QByteArray::number(i);
        const int y = 14 + 18 * i;
        // The three cells of a row share one condition, so a rate that no line has brought leaves
        // no row of zeros. The tax is rounded for the whole rate and not line by line: a base of
        // 10,55 at 21 gives 2,2155 and prints as 2,22.
        for (ZCMapObjeto* control :
             {totales.Numero(PorCiento("TIPO" + n), 0, y, 60),
              totales.Numero("formatNumber(BASE" + n + ",2)", 70, y, 130),
              totales.Numero("formatNumber(round(BASE" + n + "*TIPO" + n + "/100,2),2)", 210, y, 110)})
            SetVisibleControlInforme(control, Formula(QByteArray("HAY" + n).constData()));
    }
    totales.Texto("~ribera.zcd@TEXTO_BASE", 440, 14, 160);
    totales.Numero("formatNumber(#FACTURA.BASE,2)", 610, 14, 130);
    totales.Texto("~ribera.zcd@TEXTO_CUOTA", 440, 32, 160);
    totales.Numero("formatNumber(#FACTURA.CUOTA,2)", 610, 32, 130);
    totales.Raya(54, 1, 440, 300);
    totales.Texto("~ribera.zcd@TEXTO_TOTAL", 440, 60, 120, Letra::Titulo);
    totales.Numero("formatNumber(#FACTURA.TOTAL,2)+\" €\"", 560, 60, 180, Letra::Titulo);

    Seccion pago(informe, secPieDeInforme, 44);
    pago.Texto("~ribera.zcd@TEXTO_PAGO+\" \"+" + DeEntonces("#FACTURA.PAGO", "#FACTURA.FORMA_PAGO.NAME"), 0, 4, 740);
    pago.Texto("~ribera.zcd@TEXTO_CUENTA+\" \"+~ribera.zcd@CUENTA", 0, 22, 740);

    Seccion observaciones(informe, secPieDeInforme, 28);
    observaciones.Parrafo("#FACTURA.OBSERVACIONES", 0, 8, 740);
    NumeraPaginas(informe);
    return informe;
}

/// The greatest debts first, and those to whom the firm owes something last. All customers: who owes nothing now may do
/// so before the report is closed.
static ZCMapObjeto* QuienDebe(ZCMapCaja* caja)
{
    // Makes the list that the SALDOS action hands to the report of the same name. The order is
    // fixed here, as the report itself sets none.
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, "QUIEN_DEBE", "Los clientes, de más a menos saldo");
    SetTablaDestinoProceso(proceso, Ref(caja, moTabla, "CLIENTES"));
    SetTipoDestinoProceso(proceso, odLista);
    // Sorting puts the smallest balance first, hence the inversion: -20, 0, 150 becomes 150, 0,
    // -20. The last step passes the list to the output; without it the sorted list would stay
    // inside this process.
    PonPasos(proceso, {{ciCargarLista,
                        {"CLIENTES", "NAME"},
                        {{ciOrdenarLista, {"#SALDO"}, {}}, {ciInvertirLista, {}, {}}, {ciAddListaSalida, {}, {}}}}});
    return proceso;
}

static ZCMapObjeto* Saldos(ZCMapCaja* caja)
{
    ZCMapObjeto* informe = NuevoInforme(caja, "SALDOS", "Saldos de clientes", "CLIENTES");
    // The sum has no condition of its own. The customers left out of the detail have a balance of
    // 0, so it still agrees with the rows printed. A negative balance lowers it: 150 and -20 give
    // 130.
    Suma(informe, "SUMA", "#SALDO");
    Membrete(informe, "~ribera.zca@SALDOS");
    Seccion titulos(informe, secCabeceraDePagina, 24);
    titulos.Texto("~ribera.zca@CLIENTE", 0, 2, 300, Letra::Negrita);
    titulos.Texto("~ribera.zca@TELEFONO", 400, 2, 120, Letra::Negrita);
    titulos.Numero("~ribera.zca@SALDO", 600, 2, 140, Letra::Negrita);
    titulos.Raya(20);
    Seccion detalle(informe, secDetalle, 18, "#SALDO!0");
    detalle.Parrafo("#NAME", 0, 0, 390);
    detalle.Texto("#TELEFONO", 400, 0, 120);
    detalle.Numero("formatNumber(#SALDO,2)", 600, 0, 140);
    Seccion total(informe, secPieDeInforme, 40);
    total.Raya(4);
    total.Texto("fill(~ribera.zca@HOY,formatDate(today(),~ribera.zca@FECHA))", 0, 12, 300);
    total.Numero("formatNumber(SUMA,2)+\" €\"", 540, 10, 200, Letra::Titulo);
    NumeraPaginas(informe);
    return informe;
}

/// What goes with the goods: no prices, and a place to sign.
static ZCMapObjeto* Albaran(ZCMapCaja* caja)
{
    // Runs over LINEAS as the invoice does, so it is fed in the same way and can share
    // Destinatario, whose formulas start from #FACTURA.
    ZCMapObjeto* informe = NuevoInforme(caja, "ALBARAN", "Albarán", "LINEAS");
    Suma(informe, "BULTOS", "#CANTIDAD");
    Membrete(informe, "fill(~ribera.zca@ALBARAN,#FACTURA.ID)");
    // The same height and condition as in the invoice, since Destinatario places the address at
    // fixed coordinates within this section.
    Seccion primera(informe, secCabeceraDePagina, 176, "sysPageCurrent=1");
    primera.Texto("~ribera.zcd@TEXTO_FECHA", 0, 66, 110);
    primera.Texto("formatDate(#FACTURA.FECHA,~ribera.zca@FECHA)", 112, 66, 120);
    Destinatario(primera);
    Seccion titulos(informe, secCabeceraDePagina, 24);
    titulos.Texto("~ribera.zca@ARTICULO", 0, 2, 110, Letra::Negrita);
    titulos.Texto("~ribera.zcd@TEXTO_CONCEPTO", 120, 2, 400, Letra::Negrita);
    titulos.Numero("~ribera.zca@UNIDADES", 640, 2, 100, Letra::Negrita);
    titulos.Raya(20);
    Seccion linea(informe, secDetalle, 18);
    linea.Texto("#ARTICULO", 0, 0, 110);
    linea.Parrafo("#CONCEPTO", 120, 0, 500);
    linea.Numero(Justo("#CANTIDAD"), 640, 0, 100);
    Seccion pie(informe, secPieDeInforme, 130);
    pie.Raya(4);
    // The sum goes through Justo like the quantities above it, so that units sold by weight keep
    // their decimals: 2 and 1,5 give 3,5.
    pie.Numero(Justo("BULTOS"), 640, 10, 100, Letra::Negrita);
    pie.Parrafo("#FACTURA.OBSERVACIONES", 0, 40, 380);
    pie.Texto("~ribera.zca@RECIBIDO", 400, 40, 200);
    pie.Raya(120, 1, 400, 340);
    NumeraPaginas(informe);
    return informe;
}

/// One label of 74 by 52 mm for each article, for a printer of labels.
static ZCMapObjeto* Etiquetas(ZCMapCaja* caja)
{
    ZCMapObjeto* informe = NuevoInforme(caja, "ETIQUETAS", "Etiquetas de artículos", "ARTICULOS");
    // The page is the label itself: A8 on its side measures 74 by 52 mm. The sizes below are
    // fitted to that width and height less the margins.
    SetPaperSizeInforme(informe, psA8);
    SetOrientacionInforme(informe, oriHorizontal);
    SetMargenIzquierdoInforme(informe, 15);
    SetMargenDerechoInforme(informe, 15);
    SetMargenSuperiorInforme(informe, 12);
    SetMargenInferiorInforme(informe, 12);
    Seccion etiqueta(informe, secDetalle, 161); // with room for a second line of the name
    etiqueta.Parrafo("#NAME", 0, 0, 260, Letra::Negrita);
    etiqueta.Texto("#ID", 0, 18, 130, Letra::Pequena);
    // The price on the label includes tax: 10 at 21 % is 10*(1+21/100), printed as 12,10 €.
    etiqueta.Numero("formatNumber(#PRECIO*(1+#IMPUESTO.TIPO/100),2)+\" €\"", 110, 34, 150, Letra::Titulo);
    // An American code has one figure less, and is read as one that begins with 0.
    etiqueta.Codigo("if(length(#EAN)=12,\"0\",\"\")+#EAN", barEan13, {0, 70, 260, 83});
    // The condition always holds, so the page breaks at each article and no two share a label.
    SetSaltoDePaginaSeccionInforme(etiqueta.Objeto(), Formula("1"));
    return informe;
}

/// A list of articles, family by family.
static ZCMapObjeto* PorFamilias(ZCMapCaja* caja, const char* id, const char* nombre, const char* titulo)
{
    // Sets up what the price list and the stock list have in common: letterhead, grouping and the
    // heading of a family. The caller adds its own detail, and numbers the pages once its sections
    // are in place.
    ZCMapObjeto* informe = NuevoInforme(caja, id, nombre, "ARTICULOS");
    // The id FAMILIA is what sections and sums name to belong to this group; the formula #FAMILIA
    // is the field whose value tells one group from the next.
    SetCampoAgrupamientoInforme(Nuevo(informe, moAgrupamientoInforme, "FAMILIA", "Familia"), Formula("#FAMILIA"));
    Membrete(informe, titulo);
    Seccion familia(informe, secCabeceraDeAgrupamiento, 40, "", "FAMILIA");
    familia.Texto("#FAMILIA.NAME", 0, 8, 500, Letra::Titulo);
    familia.Raya(37);
    return informe;
}

static ZCMapObjeto* Tarifa(ZCMapCaja* caja)
{
    ZCMapObjeto* informe =
        PorFamilias(caja, "TARIFA", "Tarifa de precios", "fill(~ribera.zca@TARIFA,toText(year(today())))");
    Seccion articulo(informe, secDetalle, 78);
    articulo.Foto("#FOTO", {0, 4, 70, 70});
    articulo.Texto("#NAME", 86, 12, 460, Letra::Negrita);
    articulo.Texto("#ID", 86, 32, 460, Letra::Pequena);
    // The price here is without tax, unlike that of the label; the small line below it tells which
    // rate is to be added.
    articulo.Numero(Justo("#PRECIO", true) + "+\" €\"", 560, 12, 180);
    articulo.Numero("fill(~ribera.zca@MAS_IVA," + PorCiento("#IMPUESTO.TIPO") + ")", 560, 32, 180, Letra::Pequena);
    NumeraPaginas(informe);
    return informe;
}

static ZCMapObjeto* Inventario(ZCMapCaja* caja)
{
    ZCMapObjeto* informe = PorFamilias(caja, "INVENTARIO", "Existencias del almacén", "~ribera.zca@EXISTENCIAS");
    Suma(informe, "VALOR", "#EXISTENCIAS*#COSTE", "FAMILIA");
    Suma(informe, "TODO", "#EXISTENCIAS*#COSTE");
    Seccion titulos(informe, secCabeceraDePagina, 24);
    titulos.Texto("~ribera.zca@ARTICULO", 0, 2, 300, Letra::Negrita);
    titulos.Numero("~ribera.zca@MINIMO", 420, 2, 80, Letra::Negrita);
    titulos.Numero("~ribera.zca@HAY", 510, 2, 80, Letra::Negrita);
    titulos.Numero("~ribera.zca@VALOR", 610, 2, 130, Letra::Negrita);
    titulos.Raya(20);
    Seccion articulo(informe, secDetalle, 18);
    articulo.Texto("#ID", 0, 0, 90);
    articulo.Parrafo("#NAME", 96, 0, 320);
    articulo.Numero("formatNumber(#MINIMO,0)", 420, 0, 80);
    articulo.Numero(Justo("#EXISTENCIAS"), 510, 0, 80);
    articulo.Numero("formatNumber(#EXISTENCIAS*#COSTE,2)", 610, 0, 130);
    Seccion familia(informe, secPieDeAgrupamiento, 26, "", "FAMILIA");
    familia.Raya(2, 1, 610, 130);
    familia.Numero("formatNumber(VALOR,2)", 610, 6, 130, Letra::Negrita);
    Seccion total(informe, secPieDeInforme, 40);
    total.Numero("formatNumber(TODO,2)+\" €\"", 540, 8, 200, Letra::Titulo);
    NumeraPaginas(informe);
    return informe;
}

/// What the bank is to collect: a text for its own program, made from a template, which is the same in each language.
/// Each receipt goes there once, but for invoices that others take back whole. Made again on the same day it has the
/// same ones.
static ZCMapObjeto* Remesa(ZCMapCaja* caja)
{
    // Works on the list of invoices it is given, which the REMESA action brings with
    // TODAS_LAS_FACTURAS, and narrows it down itself.
    ZCMapObjeto* remesa = Nuevo(caja, moProceso, "REMESA", "Remesa de recibos", Busca(caja, moTabla, "FACTURAS"));
    SetTipoOrigenProceso(remesa, odLista);
    PonVariable(remesa, "SUMA", tvNumerico, 2);
    PonVariable(remesa, "VAN", tvBooleano);
    // Writes today's date into each invoice as its receipt and adds up what is pending. It has to
    // run before the file is written, because the footer prints SUMA.
    const Paso marca{
        ciRecorrerListaLecturaEscritura,
        {},
        {{ciModificarCampo, {"RECIBO", "today()"}, {}}, {ciSetVariableLocal, {"SUMA", "SUMA+#PENDIENTE"}, {}}}};
    // The template gives a header, a row for each invoice and a footer with the count and the sum.
    // The literals are raw so that \n and \" reach the formula as escapes and are not resolved by
    // C++. The values named with @ come from the last argument, which fills %1 to %4 in order. The
    // replace() turns a decimal point into a comma, so 1234.50 is written 1234,50.
    const Paso escribe{
        ciInformeExternoExportarAFicheroTexto,
        {"0", "\"<report title='Remesa'><data id='f' model='ribera.zcd@FACTURAS|'/></report>\"", "0",
         R"f("%header\nREMESA;{{@CUENTA}};{{@DIA}}\n%detail\n)f"
         R"f(RECIBO;{{#NUMERO}};{{#CLIENTE.NIF}};{{#CLIENTE.NAME}};{{formatDate(#VENCIMIENTO)}};)f"
         R"f({{replace(formatNumber(#PENDIENTE,2,0),\".\",\",\")}}\n%footer\nFIN;{{@RECIBOS}};{{@SUMA}}\n")f",
         "RUTA",
         "fill(\"CUENTA:%1|DIA:%2|RECIBOS:%3|SUMA:%4\",~ribera.zcd@CUENTA,formatDate(today()),toText(sysListSize),"
         "replace(formatNumber(SUMA,2,0),\".\",\",\"))"},
        {}};
    // Nothing is marked or written unless the user agrees and some invoice remains. ANULADAS first
    // gathers, for each issued invoice that takes another back, the other's number and the amount
    // with its sign turned. Taking back 121 in full adds the number, "121,00" and ";", which is
    // just what the filter builds from the NUMERO and TOTAL of the first invoice, so that one
    // drops out; taking back 21 of it gives another text, and it stays. RECIBO=today() lets in
    // what an earlier run of the same day marked, and the file name holds the date, so that run's
    // name is used again.
    PonPasos(remesa,
             {{ciPregunta, {"~ribera.zca@HACER_REMESA", "VAN"}, {}},
              {ciIf,
               {"VAN"},
               {{ciCargarLista,
                 {"FACTURAS", "ANULA"},
                 {{ciFiltrarLista, {"#ESTADO=\"E\""}, {}},
                  {ciRecorrerListaSoloLectura,
                   {},
                   {{ciSetVariableLocal, {"ANULADAS", "ANULADAS+#ANULA+formatNumber(-#TOTAL,2)+\";\""}, {}}}}}},
                {ciFiltrarLista,
                 {"#PENDIENTE>0&left(#FORMA_PAGO,1)=\"R\"&(#RECIBO:isEmpty()|#RECIBO=today())&"
                  "not(contains(ANULADAS,#NUMERO+formatNumber(#TOTAL,2)+\";\"))"},
                 {}},
                {ciIf, {"sysListSize=0"}, {{ciMensaje, {"~ribera.zca@SIN_RECIBOS", "0"}, {}}}},
                {ciElse,
                 {},
                 {marca,
                  {ciSetVariableLocal,
                   {"RUTA",
                    "joinPath(systemPath(\"documentos\"),~ribera.zca@REMESA+\" \"+formatDate(today(),\"yyyy-MM-dd\")+"
                    "\".txt\")"},
                   {}},
                  {ciCrearDirectorio, {"systemPath(\"documentos\")", "1"}, {}},
                  escribe,
                  {ciMensaje, {"~ribera.zca@REMESA_EN+RUTA", "0"}, {}}}}}}});
    return remesa;
}

/// A process on the record of a form, which stores first what has been typed there.
static void DeLaFactura(ZCMapCaja* caja, const char* id, const char* nombre, const std::vector<Paso>& pasos)
{
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, nombre, Busca(caja, moTabla, "FACTURAS"));
    SetTipoOrigenProceso(proceso, odFicha);
    // The saving step goes before those of the caller, so that they read the record as it now
    // stands on the form and not as it was last stored.
    std::vector<Paso> todos{{ciInterfazDoAltaModificacion, {}, {}}};
    todos.insert(todos.end(), pasos.begin(), pasos.end());
    PonPasos(proceso, todos);
}

/// What customers get, with the processes that print it from their forms.
void AplicacionImpresos(ZCMapCaja* caja)
{
    PonLetras(caja);
    // GetIDCompuesto writes into this string, which serves for both reports. The id of the invoice
    // is therefore copied to its own variable before the string is used again, and that copy has
    // to live while the steps take its constData().
    QString informe;
    Total(Factura(caja)).GetIDCompuesto(informe);
    const QByteArray factura = informe.toLatin1();
    Nuevo(caja, moImpresoraLogica, "FACTURAS", "Impresora de las facturas");
    // The report is created under a handle, given the lines of the invoice and then launched. The
    // name "factura" has to be the same in the three steps.
    DeLaFactura(caja, "VER_FACTURA", "Ver una factura antes de imprimirla",
                {{ciCrearManejadorObjeto, {"factura", factura.constData()}, {}},
                 {ciCargarHistorico, {"LINEAS_ID"}, {{ciAddListaObjeto, {"factura"}, {}}}},
                 {ciDispararObjeto, {"factura", "0"}, {}}});
    // The report goes by name to the logical printer FACTURAS, so the action IMPRESORAS can decide
    // where that is.
    DeLaFactura(caja, "IMPRIMIR_FACTURA", "Imprimir una factura",
                {{ciCargarHistorico, {"LINEAS_ID"}, {{ciImprimirInforme, {"FACTURA", "FACTURAS"}, {}}}}});
    Total(Albaran(caja)).GetIDCompuesto(informe);
    const QByteArray albaran = informe.toLatin1();
    DeLaFactura(caja, "VER_ALBARAN", "Albarán de una factura",
                {{ciCrearManejadorObjeto, {"albaran", albaran.constData()}, {}},
                 {ciCargarHistorico, {"LINEAS_ID"}, {{ciAddListaObjeto, {"albaran"}, {}}}},
                 {ciDispararObjeto, {"albaran", "0"}, {}}});
    // Here the record is the invoice, not one of its lines, hence the bare "#".
    const QByteArray ruta = RutaFactura("#");
    // COMO is set when an issued invoice that takes none back has kept a name or tax number other
    // than the customer's present one, for instance after he has changed his name. The message
    // then says that the PDF shows him as he was when it was issued; otherwise it gives just the
    // path.
    DeLaFactura(caja, "FACTURA_EN_PDF", "Guardar una factura en un PDF",
                {{ciSetVariableLocal, {"RUTA", ruta.constData()}, {}},
                 // Who asks for it once more may have had a wrong one. What takes an invoice back has the same as that.
                 {ciIf,
                  {"#ESTADO=\"E\"&#ANULA=\"\"&(#NOMBRE!\"\"&#NOMBRE!#CLIENTE.NAME|#NIF!\"\"&#NIF!#CLIENTE.NIF)"},
                  {{ciSetVariableLocal, {"COMO", "~ribera.zca@COMO_SE_EMITIO"}, {}}}},
                 {ciCrearDirectorio, {"systemPath(\"documentos\")", "1"}, {}},
                 // Without lines there is no invoice.
                 {ciCargarHistorico,
                  {"LINEAS_ID"},
                  {{ciIf,
                    {"sysListSize>0"},
                    {{ciExportarInformeAFichero, {"FACTURA", "RUTA"}, {}},
                     {ciMensaje, {"~ribera.zcd@FACTURA_EN+RUTA+COMO", "0"}, {}}}}}}});
}

void AplicacionInformes(ZCMapCaja* caja)
{
    // One after the other, so that each has its own page numbers.
    const char* const deHoy = "Imprimir las facturas de hoy";
    ZCMapObjeto* todas = Nuevo(caja, moProceso, "IMPRIMIR_FACTURAS", deHoy);
    // There is no ciElse after the message, and none is needed: with an empty list the loop has
    // nothing to run over.
    PonPasos(todas, {{ciCargarLista,
                      {"FACTURAS", "FECHA", "today()"},
                      {{ciFiltrarLista, {"#ESTADO=\"E\""}, {}},
                       {ciIf, {"sysListSize=0"}, {{ciMensaje, {"~ribera.zca@NADA_QUE_IMPRIMIR", "0"}, {}}}},
                       {ciRecorrerListaSoloLectura,
                        {},
                        {{ciCargarHistorico, {"LINEAS_ID"}, {{ciImprimirInforme, {"FACTURA", "FACTURAS"}, {}}}}}}}}});
    Accion(caja, "IMPRIMIR_FACTURAS", deHoy, "INFORME", {Total(todas)});
    // The objects of an action run in order: the process passes its sorted list on to the report.
    Accion(caja, "SALDOS", "Saldos de clientes", "INFORME", {Total(QuienDebe(caja)), Total(Saldos(caja))},
           "Lo que debe cada cliente");
    Accion(caja, "REMESA", "Remesa de recibos", "COBRO",
           {Total(caja, moProceso, "TODAS_LAS_FACTURAS"), Total(Remesa(caja))},
           "Lo que ha de cobrar el banco, en un fichero para él: las facturas cuya forma de pago tiene un código que "
           "empieza por R, cada una una vez");
    // One process serves the three article actions below, which differ only in the report that
    // receives its list.
    const ZCIdentificadorTotal articulos = Total(caja, moProceso, "TODOS_LOS_ARTICULOS");
    Accion(caja, "TARIFA", "Tarifa de precios", "INFORME", {articulos, Total(Tarifa(caja))});
    Accion(caja, "INVENTARIO", "Existencias", "INFORME", {articulos, Total(Inventario(caja))});
    Accion(caja, "ETIQUETAS", "Etiquetas", "INFORME", {articulos, Total(Etiquetas(caja))});
    SetComandoAction(Accion(caja, "IMPRESORAS", "Impresoras", "INFORME", {}, "Dónde se imprime cada cosa"),
                     accImpresorasLogicas);
}
