#pragma once

#include <QByteArray>
#include <QSharedPointer>
#include <QSvgRenderer>
#include <QVector>

class QPainter;

/// The SVG pictures of a control, in slot order. A slot without a picture is drawn with the nearest one before it.
class ZCSvgDibujos
{
public:
    void Set(const QVector<QByteArray>& svg);
    bool EstaVacio() const;
    bool Tiene(int dibujo) const { return dibujo < m_dibujos.size() && m_dibujos.at(dibujo); }
    /// Of the first picture; the size of the others counts in its units.
    QSizeF GetSize() const;
    /// The largest rectangle in the middle of `rect` that has the form of the first picture.
    QRectF GetArea(const QRectF& rect) const;
    void Dibuja(QPainter* painter, const QRectF& rect, int dibujo) const;

private:
    QVector<QSharedPointer<QSvgRenderer>> m_dibujos;
};
