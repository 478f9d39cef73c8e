#include "devgui/editors/serverdir/ZCEditBrowserDosDir.h"

#include "devgui/editors/serverdir/ZCDosDirSelectDlg.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCEditBrowserDosDir::ZCEditBrowserDosDir(QWidget* parent, bool conCrearDirectorio)
    : ZLineEditBrowser(parent, true), m_dialogo(new ZCDosDirSelectDlg(conCrearDirectorio, this))
{
    SetIcono(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_carpeta));
}

void ZCEditBrowserDosDir::SetInfo(const QString& servidor, const QString& enganche, unsigned char tipoCarpeta)
{
    m_dialogo->SetInfo(servidor, enganche, tipoCarpeta, QDir::Dirs | QDir::Drives);
}

void ZCEditBrowserDosDir::SetEnganche(const QString& enganche) { m_dialogo->SetEnganche(enganche); }

void ZCEditBrowserDosDir::SetPathDosDir(const QString& path)
{
    m_path = path;
    setText(path);
}

void ZCEditBrowserDosDir::onPressBrowser()
{
    const QPointer<ZCEditBrowserDosDir> yo(this);
    const bool aceptado = m_dialogo->exec() == QDialog::Accepted;
    if (!yo || !aceptado || m_dialogo->Path == m_path)
        return;
    SetPathDosDir(m_dialogo->Path);
    emit textEdited(m_path);
}

#include "moc_ZCEditBrowserDosDir.cpp"
