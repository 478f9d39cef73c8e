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
    const qreal dLado = qMin(width(), height()) - 4;
    const qreal dGrosor = qMax(3.0, dLado * 0.075);
    QRectF anillo(0, 0, dLado - dGrosor, dLado - dGrosor);
    anillo.moveCenter(QRectF(rect()).center());

    const qreal dRecorrido = wrapping() ? 360 : 280;
    const qreal dInicio = wrapping() ? 270 : 230;
    const qreal dParte = maximum() > minimum() ? qreal(value() - minimum()) / (maximum() - minimum()) : 0;
    const auto arco = [&](const QColor& color, qreal dGrados) {
        painter.setPen(QPen(color, dGrosor, Qt::SolidLine, Qt::RoundCap));
        painter.drawArc(anillo, qRound(dInicio * 16), -qRound(dGrados * 16));
    };
    arco(ZCTonos::Mezcla(palette().color(QPalette::Window), palette().color(QPalette::WindowText), 0.16), dRecorrido);
    if (dParte > 0)
        arco(ZCTonos::Acento(palette()), dRecorrido * dParte);

    const qreal dAngulo = qDegreesToRadians(dInicio - dRecorrido * dParte);
    const QPointF punto = anillo.center() + QPointF(qCos(dAngulo), -qSin(dAngulo)) * anillo.width() / 2;
    painter.setPen(QPen(ZCTonos::Acento(palette()), hasFocus() ? 3 : 1.6));
    painter.setBrush(palette().base());
    painter.drawEllipse(punto, dGrosor * 0.95, dGrosor * 0.95);

    QFont fuente = font();
    fuente.setPixelSize(qMax(8, qRound(dLado * 0.22)));
    painter.setFont(fuente);
    painter.setPen(palette().color(QPalette::WindowText));
    painter.drawText(anillo, Qt::AlignCenter, locale().toString(value()));
}
