#pragma once

#include <QImage>
#include <QPixmap>

class QPainter;

/// A picture that belongs to the design of a report, and so stands on many of its pages. A preview keeps what is
/// painted on each of them: of this it keeps one copy.
class DibujoDeInforme
{
public:
    DibujoDeInforme() = default;
    explicit DibujoDeInforme(const QImage& imagen) : m_imagen(imagen) {}

    bool EstaVacio() const { return m_imagen.isNull(); }
    /// `aspecto` is one of ZCDrawer.
    void Pinta(QPainter*, const QRect&, int aspecto) const;

private:
    QImage m_imagen;
    mutable QPixmap m_paraPreliminar;
};
