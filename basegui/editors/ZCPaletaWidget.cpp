#include "basegui/editors/ZCPaletaWidget.h"

#include "basegui/app/ZCVentanas.h"
#include "basegui/drawing/ZCTonos.h"

#include <QHelpEvent>
#include <QKeyEvent>
#include <QPainter>
#include <QToolTip>
#include <QtMath>

namespace {
const int g_nMargen = 4;
}

ZCPaletaWidget::ZCPaletaWidget(QList<QColor>* paColores, QWidget* pParent, bool bPopup, bool bAlfa)
    : QFrame(pParent, bPopup ? Qt::Popup : Qt::Widget), m_paColores(paColores), m_bPopup(bPopup), m_bAlfa(bAlfa)
{
    setFocusPolicy(Qt::StrongFocus);
    setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Fixed);
}

int ZCPaletaWidget::Columnas() const
{
    const int n = qMax(1, m_paColores->size());
    if (m_nColumnas > 0)
        return m_nColumnas;
    return m_nFilas > 0 ? (n + m_nFilas - 1) / m_nFilas : qCeil(qSqrt(n));
}

int ZCPaletaWidget::Filas() const { return qMax(m_nFilas, (m_paColores->size() + Columnas() - 1) / Columnas()); }

int ZCPaletaWidget::Lado() const { return fontMetrics().height() + 4; }

void ZCPaletaWidget::setHorizontal(int nColumnas)
{
    m_nColumnas = nColumnas;
    updateGeometry();
    update();
}

void ZCPaletaWidget::setVertical(int nFilas)
{
    m_nFilas = nFilas;
    updateGeometry();
    update();
}

QSize ZCPaletaWidget::sizeHint() const
{
    return QSize(Columnas() * Lado() + 2 * g_nMargen, Filas() * Lado() + 2 * g_nMargen);
}

QRect ZCPaletaWidget::RectColor(int nIndice) const
{
    return QRect(g_nMargen + nIndice % Columnas() * Lado(), g_nMargen + nIndice / Columnas() * Lado(), Lado(), Lado());
}

int ZCPaletaWidget::ColorEn(const QPoint& punto) const
{
    for (int i = 0; i < m_paColores->size(); ++i) {
        if (RectColor(i).contains(punto))
            return i;
    }
    return -1;
}

bool ZCPaletaWidget::setFocoEnColor(const QColor& color)
{
    for (int i = 0; i < m_paColores->size(); ++i) {
        if (m_paColores->at(i).rgba() == color.rgba()) {
            m_nFoco = i;
            update();
            return true;
        }
    }
    return false;
}

void ZCPaletaWidget::SetFoco(int nIndice)
{
    if (nIndice < 0 || nIndice >= m_paColores->size() || nIndice == m_nFoco)
        return;
    m_nFoco = nIndice;
    update();
    emit colorFoco(m_paColores->at(nIndice));
}

void ZCPaletaWidget::AddColor(const QColor& color)
{
    if (!setFocoEnColor(color)) {
        m_paColores->append(color);
        m_nFoco = m_paColores->size() - 1;
        updateGeometry();
        update();
    }
}

void ZCPaletaWidget::RemoveColorFoco()
{
    if (m_nFoco < 0 || m_nFoco >= m_paColores->size())
        return;
    m_paColores->removeAt(m_nFoco);
    m_nFoco = qMax(0, qMin(m_nFoco, m_paColores->size() - 1));
    updateGeometry();
    update();
}

void ZCPaletaWidget::setVisible(bool bVisible)
{
    if (bVisible && m_bPopup && !isVisible()) {
        resize(sizeHint());
        if (parentWidget())
            ColocaVentanaJuntoA(this, parentWidget());
    }
    QFrame::setVisible(bVisible);
}

void ZCPaletaWidget::Elige(int nIndice)
{
    if (nIndice < 0 || nIndice >= m_paColores->size())
        return;
    m_nFoco = nIndice;
    update();
    const QColor color = m_paColores->at(nIndice);
    if (m_bPopup)
        close();
    emit colorSelected(color);
}

void ZCPaletaWidget::keyPressEvent(QKeyEvent* pEvent)
{
    switch (pEvent->key()) {
    case Qt::Key_Left: SetFoco(m_nFoco - 1); break;
    case Qt::Key_Right: SetFoco(m_nFoco + 1); break;
    case Qt::Key_Up: SetFoco(m_nFoco - Columnas()); break;
    case Qt::Key_Down: SetFoco(m_nFoco + Columnas()); break;
    case Qt::Key_Home: SetFoco(0); break;
    case Qt::Key_End: SetFoco(m_paColores->size() - 1); break;
    case Qt::Key_Space:
    case Qt::Key_Return:
    case Qt::Key_Enter: Elige(m_nFoco); break;
    default: QFrame::keyPressEvent(pEvent);
    }
}

void ZCPaletaWidget::mousePressEvent(QMouseEvent* pEvent)
{
    if (m_bPopup && !rect().contains(pEvent->pos())) {
        NoRepitasPulsacionEn(this, parentWidget(), pEvent->globalPos());
        close();
    } else {
        SetFoco(ColorEn(pEvent->pos()));
    }
}

void ZCPaletaWidget::mouseReleaseEvent(QMouseEvent* pEvent)
{
    if (pEvent->button() == Qt::LeftButton)
        Elige(ColorEn(pEvent->pos()));
}

bool ZCPaletaWidget::event(QEvent* pEvent)
{
    if (pEvent->type() == QEvent::ToolTip) {
        const auto* pHelp = static_cast<QHelpEvent*>(pEvent);
        const int nIndice = ColorEn(pHelp->pos());
        if (nIndice >= 0)
            QToolTip::showText(pHelp->globalPos(), m_paColores->at(nIndice).name().toUpper(), this, RectColor(nIndice));
        else
            QToolTip::hideText();
        return true;
    }
    return QFrame::event(pEvent);
}

void ZCPaletaWidget::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    if (m_bPopup) {
        painter.fillRect(rect(), ZCTonos::Linea(palette()));
        painter.fillRect(rect().adjusted(1, 1, -1, -1), palette().window());
    }
    painter.setRenderHint(QPainter::Antialiasing);
    const QColor borde = ZCTonos::Linea(palette());
    for (int i = 0; i < m_paColores->size(); ++i) {
        const QRectF cuadro = QRectF(RectColor(i)).adjusted(2.5, 2.5, -2.5, -2.5);
        QColor color = m_paColores->at(i);
        if (!m_bAlfa)
            color.setAlpha(255);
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
        if (i == m_nFoco) {
            painter.setBrush(Qt::NoBrush);
            painter.setPen(
                QPen(hasFocus() || m_bPopup ? ZCTonos::Acento(palette()) : ZCTonos::TextoTenue(palette()), 2));
            painter.drawRoundedRect(QRectF(RectColor(i)).adjusted(1, 1, -1, -1), 3, 3);
        }
    }
}
