/*
 * Shows a list of colours as a grid of squares to choose from with mouse or keyboard, inside a
 * window or as a popup. The list belongs to the caller and is used through a pointer, so it must
 * outlive the widget, and AddColor and RemoveColorFoco change the caller's own list. RectColor
 * defines the grid for both painting and hit testing. Moving the focus through SetFoco emits
 * colorFoco, while Elige makes the choice, closes a popup and emits colorSelected.
 */
#include "basegui/editors/ZCPaletaWidget.h"

#include "basegui/app/ZCVentanas.h"
#include "basegui/drawing/ZCTonos.h"

#include <QHelpEvent>
#include <QKeyEvent>
#include <QPainter>
#include <QToolTip>
#include <QtMath>

namespace {
const int g_margen = 4;
}

ZCPaletaWidget::ZCPaletaWidget(QList<QColor>* colores, QWidget* parent, bool popup, bool alfa)
    : QFrame(parent, popup ? Qt::Popup : Qt::Widget), m_colores(colores), m_popup(popup), m_alfa(alfa)
{
    setFocusPolicy(Qt::StrongFocus);
    setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Fixed);
}

int ZCPaletaWidget::Columnas() const
{
    // At least 1, so that an empty list still gives a column and Filas can divide by it.
    const int n = qMax(1, m_colores->size());
    if (m_columnas > 0)
        return m_columnas;
    // Rounded up: 10 colours in 3 rows need 4 columns. With neither count set, the grid is nearly
    // square: 10 colours give 4 columns and 3 rows.
    return m_filas > 0 ? (n + m_filas - 1) / m_filas : qCeil(qSqrt(n));
}

// More rows than asked for when the colours need them.
int ZCPaletaWidget::Filas() const { return qMax(m_filas, (m_colores->size() + Columnas() - 1) / Columnas()); }

int ZCPaletaWidget::Lado() const { return fontMetrics().height() + 4; }

void ZCPaletaWidget::setHorizontal(int columnas)
{
    m_columnas = columnas;
    updateGeometry();
    update();
}

void ZCPaletaWidget::setVertical(int filas)
{
    m_filas = filas;
    updateGeometry();
    update();
}

QSize ZCPaletaWidget::sizeHint() const
{
    return QSize(Columnas() * Lado() + 2 * g_margen, Filas() * Lado() + 2 * g_margen);
}

QRect ZCPaletaWidget::RectColor(int indice) const
{
    // With 4 columns, index 6 stands in column 2 of row 1, both counted from 0.
    return QRect(g_margen + indice % Columnas() * Lado(), g_margen + indice / Columnas() * Lado(), Lado(), Lado());
}

int ZCPaletaWidget::ColorEn(const QPoint& punto) const
{
    for (int i = 0; i < m_colores->size(); ++i) {
        if (RectColor(i).contains(punto))
            return i;
    }
    return -1;
}

// Unlike SetFoco, this emits no signal. Alpha is part of the comparison, so the same colour with
// another opacity is no match.
bool ZCPaletaWidget::setFocoEnColor(const QColor& color)
{
    for (int i = 0; i < m_colores->size(); ++i) {
        if (m_colores->at(i).rgba() == color.rgba()) {
            m_foco = i;
            update();
            return true;
        }
    }
    return false;
}

void ZCPaletaWidget::SetFoco(int indice)
{
    // Ignoring indices out of range lets key and mouse handlers pass them unchecked: arrow keys
    // stop at the ends, and -1 from ColorEn does nothing.
    if (indice < 0 || indice >= m_colores->size() || indice == m_foco)
        return;
    m_foco = indice;
    AvisaValorAccesible();
    update();
    emit colorFoco(m_colores->at(indice));
}

QString ZCPaletaWidget::ValorAccesible() const
{
    const QColor color = m_colores->value(m_foco);
    // An index out of range gives an invalid colour and so an empty text. Alpha is written only
    // when the colour is not opaque.
    return color.isValid() ? color.name(color.alpha() < 255 ? QColor::HexArgb : QColor::HexRgb) : QString();
}

void ZCPaletaWidget::AddColor(const QColor& color)
{
    // A colour already in the list is not added twice; it just gets the focus.
    if (!setFocoEnColor(color)) {
        m_colores->append(color);
        m_foco = m_colores->size() - 1;
        updateGeometry();
        update();
    }
}

void ZCPaletaWidget::RemoveColorFoco()
{
    if (m_foco < 0 || m_foco >= m_colores->size())
        return;
    m_colores->removeAt(m_foco);
    // The focus stays at its index, or moves to the new last colour. In an empty list it is 0,
    // which stands for no colour, so users of m_foco check the range.
    m_foco = qMax(0, qMin(m_foco, m_colores->size() - 1));
    updateGeometry();
    update();
}

