#include "basegui/app/ZCSettingsMainWindow.h"

#include "basegui/app/ZCVentanas.h"

#include <QDockWidget>
#include <QEvent>
#include <QMainWindow>

namespace {

/// Panels that float are restored before their window is shown, and lie behind it then. Some window managers keep above
/// a window only what comes after it: they are shown once more.
class LevantaPaneles : public QObject
{
public:
    explicit LevantaPaneles(QMainWindow* ventana) : QObject(ventana) { ventana->installEventFilter(this); }

protected:
    bool eventFilter(QObject* ventana, QEvent* evento) override
    {
        if (evento->type() == QEvent::WindowActivate) {
            ventana->removeEventFilter(this);
            for (QDockWidget* panel : ventana->findChildren<QDockWidget*>(QString(), Qt::FindDirectChildrenOnly))
                if (panel->isFloating() && panel->isVisible()) {
                    const bool sinTeclado = panel->testAttribute(Qt::WA_ShowWithoutActivating);
                    panel->setAttribute(Qt::WA_ShowWithoutActivating);
                    panel->hide();
                    panel->show();
                    panel->setAttribute(Qt::WA_ShowWithoutActivating, sinTeclado);
                }
            deleteLater();
        }
        return false;
    }
};

} // namespace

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
    if (window->isWindow() && !window->isVisible())
        new LevantaPaneles(window);
}

void ZCSettingsMainWindow::SaveSettings(const QMainWindow* window, quint16 version)
{
    m_maximized = window->isMaximized();
    setValue(QStringLiteral("Maximized"), m_maximized);
    if (window->isWindow())
        setValue(QStringLiteral("Geometry"), window->saveGeometry());
    setValue(QStringLiteral("State"), window->saveState(version));
}
