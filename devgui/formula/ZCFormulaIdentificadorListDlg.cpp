/*
 * Fills a two-column table with pairs of identifier and formula and reads them back into
 * m_aFormulas. The formula column shows a one-line form, but the stored text lies beside it in
 * Qt::UserRole, and Recoge reads that one. The delegate keeps to the same roles when a cell is
 * edited.
 */
#include "devgui/formula/ZCFormulaIdentificadorListDlg.h"

#include "core/values/ZCEnumList.h"
#include "devgui/formula/ZCFormulaIdentificadorListDelegate.h"
#include "devgui/formula/ZCTextoFormula.h"

#include <QTableWidget>

// The larger of the two counts is passed as the number of rows: five identifiers and two pairs
// give 5, which leaves three rows empty for new pairs.
ZCFormulaIdentificadorListDlg::ZCFormulaIdentificadorListDlg(
    const ZCMapObjeto* origen, const ZCMapObjeto* destino, const ZCEnumList& identificadores,
    const QList<QPair<ZCIdentificadorPrimario, ZCFormula>>& pares, const QString& titulo, QWidget* parent)
    : ZCTablaFormulasDlg(titulo, parent, QStringLiteral("DlgFormulaIdentificadorList"),
                         qMax(identificadores.valores.size(), pares.size()), {tr("Identificador"), tr("Fórmula")}, 0)
{
    PonDelegado(new ZCFormulaIdentificadorListDelegate(origen, destino, identificadores.valores, this));
    for (int i = 0; i < m_tabla->rowCount(); ++i) {
        const bool hay = i < pares.size();
        PonCelda(i, 0, hay ? pares.at(i).first.GetTexto() : QString(), true);
        PonCelda(i, 1, hay ? ZCTextoFormula::EnUnaLinea(pares.at(i).second) : QString(), true);
        // Set after PonCelda, because the item must exist by then.
        m_tabla->item(i, 1)->setData(Qt::UserRole, hay ? pares.at(i).second.GetTexto() : QString());
    }
    adjustSize();
    LoadSettings();
}

void ZCFormulaIdentificadorListDlg::Recoge()
{
    // Starts from an empty list, so collecting twice does not double the pairs.
    m_aFormulas.clear();
    for (int i = 0; i < m_tabla->rowCount(); ++i) {
        const QString id = m_tabla->item(i, 0)->data(Qt::EditRole).toString();
        const QString formula = m_tabla->item(i, 1)->data(Qt::UserRole).toString();
        if (!id.isEmpty() && !formula.isEmpty())
            m_aFormulas.append({ZCIdentificadorPrimario(id), ZCFormula(formula)});
    }
}

#include "moc_ZCFormulaIdentificadorListDlg.cpp"
