#pragma once

#include "devgui/editors/ZCMapDelegate.h"

/// Paints a tree of properties as a grid, with values in bold, and edits them.
class ZCPropertyDelegate : public ZCMapDelegate
{
    Q_OBJECT
public:
    using ZCMapDelegate::ZCMapDelegate;

    void paint(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void updateEditorGeometry(QWidget*, const QStyleOptionViewItem&, const QModelIndex&) const override;

    virtual void drawDescripcion(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const;
    virtual void drawValor(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const;
    virtual bool hayLineaSeparadora(const QModelIndex&) const;

    void drawFocus(QPainter*, const QStyleOptionViewItem&, const QRect&) const override;

    /// The colour of the gutter, the lines and the folders.
    static QColor GetColorCanal(const QStyleOptionViewItem&);
};
