/*
 * Adds fields, indexes, updates, triggers and links to a table. Each addition ends in Crea, which
 * receives a text, a kind and a function that makes the part, so what differs between them lies in
 * that function and in the checks before it. A link takes two steps: the button fills a popup
 * list, and activating a row closes the popup and makes the field from the identifier stored in
 * that row.
 */
#include "devgui/datamodel/ZCMapTablaEditView.h"

#include "basegui/app/ZCAction.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "devgui/datamodel/ZCMapTablaModel.h"
#include "devgui/editors/BarraEditor.h"
#include "devgui/pickers/ZCDlgEnumSelect.h"

#include <QMessageBox>
#include <QTreeWidget>

// What can be added to a table.

void ZCMapTablaEditView::onNuevoCampo()
{
    Crea(tr("Nuevo campo"), moCampo, [this] { return m_tabla->newCampo(tcAlfa256); });
}

void ZCMapTablaEditView::onNuevoIndice()
{
    Crea(tr("Nuevo índice"), moIndice, [this] { return m_tabla->newIndice(tiAceptaRepetidas); });
}

void ZCMapTablaEditView::onNuevoIndiceDelCampo()
{
    ZCMapObjeto* campo = GetParteActual();
    // The slot is public, so the part is tested here as well and not only through the state of the
    // button.
    if (!campo || campo->GetTipo() != moCampo)
        return;
    Crea(m_nuevoIndiceCampo->text(), moIndice, [this, campo] {
        // Links find their record by the index of its code.
        ZCMapObjeto* indice = m_tabla->newIndice(EsCampoCodigo(campo) ? tiClaveUnica : tiAceptaRepetidas);
        indice->SetIdentificador(campo->GetIdentificador(), true);
        indice->SetNombres(campo->GetNombres());
        CrearParteIndiceCampoCompleto(indice, campo);
        return indice;
    });
}

void ZCMapTablaEditView::onNuevoActualizacion()
{
    const ZCMapObjeto* campo = GetParteActual();
    // The state of the button carries the rules of SetActual, a suitable link and no update yet,
    // so testing it applies them to calls from elsewhere too.
    if (!campo || !m_nuevaActualizacion->isEnabled())
        return;
    Crea(m_nuevaActualizacion->text(), moActualizacion, [this, campo] { return m_tabla->newActualizacion(campo); });
}

void ZCMapTablaEditView::onNuevoTrigger()
{
    // Asked before the dialog opens, so that nobody chooses a type for a table that cannot be
    // edited.
    if (!m_objeto || !SePuedeEditar(m_objeto, true))
        return;
    ZCEnumList tipos;
    GetTriggersSinUsarTabla(m_objeto, tipos);
    if (tipos.textos.isEmpty()) {
        QMessageBox::information(this, tr("Triggers"),
                                 tr("Esta tabla ya tiene definidos todos los tipos de trigger disponibles"));
        return;
    }
    // exec runs its own event loop, in which this editor, and with it the dialog it owns, may be
    // destroyed. The two QPointers then become null and are tested before either object is used
    // again.
    const QPointer<ZCMapTablaEditView> yo(this);
    const QPointer<ZCDlgEnumSelect> dialogo =
        new ZCDlgEnumSelect(this, tr("Nuevo trigger"), tr("Seleccione el tipo de trigger:"), moTrigger, false);
    dialogo->SetEnumList(tipos);
    // A null QVariant stands both for a cancelled dialog and for one that is gone.
    const QVariant tipo = dialogo->exec() == QDialog::Accepted && dialogo ? dialogo->GetSelectedEnum() : QVariant();
    delete dialogo;
    if (!yo || tipo.isNull())
        return;
    Crea(m_nuevoTrigger->text(), moTrigger, [this, tipo] { return m_tabla->newTrigger(EMITipoTrigger(tipo.toInt())); });
    // The new trigger is looked up by its type. If none was made the lookup has nothing to give,
    // and no signal is sent. yo is tested before m_objeto, which could not be read if the editor
    // were gone.
    if (ZCMapObjeto* trigger = yo && m_objeto ? GetTriggerTabla(m_objeto, EMITipoTrigger(tipo.toInt())) : nullptr)
        emit addedSubObjetoVIP(trigger);
}

