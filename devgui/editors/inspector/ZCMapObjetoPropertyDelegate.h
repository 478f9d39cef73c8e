#pragma once

#include "devgui/editors/inspector/ZCPropertyDelegate.h"

/// The same for the inspector, whose sub-objects are rows of their own and no properties.
class ZCMapObjetoPropertyDelegate : public ZCPropertyDelegate
{
    Q_OBJECT
public:
    using ZCPropertyDelegate::ZCPropertyDelegate;

    void drawDescripcion(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void drawValor(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const override;
    bool hayLineaSeparadora(const QModelIndex&) const override;
};
