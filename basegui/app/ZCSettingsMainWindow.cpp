#include "basegui/app/ZCSettingsMainWindow.h"

#include "basegui/app/ZCVentanas.h"

#include <QMainWindow>

ZCSettingsMainWindow::ZCSettingsMainWindow(const QString& key) : ZCSettings(key) {}

void ZCSettingsMainWindow::LoadSettings(QMainWindow* window, quint16 version, bool aplicaMaximizada)
{
    m_maximized = value(QStringLiteral("Maximized"), false).toBool();
    // An editor that lives inside another window has no place of its own.
    if (window->isWindow() && contains(QStringLiteral("Geometry"))) {
        window->restoreGeometry(value(QStringLiteral("Geometry")).toByteArray());
        window->setWindowState(window->windowState().setFlag(Qt::WindowMaximized, m_maximized && aplicaMaximizada));
        TraeAPantalla(window);
    }
    window->restoreState(value(QStringLiteral("State")).toByteArray(), version);
}

void ZCSettingsMainWindow::SaveSettings(const QMainWindow* window, quint16 version)
{
    m_maximized = window->isMaximized();
    setValue(QStringLiteral("Maximized"), m_maximized);
    if (window->isWindow())
        setValue(QStringLiteral("Geometry"), window->saveGeometry());
    setValue(QStringLiteral("State"), window->saveState(version));
}
