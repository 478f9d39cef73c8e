/*
 * Draws one month as a grid of days and turns keys, clicks and the wheel into dates. `Zona` gives
 * the rectangle of every part, and painting and hit testing both rely on it, so what is seen and
 * what answers stay in step. The chosen day and the month on view are kept apart: the wheel and
 * the title buttons change the month alone, while `setFecha` changes both. Dates that come from
 * the user pass `EsValida` first, and a click or Enter then emits `fechaSelected` after the day
 * has been stored.
 */
#include "basegui/display/ZCCalendar.h"

#include "basegui/drawing/ZCDrawer.h"
#include "basegui/drawing/ZCIconos.h"
#include "basegui/drawing/ZCTonos.h"

#include <QKeyEvent>
#include <QLocale>
#include <QPainter>

namespace {
const int g_filas = 9; // title, names of the days, six weeks, today
// Six weeks always suffice: at most 6 days stand before the first, and 6 + 31 = 37 places.
const int g_dias = 42;
} // namespace

ZCCalendar::ZCCalendar(QWidget* parent, const QDate& fecha, bool semanas) : QFrame(parent), m_semanas(semanas)
{
    setFrameShape(QFrame::StyledPanel);
    setFocusPolicy(Qt::StrongFocus);
    // Without tracking, moves arrive only while a button is down, and nothing would light up under
    // the pointer.
    setMouseTracking(true);
    m_domingoFirst = locale().firstDayOfWeek() == Qt::Sunday;
    // Stored directly, so that construction emits no `fechaChanged`.
    m_fecha = fecha;
    MuestraMes(fecha.isValid() ? fecha : QDate::currentDate());
}

// Does not check the range; `MueveA` and the mouse and Enter handlers do that before they call. A
// null date takes the mark away and shows the current month.
void ZCCalendar::setFecha(const QDate& fecha)
{
    // Comes before the comparison, so that setting the same day again brings its month back after
    // the user has leafed away.
    MuestraMes(fecha.isValid() ? fecha : QDate::currentDate());
    if (fecha == m_fecha)
        return;
    m_fecha = fecha;
    AvisaValorAccesible();
    emit fechaChanged(fecha);
}

QString ZCCalendar::ValorAccesible() const { return locale().toString(m_fecha, QLocale::LongFormat); }

void ZCCalendar::setDomingoFirst(bool domingo)
{
    m_domingoFirst = domingo;
    update();
}

void ZCCalendar::SetImagenFondo(const QPixmap& pixmap, int aspecto)
{
    m_fondo = pixmap;
    m_aspecto = aspecto;
    update();
}

void ZCCalendar::setRango(const QDate& minimo, const QDate& maximo)
{
    m_minimo = minimo;
    m_maximo = maximo;
    update();
}

// Both limits belong to the range, and a null limit leaves its side open. With a minimum of 10
// March, the 10th is valid and the 9th is not.
bool ZCCalendar::EsValida(const QDate& fecha) const
{
    return fecha.isValid() && !(m_minimo.isValid() && fecha < m_minimo) && !(m_maximo.isValid() && m_maximo < fecha);
}

// Keeps `m_mes` on the first of the month, which `Dia` counts from. The date must be valid.
void ZCCalendar::MuestraMes(const QDate& mes)
{
    m_mes = QDate(mes.year(), mes.month(), 1);
    update();
}

// A move that leaves the range is dropped, not shortened: if a month ahead lies past the maximum,
// Page Down leaves the day where it is.
void ZCCalendar::MueveA(const QDate& fecha)
{
    if (EsValida(fecha))
        setFecha(fecha);
}

QDate ZCCalendar::Dia(int lugar) const
{
    // Qt counts Monday as 1 and Sunday as 7. If the first is a Wednesday (3), 2 places come before
    // it with Monday first and 3 with Sunday first. For a Sunday, 7 % 7 gives 0 places.
    const int antes = m_domingoFirst ? m_mes.dayOfWeek() % 7 : m_mes.dayOfWeek() - 1;
    return m_mes.addDays(lugar - antes);
}

