#include "basegui/drawing/ZCDrawer.h"

#include <QAbstractTextDocumentLayout>
#include <QGuiApplication>
#include <QPainter>
#include <QTextDocument>
#include <QtMath>

namespace {
/// Draws with `pinta(destination, source)` what an aspect asks for. Sizes are logical; the source is in pixels.
template<typename Pinta>
void DibujaConAspecto(QPainter* pPainter, const QRect& rect, int nAspecto, const QSizeF& size, qreal dRatio,
                      const QRectF* pFuente, Pinta pinta)
{
    const QRectF fuente = pFuente ? *pFuente : QRectF(QPointF(), size * dRatio);
    const QSizeF natural = fuente.size() / dRatio;
    if (natural.isEmpty() || rect.isEmpty())
        return;

    pPainter->save();
    pPainter->setClipRect(rect, Qt::IntersectClip);
    pPainter->setRenderHint(QPainter::SmoothPixmapTransform);
    QRectF destino(rect.topLeft(), natural);
    switch (nAspecto) {
    case ZCDrawer::Estirar: destino = rect; break;
    case ZCDrawer::ProporcionarSinAmpliar:
    case ZCDrawer::Proporcionar:
        if (nAspecto == ZCDrawer::Proporcionar || natural.width() > rect.width() || natural.height() > rect.height())
            destino.setSize(natural.scaled(rect.size(), Qt::KeepAspectRatio));
        destino.moveCenter(QRectF(rect).center());
        break;
    case ZCDrawer::OriginalCentrado:
        destino.moveCenter(QRectF(rect).center());
        // On whole points the picture stays as sharp as it is.
        destino.moveTopLeft(QPointF(qRound(destino.x()), qRound(destino.y())));
        break;
    case ZCDrawer::Mosaico:
        for (qreal y = rect.top(); y <= rect.bottom(); y += natural.height()) {
            for (qreal x = rect.left(); x <= rect.right(); x += natural.width())
                pinta(QRectF(QPointF(x, y), natural), fuente);
        }
        pPainter->restore();
        return;
    default: break;
    }
    pinta(destino, fuente);
    pPainter->restore();
}

template<typename Dibujo>
Dibujo EscalaHdpi(const Dibujo& dibujo, const QSize& size, Qt::AspectRatioMode eAspecto, Qt::TransformationMode eModo)
{
    if (dibujo.isNull())
        return dibujo;
    const qreal dRatio = qGuiApp ? qGuiApp->devicePixelRatio() : 1;
    Dibujo escalado = dibujo.scaled((QSizeF(size) * dRatio).toSize(), eAspecto, eModo);
    escalado.setDevicePixelRatio(dRatio);
    return escalado;
}
} // namespace

void ZCDrawer::SetColores(QPainter* pPainter, const QPen& pen, const QBrush& brush, Qt::BGMode eModo, QPen* pPen,
                          QBrush* pBrush, Qt::BGMode* peModo)
{
    if (pPen)
        *pPen = pPainter->pen();
    if (pBrush)
        *pBrush = pPainter->background();
    if (peModo)
        *peModo = pPainter->backgroundMode();
    pPainter->setPen(pen);
    pPainter->setBackground(brush);
    pPainter->setBackgroundMode(eModo);
}

void ZCDrawer::DrawText(QPainter* pPainter, const QString& szTexto, const QRect& rect, int nFlags, QRect* pOcupado)
{
    pPainter->save();
    pPainter->setClipRect(rect, Qt::IntersectClip);
    if (pPainter->backgroundMode() == Qt::OpaqueMode) {
        pPainter->fillRect(rect, pPainter->background());
        pPainter->setBackgroundMode(Qt::TransparentMode);
    }
    pPainter->drawText(rect, nFlags, szTexto, pOcupado);
    pPainter->restore();
}

void ZCDrawer::DrawTextDocument(QPainter* pPainter, const QString& szHtml, const QRect& rect, QRect* pOcupado)
{
    QTextDocument documento;
    documento.documentLayout()->setPaintDevice(pPainter->device());
    documento.setDefaultFont(pPainter->font());
    documento.setDocumentMargin(0);
    documento.setHtml(szHtml);
    documento.setTextWidth(rect.width());

    pPainter->save();
    if (pPainter->backgroundMode() == Qt::OpaqueMode)
        pPainter->fillRect(rect, pPainter->background());
    pPainter->setBackgroundMode(Qt::TransparentMode);
    pPainter->setClipRect(rect, Qt::IntersectClip);
    pPainter->translate(rect.topLeft());
    QAbstractTextDocumentLayout::PaintContext contexto;
    contexto.palette.setColor(QPalette::Text, pPainter->pen().color());
    documento.documentLayout()->draw(pPainter, contexto);
    pPainter->restore();
    if (pOcupado)
        *pOcupado = QRect(rect.topLeft(), documento.size().toSize().boundedTo(rect.size()));
}

