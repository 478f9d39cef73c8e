#include "basegui/app/ZCDockWidget.h"

#include <QEvent>
#include <QMainWindow>
#include <QTabBar>
#include <QVariant>

ZCDockWidget::ZCDockWidget(const QString& szTitulo, QWidget* pParent, Qt::WindowFlags flags)
    : QDockWidget(szTitulo, pParent, flags)
{
    // The tab is made after the dock has taken its place.
    connect(this, &QDockWidget::visibilityChanged, this, &ZCDockWidget::PonIconoEnPestana, Qt::QueuedConnection);
    connect(this, &QDockWidget::dockLocationChanged, this, &ZCDockWidget::PonIconoEnPestana, Qt::QueuedConnection);
}

void ZCDockWidget::changeEvent(QEvent* pEvent)
{
    QDockWidget::changeEvent(pEvent);
    if (pEvent->type() == QEvent::WindowIconChange)
        PonIconoEnPestana();
}

void ZCDockWidget::PonIconoEnPestana()
{
    const auto* pWindow = qobject_cast<QMainWindow*>(parentWidget());
    if (!pWindow || !testAttribute(Qt::WA_SetWindowIcon))
        return;
    const QList<QTabBar*> aBarras = pWindow->findChildren<QTabBar*>(QString(), Qt::FindDirectChildrenOnly);
    for (QTabBar* pBarra : aBarras) {
        for (int i = 0; i < pBarra->count(); ++i) {
            // The main window keeps the address of a tab's dock as the tab's data.
            if (pBarra->tabData(i).toULongLong() == quintptr(this))
                pBarra->setTabIcon(i, windowIcon());
        }
    }
}
