/*
 * Draws a handle that may cover only part of its length, and lets a splitter grow or shrink with
 * the pane being dragged. The handle keeps its mask and its painted area to the same extension.
 * The splitter compares the recorded sizes with the present ones after each drag to learn how far
 * the pane changed.
 */
#include "basegui/display/ZCSplitter.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPainter>

void ZCSplitterHandle::SetExtension(int extension)
{
    m_extension = extension;
    // A null event only rebuilds the mask; the base class is not called with it.
    resizeEvent(nullptr);
    update();
}

void ZCSplitterHandle::resizeEvent(QResizeEvent* event)
{
    if (event)
        QSplitterHandle::resizeEvent(event);
    // The mask cuts off the mouse as well as the drawing. A vertical splitter has lying handles,
    // so there the extension counts along the width.
    if (m_extension < 0)
        clearMask();
    else
        setMask(orientation() == Qt::Vertical ? QRect(0, 0, m_extension, height()) : QRect(0, 0, width(), m_extension));
}

void ZCSplitterHandle::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    const QRect area = m_extension < 0                 ? rect()
                       : orientation() == Qt::Vertical ? QRect(0, 0, qMin(m_extension, width()), height())
                                                       : QRect(0, 0, width(), qMin(m_extension, height()));
    // Three dots in the middle say that it can be dragged.
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    painter.setBrush(ZCTonos::Mezcla(palette().color(QPalette::Window), palette().color(QPalette::WindowText), 0.4));
    const QPointF centro = QRectF(area).center();
    // Thin handles get smaller dots: 6 pixels give the full 1.4, 3 pixels give 1.2.
    const qreal radio = qMin(1.4, qMin(area.width(), area.height()) / 2.5);
    for (const int i : {-1, 0, 1})
        painter.drawEllipse(centro + (orientation() == Qt::Vertical ? QPointF(i * 6, 0) : QPointF(0, i * 6)), radio,
                            radio);
}

ZCSplitter::ZCSplitter(Qt::Orientation orientacion, ETipoRedimensionado tipo, QWidget* parent)
    : QSplitter(orientacion, parent), m_tipo(tipo)
{
    setHandleWidth(6);
    connect(this, &QSplitter::splitterMoved, this, [this](int pos, int index) { OnSplitterMoved(pos, index); });
}

void ZCSplitter::addWidget(QWidget* widget)
{
    // The list is now one entry shorter than the panes, so unless sizes are registered meanwhile
    // the first drag only records them.
    m_sizes = sizes();
    QSplitter::addWidget(widget);
}

void ZCSplitter::OnSplitterMoved(int, int index)
{
    const QList<int> ahora = sizes();
    if (m_tipo == RedimensionaPanel && index > 0 && m_sizes.size() == ahora.size()) {
        // Panes of 100 and 200 dragged by 30 are now 130 and 170. The change of 30 is added to the
        // record, which becomes 130 and 200.
        const int cambio = ahora.at(index - 1) - m_sizes.at(index - 1);
        m_sizes[index - 1] += cambio;
        // The splitter is resized before setSizes(), which shares out the room there is: 330
        // pixels would not fit into the old 300.
        if (orientation() == Qt::Vertical)
            resize(width(), height() + cambio);
        else
            resize(width() + cambio, height());
        const QList<int> queridos = m_sizes;
        setSizes(queridos);
    } else {
        m_sizes = ahora;
    }
}
