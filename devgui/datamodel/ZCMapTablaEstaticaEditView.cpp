/*
 * Edits the items of a static table on top of the tree editor, with a toolbar to add and delete
 * them. The model gets the undo stack and the view before it is filled, and it decides whether
 * another item fits.
 */
#include "devgui/datamodel/ZCMapTablaEstaticaEditView.h"

#include "basegui/app/ZCAction.h"
#include "basegui/models/ZCTreeView.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/datamodel/ZCMapTablaEstaticaModel.h"
#include "devgui/editors/BarraEditor.h"
#include "devgui/editors/Editores.h"

static const RegistraEditor editorDeEstaticas(moTablaEstatica, NuevoEditor<ZCMapTablaEstaticaEditView>);

ZCMapTablaEstaticaEditView::ZCMapTablaEstaticaEditView(ZCMapObjeto* tabla, QWidget* parent, Qt::WindowFlags flags)
    : ZCArbolEditView(tabla, new ZCMapTablaEstaticaModel, {0}, parent, flags)
{
    auto* modelo = static_cast<ZCMapTablaEstaticaModel*>(m_modelo);
    modelo->SetUndoStack(m_undoStack);
    modelo->SetVista(this);
    createActionsAndToolbar();
    reInitModelo();
}

void ZCMapTablaEstaticaEditView::createActionsAndToolbar()
{
    m_barra = new BarraEditor(tr("Tablas estaticas"), QStringLiteral("TbarTablasEstaticas"), this, m_arbol);
    m_barra->Anade(tr("Nuevo ítem"), GetGestorRecursos()->GetIcono(moTablaEstaticaItem), {QKeySequence::New}, true,
                   [this] { onNuevoItem(); });
    m_borrar = m_barra->Anade(tr("Borrar subobjeto"), ZCGestorRecursos::tg_delete, {QKeySequence::Delete}, false,
                              [this] { onDeleteObjetoSelect(); });
}

void ZCMapTablaEstaticaEditView::onNuevoItem()
{
    // Stays false if Crea never calls the function, so that an addition stopped for another reason
    // is not reported as a full table.
    bool lleno = false;
    Crea(tr("Nuevo ítem"), moTablaEstaticaItem, [this, &lleno] {
        ZCMapObjeto* item = static_cast<ZCMapTablaEstaticaModel*>(m_modelo)->newItem();
        // newItem gives null when there is no room: with 35 items in place, the next request ends
        // here.
        lleno = !item;
        return item;
    });
    // Told after Crea has returned, so the message does not interrupt the creation.
    if (lleno)
        SendMensajeError(tr("Una tabla estática tiene 35 ítems como mucho: cada uno se guarda como un solo "
                            "carácter. Si hacen falta más, cree una tabla con ellos."));
}

#include "moc_ZCMapTablaEstaticaEditView.cpp"
