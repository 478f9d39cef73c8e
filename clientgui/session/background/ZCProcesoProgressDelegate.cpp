/*
 * Paints the cells of one column as a progress bar, by filling a style option from the view's
 * option and the cell and handing it to the application's style; what is not such a cell goes to
 * the base class.
 */
#include "clientgui/session/background/ZCProcesoProgressDelegate.h"

#include <QApplication>

void ZCProcesoProgressDelegate::paint(QPainter* pintor, const QStyleOptionViewItem& opciones,
                                      const QModelIndex& indice) const
{
    if (indice.column() != m_columna || (m_enArbol && !indice.parent().isValid())) {
        QStyledItemDelegate::paint(pintor, opciones, indice);
        return;
    }
    QStyleOptionProgressBar barra;
    barra.rect = opciones.rect;
    barra.palette = opciones.palette;
    barra.state = opciones.state | QStyle::State_Horizontal;
    barra.minimum = 0;
    barra.maximum = 100;
    // Data that is no number gives 0, and so an empty bar.
    barra.progress = indice.data().toInt();
    barra.text = QStringLiteral("%1%").arg(barra.progress);
    barra.textVisible = true;
    barra.textAlignment = Qt::AlignCenter;
    QApplication::style()->drawControl(QStyle::CE_ProgressBar, &barra, pintor);
}

#include "moc_ZCProcesoProgressDelegate.cpp"
