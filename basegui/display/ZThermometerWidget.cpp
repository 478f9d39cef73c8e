/*
 * Paints a glass tube with a bulb, filled up to the value, with the scale on its right and the
 * warning and critical zones on its left. The layout is derived anew from the widget's size and
 * font at each paint. The base class gives values as fractions, and `y` turns these into heights
 * for the liquid, marks and zones alike, so they stay aligned.
 */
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
    const qreal linea = fontMetrics().height();

    // Below the tube stand the value and the title.
    const qreal altoPie = linea * (titulo().isEmpty() ? 1.5 : 2.5);
    const qreal alto = height() - altoPie;
    // Follows the smaller of the two proportions, within 8 to 22: a width of 100 and a height of
    // 200 give min(14, 16) = 14.
    const qreal tubo = qBound(8.0, qMin(width() * 0.14, alto * 0.08), 22.0);
    const qreal bola = tubo * 0.95;
    const qreal x = width() / 2.0 - tubo * 0.8;
    const qreal arriba = linea * 0.6;
    const qreal centroBola = alto - bola - 2;
    const qreal cero = centroBola - bola - tubo * 0.3; // where the scale begins
    // Fraction 0 lies just above the bulb and 1 just below the tube's rounded top; y falls as the
    // value rises.
    const auto y = [&](qreal fraccion) { return cero - (cero - arriba - tubo * 0.3) * fraccion; };

    // Tube and bulb overlap, and `simplified` merges them so that no outline crosses the joint.
    // `encoge` draws the sides in, for the liquid inside the glass.
    const auto silueta = [&](qreal encoge) {
        QPainterPath camino;
        camino.setFillRule(Qt::WindingFill);
        camino.addRoundedRect(
            QRectF(x - tubo / 2 + encoge, arriba - tubo * 0.2 + encoge, tubo - 2 * encoge, centroBola - arriba),
            tubo / 2 - encoge, tubo / 2 - encoge);
        camino.addEllipse(QPointF(x, centroBola), bola - encoge, bola - encoge);
        return camino.simplified();
    };
    painter.setPen(QPen(ZCTonos::Mezcla(fondo, texto, 0.35), 1.3));
    painter.setBrush(palette().base());
    painter.drawPath(silueta(0));

    const QColor zona = ColorZona(value());
    const qreal hueco = qMax(2.0, tubo * 0.2);
    painter.save();
    // The liquid is the whole inner shape, cut off above the value's height; the bulb lies below
    // fraction 0 and so is filled even there.
    painter.setClipRect(QRectF(0, y(Parte(value())), width(), height()));
    painter.setPen(Qt::NoPen);
    painter.setBrush(zona);
    painter.drawPath(silueta(hueco));
    painter.restore();

    // Asks for about one mark per one and a half lines of text, within 2 to 10: 150 pixels with
    // lines of 15 give 6.
    const QVector<Marca> marcas = Escala(qBound(2, int((cero - arriba) / (linea * 1.5)), 10));
    const qreal escala = x + tubo / 2 + 5;
    for (const Marca& marca : marcas) {
        painter.setPen(QPen(ZCTonos::Mezcla(texto, fondo, 0.45), 1));
        painter.drawLine(QPointF(escala, y(marca.parte)), QPointF(escala + 5, y(marca.parte)));
        painter.setPen(ZCTonos::TextoTenue(palette()));
        painter.drawText(QRectF(escala + 9, y(marca.parte) - linea, width() - escala - 9, 2 * linea),
                         Qt::AlignLeft | Qt::AlignVCenter, marca.texto);
    }
    // The zones stand on the other side.
    const qreal xZona = x - tubo / 2 - 5;
    const qreal desdeNominal = HayNominal() ? Parte(nominal()) : 1;
    // An unset limit counts as 1, the top, so its zone has no length and is not drawn.
    const qreal desdeCritico = HayCritico() ? Parte(critico()) : 1;
    if (desdeNominal < qMin(desdeCritico, 1.0)) {
        painter.setPen(QPen(ZCTonos::Aviso(palette()), 2.5, Qt::SolidLine, Qt::FlatCap));
        painter.drawLine(QPointF(xZona, y(desdeNominal)), QPointF(xZona, y(desdeCritico)));
    }
    if (desdeCritico < 1) {
        painter.setPen(QPen(ZCTonos::Error(palette()), 2.5, Qt::SolidLine, Qt::FlatCap));
        painter.drawLine(QPointF(xZona, y(desdeCritico)), QPointF(xZona, y(1)));
    }

    // Below the middle of the tube as far as the widget has room there.
    const auto pie = [&](const QString& leyenda, qreal yTexto) {
        const qreal ancho = painter.fontMetrics().horizontalAdvance(leyenda);
        // The inner `qMax` keeps the upper bound from going below 0 when the text is wider than
        // the widget; such a text starts at the left edge.
        const qreal izquierda = qBound(0.0, x - ancho / 2, qMax(0.0, width() - ancho));
        painter.drawText(QRectF(izquierda, yTexto, ancho, linea * 1.3), Qt::AlignCenter | Qt::TextDontClip, leyenda);
    };
    QFont negrita = font();
    negrita.setBold(true);
    // Shrinks in proportion: size 16 with a text of 80 in a width of 60 becomes 12. `QFontInfo`
    // gives the size in pixels even for a font set in points.
    if (QFontMetrics(negrita).horizontalAdvance(TextoValor()) > width())
        negrita.setPixelSize(
            qMax(7, QFontInfo(negrita).pixelSize() * width() / QFontMetrics(negrita).horizontalAdvance(TextoValor())));
    painter.setFont(negrita);
    painter.setPen(texto);
    pie(TextoValor(), alto);
    painter.setFont(font());
    painter.setPen(ZCTonos::TextoTenue(palette()));
    pie(fontMetrics().elidedText(titulo(), Qt::ElideRight, width()), alto + linea * 1.2);
}
