/*
 * Paints a coloured band whose measures all come from the widget's font: the title uses a scaled
 * copy of it, the margin is one line of it, and the icon is sized from the title. Size hint and
 * painting go through the same helpers, so a change of spacing in one has to be matched in the
 * other. The setters store their value, then ask for a new layout and a repaint.
 */
#include "basegui/app/ZCHeaderBox.h"

#include <QPainter>

ZCHeaderBox::ZCHeaderBox(const QColor& colorTexto, const QColor& colorFondo, const QString& texto, double factor,
                         const QString& texto2, bool adorno, QWidget* parent)
    : QFrame(parent), m_colorTexto(colorTexto), m_colorFondo(colorFondo), m_texto(texto), m_texto2(texto2),
      m_factor(factor), m_adorno(adorno)
{
    setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    setAccessibleName(texto);
}

void ZCHeaderBox::SetTexto(const QString& texto)
{
    m_texto = texto;
    setAccessibleName(texto);
    updateGeometry();
    update();
}

void ZCHeaderBox::SetIcono(const QIcon& icono)
{
    m_icono = icono;
    updateGeometry();
    update();
}

QFont ZCHeaderBox::FuenteTitulo() const
{
    QFont fuente = font();
    // A font that was set in pixels reports a negative point size, so its pixel size is scaled
    // instead.
    if (fuente.pointSizeF() > 0)
        fuente.setPointSizeF(fuente.pointSizeF() * m_factor);
    else
        fuente.setPixelSize(qRound(fuente.pixelSize() * m_factor));
    return fuente;
}

int ZCHeaderBox::Margen() const { return fontMetrics().height(); }

int ZCHeaderBox::AnchoIcono() const
{
    return m_icono.isNull() ? 0 : qRound(QFontMetricsF(FuenteTitulo()).height() * 1.2);
}

QSize ZCHeaderBox::sizeHint() const
{
    const QFontMetrics metrica(FuenteTitulo());
    int ancho = 2 * Margen() + metrica.horizontalAdvance(m_texto);
    if (AnchoIcono() > 0)
        ancho += AnchoIcono() + Margen() / 2;
    if (!m_texto2.isEmpty())
        ancho += 2 * Margen() + fontMetrics().horizontalAdvance(m_texto2);
    return QSize(ancho, qMax(metrica.height(), AnchoIcono()) + qRound(Margen() * 1.3));
}

QSize ZCHeaderBox::minimumSizeHint() const { return QSize(Margen() * 8, sizeHint().height()); }

void ZCHeaderBox::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.fillRect(rect(), m_colorFondo);

    if (m_adorno) {
        QColor color = m_colorTexto;
        color.setAlphaF(0.09);
        painter.setPen(QPen(color, height() * 0.14));
        // The centre lies just below the bottom edge, so only the upper arcs show. At a height of
        // 40 it is 20 from the right edge at y 42, with radii 18, 34 and 50.
        const QPointF centro(width() - height() * 0.5, height() * 1.05);
        for (const qreal radio : {0.45, 0.85, 1.25})
            painter.drawEllipse(centro, height() * radio, height() * radio);
    }

    QRect area = rect().adjusted(Margen(), 0, -Margen(), 0);
    if (AnchoIcono() > 0) {
        const QRect cuadro(area.left(), (height() - AnchoIcono()) / 2, AnchoIcono(), AnchoIcono());
        m_icono.paint(&painter, cuadro);
        area.setLeft(cuadro.right() + Margen() / 2);
    }
    painter.setPen(m_colorTexto);
    // The second text comes first, in the widget's own font: what it takes is cut from the area
    // before the title is elided to the rest.
    if (!m_texto2.isEmpty()) {
        painter.setOpacity(0.8);
        painter.drawText(area, Qt::AlignRight | Qt::AlignVCenter, m_texto2);
        painter.setOpacity(1);
        area.setRight(area.right() - fontMetrics().horizontalAdvance(m_texto2) - Margen());
    }
    painter.setFont(FuenteTitulo());
    painter.drawText(area, Qt::AlignLeft | Qt::AlignVCenter,
                     QFontMetrics(FuenteTitulo()).elidedText(m_texto, Qt::ElideRight, area.width()));
}
