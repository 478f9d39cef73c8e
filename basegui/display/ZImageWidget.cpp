/*
 * Paints through `m_imagenActual`, which points either at a caller's picture or at the copy in
 * `m_imagen`; null leaves just the frame.
 */
#include "basegui/display/ZImageWidget.h"

#include "basegui/drawing/ZCDrawer.h"

#include <QPainter>

ZImageWidget::ZImageWidget(QWidget* parent) : QFrame(parent) {}

void ZImageWidget::SetImagen(const QImage* imagen)
{
    m_imagenActual = imagen;
    updateGeometry();
    update();
}

void ZImageWidget::setImage(const QImage& imagen)
{
    m_imagen = imagen;
    // The pointer targets the member, not the argument, which may be gone by the next paint.
    SetImagen(imagen.isNull() ? nullptr : &m_imagen);
}

void ZImageWidget::SetAspecto(int aspecto)
{
    m_aspecto = aspecto;
    update();
}

QSize ZImageWidget::sizeHint() const
{
    const QSize marco(2 * frameWidth(), 2 * frameWidth());
    // Each side is limited separately: 800 x 200 gives 400 x 200.
    return (m_imagenActual && !m_imagenActual->isNull() ? m_imagenActual->size().boundedTo(QSize(400, 300))
                                                        : QSize(96, 72)) +
           marco;
}

void ZImageWidget::paintEvent(QPaintEvent* event)
{
    if (m_imagenActual && !m_imagenActual->isNull()) {
        QPainter painter(this);
        painter.setOpacity(isEnabled() ? 1 : 0.45);
        ZCDrawer::DrawImage(&painter, contentsRect(), m_aspecto, *m_imagenActual);
    }
    QFrame::paintEvent(event);
}
