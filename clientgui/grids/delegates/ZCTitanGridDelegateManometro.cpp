/*
 * Shows the number of a cell on a gauge that opens as its editor, first given its scale and marks,
 * then its value, and placed from the cell's rectangle and its own size hint.
 */
#include "clientgui/grids/delegates/ZCTitanGridDelegateManometro.h"

#include "basegui/display/ZGaugeWidget.h"

QWidget* ZCTitanGridDelegateManometro::createEditor(QWidget* padre, const QStyleOptionViewItem&,
                                                    const QModelIndex&) const
{
    auto* manometro = new ZGaugeWidget(padre);
    // Both limits at 0 mean that none were given, and the gauge keeps its own range.
    if (m_minimo != 0 || m_maximo != 0) {
        manometro->setMinimum(m_minimo);
        manometro->setMaximum(m_maximo);
    }
    manometro->setNominal(m_nominal);
    manometro->setCritico(m_critico);
    // Without a background the cell painted beneath would show through.
    manometro->setAutoFillBackground(true);
    return manometro;
}

void ZCTitanGridDelegateManometro::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    static_cast<ZGaugeWidget*>(editor)->setValue(indice.data().toDouble());
}

void ZCTitanGridDelegateManometro::updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& opcion,
                                                        const QModelIndex&) const
{
    PonGrande(editor, opcion.rect, editor->sizeHint());
}

#include "moc_ZCTitanGridDelegateManometro.cpp"
