#pragma once

#include "basegui/models/ZCTreeView.h"

#include <QStyledItemDelegate>

/// Paints lines of instructions in their colours, which on a dark desktop are lighter.
class DelegadoInstrucciones : public QStyledItemDelegate
{
    Q_OBJECT
public:
    using QStyledItemDelegate::QStyledItemDelegate;

protected:
    void initStyleOption(QStyleOptionViewItem*, const QModelIndex&) const override;
};

/// The tree of a list of instructions. Letters do not look for a line: they are commands of whoever shows it.
class ZCInstruccionesTreeView : public ZCTreeView
{
    Q_OBJECT
public:
    explicit ZCInstruccionesTreeView(QWidget* parent = nullptr);

    void keyboardSearch(const QString&) override {}
};
