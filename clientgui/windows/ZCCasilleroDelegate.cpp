/*
 * Paints the cells of the picture grid and says how large they want to be. Both methods tell three
 * cases apart by the roles of the model: rich text goes through a document, a picture is fitted
 * into the cell within a margin, and the rest is left to the base class.
 */
#include "clientgui/windows/ZCCasilleroDelegate.h"

#include "basegui/drawing/ZCDocumento.h"
#include "clientgui/grids/ZCRejillaDelegate.h"
#include "clientgui/windows/ZCCasilleroModel.h"

#include <QApplication>
#include <QImage>
#include <QPainter>

static constexpr int margenCelda = 4;

void ZCCasilleroDelegate::paint(QPainter* painter, const QStyleOptionViewItem& opcion, const QModelIndex& indice) const
{
    const QImage imagen = indice.data(Qt::DecorationRole).value<QImage>();
    const bool enriquecido = indice.data(ZCCasilleroModel::RolEnriquecido).toBool();
    if (imagen.isNull() && !enriquecido) {
        QStyledItemDelegate::paint(painter, opcion, indice);
        return;
    }
    const QStyle* estilo = opcion.widget ? opcion.widget->style() : QApplication::style();
    QStyleOptionViewItem celda(opcion);
    celda.index = indice;
    // The option has not been filled from the index, so the style paints background and selection
    // but no contents; these follow on top.
    estilo->drawControl(QStyle::CE_ItemViewItem, &celda, painter, opcion.widget);
    if (enriquecido) {
        PintaEnriquecido(painter, celda, indice.data().toString());
        return;
    }
    const QRect sitio = opcion.rect.adjusted(margenCelda, margenCelda, -margenCelda, -margenCelda);
    const bool cabe = imagen.width() <= sitio.width() && imagen.height() <= sitio.height();
    // Pictures are made smaller but never larger. In a cell of 108 x 58 the margins leave 100 x
    // 50: a picture of 400 x 100 becomes 100 x 25, one of 40 x 30 keeps its size.
    QRect donde(QPoint(), cabe ? imagen.size() : imagen.size().scaled(sitio.size(), Qt::KeepAspectRatio));
    donde.moveCenter(sitio.center());
    painter->save();
    painter->setRenderHint(QPainter::SmoothPixmapTransform);
    painter->drawImage(donde, imagen);
    painter->restore();
}

QSize ZCCasilleroDelegate::sizeHint(const QStyleOptionViewItem& opcion, const QModelIndex& indice) const
{
    const QImage imagen = indice.data(Qt::DecorationRole).value<QImage>();
    if (indice.data(ZCCasilleroModel::RolEnriquecido).toBool()) {
        ZCDocumento documento;
        documento.setDefaultFont(opcion.font);
        documento.PonTexto(indice.data().toString());
        // With a known width the lines wrap and the height follows from it; -1 leaves them
        // unwrapped.
        documento.setTextWidth(opcion.rect.width() > 0 ? opcion.rect.width() : -1);
        return documento.size().toSize();
    }
    if (imagen.isNull())
        return QStyledItemDelegate::sizeHint(opcion, indice);
    // No higher than a picture that fills the width of its cell.
    const int ancho = opcion.rect.width() > 0 ? qMin(opcion.rect.width(), imagen.width()) : imagen.width();
    // A picture of 400 x 100 in a width of 200 gives 200 x 50, with the margins 208 x 58.
    return QSize(ancho, ancho * imagen.height() / qMax(1, imagen.width())) + QSize(2 * margenCelda, 2 * margenCelda);
}

#include "moc_ZCCasilleroDelegate.cpp"
