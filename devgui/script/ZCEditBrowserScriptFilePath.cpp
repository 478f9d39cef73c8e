/*
 * Keeps the stored path of a script apart from the readable text that the line shows. The button
 * opens the bank dialog at the current path, and a different choice is announced as if it had been
 * typed.
 */
#include "devgui/script/ZCEditBrowserScriptFilePath.h"

#include "core/store/ZCMapEstibador.h"
#include "devgui/script/ZCBankDirSelectFileDialog.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QPointer>
#include <QScopeGuard>

ZCEditBrowserScriptFilePath::ZCEditBrowserScriptFilePath(const ZCMapCaja* caja, QWidget* parent)
    : ZLineEditBrowser(parent, true), m_caja(caja)
{
    SetAlignBoton(Qt::AlignRight);
    SetIcono(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_carpeta, 0));
}

void ZCEditBrowserScriptFilePath::SetPath(const QString& path)
{
    m_path = path;
    setText(GetEstibador()->ObtenerPathLegibleFileScript(path));
}

void ZCEditBrowserScriptFilePath::onPressBrowser()
{
    // exec() runs its own event loop, in which this widget could be destroyed together with its
    // child dialog. The pointer is then null, and the function returns without touching any
    // member.
    const QPointer<ZCBankDirSelectFileDialog> dialogo(new ZCBankDirSelectFileDialog(m_caja, true, this));
    const auto borra = qScopeGuard([&] { delete dialogo; });
    dialogo->SelectItemByPath(m_path);
    PosicionaVentanaRespectoPadre(dialogo);
    if (dialogo->exec() != QDialog::Accepted || !dialogo || dialogo->GetPathItemSelect() == m_path)
        return;
    SetPath(dialogo->GetPathItemSelect());
    // setText() clears the modified mark and does not emit textEdited, so both are done here; the
    // signal carries the stored path, not the text shown.
    lineEdit()->setModified(true);
    emit textEdited(m_path);
}

#include "moc_ZCEditBrowserScriptFilePath.cpp"
