/*
 * Holds the whole-number range of a slider column and declares the steps of its editing, from
 * making the slider to writing back a changed position.
 */
#pragma once

#include "clientgui/grids/delegates/DelegadoValorTitan.h"

/// Cells whose number is changed with a slider.
class ZCTitanGridDelegateSlider : public DelegadoValorTitan
{
    Q_OBJECT
public:
    explicit ZCTitanGridDelegateSlider(QWidget* padre = nullptr)
        : DelegadoValorTitan(padre, Qt::AlignRight | Qt::AlignVCenter, {})
    {
    }
    // Limits of 0 and 0 mean that none were given and become 0 to 100; -50 and 0 stay as they are,
    // since one of them is not 0.
    ZCTitanGridDelegateSlider(Qt::Alignment alineamiento, const QFont& fuente, int minimo, int maximo)
        : DelegadoValorTitan(nullptr, alineamiento, fuente), m_minimo(minimo), m_maximo(minimo || maximo ? maximo : 100)
    {
    }

    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;
    /// Writes nothing that nobody has changed.
    void setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex&) const override;

private:
    int m_minimo = 0, m_maximo = 100;
};
