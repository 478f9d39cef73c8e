#include "devgui/editors/inspector/ZCPropertyTreeView.h"

#include "devgui/editors/inspector/ZCPropertyDelegate.h"

#include <QMouseEvent>
#include <QPainter>

ZCPropertyTreeView::ZCPropertyTreeView(QWidget* parent) : ZCTreeView(parent)
{
    setItemDelegate(new ZCPropertyDelegate(this));
    setRootIsDecorated(true);
    setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOn);
    setSelectionMode(QAbstractItemView::SingleSelection);
    setSelectionBehavior(QAbstractItemView::SelectRows);
    setEditTriggers(QAbstractItemView::CurrentChanged | QAbstractItemView::SelectedClicked);
}

void ZCPropertyTreeView::currentChanged(const QModelIndex& current, const QModelIndex& previous)
{
    // What is stored may show or hide other rows, and both indexes would lead nowhere.
    const QPersistentModelIndex nueva(current), anterior(previous);
    if (QWidget* editor = previous.isValid() ? indexWidget(model()->buddy(previous)) : nullptr)
        commitData(editor);
    ZCTreeView::currentChanged(nueva, anterior);
}

void ZCPropertyTreeView::mousePressEvent(QMouseEvent* event)
{
    ZCTreeView::mousePressEvent(event);
    AbrePulsada(event);
}

void ZCPropertyTreeView::mouseDoubleClickEvent(QMouseEvent* event)
{
    ZCTreeView::mouseDoubleClickEvent(event);
    AbrePulsada(event);
}

/// The row may have been the current one already, without an editor: put back by the program, read-only until now, or
/// closed by the first of two clicks.
void ZCPropertyTreeView::AbrePulsada(const QMouseEvent* event)
{
    const QModelIndex actual = currentIndex();
    if (event->button() == Qt::LeftButton && actual.isValid() && indexAt(event->pos()) == actual &&
        !indexWidget(model()->buddy(actual)))
        edit(actual, CurrentChanged, nullptr);
}

void ZCPropertyTreeView::drawBranches(QPainter* painter, const QRect& rect, const QModelIndex& index) const
{
    const QPen pluma = painter->pen();
    const QColor canal = ZCPropertyDelegate::GetColorCanal(viewOptions());
    painter->fillRect(QRect(rect.left(), rect.top(), indentation(), rect.height()), canal);
    painter->setPen(canal);
    painter->drawLine(rect.bottomLeft(), rect.bottomRight());
    painter->setPen(pluma);
    ZCTreeView::drawBranches(painter, rect, index);
}

#include "moc_ZCPropertyTreeView.cpp"
