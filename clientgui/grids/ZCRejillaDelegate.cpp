/*
 * Paints the cells that hold more than plain text: pictures, the marks of yes/no fields and texts
 * with formats. paint chooses by the type of the value and the kind of the field, and leaves the
 * rest to Qt. For its own cases it first has the style draw the cell without content, and then
 * puts the content on top.
 */
#include "clientgui/grids/ZCRejillaDelegate.h"

#include "basegui/drawing/ZCDocumento.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/ZCRejillaModel.h"
#include "core/kinds/Campo.h"

#include <QApplication>
#include <QPainter>
#include <QPixmapCache>

namespace {

/// As large as the cell allows, but never enlarged.
QPixmap EscalaACelda(const QVariant& valor, const QSize& celda, double densidad)
{
    if (valor.type() == QVariant::Icon)
        return valor.value<QIcon>().pixmap(celda);
    const QImage imagen = valor.value<QImage>();
    // Counted in pixels of the device. A cell of 100x40 at density 2 has room for 200x80, so a
    // picture of 150x60 is not scaled and appears as 75x30.
    const QSize sitio = celda * densidad;
    // The key holds the picture and the room, so another picture or a resized column gets an entry
    // of its own.
    const QString clave = QStringLiteral("celda%1/%2x%3").arg(imagen.cacheKey()).arg(sitio.width()).arg(sitio.height());
    QPixmap escalada;
    if (!QPixmapCache::find(clave, &escalada)) {
        const bool cabe = imagen.width() <= sitio.width() && imagen.height() <= sitio.height();
        escalada =
            QPixmap::fromImage(cabe ? imagen : imagen.scaled(sitio, Qt::KeepAspectRatio, Qt::SmoothTransformation));
        QPixmapCache::insert(clave, escalada);
    }
    // Set on the way out, after the cache, because the density is not part of the key.
    escalada.setDevicePixelRatio(densidad);
    return escalada;
}

} // namespace

void PintaEnriquecido(QPainter* pintor, const QStyleOptionViewItem& opcion, const QString& html)
{
    ZCDocumento documento;
    documento.setDefaultFont(opcion.font);
    documento.PonTexto(html);
    // Lines wrap at the width of the cell; the rectangle given to drawContents cuts off what is
    // too tall.
    documento.setTextWidth(opcion.rect.width());
    // Without save and restore, the moved origin would shift whatever is painted next.
    pintor->save();
    pintor->translate(opcion.rect.topLeft());
    documento.drawContents(pintor, QRectF(QPointF(), opcion.rect.size()));
    pintor->restore();
}

void ZCRejillaDelegate::initStyleOption(QStyleOptionViewItem* opcion, const QModelIndex& indice) const
{
    QStyledItemDelegate::initStyleOption(opcion, indice);
    // Cells over which the keys pass while a row is under edit look like any other.
    if (m_vista->isEnabled())
        opcion->state |= QStyle::State_Enabled;
}

void ZCRejillaDelegate::paint(QPainter* pintor, const QStyleOptionViewItem& opcion, const QModelIndex& indice) const
{
    const auto* modelo = qobject_cast<const ZCRejillaModel*>(indice.model());
    const ContenidoResuelto* contenido = modelo ? modelo->GetContenido(indice.column()) : nullptr;
    const ZCMapObjeto* campo = contenido && !contenido->especial ? contenido->campo : nullptr;
    const QVariant valor = indice.data();
    const bool dibujo = valor.type() == QVariant::Image || valor.type() == QVariant::Icon;
    // A mark needs a value of exactly one character. An empty or longer one is painted as text by
    // Qt.
    const bool marca = campo && GetTipoCampo(campo) == tcBooleano && valor.toString().size() == 1;
    const bool enriquecido = campo && GetTipoCampoObjeto(campo) == coTextoEnriquecido;
    if (!dibujo && !marca && !enriquecido) {
        QStyledItemDelegate::paint(pintor, opcion, indice);
        return;
    }
    QStyleOptionViewItem celda(opcion);
    initStyleOption(&celda, indice);
    // With text and picture taken out, the style draws just the background, the selection and the
    // like; otherwise the value would show beneath what follows.
    celda.text.clear();
    celda.features &= ~QStyleOptionViewItem::HasDecoration;
    const QStyle* estilo = opcion.widget ? opcion.widget->style() : QApplication::style();
    estilo->drawControl(QStyle::CE_ItemViewItem, &celda, pintor, opcion.widget);
    const QRect dentro = opcion.rect.adjusted(3, 2, -3, -2);
    if (enriquecido) {
        PintaEnriquecido(pintor, celda, valor.toString());
    } else if (dibujo) {
        const QPixmap escalada = EscalaACelda(valor, dentro.size(), pintor->device()->devicePixelRatioF());
        // The size is divided by the density because the place is reckoned in the units of the
        // painter, not in pixels.
        const QRect sitio = QStyle::alignedRect(celda.direction, Qt::AlignCenter,
                                                escalada.size() / escalada.devicePixelRatio(), dentro);
        pintor->drawPixmap(sitio.topLeft(), escalada);
    } else {
        const int lado = estilo->pixelMetric(QStyle::PM_IndicatorWidth, &celda, opcion.widget);
        celda.rect = QStyle::alignedRect(celda.direction, celda.displayAlignment, QSize(lado, lado), dentro);
        // The states of the cell are cleared first, so that exactly one of On and Off is set: "0"
        // is off, any other character is on. The focus belongs to the cell, not to the mark.
        celda.state &= ~(QStyle::State_HasFocus | QStyle::State_On | QStyle::State_Off);
        celda.state |= valor.toString() == QLatin1String("0") ? QStyle::State_Off : QStyle::State_On;
        estilo->drawPrimitive(QStyle::PE_IndicatorItemViewItemCheck, &celda, pintor, opcion.widget);
    }
}

#include "moc_ZCRejillaDelegate.cpp"
