/*
 * Opens the tree of commands from the button beside a combo box, starting at the current command,
 * and moves the combo box to the row of the one accepted.
 */
#include "devgui/pickers/ZCEditBrowserComandos.h"

#include "devgui/pickers/ZCComandosDlg.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QPointer>

ZCEditBrowserComandos::ZCEditBrowserComandos(QWidget* parent) : ZAbstractBrowser(parent)
{
    SetIcono(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_arrow_down));
}

void ZCEditBrowserComandos::onPressBrowser()
{
    const QPointer<QComboBox> combo = qobject_cast<QComboBox*>(GetWidget());
    if (!combo || !m_pMapInstruccion)
        return;
    // exec runs its own event loop, in which this editor, the combo box or the dialog may be
    // destroyed; the guarded pointers then become null.
    const QPointer<ZCEditBrowserComandos> yo(this);
    const QPointer<ZCComandosDlg> dialogo(new ZCComandosDlg(m_pMapInstruccion, this));
    if (combo->currentIndex() >= 0)
        dialogo->SetCurrentCmd(combo->currentData().toInt());
    PosicionaVentanaRespectoPadre(dialogo);
    const bool aceptado = dialogo->exec() == QDialog::Accepted;
    const int fila = aceptado && dialogo && combo ? combo->findData(dialogo->GetCmdSelected()) : -1;
    delete dialogo;
    if (fila < 0 || !yo)
        return;
    combo->setCurrentIndex(fila);
    emit ComandoActivated(fila);
}

#include "moc_ZCEditBrowserComandos.cpp"
