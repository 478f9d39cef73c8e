/*
 * Builds what people see of the sales: a grid over LINEAS that groups and adds up, and a report
 * whose XML file they can change. AplicacionVentas makes the grid with its bands and columns, then
 * a list of the lines sold, then three actions that start from that list and hand it to the grid
 * or to a process. ConInformeDeVentas makes both processes: they write the default report when its
 * file is missing, and then take the one step in which they differ. The table LINEAS has to exist
 * before.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/Proceso.h"
#include "core/kinds/TitanBand.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"

// What has been sold: all lines of all invoices, which people group, filter and add up as they like.

static ZCMapObjeto* Banda(ZCMapObjeto* rejilla, const char* id, const char* titulo)
{
    ZCMapObjeto* banda = Nuevo(rejilla, moTitanBand, id, titulo);
    SetAlineamientoTextoHorizontalTitanBand(banda, ahCentrado);
    return banda;
}

static ZCMapObjeto* Columna(ZCMapObjeto* rejilla, const char* formula, const char* titulo, int ancho,
                            const ZCMapObjeto* banda, EMISummaryTypeTitalCol suma = sumNinguno)
{
    // The id comes from the formula, without its first character and with underscores for dots:
    // #ARTICULO.FAMILIA.NAME gives ARTICULO_FAMILIA_NAME. So a formula here is a plain path that
    // begins with #, is never empty, and appears once in a grid.
    ZCMapObjeto* columna = Nuevo(rejilla, moTitanCol, QByteArray(formula + 1).replace('.', '_').constData(), titulo);
    SetContenidoCuerpoTitanCol(columna, Formula(formula));
    SetAnchoTitanCol(columna, ancho);
    if (banda)
        SetParentBandTitanCol(columna, banda->GetIdentificador());
    // A column that adds up shows its sum at the foot of the grid and of each group, and is
    // aligned to the right as numbers are.
    if (suma != sumNinguno) {
        SetAlineamientoTextoHorizontalTitanCol(columna, ahDerecha);
        SetFooterSummaryTitanCol(columna, suma);
        SetGroupSummaryTitanCol(columna, suma);
    }
    return columna;
}

/// A report that the company draws for itself. It begins with what most ask for.
static const char* const informeDeVentas[] = {
    "<report version='1' title='\"+~ribera.zca@VENTAS_ARTICULO+\"' size='A4' points='9'>",
    "  <data id='lineas' model='ribera.zcd@LINEAS|'/>",
    "  <total name='UNIDADES' of='#CANTIDAD' group='articulo' decimals='0'/>",
    "  <total name='SUMA' of='#IMPORTE' group='articulo' decimals='2'/>",
    "  <pageHeader height='16'>",
    "    <text w='120' h='8' points='16' bold='yes'>\"+~ribera.zca@VENTAS_ARTICULO+\"</text>",
    "    <text x='120' w='60' h='5' align='right'>{{@date}}</text>",
    "    <shape y='11' w='180' h='0.5'/>",
    "  </pageHeader>",
    "  <group id='articulo' by='#ARTICULO'>",
    "    <footer height='6'>",
    "      <text w='110' h='5'>{{#ARTICULO.NAME}}</text>",
    "      <text x='115' w='25' h='5' align='right'>{{@UNIDADES}}</text>",
    "      <text x='145' w='35' h='5' align='right'>{{@SUMA}} €</text>",
    "    </footer>",
    "  </group>",
    "  <pageFooter height='8'><text w='180' h='5' align='right'>\"+~ribera.zca@HOJA+\"</text></pageFooter>",
    "</report>"};

/// A process on that report, which is written when there is none yet.
static ZCIdentificadorTotal ConInformeDeVentas(ZCMapCaja* caja, const char* id, const char* nombre, const Paso& paso)
{
    // The steps get pointers from constData, so the quoted lines live in a vector of this
    // function. Temporaries would be gone before PonPasos reads them.
    std::vector<Paso> lineas;
    std::vector<QByteArray> textos;
    // Each line becomes a text formula between double quotes, which is why the XML has single
    // quotes around its attributes. Where a line has \"+~ribera.zca@HOJA+\" the text closes, the
    // constant is added, and the text opens again. The file thus keeps the words as they were on
    // the day it was written.
    for (const char* linea : informeDeVentas)
        textos.push_back(QByteArray("\"") + linea + '"');
    for (const QByteArray& texto : textos)
        lineas.push_back({ciFicheroGrabarLinea, {"informe", texto.constData()}, {}});
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, nombre, Busca(caja, moTabla, "LINEAS"));
    SetTipoOrigenProceso(proceso, odLista);
    PonVariable(proceso, "OK", tvBooleano);
    // RUTA is set first, as all later steps use it. Its file name is a translated text, so Spanish
    // and English users have a file each. The folder is made before the file is opened in it. The
    // step in paso stands outside the ciIf, so it also runs when the file was there already.
    PonPasos(proceso, {{ciSetVariableLocal,
                        {"RUTA", "joinPath(systemPath(\"documentos\"),~ribera.zca@VENTAS_ARTICULO+\".xml\")"},
                        {}},
                       {ciIf,
                        {"not(existsFile(RUTA))"},
                        {{ciCrearDirectorio, {"fileFolder(RUTA)", "1"}, {}},
                         {ciFicheroAbrir, {"informe", "RUTA", "2", "OK", "UTF-8"}, lineas},
                         // The next time would take the half that found room on the disk.
                         {ciIf, {"not(OK)"}, {{ciEliminarFichero, {"RUTA", "OK"}, {}}}}}},
                       paso});
    return Total(proceso);
}

void AplicacionVentas(ZCMapCaja* caja)
{
    ZCMapObjeto* ventas = Nuevo(caja, moTitanGrid, "VENTAS", "Ventas", Busca(caja, moTabla, "LINEAS"));
    SetFooterSummaryVisibleTitanGrid(ventas, true);
    SetGroupSummaryVisibleTitanGrid(ventas, true);
    SetGroupRowStyleTitanGrid(ventas, grpOffice11);
    SetTipoDeMenupopupTitanGrid(ventas, mpPorDefectoExtendido);
    SetAutoWidthTitanGrid(ventas, true);
    // Bands come before the columns, which take their identifiers.
    const ZCMapObjeto* factura = Banda(ventas, "FACTURA", "Factura");
    const ZCMapObjeto* venta = Banda(ventas, "VENTA", "Venta");
    SetFixedKindTitanCol(Columna(ventas, "#ARTICULO.NAME", "Artículo", 230, nullptr), fijIzquierda);
    // Lines are grouped by family from the start, 0 being the first level.
    SetGroupIndexTitanCol(Columna(ventas, "#ARTICULO.FAMILIA.NAME", "Familia", 120, nullptr), 0);
    Columna(ventas, "#FACTURA.NUMERO", "Número", 110, factura);
    Columna(ventas, "#FACTURA.FECHA", "Fecha", 110, factura);
    Columna(ventas, "#FACTURA.CLIENTE.NAME", "Cliente", 220, factura);
    Columna(ventas, "#CANTIDAD", "Cantidad", 100, venta, sumSuma);
    // Prices are not added up, since their sum says nothing, so Columna does not align them and it
    // is done here.
    SetAlineamientoTextoHorizontalTitanCol(Columna(ventas, "#PRECIO", "Precio", 90, venta), ahDerecha);
    Columna(ventas, "#IMPORTE", "Importe", 140, venta, sumSuma);

    const ZCMapObjeto* todas = Todos(caja, "TODAS_LAS_LINEAS", "Todas las líneas vendidas", "LINEAS", "VENDIDAS");
    Accion(caja, "VENTAS", "Ventas", "INFORME", {Total(todas), Total(ventas)},
           "Todo lo vendido, para agrupar, filtrar y sumar");
    Accion(caja, "VENTAS_ARTICULO", "Ventas por artículo", "INFORME",
           {Total(todas), ConInformeDeVentas(caja, "VER_VENTAS_ARTICULO", "Ver las ventas por artículo",
                                             {ciInformeExternoPrevisualizar, {"1", "RUTA"}, {}})},
           "Como lo ha dibujado la empresa");
    // Opens the same RUTA that VER_VENTAS_ARTICULO shows, so what is changed here appears in the
    // next preview. Whichever of the two runs first writes the default report.
    Accion(caja, "DIBUJAR_VENTAS", "Cambiar las ventas por artículo", "INFORME",
           {Total(todas), ConInformeDeVentas(caja, "DIBUJAR_VENTAS", "Cambiar el informe de ventas por artículo",
                                             {ciInformeExternoEditar, {"RUTA"}, {}})},
           "Qué sale en el informe, dónde y con qué letra");
}
