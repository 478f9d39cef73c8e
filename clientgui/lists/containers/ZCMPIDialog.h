#pragma once

#include <QDialog>
#include <QPointer>

class ZCPVControl;

/// What stands in a panel: a view, or nothing until the panel comes into sight.
class ZCMPIDialog : public QDialog
{
    Q_OBJECT
public:
    explicit ZCMPIDialog(ZCPVControl* vista = nullptr);

    void SetPVC(ZCPVControl*);
    /// Null for none.
    ZCPVControl* GetPVC() const { return m_vista; }

public slots:
    /// Escape does not close a panel.
    void reject() override {}

private:
    QPointer<ZCPVControl> m_vista;
};
