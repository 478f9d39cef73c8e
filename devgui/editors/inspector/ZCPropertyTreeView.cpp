#include "devgui/editors/inspector/ZCPropertyTreeView.h"

#include "devgui/editors/inspector/ZCPropertyDelegate.h"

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
