#pragma once

#include <QItemDelegate>

/// Of a list of expressions and their values only the expressions are edited.
class ZCEditorDelegateExpresion : public QItemDelegate
{
public:
    using QItemDelegate::QItemDelegate;

    QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem& option, const QModelIndex& index) const override
    {
        return index.column() == 0 ? QItemDelegate::createEditor(parent, option, index) : nullptr;
    }

    QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const override
    {
        return QItemDelegate::sizeHint(option, index) + QSize(0, 6);
    }
};
