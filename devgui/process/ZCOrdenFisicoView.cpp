/*
 * Moves and deletes the selected rows of a list of sub-objects through its model, and tells
 * listeners when the selection changes. PermiteDesplazar says whether a move fits;
 * DesplazaSubobjetosSelect does not ask it again.
 */
#include "devgui/process/ZCOrdenFisicoView.h"

#include "devgui/process/ZCOrdenFisicoModel.h"

#include <algorithm>

ZCOrdenFisicoView::ZCOrdenFisicoView(QWidget* parent) : ZCTreeView(parent) { setFrameShape(QFrame::NoFrame); }

ZCOrdenFisicoModel* ZCOrdenFisicoView::GetModel() const { return qobject_cast<ZCOrdenFisicoModel*>(model()); }

void ZCOrdenFisicoView::selectionChanged(const QItemSelection& nuevas, const QItemSelection& viejas)
{
    ZCTreeView::selectionChanged(nuevas, viejas);
    emit selectionHasChanged();
}

bool ZCOrdenFisicoView::PermiteDesplazar(int direccion) const
{
    if (!GetModel() || !GetModel()->GetSublista() || (direccion != direccionArriba && direccion != direccionAbajo))
        return false;
    const QModelIndexList filas = selectionModel()->selectedRows();
    // The row that cannot go further: 0 upwards, the last one downwards. Of five rows with 2 and 4
    // selected, none goes down, since row 4 is at the edge.
    const int borde = direccion == direccionArriba ? 0 : GetModel()->rowCount() - 1;
    return !filas.isEmpty() &&
           std::none_of(filas.begin(), filas.end(), [borde](const QModelIndex& i) { return i.row() == borde; });
}

void ZCOrdenFisicoView::DesplazaSubobjetosSelect(int desplazamiento)
{
    if (!GetModel())
        return;
    const QModelIndex actual = currentIndex();
    // Read before the move, which changes the rows under the index.
    const int fila = actual.row(), columna = actual.column();
    QItemSelection movidas;
    GetModel()->DesplazaSubobjetosEnLista(selectionModel()->selectedRows(), desplazamiento, movidas);
    if (movidas.isEmpty())
        return;
    // NoUpdate leaves the selection alone here; the next line replaces it as a whole.
    selectionModel()->setCurrentIndex(model()->index(fila + desplazamiento, columna), QItemSelectionModel::NoUpdate);
    selectionModel()->select(movidas, QItemSelectionModel::ClearAndSelect);
}

bool ZCOrdenFisicoView::BorraSubobjetosSelect()
{
    return GetModel() && GetModel()->DeleteSubobjetosEnLista(selectionModel()->selectedRows());
}

#include "moc_ZCOrdenFisicoView.cpp"
