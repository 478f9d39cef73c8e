/*
 * Leads Tab and Shift+Tab through the editable cells and opens subtrees with the asterisk key up
 * to a limit. Other moves and keys are left to the base class.
 */
#include "basegui/models/ZCTreeView.h"

#include <QHeaderView>
#include <QKeyEvent>

/// Qt would open the same column of the next row, and what is typed then takes the place of what stands there.
QModelIndex ZCTreeView::moveCursor(CursorAction accion, Qt::KeyboardModifiers teclas)
{
    const int paso = accion == MoveNext ? 1 : accion == MovePrevious ? -1 : 0;
    const QModelIndex otraFila = QTreeView::moveCursor(accion, teclas);
    if (paso == 0)
        return otraFila;
    const auto editable = [&](QModelIndex celda) {
        // Past either end `siblingAtColumn` gives an invalid index, which ends the walk.
        while (celda.isValid() && (isColumnHidden(celda.column()) || !(celda.flags() & Qt::ItemIsEditable)))
            celda = celda.siblingAtColumn(celda.column() + paso);
        return celda;
    };
    const QModelIndex abierta = model()->buddy(currentIndex());
    const QModelIndex suya = editable(abierta.siblingAtColumn(abierta.column() + paso));
    // When there is no other row to go to either, the invalid index is the answer.
    if (suya.isValid() || otraFila == currentIndex())
        return suya;
    const QModelIndex primera = editable(otraFila.siblingAtColumn(paso > 0 ? 0 : header()->count() - 1));
    return primera.isValid() ? primera : otraFila;
}

void ZCTreeView::keyPressEvent(QKeyEvent* evento)
{
    if (evento->key() != Qt::Key_Asterisk || !currentIndex().isValid()) {
        QTreeView::keyPressEvent(evento);
        return;
    }
    constexpr int filasComoMucho = 2000;
    QModelIndexList filas{currentIndex().siblingAtColumn(0)};
    // The list grows while it is walked, so nearer levels open first. The limit is tested between
    // rows: the children of one row can carry the list beyond 2000.
    for (int i = 0; i < filas.size() && filas.size() < filasComoMucho; ++i) {
        const QModelIndex padre = filas.at(i);
        expand(padre);
        for (int hija = 0; hija < model()->rowCount(padre); ++hija)
            filas += model()->index(hija, 0, padre);
    }
}

#include "moc_ZCTreeView.cpp"
