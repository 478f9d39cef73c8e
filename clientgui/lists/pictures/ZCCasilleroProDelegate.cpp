/*
 * Draws a cell in layers: the style's own item panel, then the picture that m_fotos holds for the
 * record there, or dots while the picture is null, and last a frame if the cell is selected. The
 * model turns the index into a place in the list. A cell without a record keeps the bare panel.
 */
#include "clientgui/lists/pictures/ZCCasilleroProDelegate.h"

#include "clientgui/lists/pictures/FotoFormulario.h"
#include "clientgui/lists/pictures/ZCCasilleroProModel.h"

#include <QApplication>
#include <QPainter>

ZCCasilleroProDelegate::ZCCasilleroProDelegate(ZCCasilleroProModel* modelo, FotoFormulario* fotos, QObject* padre)
    : QStyledItemDelegate(padre), m_modelo(modelo), m_fotos(fotos)
{
}

void ZCCasilleroProDelegate::paint(QPainter* painter, const QStyleOptionViewItem& opcion,
                                   const QModelIndex& indice) const
{
    const QStyle* estilo = opcion.widget ? opcion.widget->style() : QApplication::style();
    QStyleOptionViewItem celda(opcion);
    celda.index = indice;
    estilo->drawControl(QStyle::CE_ItemViewItem, &celda, painter, opcion.widget);
    const int posicion = m_modelo->GetPosicion(indice);
    if (posicion < 0)
        return;
    const QPixmap foto = m_fotos->Get(posicion);
    const bool elegida = opcion.state & QStyle::State_Selected;
    if (foto.isNull())
        estilo->drawItemText(painter, opcion.rect, Qt::AlignCenter, opcion.palette, true, QStringLiteral("..."),
                             elegida ? QPalette::HighlightedText : QPalette::Text);
    else
        estilo->drawItemPixmap(painter, opcion.rect, Qt::AlignCenter, foto);
    if (!elegida)
        return;
    // A frame, so that the record stays as easy to read as the others.
    constexpr int grueso = 3;
    // The view uses one painter for many cells, so the pen must not outlast this one.
    painter->save();
    painter->setPen(
        QPen(opcion.palette.color(QPalette::Highlight), grueso, Qt::SolidLine, Qt::SquareCap, Qt::MiterJoin));
    // The pen is centred on its line. Moved in by 1.5, a stroke of 3 covers just the outer 3
    // pixels of the cell and none of its neighbour.
    painter->drawRect(QRectF(opcion.rect).adjusted(grueso / 2., grueso / 2., -grueso / 2., -grueso / 2.));
    painter->restore();
}

#include "moc_ZCCasilleroProDelegate.cpp"
