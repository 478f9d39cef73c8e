/*
 * Shows the path to a control in a line and lets the user choose another from a tree dialog that
 * opens with the present one selected.
 */
#include "devgui/editors/values/ZCEditBrowserControles.h"

#include "devgui/pickers/ZCControlesTreeDlg.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QPointer>

ZCEditBrowserControles::ZCEditBrowserControles(QWidget* parent) : ZLineEditBrowser(parent, false)
{
    SetIcono(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_moverabajo));
}

void ZCEditBrowserControles::SetID(const QString& id)
{
    m_pLineEdit->setText(id);
    m_pLineEdit->setModified(false);
}

void ZCEditBrowserControles::onPressBrowser()
{
    if (!m_mapaPrincipal)
        return;
    // exec() runs an event loop of its own, in which this editor or the dialog may be destroyed.
    // Both pointers are then null, and deleting null does nothing.
    const QPointer<ZCEditBrowserControles> yo(this);
    const QPointer<ZCControlesTreeDlg> dialogo(
        new ZCControlesTreeDlg(m_mapaPrincipal, m_soloVistas, m_porColumnas, window()));
    dialogo->SetControlSelect(text());
    PosicionaVentanaRespectoPadre(dialogo);
    const bool aceptado = dialogo->exec() == QDialog::Accepted;
    if (aceptado && yo && dialogo)
        PonTextoElegido(dialogo->GetControlSelect());
    delete dialogo;
}

#include "moc_ZCEditBrowserControles.cpp"