QRectF ZCCalendar::Area() const { return QRectF(contentsRect()).adjusted(4, 4, -4, -4); }
qreal ZCCalendar::AltoFila() const { return Area().height() / g_filas; }

QRectF ZCCalendar::Zona(int zona) const
{
    const QRectF area = Area();
    const qreal alto = AltoFila();
    // An eighth of the width at most, so that the four buttons leave at least half of the title
    // row to the name of the month.
    const qreal boton = qMin(alto, area.width() / 8);
    switch (zona) {
    case AnoAnterior: return QRectF(area.left(), area.top(), boton, alto);
    case MesAnterior: return QRectF(area.left() + boton, area.top(), boton, alto);
    case MesSiguiente: return QRectF(area.right() - 2 * boton, area.top(), boton, alto);
    case AnoSiguiente: return QRectF(area.right() - boton, area.top(), boton, alto);
    case Hoy: return QRectF(area.left(), area.bottom() - alto, area.width(), alto);
    }
    // Everything that is not a named zone is a day, counted from 0. Place 9 with week numbers
    // lands in column 9 % 7 + 1 = 3 and row 2 + 9 / 7 = 3, below the title and the names of the
    // days.
    const int columnas = m_semanas ? 8 : 7;
    const qreal ancho = area.width() / columnas;
    return QRectF(area.left() + (zona % 7 + (m_semanas ? 1 : 0)) * ancho, area.top() + (2 + zona / 7) * alto, ancho,
                  alto);
}

// The middle of the title, the names of the days and the week numbers belong to no zone and give
// `Ninguna`.
int ZCCalendar::ZonaEn(const QPoint& punto) const
{
    for (const int zona : {AnoAnterior, MesAnterior, MesSiguiente, AnoSiguiente, Hoy}) {
        if (Zona(zona).contains(punto))
            return zona;
    }
    for (int i = 0; i < g_dias; ++i) {
        if (Zona(i).contains(punto))
            return i;
    }
    return Ninguna;
}

QSize ZCCalendar::sizeHint() const
{
    const int celda = fontMetrics().horizontalAdvance(QStringLiteral("0000"));
    // The frame on both sides, and the margin of 4 on each side that `Area` takes off.
    const int marco = 2 * frameWidth() + 8;
    return QSize(celda * (m_semanas ? 8 : 7) + marco, qRound(fontMetrics().height() * 1.5) * g_filas + marco);
}

QSize ZCCalendar::minimumSizeHint() const
{
    const int celda = fontMetrics().horizontalAdvance(QStringLiteral("00")) + 4;
    return QSize(celda * (m_semanas ? 8 : 7), fontMetrics().height() * g_filas);
}

void ZCCalendar::keyPressEvent(QKeyEvent* event)
{
    // With no day chosen the keys start from today, so the first Left goes to yesterday.
    const QDate fecha = m_fecha.isValid() ? m_fecha : QDate::currentDate();
    const bool ctrl = event->modifiers() & Qt::ControlModifier;
    switch (event->key()) {
    case Qt::Key_Left: MueveA(fecha.addDays(-1)); break;
    case Qt::Key_Right: MueveA(fecha.addDays(1)); break;
    case Qt::Key_Up: MueveA(fecha.addDays(-7)); break;
    case Qt::Key_Down: MueveA(fecha.addDays(7)); break;
    // Qt shortens the day where the month is too short: a month back from 31 March is the last day
    // of February.
    case Qt::Key_PageUp: MueveA(ctrl ? fecha.addYears(-1) : fecha.addMonths(-1)); break;
    case Qt::Key_PageDown: MueveA(ctrl ? fecha.addYears(1) : fecha.addMonths(1)); break;
    case Qt::Key_Home: MueveA(QDate::currentDate()); break;
    case Qt::Key_Return:
    case Qt::Key_Enter:
    case Qt::Key_Space:
        // Chosen even if the day stays the same, so `fechaSelected` can come without
        // `fechaChanged`.
        if (EsValida(fecha)) {
            setFecha(fecha);
            emit fechaSelected(fecha);
        }
        break;
    default: QFrame::keyPressEvent(event);
    }
}

