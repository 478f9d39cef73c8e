#pragma once

#include <QTabWidget>

/// Tabs that say where a context menu is wanted.
class ZCTabWidgetWidthMenuContext : public QTabWidget
{
    Q_OBJECT
public:
    explicit ZCTabWidgetWidthMenuContext(QWidget* parent);

signals:
    /// The tab has become the current one; the point is on the screen.
    void signalShowContextMenu(int nTabIndex, const QPoint& point);

public slots:
    void onShowContextMenu(const QPoint& point);
};
