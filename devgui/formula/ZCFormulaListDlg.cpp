/*
 * Fills a table with fixed names and editable formulas, and reads the formulas back by row when
 * the dialog is accepted.
 */
#include "devgui/formula/ZCFormulaListDlg.h"

#include "devgui/formula/ZCFormulaDelegate.h"

#include <QTableWidget>

// The longer list sets the number of rows: 3 names and 5 formulas give 5 rows, the last 2 without
// a name. `nombres` is dereferenced here, so it may not be null.
ZCFormulaListDlg::ZCFormulaListDlg(const ZCMapObjeto* origen, const ZCMapObjeto* destino, const QStringList* nombres,
                                   const QList<ZCFormula>& formulas, const QString& titulo, QWidget* parent)
    : ZCTablaFormulasDlg(titulo, parent, QString(), qMax(nombres->size(), formulas.size()), {QString(), tr("Fórmula")},
                         1)
{
    PonDelegado(new ZCFormulaDelegate(origen, destino, this));
    for (int i = 0; i < m_tabla->rowCount(); ++i) {
        PonCelda(i, 0, nombres->value(i), false);
        PonCelda(i, 1, formulas.value(i).GetTexto(), true);
    }
    adjustSize();
}

void ZCFormulaListDlg::Recoge()
{
    m_aFormulas.clear();
    for (int i = 0; i < m_tabla->rowCount(); ++i)
        m_aFormulas.append(ZCFormula(m_tabla->item(i, 1)->data(Qt::EditRole).toString()));
    // Only empty formulas at the end go, so that position i still belongs to name i: "a", "", "b",
    // "" becomes "a", "", "b".
    while (!m_aFormulas.isEmpty() && m_aFormulas.last().isEmpty())
        m_aFormulas.removeLast();
}

#include "moc_ZCFormulaListDlg.cpp"
