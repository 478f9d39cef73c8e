/*
 * Holds the range and the nominal and critical values of a gauge column, and hands alignment and
 * font to the base class. It makes, fills and places the editor but does not override
 * setModelData, so writing back is left to the base class.
 */
#pragma once

#include "clientgui/grids/delegates/DelegadoValorTitan.h"

/// Cells whose number is looked at on a gauge.
class ZCTitanGridDelegateManometro : public DelegadoValorTitan
{
    Q_OBJECT
public:
    // All four numbers stay at 0, which leaves the gauge its own limits.
    explicit ZCTitanGridDelegateManometro(QWidget* padre = nullptr) : DelegadoValorTitan(padre, Qt::AlignCenter, {}) {}
    ZCTitanGridDelegateManometro(Qt::Alignment alineamiento, const QFont& fuente, double minimo, double maximo,
                                 double nominal, double critico)
        : DelegadoValorTitan(nullptr, alineamiento, fuente), m_minimo(minimo), m_maximo(maximo), m_nominal(nominal),
          m_critico(critico)
    {
    }

    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;
    void updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem&, const QModelIndex&) const override;

private:
    double m_minimo = 0, m_maximo = 0, m_nominal = 0, m_critico = 0;
};