void ZCCalendar::mousePressEvent(QMouseEvent* event)
{
    // Other buttons count as a press on nothing and go to the base class.
    const int zona = event->button() == Qt::LeftButton ? ZonaEn(event->pos()) : Ninguna;
    switch (zona) {
    case Ninguna: QFrame::mousePressEvent(event); return;
    case AnoAnterior: MuestraMes(m_mes.addYears(-1)); return;
    case MesAnterior: MuestraMes(m_mes.addMonths(-1)); return;
    case MesSiguiente: MuestraMes(m_mes.addMonths(1)); return;
    case AnoSiguiente: MuestraMes(m_mes.addYears(1)); return;
    default: break;
    }
    // Days of the neighbouring months can be clicked too; `setFecha` then turns to their month.
    const QDate fecha = zona == Hoy ? QDate::currentDate() : Dia(zona);
    if (EsValida(fecha)) {
        setFecha(fecha);
        emit fechaSelected(fecha);
    }
}

void ZCCalendar::mouseMoveEvent(QMouseEvent* event)
{
    const int zona = ZonaEn(event->pos());
    // Moves come in great number; a repaint is needed only when the pointer enters another zone.
    if (zona != m_zonaRaton) {
        m_zonaRaton = zona;
        update();
    }
}

void ZCCalendar::leaveEvent(QEvent*)
{
    m_zonaRaton = Ninguna;
    update();
}

void ZCCalendar::wheelEvent(QWheelEvent* event)
{
    // One month for each event, however large the turn; up goes back in time.
    if (event->angleDelta().y() != 0)
        MuestraMes(m_mes.addMonths(event->angleDelta().y() > 0 ? -1 : 1));
    event->accept();
}

