/*
 * Shows a cell's number in a progress bar, filled from the model and never written back.
 */
#include "clientgui/grids/delegates/ZCTitanGridDelegateBarraProgreso.h"

#include "basegui/display/ZProgressBar.h"

QWidget* ZCTitanGridDelegateBarraProgreso::createEditor(QWidget* padre, const QStyleOptionViewItem&,
                                                        const QModelIndex&) const
{
    auto* barra = new ZProgressBar(padre);
    // Both limits at 0 mean that none were given, so the bar keeps its own range.
    if (m_minimo != 0 || m_maximo != 0)
        barra->setRange(int(m_minimo), int(m_maximo));
    barra->setAutoFillBackground(true);
    return barra;
}

void ZCTitanGridDelegateBarraProgreso::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    // Beyond its range a bar shows nothing at all.
    auto* barra = static_cast<ZProgressBar*>(editor);
    // In a range of 0 to 100, 130 shows as 100.
    barra->setValue(int(qBound(double(barra->minimum()), indice.data().toDouble(), double(barra->maximum()))));
}

#include "moc_ZCTitanGridDelegateBarraProgreso.cpp"
