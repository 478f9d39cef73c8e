/*
 * Shows the code of a platform or system as its description and lets a modal dialog replace it.
 * The code is kept beside the text, and setEso changes both together.
 */
#include "devgui/editors/values/ZCEditBrowserPlataformasSos.h"

#include "devgui/editors/values/ZCPlataformasSosDlg.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QPointer>

ZCEditBrowserPlataformasSos::ZCEditBrowserPlataformasSos(QWidget* parent) : ZLineEditBrowser(parent, true)
{
    SetIcono(GetGestorRecursos()->GetIcono(moFicheroAdjunto));
    setEso(m_so);
}

void ZCEditBrowserPlataformasSos::setEso(ZSysInfo::ePlatformSO so)
{
    m_so = so;
    setText(GetDescripcion());
}

void ZCEditBrowserPlataformasSos::onPressBrowser()
{
    // exec() runs an event loop in which this editor or its window may be destroyed, so both are
    // tested again through guarded pointers.
    const QPointer<ZCEditBrowserPlataformasSos> yo(this);
    const QPointer<ZCPlataformasSosDlg> dialogo(new ZCPlataformasSosDlg(window()));
    dialogo->SetPlatformSOSelect(m_so);
    PosicionaVentanaRespectoPadre(dialogo);
    const bool aceptado = dialogo->exec() == QDialog::Accepted;
    if (aceptado && yo && dialogo)
        setEso(dialogo->GetPlatformSOSelect());
    delete dialogo;
}

#include "moc_ZCEditBrowserPlataformasSos.cpp"
