/*
 * Declares a delegate with no settings of its own: alignment and font go to the base class, and
 * the clock is set from the cell alone.
 */
#pragma once

#include "clientgui/grids/delegates/DelegadoValorTitan.h"

/// Cells whose number is an offset from universal time, looked at on a clock.
class ZCTitanGridDelegateReloj : public DelegadoValorTitan
{
    Q_OBJECT
public:
    explicit ZCTitanGridDelegateReloj(QWidget* padre = nullptr) : DelegadoValorTitan(padre, Qt::AlignCenter, {}) {}
    // The base class gets no parent here, so freeing the delegate is left to its maker.
    ZCTitanGridDelegateReloj(Qt::Alignment alineamiento, const QFont& fuente)
        : DelegadoValorTitan(nullptr, alineamiento, fuente)
    {
    }

    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;
    void updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem&, const QModelIndex&) const override;
};