// Links

QTreeWidget* ZCMapTablaEditView::CreaListaTablas(ZCAction* accion)
{
    auto* popup = new ZCEditorPopup(m_barra->widgetForAction(accion));
    auto* lista = new QTreeWidget;
    lista->setRootIsDecorated(false);
    lista->setHeaderHidden(true);
    popup->setEditor(lista);
    // No buttons are needed: activating a row is the choice, and InsertaEnlace hides the popup.
    popup->SetVerBotones(false);
    popup->hide();
    accion->SetWidgetPopup(popup, m_barra);
    return lista;
}

void ZCMapTablaEditView::LlenaListaTablas(QTreeWidget* lista, EMITipoMapObjeto kind)
{
    // Filled anew at each press, so the list follows tables added or deleted since. Without a
    // table or its box it stays empty.
    lista->clear();
    QList<const ZCMapObjeto*> tablas;
    if (m_objeto && m_objeto->GetCaja())
        m_objeto->GetCaja()->GetAllObjetos(kind, tablas);
    SortMapObjetosById(tablas);
    for (const ZCMapObjeto* tabla : qAsConst(tablas)) {
        // Applies to moTabla only; static tables are all listed.
        if (kind == moTabla && !EsTablaMaestra(tabla))
            continue; // no records to point to
        QString texto;
        tabla->GetFullDescriptor(texto);
        auto* item = new QTreeWidgetItem(lista, {texto});
        item->setIcon(0, GetGestorRecursos()->GetIcono(kind));
        // The row keeps an identifier and not a pointer, because the table may be gone by the time
        // the row is activated. InsertaEnlace looks it up again and adds nothing if it is not
        // found.
        item->setData(0, Qt::UserRole, QVariant::fromValue(tabla->GetFullID()));
    }
    // In an empty list topLevelItem(0) is null, which leaves no current row.
    lista->setCurrentItem(lista->topLevelItem(0));
}

void ZCMapTablaEditView::onNuevoEnlaceMaestro() { LlenaListaTablas(m_maestras, moTabla); }
void ZCMapTablaEditView::onNuevoEnlaceEstatica() { LlenaListaTablas(m_estaticas, moTablaEstatica); }

void ZCMapTablaEditView::InsertaEnlace(const ZCAction* accion, const QModelIndex& index, EMITipoMapObjeto kind,
                                       const std::function<ZCMapObjeto*(ZCMapObjeto*)>& crea)
{
    const auto ref = index.data(Qt::UserRole).value<ZCIdentificadorRef>();
    accion->GetWidgetPopup()->hide();
    if (ZCMapObjeto* tabla = GetEstibador()->GetObjeto(kind, ref))
        Crea(accion->text(), moCampo, [&] { return crea(tabla); });
}

void ZCMapTablaEditView::onInsertaCampoPunteroMaestro(const QModelIndex& index)
{
    InsertaEnlace(m_nuevoMaestro, index, moTabla, [this](ZCMapObjeto* maestra) {
        // CrearEnlace may add an index besides the field, while Crea is given only the field, so
        // the index is announced separately. The old count is the position of the first new one:
        // with two indexes, at 0 and 1, it is looked for at 2. If none was added, nothing is
        // announced.
        const int indices = NumeroIndices(m_objeto);
        ZCMapObjeto* campo = CrearEnlace(maestra, m_objeto, true);
        if (ZCMapObjeto* indice = GetIndice(m_objeto, indices))
            NotificaUpdate(this, NotificacionInsertado, indice);
        return campo;
    });
}

void ZCMapTablaEditView::onInsertaCampoPunteroEstatica(const QModelIndex& index)
{
    InsertaEnlace(m_nuevaEstatica, index, moTablaEstatica,
                  [this](ZCMapObjeto* estatica) { return CrearCampoPunteroEstatica(m_objeto, estatica); });
}
