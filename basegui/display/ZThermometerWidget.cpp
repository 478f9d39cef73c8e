#include "basegui/display/ZThermometerWidget.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPainter>
#include <QPainterPath>
#include <QVector>

QSize ZThermometerWidget::sizeHint() const { return QSize(fontMetrics().height() * 6, fontMetrics().height() * 12); }

void ZThermometerWidget::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    const QColor fondo = palette().color(QPalette::Window);
    const QColor texto = palette().color(QPalette::WindowText);
    const qreal dLinea = fontMetrics().height();

    // Below the tube stand the value and the title.
    const qreal dPie = dLinea * (titulo().isEmpty() ? 1.5 : 2.5);
    const qreal dAlto = height() - dPie;
    const qreal dTubo = qBound(8.0, qMin(width() * 0.14, dAlto * 0.08), 22.0);
    const qreal dBola = dTubo * 0.95;
    const qreal dX = width() / 2.0 - dTubo * 0.8;
    const qreal dArriba = dLinea * 0.6;
    const qreal dCentroBola = dAlto - dBola - 2;
    const qreal dCero = dCentroBola - dBola - dTubo * 0.3; // where the scale begins
    const auto y = [&](qreal dParte) { return dCero - (dCero - dArriba - dTubo * 0.3) * dParte; };

    const auto silueta = [&](qreal dEncoge) {
        QPainterPath camino;
        camino.setFillRule(Qt::WindingFill);
        camino.addRoundedRect(QRectF(dX - dTubo / 2 + dEncoge, dArriba - dTubo * 0.2 + dEncoge, dTubo - 2 * dEncoge,
                                     dCentroBola - dArriba),
                              dTubo / 2 - dEncoge, dTubo / 2 - dEncoge);
        camino.addEllipse(QPointF(dX, dCentroBola), dBola - dEncoge, dBola - dEncoge);
        return camino.simplified();
    };
    painter.setPen(QPen(ZCTonos::Mezcla(fondo, texto, 0.35), 1.3));
    painter.setBrush(palette().base());
    painter.drawPath(silueta(0));

    const QColor zona = ColorZona(value());
    const qreal dHueco = qMax(2.0, dTubo * 0.2);
    painter.save();
    painter.setClipRect(QRectF(0, y(Parte(value())), width(), height()));
    painter.setPen(Qt::NoPen);
    painter.setBrush(zona);
    painter.drawPath(silueta(dHueco));
    painter.restore();

    const QVector<Marca> marcas = Escala(qBound(2, int((dCero - dArriba) / (dLinea * 1.5)), 10));
    const qreal dEscala = dX + dTubo / 2 + 5;
    for (const Marca& marca : marcas) {
        painter.setPen(QPen(ZCTonos::Mezcla(texto, fondo, 0.45), 1));
        painter.drawLine(QPointF(dEscala, y(marca.dParte)), QPointF(dEscala + 5, y(marca.dParte)));
        painter.setPen(ZCTonos::TextoTenue(palette()));
        painter.drawText(QRectF(dEscala + 9, y(marca.dParte) - dLinea, width() - dEscala - 9, 2 * dLinea),
                         Qt::AlignLeft | Qt::AlignVCenter, marca.texto);
    }
    // The zones stand on the other side.
    const qreal dZona = dX - dTubo / 2 - 5;
    const qreal dNominal = HayNominal() ? Parte(nominal()) : 1;
    const qreal dCritico = HayCritico() ? Parte(critico()) : 1;
    if (dNominal < qMin(dCritico, 1.0)) {
        painter.setPen(QPen(ZCTonos::Aviso(palette()), 2.5, Qt::SolidLine, Qt::FlatCap));
        painter.drawLine(QPointF(dZona, y(dNominal)), QPointF(dZona, y(dCritico)));
    }
    if (dCritico < 1) {
        painter.setPen(QPen(ZCTonos::Error(palette()), 2.5, Qt::SolidLine, Qt::FlatCap));
        painter.drawLine(QPointF(dZona, y(dCritico)), QPointF(dZona, y(1)));
    }

    // Below the middle of the tube as far as the widget has room there.
    const auto pie = [&](const QString& szTexto, qreal dY) {
        const qreal dAncho = painter.fontMetrics().horizontalAdvance(szTexto);
        const qreal dIzquierda = qBound(0.0, dX - dAncho / 2, qMax(0.0, width() - dAncho));
        painter.drawText(QRectF(dIzquierda, dY, dAncho, dLinea * 1.3), Qt::AlignCenter | Qt::TextDontClip, szTexto);
    };
    QFont negrita = font();
    negrita.setBold(true);
    if (QFontMetrics(negrita).horizontalAdvance(TextoValor()) > width())
        negrita.setPixelSize(
            qMax(7, QFontInfo(negrita).pixelSize() * width() / QFontMetrics(negrita).horizontalAdvance(TextoValor())));
    painter.setFont(negrita);
    painter.setPen(texto);
    pie(TextoValor(), dAlto);
    painter.setFont(font());
    painter.setPen(ZCTonos::TextoTenue(palette()));
    pie(fontMetrics().elidedText(titulo(), Qt::ElideRight, width()), dAlto + dLinea * 1.2);
}
