/*
 * Draws a clock face that is repainted once a second while the widget is shown. `showEvent` starts
 * the timer and `hideEvent` stops it; between them each tick asks for an update, and `paintEvent`
 * works out the time through `hora`. No time is stored, so the setters only record a choice and
 * request a repaint.
 */
#include "basegui/display/ZClockWidget.h"

#include "basegui/drawing/ZCTonos.h"

#include <QDateTime>
#include <QPainter>
#include <QTimerEvent>

ZClockWidget::ZClockWidget(QWidget* parent) : QWidget(parent) {}

void ZClockWidget::SetColorBase(const QColor& color)
{
    m_colorBase = color;
    update();
}

void ZClockWidget::SetColorTexto(const QColor& color)
{
    m_colorTexto = color;
    update();
}

void ZClockWidget::setUTC(int horas)
{
    m_local = false;
    m_utc = horas;
    update();
}

void ZClockWidget::setLocal()
{
    m_local = true;
    update();
}

QTime ZClockWidget::hora() const
{
    // The offset is added to the full date and time before the date is dropped, so it wraps past
    // midnight: 23:00 universal time with +2 gives 01:00.
    return m_local ? QTime::currentTime() : QDateTime::currentDateTimeUtc().addSecs(m_utc * 3600LL).time();
}

QString ZClockWidget::ValorAccesible() const { return locale().toString(hora(), QLocale::ShortFormat); }
QSize ZClockWidget::sizeHint() const { return QSize(fontMetrics().height() * 8, fontMetrics().height() * 8); }

void ZClockWidget::showEvent(QShowEvent*) { m_timer.start(1000, this); }
void ZClockWidget::hideEvent(QHideEvent*) { m_timer.stop(); }

void ZClockWidget::timerEvent(QTimerEvent* event)
{
    if (event->timerId() == m_timer.timerId())
        update();
}

void ZClockWidget::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setOpacity(isEnabled() ? 1 : 0.5);
    const QColor base = m_colorBase.isValid() ? m_colorBase : palette().color(QPalette::Base);
    // Only this local copy is replaced when the greys are closer than 90, as 255 and 180 are;
    // `GetColorTexto` still returns the colour that was set.
    QColor texto = m_colorTexto.isValid() ? m_colorTexto : palette().color(QPalette::Text);
    // A clock that nobody can read is of no use, whoever chose its colours.
    if (qAbs(qGray(texto.rgb()) - qGray(base.rgb())) < 90)
        texto = ZCTonos::TextoSobre(base);

    // Everything on a face with a radius of 100.
    painter.translate(QRectF(rect()).center());
    // The rim reaches 98 plus half its pen, 99.5, so 204 units across leave a small margin.
    const qreal escala = qMin(width(), height()) / 204.0;
    painter.scale(escala, escala);
    painter.setPen(QPen(ZCTonos::Mezcla(base, texto, 0.35), 3));
    painter.setBrush(base);
    painter.drawEllipse(QPointF(), 98, 98);

    for (int i = 0; i < 60; ++i) {
        painter.save();
        // Each mark is drawn at the top and turned into place; without save and restore the turns
        // would add up.
        painter.rotate(i * 6);
        const bool esHora = i % 5 == 0;
        painter.setPen(
            QPen(ZCTonos::Mezcla(texto, base, esHora ? 0.1 : 0.55), esHora ? 3 : 1.2, Qt::SolidLine, Qt::FlatCap));
        painter.drawLine(QPointF(0, -90), QPointF(0, esHora ? -80 : -86));
        painter.restore();
    }
    QFont fuente = font();
    fuente.setPixelSize(19);
    painter.setFont(fuente);
    painter.setPen(texto);
    for (int i = 1; i <= 12; ++i) {
        // `fromPolar` counts anticlockwise from the right, hence 90 - i * 30: 3 gives 0, to the
        // right, and 12 gives -270, the top.
        const QLineF radio = QLineF::fromPolar(66, 90 - i * 30);
        painter.drawText(QRectF(radio.p2() - QPointF(20, 15), QSizeF(40, 30)), Qt::AlignCenter, QString::number(i));
    }
    if (!m_local) {
        fuente.setPixelSize(13);
        painter.setFont(fuente);
        painter.setPen(ZCTonos::Mezcla(texto, base, 0.35));
        painter.drawText(QRectF(-50, 20, 100, 20), Qt::AlignCenter,
                         m_utc == 0
                             ? QStringLiteral("UTC")
                             : QStringLiteral("UTC%1%2").arg(m_utc > 0 ? QStringLiteral("+") : QString()).arg(m_utc));
    }

    // Read once, so that the three hands agree even if a second passes during painting.
    const QTime ahora = hora();
    const auto aguja = [&](qreal grados, qreal largo, qreal grosor, const QColor& color) {
        painter.save();
        painter.rotate(grados);
        painter.setPen(QPen(color, grosor, Qt::SolidLine, Qt::RoundCap));
        painter.drawLine(QPointF(0, 12), QPointF(0, -largo));
        painter.restore();
    };
    // Minutes carry the hour hand on: 15:30 gives (3 + 0.5) * 30 = 105 degrees.
    aguja((ahora.hour() % 12 + ahora.minute() / 60.0) * 30, 46, 7, texto);
    aguja((ahora.minute() + ahora.second() / 60.0) * 6, 72, 5, texto);
    const QColor segundos = m_colorTexto.isValid() ? ZCTonos::Mezcla(texto, base, 0.3) : ZCTonos::Acento(palette());
    aguja(ahora.second() * 6, 78, 2, segundos);
    painter.setPen(Qt::NoPen);
    painter.setBrush(segundos);
    painter.drawEllipse(QPointF(), 5, 5);
}
