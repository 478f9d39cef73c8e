#pragma once

#include <QStyledItemDelegate>

/// Pictures as large as the cell allows, and texts with their formats.
class ZCCasilleroDelegate : public QStyledItemDelegate
{
    Q_OBJECT
public:
    using QStyledItemDelegate::QStyledItemDelegate;

    void paint(QPainter* painter, const QStyleOptionViewItem& opcion, const QModelIndex& indice) const override;
    QSize sizeHint(const QStyleOptionViewItem& opcion, const QModelIndex& indice) const override;
};
