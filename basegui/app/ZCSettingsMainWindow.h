#pragma once

#include "basegui/app/ZCSettings.h"

class QMainWindow;

/// Keeps the place of a main window and the layout of its toolbars and docks under a key. A layout that was saved with
/// another version is not restored.
class ZCSettingsMainWindow : public ZCSettings
{
    Q_OBJECT
public:
    explicit ZCSettingsMainWindow(const QString& key);

    /// With `aplicaMaximizada` off a maximised window comes back at its normal size, and `GetMaximized` tells the
    /// caller, who shows the window later.
    void LoadSettings(QMainWindow* window, quint16 version, bool aplicaMaximizada);
    void SaveSettings(const QMainWindow* window, quint16 version);
    bool GetMaximized() const { return m_maximized; }

private:
    bool m_maximized = false;
};
