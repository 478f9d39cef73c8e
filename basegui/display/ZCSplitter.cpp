#include "basegui/display/ZCSplitter.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPainter>

void ZCSplitterHandle::SetExtension(int nExtension)
{
    m_nExtension = nExtension;
    resizeEvent(nullptr);
    update();
}

void ZCSplitterHandle::resizeEvent(QResizeEvent* pEvent)
{
    if (pEvent)
        QSplitterHandle::resizeEvent(pEvent);
    if (m_nExtension < 0)
        clearMask();
    else
        setMask(orientation() == Qt::Vertical ? QRect(0, 0, m_nExtension, height())
                                              : QRect(0, 0, width(), m_nExtension));
}

void ZCSplitterHandle::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    const QRect area = m_nExtension < 0                ? rect()
                       : orientation() == Qt::Vertical ? QRect(0, 0, qMin(m_nExtension, width()), height())
                                                       : QRect(0, 0, width(), qMin(m_nExtension, height()));
    // Three dots in the middle say that it can be dragged.
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    painter.setBrush(ZCTonos::Mezcla(palette().color(QPalette::Window), palette().color(QPalette::WindowText), 0.4));
    const QPointF centro = QRectF(area).center();
    const qreal dRadio = qMin(1.4, qMin(area.width(), area.height()) / 2.5);
    for (const int i : {-1, 0, 1})
        painter.drawEllipse(centro + (orientation() == Qt::Vertical ? QPointF(i * 6, 0) : QPointF(0, i * 6)), dRadio,
                            dRadio);
}

ZCSplitter::ZCSplitter(Qt::Orientation eOrientacion, ETipoRedimensionado eTipo, QWidget* pParent)
    : QSplitter(eOrientacion, pParent), m_eTipo(eTipo)
{
    setHandleWidth(6);
    connect(this, &QSplitter::splitterMoved, this, [this](int nPos, int nIndex) { OnSplitterMoved(nPos, nIndex); });
}

void ZCSplitter::addWidget(QWidget* pWidget)
{
    m_anSizes = sizes();
    QSplitter::addWidget(pWidget);
}

void ZCSplitter::OnSplitterMoved(int, int nIndex)
{
    const QList<int> anAhora = sizes();
    if (m_eTipo == RedimensionaPanel && nIndex > 0 && m_anSizes.size() == anAhora.size()) {
        const int nCambio = anAhora.at(nIndex - 1) - m_anSizes.at(nIndex - 1);
        m_anSizes[nIndex - 1] += nCambio;
        if (orientation() == Qt::Vertical)
            resize(width(), height() + nCambio);
        else
            resize(width() + nCambio, height());
        const QList<int> anQueridos = m_anSizes;
        setSizes(anQueridos);
    } else {
        m_anSizes = anAhora;
    }
}
