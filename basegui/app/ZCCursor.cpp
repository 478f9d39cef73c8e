/*
 * Turns a number into a cursor: a shape of Qt's, or a drawing tool painted from an icon.
 */
#include "basegui/app/ZCCursor.h"

#include "basegui/drawing/ZCIconos.h"

#include <QGuiApplication>
#include <QPainter>

namespace {
/// A dark drawing with a light rim, so that it shows on every picture.
QCursor CursorDibujado(ZCIconos::EIcono icono, const QPoint& punta)
{
    const int lado = 24;
    // The drawing is 24 logical pixels wide; at a ratio of 2 the pixmap has 48, and the painter
    // still counts to 24.
    const qreal ratio = qGuiApp->devicePixelRatio();
    QPixmap pixmap(QSize(lado, lado) * ratio);
    pixmap.setDevicePixelRatio(ratio);
    pixmap.fill(Qt::transparent);
    QPainter painter(&pixmap);
    // Four white copies, each moved by one pixel, stick out around the black one painted last and
    // form the rim.
    for (const QPointF& d : {QPointF(-1, 0), QPointF(1, 0), QPointF(0, -1), QPointF(0, 1)})
        ZCIconos::Dibuja(&painter, QRectF(d, QSizeF(lado, lado)), icono, Qt::white);
    ZCIconos::Dibuja(&painter, QRectF(0, 0, lado, lado), icono, Qt::black);
    // Painting must be over before the pixmap is handed on.
    painter.end();
    return QCursor(pixmap, punta.x(), punta.y());
}

QCursor Cursor(int cursor)
{
    switch (cursor) {
    case ZCCursor::Lapiz: return CursorDibujado(ZCIconos::Lapiz, QPoint(4, 20));
    case ZCCursor::Cubo: return CursorDibujado(ZCIconos::Cubo, QPoint(20, 20));
    // Qt's own shapes end at 21, below the tools' 22 and 23. Other numbers, negative ones too,
    // give the default arrow.
    default: return cursor >= 0 && cursor <= Qt::LastCursor ? QCursor(Qt::CursorShape(cursor)) : QCursor();
    }
}
} // namespace

ZCCursor::ZCCursor(int cursor) : QCursor(Cursor(cursor)) {}
