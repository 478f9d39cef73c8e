#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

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
    ZCMapObjeto* columna = Nuevo(rejilla, moTitanCol, QByteArray(formula + 1).replace('.', '_').constData(), titulo);
    SetContenidoCuerpoTitanCol(columna, Formula(formula));
    SetAnchoTitanCol(columna, ancho);
    if (banda)
        SetParentBandTitanCol(columna, banda->GetIdentificador());
    if (suma != sumNinguno) {
        SetAlineamientoTextoHorizontalTitanCol(columna, ahDerecha);
        SetFooterSummaryTitanCol(columna, suma);
        SetGroupSummaryTitanCol(columna, suma);
    }
    return columna;
}

void AplicacionVentas(ZCMapCaja* caja)
{
    ZCMapObjeto* ventas = Nuevo(caja, moTitanGrid, "VENTAS", "Ventas", Busca(caja, moTabla, "LINEAS"));
    SetFooterSummaryVisibleTitanGrid(ventas, true);
    SetGroupSummaryVisibleTitanGrid(ventas, true);
    SetGroupRowStyleTitanGrid(ventas, grpOffice11);
    SetTipoDeMenupopupTitanGrid(ventas, mpPorDefectoExtendido);
    SetAutoWidthTitanGrid(ventas, false);
    const ZCMapObjeto* factura = Banda(ventas, "FACTURA", "Factura");
    const ZCMapObjeto* venta = Banda(ventas, "VENTA", "Venta");
    SetFixedKindTitanCol(Columna(ventas, "#ARTICULO.NAME", "Artículo", 230, nullptr), fijIzquierda);
    SetGroupIndexTitanCol(Columna(ventas, "#ARTICULO.FAMILIA.NAME", "Familia", 120, nullptr), 0);
    Columna(ventas, "#FACTURA.NUMERO", "Número", 110, factura);
    Columna(ventas, "#FACTURA.FECHA", "Fecha", 110, factura);
    Columna(ventas, "#FACTURA.CLIENTE.NAME", "Cliente", 220, factura);
    Columna(ventas, "#CANTIDAD", "Cantidad", 100, venta, sumSuma);
    SetAlineamientoTextoHorizontalTitanCol(Columna(ventas, "#PRECIO", "Precio", 90, venta), ahDerecha);
    Columna(ventas, "#IMPORTE", "Importe", 140, venta, sumSuma);

    const ZCMapObjeto* todas = Todos(caja, "TODAS_LAS_LINEAS", "Todas las líneas vendidas", "LINEAS", "ARTICULO");
    Accion(caja, "VENTAS", "Ventas", "INFORME", {Total(todas), Total(ventas)},
           "Todo lo vendido, para agrupar, filtrar y sumar");
}
