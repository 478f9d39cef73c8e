#pragma once

#include "clientgui/forms/qml/ZCQmlViewQuickWidget.h"

/// For pages of the first Qt Quick, which are read as if they were for the second.
class ZCQmlViewDeclarative : public ZCQmlViewQuickWidget
{
    Q_OBJECT
public:
    using ZCQmlViewQuickWidget::ZCQmlViewQuickWidget;
};
