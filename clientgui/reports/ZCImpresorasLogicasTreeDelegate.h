#pragma once

#include "basegui/models/ZCItemDelegate.h"

/// Chooses a printer, or where its paper comes from.
class ZCImpresorasLogicasTreeDelegate : public ZCItemDelegate
{
public:
    using ZCItemDelegate::ZCItemDelegate;

    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;
    void setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex&) const override;
};