void ZCDrawer::DrawImage(QPainter* pPainter, const QRect& rect, int nAspecto, const QImage& imagen,
                         const QRectF* pFuente)
{
    const qreal dRatio = imagen.devicePixelRatio();
    DibujaConAspecto(
        pPainter, rect, nAspecto, QSizeF(imagen.size()) / dRatio, dRatio, pFuente,
        [&](const QRectF& destino, const QRectF& fuente) { pPainter->drawImage(destino, imagen, fuente); });
}

void ZCDrawer::DrawPixmap(QPainter* pPainter, const QRect& rect, int nAspecto, const QPixmap& pixmap,
                          const QRectF* pFuente)
{
    const qreal dRatio = pixmap.devicePixelRatio();
    DibujaConAspecto(
        pPainter, rect, nAspecto, QSizeF(pixmap.size()) / dRatio, dRatio, pFuente,
        [&](const QRectF& destino, const QRectF& fuente) { pPainter->drawPixmap(destino, pixmap, fuente); });
}

void ZCDrawer::DrawPixmapHdpi(QPainter* pPainter, const QRect& rect, int nAspecto, const QPixmap& pixmap,
                              const QRectF* pFuente)
{
    DrawPixmap(pPainter, rect, nAspecto, pixmap, pFuente);
}

void ZCDrawer::DrawFigura(QPainter* pPainter, int nFigura, const QRect& rect, const QColor& colorLinea,
                          const QColor& colorFondo, int nLinea, QRect* pOcupado)
{
    pPainter->save();
    pPainter->setRenderHint(QPainter::Antialiasing, nFigura == RectanguloRedondeado || nFigura == Elipse);
    const QRectF area(rect);
    const qreal dLinea = qMin<qreal>(nLinea, qMin(area.width(), area.height()));
    if (nFigura == LineaHorizontal || nFigura == LineaVertical) {
        QRectF linea = nFigura == LineaHorizontal ? QRectF(area.left(), 0, area.width(), qMax(1.0, dLinea))
                                                  : QRectF(0, area.top(), qMax(1.0, dLinea), area.height());
        linea.moveCenter(area.center());
        pPainter->fillRect(linea.toAlignedRect() & rect, colorLinea);
    } else {
        pPainter->setPen(nLinea > 0 ? QPen(colorLinea, dLinea, Qt::SolidLine, Qt::SquareCap, Qt::MiterJoin)
                                    : QPen(Qt::NoPen));
        pPainter->setBrush(colorFondo);
        const qreal dMedia = nLinea > 0 ? dLinea / 2 : 0;
        const QRectF interior = area.adjusted(dMedia, dMedia, -dMedia, -dMedia);
        const qreal dRadio = qMin(interior.width(), interior.height()) * 0.2;
        if (nFigura == Rectangulo)
            pPainter->drawRect(interior);
        else if (nFigura == RectanguloRedondeado)
            pPainter->drawRoundedRect(interior, dRadio, dRadio);
        else if (nFigura == Elipse)
            pPainter->drawEllipse(interior);
    }
    pPainter->restore();
    if (pOcupado)
        *pOcupado = rect;
}

QPixmap ZCDrawer::ScalePixmapHdpi(const QPixmap& pixmap, const QSize& size, Qt::AspectRatioMode eAspecto,
                                  Qt::TransformationMode eModo)
{
    return EscalaHdpi(pixmap, size, eAspecto, eModo);
}

QImage ZCDrawer::ScaleImageHdpi(const QImage& imagen, const QSize& size, Qt::AspectRatioMode eAspecto,
                                Qt::TransformationMode eModo)
{
    return EscalaHdpi(imagen, size, eAspecto, eModo);
}

void ZCDrawer::ScalePixmapZintra(QPixmap& pixmap, Qt::AspectRatioMode eAspecto, bool bSuave)
{
    const QSize size = (QSizeF(pixmap.size()) / pixmap.devicePixelRatio()).toSize();
    pixmap = EscalaHdpi(pixmap, size, eAspecto, bSuave ? Qt::SmoothTransformation : Qt::FastTransformation);
}
