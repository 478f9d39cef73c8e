/*
 * Loads a row of SVG pictures, fits them into a rectangle by the form of the first one present,
 * and draws them by slot.
 */
#include "basegui/display/ZCSvgDibujos.h"

#include <QPainter>

void ZCSvgDibujos::Set(const QVector<QByteArray>& textos)
{
    m_dibujos.clear();
    for (const QByteArray& svg : textos) {
        auto dibujo = QSharedPointer<QSvgRenderer>::create();
        // An empty or unreadable picture leaves a null slot that is still appended, so the others
        // keep their numbers.
        if (svg.isEmpty() || !dibujo->load(svg))
            dibujo.reset();
        m_dibujos.append(dibujo);
    }
}

bool ZCSvgDibujos::EstaVacio() const
{
    for (const auto& dibujo : m_dibujos) {
        if (dibujo)
            return false;
    }
    return true;
}

QSizeF ZCSvgDibujos::GetSize() const
{
    for (const auto& dibujo : m_dibujos) {
        if (dibujo)
            return dibujo->viewBoxF().size();
    }
    return QSizeF();
}

QRectF ZCSvgDibujos::GetArea(const QRectF& rect) const
{
    // A picture of 100 by 50 in a square of 60 becomes 60 by 30.
    QRectF area(QPointF(), GetSize().scaled(rect.size(), Qt::KeepAspectRatio));
    area.moveCenter(rect.center());
    return area;
}

void ZCSvgDibujos::Dibuja(QPainter* painter, const QRectF& rect, int dibujo) const
{
    // With slot 1 empty, asking for it draws slot 0; if nothing is found, nothing is drawn.
    while (dibujo > 0 && !Tiene(dibujo))
        --dibujo;
    if (Tiene(dibujo))
        m_dibujos.at(dibujo)->render(painter, rect);
}
