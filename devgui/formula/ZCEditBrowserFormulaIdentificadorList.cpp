/*
 * Shows pairs of identifier and formula as a summary in one line and edits them in a modal dialog.
 * Both SetFormulas and an accepted dialog replace m_aFormulas and then refresh the text. The
 * public members for title, table and origin are read when the button is pressed, so they must be
 * set by then.
 */
#include "devgui/formula/ZCEditBrowserFormulaIdentificadorList.h"

#include "devgui/formula/ZCFormulaIdentificadorListDlg.h"
#include "devgui/formula/ZCTextoFormula.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QPointer>

ZCEditBrowserFormulaIdentificadorList::ZCEditBrowserFormulaIdentificadorList(QWidget* parent)
    : ZLineEditBrowser(parent, true)
{
    SetIcono(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_formula));
}

void ZCEditBrowserFormulaIdentificadorList::SetFormulas(const QList<QPair<ZCIdentificadorPrimario, ZCFormula>>& pares,
                                                        const ZCEnumList& identificadores)
{
    m_aFormulas = pares;
    Identificadores = identificadores;
    ActualizaLineEdit();
}

void ZCEditBrowserFormulaIdentificadorList::ActualizaLineEdit() { setText(ZCTextoFormula::Resumen(m_aFormulas)); }

void ZCEditBrowserFormulaIdentificadorList::onPressBrowser()
{
    // exec() runs its own event loop, in which this widget or the dialog may be destroyed; the
    // pointers then become null, and the members are not touched.
    const QPointer<ZCEditBrowserFormulaIdentificadorList> yo(this);
    const QPointer<ZCFormulaIdentificadorListDlg> dialogo(
        new ZCFormulaIdentificadorListDlg(m_pMapOrigen, m_pMapTabla, Identificadores, m_aFormulas, Titulo, window()));
    PosicionaVentanaRespectoPadre(dialogo);
    const bool aceptado = dialogo->exec() == QDialog::Accepted;
    if (aceptado && yo && dialogo) {
        m_aFormulas = dialogo->m_aFormulas;
        ActualizaLineEdit();
    }
    delete dialogo;
}

#include "moc_ZCEditBrowserFormulaIdentificadorList.cpp"