void ZCCalendar::paintEvent(QPaintEvent* event)
{
    QPainter painter(this);
    painter.fillRect(contentsRect(), palette().base());
    if (!m_fondo.isNull()) {
        // The picture steps back behind the numbers.
        painter.setOpacity(0.28);
        ZCDrawer::DrawPixmapHdpi(&painter, contentsRect(), m_aspecto, m_fondo);
        // Back to full, or the text and the marks would be as faint as the picture.
        painter.setOpacity(1);
    }
    painter.setRenderHint(QPainter::Antialiasing);

    // The tones of the palette are those of windows; here the ground is that of fields.
    QPalette paleta = palette();
    const QColor texto = paleta.color(QPalette::Text);
    const QColor base = paleta.color(QPalette::Base);
    paleta.setColor(QPalette::Window, base);
    paleta.setColor(QPalette::WindowText, texto);
    const QColor acento = ZCTonos::Acento(paleta);
    const QRectF area = Area();
    const qreal alto = AltoFila();
    const QDate hoy = QDate::currentDate();
    QFont negrita = font();
    negrita.setBold(true);

    // Title
    const auto boton = [&](int cual, ZCIconos::EIcono icono) {
        QRectF zona = Zona(cual);
        if (m_zonaRaton == cual && isEnabled()) {
            painter.setPen(Qt::NoPen);
            painter.setBrush(ZCTonos::Mezcla(base, texto, 0.1));
            painter.drawRoundedRect(zona.adjusted(1, 1, -1, -1), 4, 4);
        }
        const qreal lado = qMin(zona.width(), zona.height()) * 0.62;
        QRectF cuadro(0, 0, lado, lado);
        cuadro.moveCenter(zona.center());
        ZCIconos::Dibuja(&painter, cuadro, icono, ZCTonos::Mezcla(texto, base, 0.25));
    };
    boton(AnoAnterior, ZCIconos::DobleIzquierda);
    boton(MesAnterior, ZCIconos::Izquierda);
    boton(MesSiguiente, ZCIconos::Derecha);
    boton(AnoSiguiente, ZCIconos::DobleDerecha);
    painter.setFont(negrita);
    painter.setPen(texto);
    QString mes = locale().standaloneMonthName(m_mes.month());
    mes[0] = mes.at(0).toUpper();
    painter.drawText(QRectF(area.left(), area.top(), area.width(), alto), Qt::AlignCenter,
                     QStringLiteral("%1 %2").arg(mes).arg(m_mes.year()));

    // Names of the days
    painter.setFont(font());
    for (int i = 0; i < 7; ++i) {
        // Turns the column into Qt's day number. With Sunday first, column 0 gives 6 % 7 + 1 = 7
        // and column 1 gives 7 % 7 + 1 = 1.
        const int numeroDia = m_domingoFirst ? (i + 6) % 7 + 1 : i + 1;
        // The first week moved up by one row, which keeps the names above their columns with or
        // without week numbers.
        QRectF zona = Zona(i).translated(0, -alto);
        QString nombreDia = locale().standaloneDayName(numeroDia, QLocale::ShortFormat).left(2);
        nombreDia[0] = nombreDia.at(0).toUpper();
        painter.setPen(ZCTonos::Mezcla(texto, base, 0.4));
        painter.drawText(zona, Qt::AlignCenter, nombreDia);
    }
    painter.setPen(ZCTonos::Mezcla(base, texto, 0.15));
    // The half puts a line one pixel wide onto a single row of pixels; on a whole number
    // antialiasing would smear it over two.
    const qreal linea = qRound(area.top() + 2 * alto) - 0.5;
    painter.drawLine(QPointF(area.left(), linea), QPointF(area.right(), linea));

    // Days
    for (int i = 0; i < g_dias; ++i) {
        const QDate dia = Dia(i);
        const QRectF zona = Zona(i);
        // The number goes one cell to the left of the row's first day, into the column that `Zona`
        // keeps free.
        if (m_semanas && i % 7 == 0) {
            painter.setPen(ZCTonos::Mezcla(texto, base, 0.55));
            painter.drawText(zona.translated(-zona.width(), 0), Qt::AlignCenter, QString::number(dia.weekNumber()));
        }
        const bool elegido = dia == m_fecha;
        const qreal lado = qMin(zona.width(), zona.height()) - 2;
        // Somewhat wider than high where there is room: a cell of 40 by 20 gives a mark of 23.4 by
        // 18.
        QRectF marca(0, 0, qMax(lado, qMin(zona.width() - 4, lado * 1.3)), lado);
        marca.moveCenter(zona.center());
        if (elegido || dia == hoy || (m_zonaRaton == i && EsValida(dia) && isEnabled())) {
            // The chosen day is filled and today is outlined; if they are the same day, the
            // filling wins.
            painter.setPen(dia == hoy && !elegido ? QPen(acento, 1.2) : QPen(Qt::NoPen));
            painter.setBrush(elegido            ? acento
                             : m_zonaRaton == i ? ZCTonos::Mezcla(base, texto, 0.1)
                                                : QColor(Qt::transparent));
            painter.drawRoundedRect(marca, 4, 4);
        }
        if (elegido && hasFocus()) {
            painter.setPen(QPen(ZCTonos::Mezcla(acento, texto, 0.5), 1));
            painter.setBrush(Qt::NoBrush);
            painter.drawRoundedRect(marca.adjusted(-1.5, -1.5, 1.5, 1.5), 5, 5);
        }
        // The order decides: the chosen day first, then days of other months or out of range, then
        // Sundays. A Sunday out of range is therefore toned down like its neighbours.
        QColor color = texto;
        if (elegido)
            color = ZCTonos::TextoSobre(acento);
        else if (dia.month() != m_mes.month() || !EsValida(dia))
            color = ZCTonos::Mezcla(texto, base, m_fondo.isNull() ? 0.65 : 0.4);
        else if (dia.dayOfWeek() == 7)
            color = ZCTonos::Error(paleta);
        painter.setPen(color);
        painter.drawText(zona, Qt::AlignCenter, QString::number(dia.day()));
    }

    // Today
    painter.setPen(m_zonaRaton == Hoy ? acento : ZCTonos::Mezcla(texto, base, 0.3));
    painter.drawText(Zona(Hoy), Qt::AlignCenter,
                     tr("Hoy: %1").arg(locale().toString(hoy, QStringLiteral("d MMM yyyy"))));
    // The base class opens its own painter on this widget to draw the frame, and Qt allows just
    // one at a time.
    painter.end();
    QFrame::paintEvent(event);
}
