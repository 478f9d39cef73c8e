/*
 * Builds the page for the data grid, filled with made-up sales. VentasDelAno creates a model of 90
 * rows, and PaginaRejilla attaches it to a banded view grouped by family with sums per group and
 * in the footer. The page addresses columns by position, so their order in the model must match
 * the numbers used there.
 */
#include "examples/widgets/Paginas.h"

#include "basegui/grid/Grid.h"

#include <QDate>
#include <QStandardItemModel>
#include <QVBoxLayout>

using namespace Qtitan;

/// Half a year of sales.
static QStandardItemModel* VentasDelAno(QObject* padre)
{
    struct Articulo
    {
        const char* familia;
        const char* nombre;
        double precio;
    };
    static const Articulo articulos[] = {
        {"Café en grano", "Colombia Huila", 18.5},  {"Café en grano", "Etiopía Sidamo", 21.9},
        {"Café molido", "Mezcla de la casa", 11.2}, {"Infusiones", "Té verde", 6.4},
        {"Infusiones", "Manzanilla", 3.8},          {"Cafeteras", "Italiana para seis", 27}};
    auto* modelo = new QStandardItemModel(0, 6, padre);
    modelo->setHorizontalHeaderLabels({QStringLiteral("Artículo"), QStringLiteral("Familia"), QStringLiteral("Fecha"),
                                       QStringLiteral("Cantidad"), QStringLiteral("Importe"),
                                       QStringLiteral("Pagada")});
    for (int i = 0; i < 90; ++i) {
        // Since 7 leaves 1 when divided by 6, this goes through the six articles in turn.
        const Articulo& articulo = articulos[i * 7 % 6];
        // Quantities run from 1 to 9: row 1 gives 6, which at 21.9 makes an amount of 131.4.
        const int cantidad = 1 + i * 5 % 9;
        const QVariant valores[] = {QString::fromUtf8(articulo.nombre), QString::fromUtf8(articulo.familia),
                                    QDate(2026, 1, 5).addDays(2 * i),   cantidad,
                                    cantidad * articulo.precio,         i % 4 != 0};
        QList<QStandardItem*> fila;
        for (const QVariant& valor : valores) {
            fila << new QStandardItem;
            // Stored as a QVariant and not as text, so that dates, numbers and the paid flag keep
            // their types for sorting and summing.
            fila.last()->setData(valor, Qt::DisplayRole);
        }
        modelo->appendRow(fila);
    }
    return modelo;
}

QWidget* PaginaRejilla()
{
    auto* pagina = new QWidget;
    auto* columna = new QVBoxLayout(pagina);
    columna->setContentsMargins(24, 20, 24, 20);
    columna->addWidget(Titulo(QStringLiteral("Rejilla avanzada")));
    columna->addWidget(Leyenda(QStringLiteral("Se ordena pulsando en los títulos, y agrupa por los que se arrastran "
                                              "a la caja de arriba")));
    auto* rejilla = new Grid;
    columna->addWidget(rejilla, 1);
    rejilla->setViewType(BandedTableView);
    // The cast depends on the view type set just above; with another kind of view it would give
    // null.
    auto* vista = qobject_cast<GridBandedTableView*>(rejilla->rootView());
    const int venta = vista->addBand(QStringLiteral("Venta"))->index();
    // The grid is the parent of the model and so deletes it.
    vista->setModel(VentasDelAno(rejilla), {});
    vista->options()->setGroupsHeader(true);
    vista->options()->setFooterSummaryVisible(true);
    vista->options()->setGroupSummaryPlace(SummaryBelowGroup);
    vista->getColumn(0)->setWidth(200);
    vista->getColumn(0)->setFixedKind(FixedLeft);
    // Column 1 is the family, which becomes the first grouping level.
    vista->getColumn(1)->setGroupIndex(0);
    for (int i : {2, 3, 4, 5})
        vista->getColumn(i)->setBandIndex(venta);
    // Quantity and amount are the columns that get a sum.
    for (int i : {3, 4}) {
        vista->getColumn(i)->setTextAlignment(Qt::AlignRight | Qt::AlignVCenter);
        vista->getColumn(i)->setFooterSummary(SummarySum);
        vista->getColumn(i)->setDefaultGroupSummary(SummarySum);
    }
    return pagina;
}