void ZCPaletaWidget::setVisible(bool visible)
{
    if (visible && m_popup && !isVisible()) {
        // Size and place are set anew at each opening, before the window shows, as the list may
        // have changed while it was hidden.
        resize(sizeHint());
        if (parentWidget())
            ColocaVentanaJuntoA(this, parentWidget());
    }
    QFrame::setVisible(visible);
}

void ZCPaletaWidget::Elige(int indice)
{
    if (indice < 0 || indice >= m_colores->size())
        return;
    m_foco = indice;
    update();
    // A copy, since whoever receives the signal may change the list. The popup is closed before
    // they hear of it.
    const QColor color = m_colores->at(indice);
    if (m_popup)
        close();
    emit colorSelected(color);
}

void ZCPaletaWidget::keyPressEvent(QKeyEvent* event)
{
    switch (event->key()) {
    case Qt::Key_Left: SetFoco(m_foco - 1); break;
    case Qt::Key_Right: SetFoco(m_foco + 1); break;
    case Qt::Key_Up: SetFoco(m_foco - Columnas()); break;
    case Qt::Key_Down: SetFoco(m_foco + Columnas()); break;
    case Qt::Key_Home: SetFoco(0); break;
    case Qt::Key_End: SetFoco(m_colores->size() - 1); break;
    case Qt::Key_Space:
    case Qt::Key_Return:
    case Qt::Key_Enter: Elige(m_foco); break;
    default: QFrame::keyPressEvent(event);
    }
}

void ZCPaletaWidget::mousePressEvent(QMouseEvent* event)
{
    // An open popup also receives presses outside it, and these close it without a choice.
    if (m_popup && !rect().contains(event->pos())) {
        NoRepitasPulsacionEn(this, parentWidget(), event->globalPos());
        close();
    } else {
        SetFoco(ColorEn(event->pos()));
    }
}

void ZCPaletaWidget::mouseReleaseEvent(QMouseEvent* event)
{
    if (event->button() == Qt::LeftButton)
        Elige(ColorEn(event->pos()));
}

bool ZCPaletaWidget::event(QEvent* evento)
{
    if (evento->type() == QEvent::ToolTip) {
        const auto* help = static_cast<QHelpEvent*>(evento);
        const int indice = ColorEn(help->pos());
        // With the rectangle given, the tip goes away when the pointer leaves that square.
        if (indice >= 0)
            QToolTip::showText(help->globalPos(), m_colores->at(indice).name().toUpper(), this, RectColor(indice));
        else
            QToolTip::hideText();
        return true;
    }
    return QFrame::event(evento);
}

void ZCPaletaWidget::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    if (m_popup) {
        // Filling everything with the line colour and then all but the outer pixel with the
        // background leaves a one-pixel border.
        painter.fillRect(rect(), ZCTonos::Linea(palette()));
        painter.fillRect(rect().adjusted(1, 1, -1, -1), palette().window());
    }
    painter.setRenderHint(QPainter::Antialiasing);
    const QColor borde = ZCTonos::Linea(palette());
    for (int i = 0; i < m_colores->size(); ++i) {
        const QRectF cuadro = QRectF(RectColor(i)).adjusted(2.5, 2.5, -2.5, -2.5);
        QColor color = m_colores->at(i);
        // Changes the local copy only: the square is painted opaque, while the list keeps its
        // alpha.
        if (!m_alfa)
            color.setAlpha(255);
        // A grey pattern on white goes under a translucent colour, so that its transparency can be
        // seen.
        if (color.alpha() < 255) {
            painter.setPen(Qt::NoPen);
            painter.setBrush(Qt::white);
            painter.drawRoundedRect(cuadro, 2, 2);
            painter.setBrush(QBrush(QColor(150, 150, 150), Qt::Dense4Pattern));
            painter.drawRoundedRect(cuadro, 2, 2);
        }
        painter.setBrush(isEnabled() ? color : ZCTonos::Mezcla(color, palette().color(QPalette::Window), 0.6));
        painter.setPen(borde);
        painter.drawRoundedRect(cuadro, 2, 2);
        if (i == m_foco) {
            painter.setBrush(Qt::NoBrush);
            painter.setPen(
                QPen(hasFocus() || m_popup ? ZCTonos::Acento(palette()) : ZCTonos::TextoTenue(palette()), 2));
            // The ring, 2 wide and centred 1 inside the cell, covers the outer 2 pixels and ends
            // where the square's outline begins.
            painter.drawRoundedRect(QRectF(RectColor(i)).adjusted(1, 1, -1, -1), 3, 3);
        }
    }
}
