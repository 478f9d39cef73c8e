/*
 * Turns a context menu request on a tab into a signal with the tab's index and screen position.
 */
#include "devgui/shell/ZCTabWidgetWidthMenuContext.h"

#include <QTabBar>

ZCTabWidgetWidthMenuContext::ZCTabWidgetWidthMenuContext(QWidget* parent) : QTabWidget(parent)
{
    tabBar()->setContextMenuPolicy(Qt::CustomContextMenu);
    connect(tabBar(), &QWidget::customContextMenuRequested, this, &ZCTabWidgetWidthMenuContext::onShowContextMenu);
}

void ZCTabWidgetWidthMenuContext::onShowContextMenu(const QPoint& point)
{
    // A null point is (0, 0) and counts as no tab; tabAt likewise gives -1 beside the tabs.
    const int indice = point.isNull() ? -1 : tabBar()->tabAt(point);
    if (indice < 0)
        return;
    setCurrentIndex(indice);
    emit signalShowContextMenu(indice, tabBar()->mapToGlobal(point));
}

#include "moc_ZCTabWidgetWidthMenuContext.cpp"
