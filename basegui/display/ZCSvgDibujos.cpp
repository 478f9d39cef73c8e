#include "basegui/display/ZCSvgDibujos.h"

#include <QPainter>

void ZCSvgDibujos::Set(const QVector<QByteArray>& aSvg)
{
    m_aDibujos.clear();
    for (const QByteArray& svg : aSvg) {
        auto pDibujo = QSharedPointer<QSvgRenderer>::create();
        if (svg.isEmpty() || !pDibujo->load(svg))
            pDibujo.reset();
        m_aDibujos.append(pDibujo);
    }
}

bool ZCSvgDibujos::EstaVacio() const
{
    for (const auto& pDibujo : m_aDibujos) {
        if (pDibujo)
            return false;
    }
    return true;
}

QSizeF ZCSvgDibujos::GetSize() const
{
    for (const auto& pDibujo : m_aDibujos) {
        if (pDibujo)
            return pDibujo->viewBoxF().size();
    }
    return QSizeF();
}

QRectF ZCSvgDibujos::GetArea(const QRectF& rect) const
{
    QRectF area(QPointF(), GetSize().scaled(rect.size(), Qt::KeepAspectRatio));
    area.moveCenter(rect.center());
    return area;
}

void ZCSvgDibujos::Dibuja(QPainter* pPainter, const QRectF& rect, int nDibujo) const
{
    while (nDibujo > 0 && !Tiene(nDibujo))
        --nDibujo;
    if (Tiene(nDibujo))
        m_aDibujos.at(nDibujo)->render(pPainter, rect);
}
