#pragma once

#include "devgui/shell/ZCViewMapVision.h"

class ZCPVControl;

/// A view of the main window that shows data of a run. The program derives its own.
class ZCViewPVC : public ZCViewMapVision
{
    Q_OBJECT
public:
    using ZCViewMapVision::ZCViewMapVision;

    void Create_JS_ZMdiView() override;
    /// The buttons of its window are those that the object asks for.
    void SetStyleHints() override;
    /// Null when it shows none.
    virtual ZCPVControl* GetPVControl() = 0;

public slots:
    /// For scripts: the run of the data view.
    QObject* root();

protected:
    void focusInEvent(QFocusEvent* pEvent) override;
};
