/*
 * Turns mouse drags into slider positions and paints a ribbed wheel that follows them. A press
 * records the pointer and the value, moves set the position relative to both, and the release ends
 * the drag. `PixelesPorUnidad` serves the drag as well as the painting, so the ribs at the middle
 * keep pace with the pointer.
 */
#include "basegui/display/ZThumbWheel.h"

#include "basegui/drawing/ZCTonos.h"

#include <QMouseEvent>
#include <QPainter>
#include <QtMath>

ZThumbWheel::ZThumbWheel(QWidget* parent) : QAbstractSlider(parent)
{
    setFocusPolicy(Qt::StrongFocus);
    // The base constructor cannot reach this class's override, so the size policy for the initial
    // orientation is set here.
    sliderChange(SliderOrientationChange);
}

void ZThumbWheel::sliderChange(SliderChange cambio)
{
    if (cambio == SliderOrientationChange) {
        const bool horizontal = orientation() == Qt::Horizontal;
        setSizePolicy(horizontal ? QSizePolicy::Expanding : QSizePolicy::Fixed,
                      horizontal ? QSizePolicy::Fixed : QSizePolicy::Expanding);
    }
    QAbstractSlider::sliderChange(cambio);
}

QSize ZThumbWheel::sizeHint() const
{
    const QSize size(fontMetrics().height() * 8, qRound(fontMetrics().height() * 1.4));
    return orientation() == Qt::Horizontal ? size : size.transposed();
}

QSize ZThumbWheel::minimumSizeHint() const
{
    const QSize size(40, 14);
    return orientation() == Qt::Horizontal ? size : size.transposed();
}

/// The whole range is three times the length of the wheel.
qreal ZThumbWheel::PixelesPorUnidad() const
{
    const int largo = orientation() == Qt::Horizontal ? width() : height();
    // A wheel 100 long with a range of 100 gives 3 pixels per unit, so a drag along its length
    // covers a third of the range. An empty range gives 1, which avoids dividing by zero.
    return maximum() > minimum() ? 3.0 * largo / (maximum() - minimum()) : 1;
}

void ZThumbWheel::mousePressEvent(QMouseEvent* event)
{
    if (event->button() != Qt::LeftButton) {
        event->ignore();
        return;
    }
    m_raton = orientation() == Qt::Horizontal ? event->x() : event->y();
    m_valorInicial = value();
    setSliderDown(true);
}

void ZThumbWheel::mouseMoveEvent(QMouseEvent* event)
{
    if (!isSliderDown())
        return;
    // Dragging right or up counts as positive; y grows downwards, hence the swapped operands.
    const int movido = orientation() == Qt::Horizontal ? event->x() - m_raton : m_raton - event->y();
    // Counted from the press rather than from the last move, so rounding does not add up: 10
    // pixels at 3 per unit give 3 units. `setSliderPosition` keeps the result within the range.
    setSliderPosition(m_valorInicial + qRound(movido / PixelesPorUnidad()) * (invertedAppearance() ? -1 : 1));
}

void ZThumbWheel::mouseReleaseEvent(QMouseEvent*) { setSliderDown(false); }

void ZThumbWheel::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    QRectF rueda = QRectF(rect()).adjusted(1, 1, -1, -1);
    if (orientation() == Qt::Vertical) {
        // Drawn lying, with the high values to the right.
        painter.translate(0, height());
        painter.rotate(-90);
        rueda = QRectF(1, 1, height() - 2, width() - 2);
    }

    const QColor fondo = palette().color(QPalette::Window);
    const QColor texto = palette().color(QPalette::WindowText);
    const bool oscura = ZCTonos::EsOscura(palette());
    const QColor claro = ZCTonos::Mezcla(fondo, oscura ? texto : QColor(Qt::white), oscura ? 0.28 : 0.7);
    const QColor oscuro = ZCTonos::Mezcla(fondo, oscura ? QColor(Qt::black) : texto, oscura ? 0.35 : 0.42);
    QLinearGradient curva(rueda.topLeft(), rueda.topRight());
    curva.setColorAt(0, oscuro);
    curva.setColorAt(0.5, claro);
    curva.setColorAt(1, oscuro);
    painter.setPen(QPen(hasFocus() ? ZCTonos::Acento(palette()) : ZCTonos::Linea(palette()), hasFocus() ? 1.6 : 1));
    painter.setBrush(curva);
    painter.drawRoundedRect(rueda, 4, 4);

    // The ribs stand at even angles and so draw together towards the ends.
    const qreal radio = rueda.width() / 2;
    // Distance over radius is the turn in radians: 10 units at 3 pixels with a radius of 50 give
    // 0.6. The slider position is used, as the value stays behind during a drag without tracking.
    const qreal giro = (sliderPosition() - minimum()) * PixelesPorUnidad() / radio * (invertedAppearance() ? -1 : 1);
    const qreal paso = M_PI / 16;
    // The ribs repeat at each step, so only the remainder of the turn matters; the angles from -90
    // to 90 degrees are the visible half.
    for (qreal angulo = std::fmod(giro, paso) - M_PI_2; angulo < M_PI_2; angulo += paso) {
        const qreal x = rueda.center().x() + radio * qSin(angulo);
        if (x < rueda.left() + 3 || x > rueda.right() - 3)
            continue;
        QColor costilla = oscura ? QColor(Qt::black) : texto;
        // The cosine fades the ribs towards the ends, where the surface turns away.
        costilla.setAlphaF((isEnabled() ? 0.55 : 0.2) * qCos(angulo));
        painter.setPen(QPen(costilla, 1));
        painter.drawLine(QPointF(x, rueda.top() + 3), QPointF(x, rueda.bottom() - 3));
    }
}
