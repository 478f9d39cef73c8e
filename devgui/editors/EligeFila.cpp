/*
 * Moves a view to a row through its selection model.
 */
#include "devgui/editors/EligeFila.h"

#include <QAbstractItemView>

void EligeFila(QAbstractItemView* vista, const QModelIndex& fila)
{
    // Without Rows only one cell would be selected.
    vista->selectionModel()->setCurrentIndex(fila, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    vista->scrollTo(fila);
}
