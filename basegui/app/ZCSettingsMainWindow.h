#pragma once

#include "basegui/app/ZCSettings.h"

class QMainWindow;

/// Keeps the place of a main window and the layout of its toolbars and docks under a key. A layout that was saved with
/// another version is not restored.
class ZCSettingsMainWindow : public ZCSettings
{
    Q_OBJECT
public:
    explicit ZCSettingsMainWindow(const QString& szKey);

    /// With `bAplicaMaximizada` off a maximised window comes back at its normal size, and `GetMaximized` tells the
    /// caller, who shows the window later.
    void LoadSettings(QMainWindow* pWindow, quint16 nVersion, bool bAplicaMaximizada);
    void SaveSettings(const QMainWindow* pWindow, quint16 nVersion);
    bool GetMaximized() const { return m_bMaximized; }

private:
    bool m_bMaximized = false;
};
