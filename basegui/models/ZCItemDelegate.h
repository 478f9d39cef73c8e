#pragma once

#include <QItemDelegate>

/// Makes its rows as high as those of the lists that the style paints.
class ZCItemDelegate : public QItemDelegate
{
public:
    using QItemDelegate::QItemDelegate;

    QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const override
    {
        return QItemDelegate::sizeHint(option, index) + QSize(0, 6);
    }
};
