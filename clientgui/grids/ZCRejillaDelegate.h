#pragma once

#include <QStyledItemDelegate>

/// The cells of a grid: what is more than a text is painted here.
class ZCRejillaDelegate : public QStyledItemDelegate
{
    Q_OBJECT
public:
    explicit ZCRejillaDelegate(QObject* padre) : QStyledItemDelegate(padre) {}

    void paint(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const override;
};
