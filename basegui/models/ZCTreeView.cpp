#include "basegui/models/ZCTreeView.h"

#include <QKeyEvent>

void ZCTreeView::keyPressEvent(QKeyEvent* evento)
{
    if (evento->key() != Qt::Key_Asterisk || !currentIndex().isValid()) {
        QTreeView::keyPressEvent(evento);
        return;
    }
    constexpr int filasComoMucho = 2000;
    QModelIndexList filas{currentIndex().siblingAtColumn(0)};
    for (int i = 0; i < filas.size() && filas.size() < filasComoMucho; ++i) {
        const QModelIndex padre = filas.at(i);
        expand(padre);
        for (int hija = 0; hija < model()->rowCount(padre); ++hija)
            filas += model()->index(hija, 0, padre);
    }
}

#include "moc_ZCTreeView.cpp"
