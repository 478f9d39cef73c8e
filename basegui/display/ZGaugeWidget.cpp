/*
 * Paints the meter's value as a coloured arc, a needle and a number, with the scale and title
 * around them. The base class supplies the value, limits, zone colours and marks; `Parte` turns a
 * value into a fraction of the sweep, and the arcs, marks and needle all use that same fraction.
 * Later steps paint over earlier ones, so the needle lies on top of the scale.
 */
#include "basegui/display/ZGaugeWidget.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPainter>
#include <QVector>
#include <QtMath>

#include <cmath>

namespace {
const qreal g_inicio = 220; // degrees, counted as Qt does
// Clockwise from lower left to -40 degrees at lower right, so 100 degrees stay open at the bottom
// for the number and title.
const qreal g_recorrido = 260;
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
    // `desde` and `hasta` are fractions of the sweep: 0.5 lies at 220 - 130 = 90 degrees, the top.
    const auto arco = [&](qreal radio, qreal grosor, qreal desde, qreal hasta, const QColor& color) {
        painter.setPen(QPen(color, grosor, Qt::SolidLine, Qt::FlatCap));
        painter.drawArc(QRectF(-radio, -radio, 2 * radio, 2 * radio), qRound((g_inicio - g_recorrido * desde) * 16),
                        -qRound(g_recorrido * (hasta - desde) * 16));
    };

    const qreal fraccion = Parte(value());
    const QColor zona = ColorZona(value());
    arco(90, 13, 0, 1, ZCTonos::Mezcla(fondo, texto, 0.13));
    arco(90, 13, 0, fraccion, zona);
    // A thin line outside says where the zones lie.
    const qreal desdeNominal = HayNominal() ? Parte(nominal()) : 1;
    // A limit that is not set counts as the end of the scale, which leaves its zone without
    // length; the warning zone then reaches the end if only the critical limit is absent.
    const qreal desdeCritico = HayCritico() ? Parte(critico()) : 1;
    if (desdeNominal < qMin(desdeCritico, 1.0))
        arco(100, 2.6, desdeNominal, desdeCritico, ZCTonos::Aviso(palette()));
    if (desdeCritico < 1)
        arco(100, 2.6, desdeCritico, 1, ZCTonos::Error(palette()));

    QFont fuente = font();
    fuente.setPixelSize(12);
    painter.setFont(fuente);
    const QVector<Marca> marcas = Escala(8);
    for (const Marca& marca : marcas) {
        const qreal angulo = qDegreesToRadians(g_inicio - g_recorrido * marca.parte);
        const QPointF direccion(qCos(angulo), -qSin(angulo));
        painter.setPen(QPen(ZCTonos::Mezcla(texto, fondo, 0.45), 1.5));
        painter.drawLine(direccion * 80, direccion * 75);
        painter.setPen(ZCTonos::TextoTenue(palette()));
        // Wide texts stand further in, clear of their mark.
        const qreal ancho = painter.fontMetrics().horizontalAdvance(marca.texto);
        // Takes half the text's extent along the spoke from 70. A text 40 wide at the far right is
        // centred at 50; at the top, 70 - 5 = 65 is capped to 62.
        const qreal radio = qMin(62.0, 70 - std::hypot(direccion.x() * ancho, direccion.y() * 10) / 2);
        painter.drawText(QRectF(direccion * radio - QPointF(35, 10), QSizeF(70, 20)), Qt::AlignCenter, marca.texto);
    }

    painter.save();
    // The needle is drawn pointing up, so it turns from -130 degrees at fraction 0 to 130 at
    // fraction 1.
    painter.rotate(90 - (g_inicio - g_recorrido * fraccion));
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
    // A text 150 wide at size 24 drops to 16; the size never falls below 8.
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
