#pragma once

#include "core/model/ZCMapObjeto.h"

#include <QPointer>
#include <QPushButton>

/// A control whose type cannot be shown while it is being drawn: the icon of the type, and its identifier.
class ZCCtrlEdicionGenerico : public QPushButton
{
public:
    /// Empty without a control.
    ZCCtrlEdicionGenerico(const ZCMapObjeto* control, QWidget* padre);

protected:
    void paintEvent(QPaintEvent*) override;

private:
    QPointer<const ZCMapObjeto> m_control;
};
