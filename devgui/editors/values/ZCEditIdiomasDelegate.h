#pragma once

#include "basegui/models/ZCItemDelegate.h"

/// Edits the texts of the languages. Return and Escape are for the pop-up around them, once the text is stored.
class ZCEditIdiomasDelegate : public ZCItemDelegate
{
    Q_OBJECT
public:
    using ZCItemDelegate::ZCItemDelegate;

signals:
    void returnPressed();
    void escapePressed();

protected:
    bool eventFilter(QObject*, QEvent*) override;
};
