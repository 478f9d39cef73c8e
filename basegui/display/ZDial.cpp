/*
 * Paints a `QDial` as a ring with a coloured arc up to the value, a knob at the arc's end and the
 * number in the centre. Range, input and value stay with `QDial`; painting only reads them.
 */
#include "basegui/display/ZDial.h"

#include "basegui/drawing/ZCTonos.h"

#include <QLocale>
#include <QPainter>
#include <QStyle>
#include <QtMath>

QSize ZDial::sizeHint() const { return QSize(fontMetrics().height() * 4, fontMetrics().height() * 4); }

void ZDial::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    const qreal lado = qMin(width(), height()) - 4;
    const qreal grosor = qMax(3.0, lado * 0.075);
    QRectF anillo(0, 0, lado - grosor, lado - grosor);
    anillo.moveCenter(QRectF(rect()).center());

    // Angles count anticlockwise from the right. A wrapping dial goes full circle from the bottom;
    // otherwise the arc runs clockwise from 230 to -50 and leaves 80 degrees open below.
    const qreal recorrido = wrapping() ? 360 : 280;
    const qreal inicio = wrapping() ? 270 : 230;
    const qreal parte = maximum() > minimum() ? qreal(value() - minimum()) / (maximum() - minimum()) : 0;
    const auto arco = [&](const QColor& color, qreal grados) {
        painter.setPen(QPen(color, grosor, Qt::SolidLine, Qt::RoundCap));
        // `drawArc` takes sixteenths of a degree, and a negative span runs clockwise.
        painter.drawArc(anillo, qRound(inicio * 16), -qRound(grados * 16));
    };
    arco(ZCTonos::Mezcla(palette().color(QPalette::Window), palette().color(QPalette::WindowText), 0.16), recorrido);
    if (parte > 0)
        arco(ZCTonos::Acento(palette()), recorrido * parte);

    const qreal angulo = qDegreesToRadians(inicio - recorrido * parte);
    // The sine is negated as y grows downwards.
    const QPointF punto = anillo.center() + QPointF(qCos(angulo), -qSin(angulo)) * anillo.width() / 2;
    painter.setPen(QPen(ZCTonos::Acento(palette()), hasFocus() ? 3 : 1.6));
    painter.setBrush(palette().base());
    painter.drawEllipse(punto, grosor * 0.95, grosor * 0.95);

    QFont fuente = font();
    fuente.setPixelSize(qMax(8, qRound(lado * 0.22)));
    painter.setFont(fuente);
    painter.setPen(palette().color(QPalette::WindowText));
    painter.drawText(anillo, Qt::AlignCenter, locale().toString(value()));
}
