/*
 * Draws texts, rich texts, pictures and simple figures into a rectangle of a painter that the
 * caller hands in, and scales pictures to the dots of the screen. Images and pixmaps take one
 * path: their sizes are turned into logical ones, a shared template works out source and
 * destination by the aspect asked for, and a small function passed to it makes the Qt call. The
 * drawing methods save the painter and restore it before they return, so clip, pen and hints do
 * not leak; SetColores alone is meant to leave its changes behind.
 */
#include "basegui/drawing/ZCDrawer.h"

#include "basegui/drawing/ZCDocumento.h"

#include <QAbstractTextDocumentLayout>
#include <QGuiApplication>
#include <QPainter>
#include <QtMath>

namespace {
/// Draws with `pinta(destination, source)` what an aspect asks for. Sizes are logical; the source is in pixels.
template<typename Pinta>
void DibujaConAspecto(QPainter* painter, const QRect& rect, int aspecto, const QSizeF& size, qreal ratio,
                      const QRectF* recorte, Pinta pinta)
{
    // A cut-out comes in pixels already; without one the logical size is turned back into pixels.
    // An image of 200 x 100 pixels at ratio 2 has the size 100 x 50, the source 200 x 100 and
    // again a natural size of 100 x 50.
    const QRectF fuente = recorte ? *recorte : QRectF(QPointF(), size * ratio);
    const QSizeF natural = fuente.size() / ratio;
    // Leaving here also protects the tiles below: with a natural width or height of zero their
    // loops would never advance.
    if (natural.isEmpty() || rect.isEmpty())
        return;

    painter->save();
    // Intersecting keeps a clip that the caller has set, where replacing it would let the picture
    // out of it.
    painter->setClipRect(rect, Qt::IntersectClip);
    painter->setRenderHint(QPainter::SmoothPixmapTransform);
    QRectF destino(rect.topLeft(), natural);
    // A value without a case of its own, such as Original, keeps the natural size at the top left
    // corner, and the clip cuts off what is too large.
    switch (aspecto) {
    case ZCDrawer::Estirar: destino = rect; break;
    case ZCDrawer::ProporcionarSinAmpliar:
    case ZCDrawer::Proporcionar:
        // A picture of 400 x 200 in an area of 100 x 100 becomes 100 x 50. One of 50 x 20 grows to
        // 100 x 40 with Proporcionar but stays as it is with ProporcionarSinAmpliar.
        if (aspecto == ZCDrawer::Proporcionar || natural.width() > rect.width() || natural.height() > rect.height())
            destino.setSize(natural.scaled(rect.size(), Qt::KeepAspectRatio));
        destino.moveCenter(QRectF(rect).center());
        break;
    case ZCDrawer::OriginalCentrado:
        destino.moveCenter(QRectF(rect).center());
        // On whole points the picture stays as sharp as it is.
        destino.moveTopLeft(QPointF(qRound(destino.x()), qRound(destino.y())));
        break;
    case ZCDrawer::Mosaico:
        // Tiles start at the top left corner; those that reach over the right or lower side are
        // cut by the clip, not scaled.
        for (qreal y = rect.top(); y <= rect.bottom(); y += natural.height()) {
            for (qreal x = rect.left(); x <= rect.right(); x += natural.width())
                pinta(QRectF(QPointF(x, y), natural), fuente);
        }
        // The tiles are drawn already, so this case leaves early and has to balance the save
        // itself.
        painter->restore();
        return;
    default: break;
    }
    pinta(destino, fuente);
    painter->restore();
}

// One body for QPixmap and QImage. A size of 16 x 16 at ratio 1.5 gives 24 x 24 dots, and the
// ratio set afterwards makes Qt count them as 16 x 16 again.
template<typename Dibujo>
Dibujo EscalaHdpi(const Dibujo& dibujo, const QSize& size, Qt::AspectRatioMode aspecto, Qt::TransformationMode modo)
{
    if (dibujo.isNull())
        return dibujo;
    // The application reports the highest ratio among its screens. Without an application object
    // the picture is scaled as for ratio 1.
    const qreal ratio = qGuiApp ? qGuiApp->devicePixelRatio() : 1;
    Dibujo escalado = dibujo.scaled((QSizeF(size) * ratio).toSize(), aspecto, modo);
    escalado.setDevicePixelRatio(ratio);
    return escalado;
}
} // namespace

