#pragma once

#include "devgui/editors/inspector/ZCPropertyDelegate.h"

/// Edits the characteristics of a picture; the format is chosen by its name.
class ZCPropertyImageDelegate : public ZCPropertyDelegate
{
    Q_OBJECT
public:
    using ZCPropertyDelegate::ZCPropertyDelegate;

    QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget*, const QModelIndex&) const override;
    void setModelData(QWidget*, QAbstractItemModel*, const QModelIndex&) const override;
};
