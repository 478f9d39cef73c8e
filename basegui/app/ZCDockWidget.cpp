#include "basegui/app/ZCDockWidget.h"

#include <QEvent>
#include <QMainWindow>
#include <QTabBar>
#include <QVariant>

ZCDockWidget::ZCDockWidget(const QString& titulo, QWidget* parent, Qt::WindowFlags flags)
    : QDockWidget(titulo, parent, flags)
{
    // The tab is made after the dock has taken its place.
    connect(this, &QDockWidget::visibilityChanged, this, &ZCDockWidget::PonIconoEnPestana, Qt::QueuedConnection);
    connect(this, &QDockWidget::dockLocationChanged, this, &ZCDockWidget::PonIconoEnPestana, Qt::QueuedConnection);
}

void ZCDockWidget::changeEvent(QEvent* event)
{
    QDockWidget::changeEvent(event);
    if (event->type() == QEvent::WindowIconChange)
        PonIconoEnPestana();
}

void ZCDockWidget::PonIconoEnPestana()
{
    const auto* window = qobject_cast<QMainWindow*>(parentWidget());
    if (!window || !testAttribute(Qt::WA_SetWindowIcon))
        return;
    const QList<QTabBar*> barras = window->findChildren<QTabBar*>(QString(), Qt::FindDirectChildrenOnly);
    for (QTabBar* barra : barras) {
        for (int i = 0; i < barra->count(); ++i) {
            // The main window keeps the address of a tab's dock as the tab's data.
            if (barra->tabData(i).toULongLong() == quintptr(this))
                barra->setTabIcon(i, windowIcon());
        }
    }
}