void ZCDrawer::SetColores(QPainter* painter, const QPen& pen, const QBrush& brush, Qt::BGMode modo, QPen* plumaAnterior,
                          QBrush* brochaAnterior, Qt::BGMode* modoAnterior)
{
    // The old values are read before anything is set, so that they are still those of the caller.
    if (plumaAnterior)
        *plumaAnterior = painter->pen();
    // This is the painter's background brush, with which opaque texts are filled here, and not the
    // brush that fills shapes.
    if (brochaAnterior)
        *brochaAnterior = painter->background();
    if (modoAnterior)
        *modoAnterior = painter->backgroundMode();
    painter->setPen(pen);
    painter->setBackground(brush);
    painter->setBackgroundMode(modo);
}

void ZCDrawer::DrawText(QPainter* painter, const QString& texto, const QRect& rect, int flags, QRect* ocupado)
{
    painter->save();
    painter->setClipRect(rect, Qt::IntersectClip);
    // The whole rectangle gets the ground, not just the part behind the letters. The mode is then
    // made transparent so that drawText does not lay a second ground under them.
    if (painter->backgroundMode() == Qt::OpaqueMode) {
        painter->fillRect(rect, painter->background());
        painter->setBackgroundMode(Qt::TransparentMode);
    }
    // What ocupado receives is the extent that Qt works out for the text; the clip does not
    // shorten it, so it can be larger than the rectangle.
    painter->drawText(rect, flags, texto, ocupado);
    painter->restore();
}

void ZCDrawer::DrawTextDocument(QPainter* painter, const QString& html, const QRect& rect, QRect* ocupado, int desde)
{
    ZCDocumento documento;
    documento.Compone(html, painter->font(), rect.width(), painter->device());

    painter->save();
    if (painter->backgroundMode() == Qt::OpaqueMode)
        painter->fillRect(rect, painter->background());
    painter->setBackgroundMode(Qt::TransparentMode);
    painter->setClipRect(rect, Qt::IntersectClip);
    // Moves the document up by what other pages have drawn. With desde 300 and a rectangle that
    // begins at 50, a line at 310 of the document lands at 60.
    painter->translate(rect.left(), rect.top() - desde);
    QAbstractTextDocumentLayout::PaintContext contexto;
    // The layout of a document takes its text colour from this palette and not from the painter's
    // pen.
    contexto.palette.setColor(QPalette::Text, painter->pen().color());
    // A file would hold the lines of all other pages, too. Lines lie between dots: one that only touches is another's.
    contexto.clip = QRectF(0, desde, rect.width(), rect.height()).adjusted(0, desde ? 1 : 0, 0, -1);
    documento.documentLayout()->draw(painter, contexto);
    painter->restore();
    // Reports what is left of the document, cut to the rectangle. Of a document 700 high, desde
    // 300 leaves 400 and a rectangle 250 high reports 250; desde 600 leaves 100.
    if (ocupado)
        *ocupado = QRect(rect.topLeft(), (documento.size().toSize() - QSize(0, desde)).boundedTo(rect.size()));
}

void ZCDrawer::DrawImage(QPainter* painter, const QRect& rect, int aspecto, const QImage& imagen, const QRectF* recorte)
{
    const qreal ratio = imagen.devicePixelRatio();
    DibujaConAspecto(painter, rect, aspecto, QSizeF(imagen.size()) / ratio, ratio, recorte,
                     [&](const QRectF& destino, const QRectF& fuente) { painter->drawImage(destino, imagen, fuente); });
}

