#include "basegui/app/ZCSettingsMainWindow.h"

#include <QMainWindow>

ZCSettingsMainWindow::ZCSettingsMainWindow(const QString& szKey) : ZCSettings(szKey) {}

void ZCSettingsMainWindow::LoadSettings(QMainWindow* pWindow, quint16 nVersion, bool bAplicaMaximizada)
{
    m_bMaximized = value(QStringLiteral("Maximized"), false).toBool();
    // An editor that lives inside another window has no place of its own.
    if (pWindow->isWindow() && contains(QStringLiteral("Geometry"))) {
        pWindow->restoreGeometry(value(QStringLiteral("Geometry")).toByteArray());
        pWindow->setWindowState(pWindow->windowState().setFlag(Qt::WindowMaximized, m_bMaximized && bAplicaMaximizada));
    }
    pWindow->restoreState(value(QStringLiteral("State")).toByteArray(), nVersion);
}

void ZCSettingsMainWindow::SaveSettings(const QMainWindow* pWindow, quint16 nVersion)
{
    m_bMaximized = pWindow->isMaximized();
    setValue(QStringLiteral("Maximized"), m_bMaximized);
    if (pWindow->isWindow())
        setValue(QStringLiteral("Geometry"), pWindow->saveGeometry());
    setValue(QStringLiteral("State"), pWindow->saveState(nVersion));
}
