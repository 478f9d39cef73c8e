/*
 * Declares the delegate that opens a progress bar as the editor of a number cell; text drawing and
 * the empty setModelData come from its base.
 */
#pragma once

#include "clientgui/grids/delegates/DelegadoValorTitan.h"

/// Cells whose number is looked at as a progress bar.
class ZCTitanGridDelegateBarraProgreso : public DelegadoValorTitan
{
    Q_OBJECT
public:
    explicit ZCTitanGridDelegateBarraProgreso(QWidget* padre = nullptr) : DelegadoValorTitan(padre, Qt::AlignCenter, {})
    {
    }
    ZCTitanGridDelegateBarraProgreso(Qt::Alignment alineamiento, const QFont& fuente, double minimo, double maximo)
        : DelegadoValorTitan(nullptr, alineamiento, fuente), m_minimo(minimo), m_maximo(maximo)
    {
    }

    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;

private:
    // Both 0 stand for no range; otherwise they are cut to whole numbers for the bar.
    double m_minimo = 0, m_maximo = 0;
};