void ZCDrawer::DrawPixmap(QPainter* painter, const QRect& rect, int aspecto, const QPixmap& pixmap,
                          const QRectF* recorte)
{
    const qreal ratio = pixmap.devicePixelRatio();
    DibujaConAspecto(
        painter, rect, aspecto, QSizeF(pixmap.size()) / ratio, ratio, recorte,
        [&](const QRectF& destino, const QRectF& fuente) { painter->drawPixmap(destino, pixmap, fuente); });
}

void ZCDrawer::DrawPixmapHdpi(QPainter* painter, const QRect& rect, int aspecto, const QPixmap& pixmap,
                              const QRectF* fuente)
{
    DrawPixmap(painter, rect, aspecto, pixmap, fuente);
}

void ZCDrawer::DrawFigura(QPainter* painter, int figura, const QRect& rect, const QColor& colorLinea,
                          const QColor& colorFondo, int anchoLinea, QRect* ocupado)
{
    painter->save();
    painter->setRenderHint(QPainter::Antialiasing, figura == RectanguloRedondeado || figura == Elipse);
    const QRectF area(rect);
    // A line thicker than the shorter side would turn the area inside it negative.
    const qreal grosor = qMin<qreal>(anchoLinea, qMin(area.width(), area.height()));
    if (figura == LineaHorizontal || figura == LineaVertical) {
        // A line figure is at least one unit thick, even when a thickness of 0 is asked for. In a
        // rectangle 20 high, a thickness of 2 covers 9 to 11.
        QRectF linea = figura == LineaHorizontal ? QRectF(area.left(), 0, area.width(), qMax(1.0, grosor))
                                                 : QRectF(0, area.top(), qMax(1.0, grosor), area.height());
        linea.moveCenter(area.center());
        painter->fillRect(linea.toAlignedRect() & rect, colorLinea);
    } else {
        painter->setPen(anchoLinea > 0 ? QPen(colorLinea, grosor, Qt::SolidLine, Qt::SquareCap, Qt::MiterJoin)
                                       : QPen(Qt::NoPen));
        painter->setBrush(colorFondo);
        // A pen draws half of its width to each side of the path, so the path moves inwards by
        // that half. A line of 4 in 100 x 50 leaves a path of 96 x 46, whose rounded corners get a
        // radius of 9.2.
        const qreal media = anchoLinea > 0 ? grosor / 2 : 0;
        const QRectF interior = area.adjusted(media, media, -media, -media);
        const qreal radio = qMin(interior.width(), interior.height()) * 0.2;
        if (figura == Rectangulo)
            painter->drawRect(interior);
        else if (figura == RectanguloRedondeado)
            painter->drawRoundedRect(interior, radio, radio);
        else if (figura == Elipse)
            painter->drawEllipse(interior);
    }
    painter->restore();
    if (ocupado)
        *ocupado = rect;
}

QPixmap ZCDrawer::ScalePixmapHdpi(const QPixmap& pixmap, const QSize& size, Qt::AspectRatioMode aspecto,
                                  Qt::TransformationMode modo)
{
    return EscalaHdpi(pixmap, size, aspecto, modo);
}

QImage ZCDrawer::ScaleImageHdpi(const QImage& imagen, const QSize& size, Qt::AspectRatioMode aspecto,
                                Qt::TransformationMode modo)
{
    return EscalaHdpi(imagen, size, aspecto, modo);
}

void ZCDrawer::ScalePixmapZintra(QPixmap& pixmap, Qt::AspectRatioMode aspecto, bool suave)
{
    // The logical size is kept while the dots change: 32 x 32 at ratio 1 becomes 64 x 64 at ratio
    // 2 on such a screen. A null pixmap comes back unchanged.
    const QSize size = (QSizeF(pixmap.size()) / pixmap.devicePixelRatio()).toSize();
    pixmap = EscalaHdpi(pixmap, size, aspecto, suave ? Qt::SmoothTransformation : Qt::FastTransformation);
}
