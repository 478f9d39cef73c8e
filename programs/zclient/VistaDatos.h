#pragma once

#include "clientgui/runner/script/ZCViewPVC.h"

#include <QPointer>

/// A tab or window of the program with a view of the solution in it.
class VistaDatos : public ZCViewPVC
{
    Q_OBJECT
public:
    /// The view becomes this one's.
    VistaDatos(ZCPVControl* pvc, QWidget* padre);

    ZCPVControl* GetPVControl() override { return m_pvc; }
    ZCProcesador* GetProcesadorActivo() override;
    ZCProcesador* GetProcesadorInterno() override;

private:
    QPointer<ZCPVControl> m_pvc;
};
