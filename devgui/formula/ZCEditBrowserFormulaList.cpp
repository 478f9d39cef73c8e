/*
 * Shows named formulas as a summary in one line and edits them in a modal dialog. The public
 * members are its whole state: they are handed to the dialog, and only accepting it writes the
 * formulas back.
 */
#include "devgui/formula/ZCEditBrowserFormulaList.h"

#include "devgui/formula/ZCFormulaListDlg.h"
#include "devgui/formula/ZCTextoFormula.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QPointer>

ZCEditBrowserFormulaList::ZCEditBrowserFormulaList(QWidget* parent) : ZLineEditBrowser(parent, true)
{
    SetIcono(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_formula));
}

void ZCEditBrowserFormulaList::ActualizaLineEdit() { setText(ZCTextoFormula::Resumen(Nombres, m_aFormulas)); }

void ZCEditBrowserFormulaList::onPressBrowser()
{
    // Either object may be destroyed while exec() runs its event loop, so both are checked before
    // the result is taken.
    const QPointer<ZCEditBrowserFormulaList> yo(this);
    const QPointer<ZCFormulaListDlg> dialogo(
        new ZCFormulaListDlg(m_pMapOrigen, m_pMapTabla, &Nombres, m_aFormulas, Titulo, window()));
    // Sized before it is placed, as wide as this field.
    dialogo->resize(width(), dialogo->sizeHint().height());
    PosicionaVentanaRespectoPadre(dialogo);
    const bool aceptado = dialogo->exec() == QDialog::Accepted;
    if (aceptado && yo && dialogo) {
        m_aFormulas = dialogo->m_aFormulas;
        ActualizaLineEdit();
    }
    delete dialogo;
}

#include "moc_ZCEditBrowserFormulaList.cpp"
