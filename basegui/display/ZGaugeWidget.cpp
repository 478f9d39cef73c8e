#include "basegui/display/ZGaugeWidget.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPainter>
#include <QVector>
#include <QtMath>

#include <cmath>

namespace {
const qreal g_dInicio = 220; // degrees, counted as Qt does
const qreal g_dRecorrido = 260;
} // namespace

QSize ZGaugeWidget::sizeHint() const { return QSize(fontMetrics().height() * 10, fontMetrics().height() * 10); }

void ZGaugeWidget::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    const QColor fondo = palette().color(QPalette::Window);
    const QColor texto = palette().color(QPalette::WindowText);

    // Everything on a circle with a radius of 100, a little lower than the middle as its bottom is open.
    painter.translate(width() / 2.0, height() / 2.0);
    const qreal escala = qMin(width(), height()) / 206.0;
    painter.scale(escala, escala);
    const auto arco = [&](qreal radio, qreal grosor, qreal desde, qreal hasta, const QColor& color) {
        painter.setPen(QPen(color, grosor, Qt::SolidLine, Qt::FlatCap));
        painter.drawArc(QRectF(-radio, -radio, 2 * radio, 2 * radio), qRound((g_dInicio - g_dRecorrido * desde) * 16),
                        -qRound(g_dRecorrido * (hasta - desde) * 16));
    };

    const qreal dParte = Parte(value());
    const QColor zona = ColorZona(value());
    arco(90, 13, 0, 1, ZCTonos::Mezcla(fondo, texto, 0.13));
    arco(90, 13, 0, dParte, zona);
    // A thin line outside says where the zones lie.
    const qreal dNominal = HayNominal() ? Parte(nominal()) : 1;
    const qreal dCritico = HayCritico() ? Parte(critico()) : 1;
    if (dNominal < qMin(dCritico, 1.0))
        arco(100, 2.6, dNominal, dCritico, ZCTonos::Aviso(palette()));
    if (dCritico < 1)
        arco(100, 2.6, dCritico, 1, ZCTonos::Error(palette()));

    QFont fuente = font();
    fuente.setPixelSize(12);
    painter.setFont(fuente);
    const QVector<Marca> marcas = Escala(8);
    for (const Marca& marca : marcas) {
        const qreal angulo = qDegreesToRadians(g_dInicio - g_dRecorrido * marca.parte);
        const QPointF direccion(qCos(angulo), -qSin(angulo));
        painter.setPen(QPen(ZCTonos::Mezcla(texto, fondo, 0.45), 1.5));
        painter.drawLine(direccion * 80, direccion * 75);
        painter.setPen(ZCTonos::TextoTenue(palette()));
        // Wide texts stand further in, clear of their mark.
        const qreal ancho = painter.fontMetrics().horizontalAdvance(marca.texto);
        const qreal radio = qMin(62.0, 70 - std::hypot(direccion.x() * ancho, direccion.y() * 10) / 2);
        painter.drawText(QRectF(direccion * radio - QPointF(35, 10), QSizeF(70, 20)), Qt::AlignCenter, marca.texto);
    }

    painter.save();
    painter.rotate(90 - (g_dInicio - g_dRecorrido * dParte));
    painter.setPen(Qt::NoPen);
    painter.setBrush(isEnabled() ? texto : ZCTonos::Mezcla(texto, fondo, 0.6));
    painter.drawPolygon(QPolygonF({QPointF(-3.2, 0), QPointF(-0.9, -72), QPointF(0.9, -72), QPointF(3.2, 0)}));
    painter.drawEllipse(QPointF(), 7, 7);
    painter.setBrush(fondo);
    painter.drawEllipse(QPointF(), 2.6, 2.6);
    painter.restore();

    fuente.setPixelSize(24);
    fuente.setBold(true);
    // Long numbers get smaller, so that they fit between the ends of the scale.
    const qreal anchoValor = QFontMetricsF(fuente).horizontalAdvance(TextoValor());
    if (anchoValor > 100)
        fuente.setPixelSize(qMax(8, int(24 * 100 / anchoValor)));
    painter.setFont(fuente);
    painter.setPen(texto);
    painter.drawText(QRectF(-60, 46, 120, 30), Qt::AlignCenter, TextoValor());
    fuente.setPixelSize(13);
    fuente.setBold(false);
    painter.setFont(fuente);
    painter.setPen(ZCTonos::TextoTenue(palette()));
    painter.drawText(QRectF(-75, 76, 150, 20), Qt::AlignCenter,
                     painter.fontMetrics().elidedText(titulo(), Qt::ElideRight, 150));
}
