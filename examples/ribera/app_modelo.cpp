/*
 * Builds the diagram MODELO in the box it is given: a title and a line of help at the top, then
 * one item for each table, with its place, its colour and the grid to open. Tables and grids are
 * found by identifier, so one that gets another name elsewhere has to get it here too.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"

// The diagram of all tables. In the client people travel through it, from the records at hand to those that belong to
// them: what each table names is the grid in which its records are shown.

static QFont FuenteEsquema(int puntos)
{
    QFont fuente(QStringLiteral("Noto Sans"));
    fuente.setPointSize(puntos);
    return fuente;
}

static ZCMapObjeto* Texto(ZCMapObjeto* esquema, const char* id, const QPointF& lugar, int puntos,
                          const ZCStringsMapIdiomas& texto)
{
    ZCMapObjeto* item = esquema->NewObjeto(moEsquemaItem);
    item->SetIdentificador(Id(id), false);
    item->SetNombres(texto);
    SetTipoEsquemaItem(item, esqTexto);
    SetPointEsquemaItem(item, lugar);
    // The number of items goes into the z, so that texts made one after another differ. All stay
    // far below the tables, which start at 100000001.
    SetZEsquemaItem(item, 1000000 + esquema->GetNumeroObjetos(moEsquemaItem));
    SetFuenteEsquemaItem(item, FuenteEsquema(puntos));
    SetColorFuenteEsquemaItem(item, QColor(96, 72, 48));
    return item;
}

void AplicacionModelo(ZCMapCaja* caja)
{
    ZCMapObjeto* esquema = Nuevo(caja, moEsquema, "MODELO", "Modelo de datos");
    esquema->SetNombres(Textos("Modelo de datos", "Data model"));
    // The lowest tables start at 670 and the rightmost one at 850: whatever goes further out needs
    // a larger diagram.
    SetSizeEsquema(esquema, {980, 720});
    Texto(esquema, "TITULO", {24, 12}, 16,
          Textos("La Ribera: quién se refiere a quién", "La Ribera: who refers to whom"));
    Texto(esquema, "AYUDA", {24, 44}, 9,
          Textos("Un doble clic en una tabla lleva a sus registros, desde los de la lista.",
                 "A double click on a table leads to its records, from those of the list."));

    // One colour for each group, and each group fills whole rows: personas the one at 140, ventas
    // those at 280 and 420, genero the two below.
    const QColor personas(255, 244, 214), ventas(226, 239, 255), genero(228, 244, 222);
    const struct
    {
        const char* tabla;
        QPointF lugar;
        QColor fondo;
        const char* rejilla = nullptr; ///< if it is not called like the table
    } tablas[] = {{"REPARTOS", {130, 140}, personas},    {"CLIENTES", {410, 140}, personas},
                  {"FORMAS_PAGO", {760, 140}, personas}, {"PEDIDOS", {230, 280}, ventas},
                  {"FACTURAS", {590, 280}, ventas},      {"COBROS", {850, 280}, ventas},
                  {"LINEAS_PEDIDO", {230, 420}, ventas}, {"LINEAS", {590, 420}, ventas, "LINEAS_VENDIDAS"},
                  {"AVISOS", {130, 560}, genero},        {"ARTICULOS", {410, 560}, genero},
                  {"IMPUESTOS", {760, 560}, genero},     {"MOVIMIENTOS", {230, 670}, genero},
                  {"FAMILIAS", {590, 670}, genero}};
    int z = 100000000;
    for (const auto& una : tablas) {
        ZCMapObjeto* item = esquema->NewObjeto(moEsquemaItem);
        item->SetIdentificador(Id(una.tabla), false);
        SetTipoEsquemaItem(item, esqTabla);
        SetTablaEsquemaItem(item, Ref(caja, moTabla, una.tabla));
        // REPARTOS has no fourth value, so rejilla stays null and the grid REPARTOS is taken.
        // LINEAS leads to LINEAS_VENDIDAS instead.
        SetIDObjetoPVCEsquemaItem(item, Total(caja, moRejilla, una.rejilla ? una.rejilla : una.tabla));
        SetPointEsquemaItem(item, una.lugar);
        SetZEsquemaItem(item, ++z);
        SetFuenteEsquemaItem(item, FuenteEsquema(9));
        SetColorFondoEsquemaItem(item, una.fondo);
        SetColorLineaEsquemaItem(item, QColor(128, 104, 80));
    }
}
