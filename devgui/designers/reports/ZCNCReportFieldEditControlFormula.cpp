/*
 * Adds a formula browser, reduced to its button, to the field editor and ties it to the table of
 * the data source chosen in m_pComboDS. A change of source gives the browser its new origin and
 * table and tells the formula again. SetEditorText brings a formula in, and edits made in the
 * browser leave through emitTextEdited.
 */
#include "devgui/designers/reports/ZCNCReportFieldEditControlFormula.h"

#include "basegui/reports/designer/ZCNCReportDesigner.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/formula/ZFormulaEditBrowser.h"

#include <QComboBox>
#include <QHBoxLayout>
#include <QToolButton>

ZCNCReportFieldEditControlFormula::ZCNCReportFieldEditControlFormula(bool todoFormula, QWidget* padre)
    : ZCNCReportFieldEditControl(todoFormula, padre), m_formula(new ZFormulaEditBrowser(this))
{
    m_pLayout->addWidget(m_formula);
    connect(m_pComboDS, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            &ZCNCReportFieldEditControlFormula::onComboDSItemModelsChanged);
    // The connection only sees later changes, so the source selected at the start is applied by
    // hand.
    onComboDSItemModelsChanged(m_pComboDS->currentIndex());
    // The browser tells formulas as they are stored; its line shows the names of boxes.
    connect(m_formula, &ZFormulaEditBrowser::textEdited, this, &ZCNCReportFieldEditControl::emitTextEdited);
    m_formula->lineEdit()->hide();
    m_formula->setFixedWidth(m_formula->m_boton->sizeHint().width());
}

void ZCNCReportFieldEditControlFormula::onComboDSItemModelsChanged(int nIndex)
{
    const QString modelo = m_pComboDS->itemData(nIndex).toString();
    // An index of -1 also gives an empty text and so counts as no source.
    const bool hay = !m_pComboDS->itemText(nIndex).isEmpty();
    m_formula->setEnabled(hay);
    if (!hay) {
        emitTextEdited(modelo);
        return;
    }
    QString tabla;
    QString proceso;
    ZCNCReportDesigner::DescomponerIdModelo(modelo, tabla, proceso);
    ZCIdentificadorRef ref;
    ref.SetID(tabla);
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moTabla, ref);
    m_formula->m_pMapOrigen = objeto;
    m_formula->m_pMapTabla = objeto;
    m_formula->setVisible(objeto); // without a table there is nothing to choose from
    const QString formula = m_formula->getFormula();
    if (!formula.isEmpty())
        emitTextEdited(formula);
}

void ZCNCReportFieldEditControlFormula::SetEditorText(const QString& szText)
{
    m_formula->setEnabled(!m_pComboDS->currentText().isEmpty());
    // An equal formula is not set again, so a text that comes back after being emitted leaves the
    // browser untouched.
    if (m_formula->getFormula() != szText)
        m_formula->setFormula(szText);
}

#include "moc_ZCNCReportFieldEditControlFormula.cpp"
