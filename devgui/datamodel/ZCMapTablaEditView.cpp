/*
 * Sets up the editor of a table on top of the tree editor: its toolbar, the state of its buttons,
 * the selection after a paste, the clipboard and printing. The toolbar is built once, and
 * SetActual then turns on the buttons that depend on the chosen part. Copying, cutting and the
 * test for whether copying is possible share one filtered list, so they agree on what can be
 * taken.
 */
#include "devgui/datamodel/ZCMapTablaEditView.h"

#include "basegui/app/ZCAction.h"
#include "basegui/models/ZCTreeView.h"
#include "core/kinds/Campo.h"
#include "core/kinds/TablaEnlaces.h"
#include "devgui/datamodel/ListadoTabla.h"
#include "devgui/datamodel/ZCMapTablaModel.h"
#include "devgui/editors/BarraEditor.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/ImprimeListado.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"

#include <QTreeWidget>

// Constructed during static initialisation, which registers the editor for moTabla without an
// explicit call.
static const RegistraEditor editorDeTablas(moTabla, NuevoEditor<ZCMapTablaEditView>);

// m_tabla is the base's model under its own type. The cast holds because the base is constructed
// first, with the ZCMapTablaModel made here.
ZCMapTablaEditView::ZCMapTablaEditView(ZCMapObjeto* tabla, QWidget* parent, Qt::WindowFlags flags)
    : ZCArbolEditView(tabla, new ZCMapTablaModel, {0, 2, 3}, parent, flags),
      m_tabla(static_cast<ZCMapTablaModel*>(m_modelo))
{
    m_tabla->SetUndoStack(m_undoStack);
    m_tabla->SetVista(this);
    m_arbol->setSelectionMode(QAbstractItemView::ExtendedSelection);
    m_arbol->setColumnWidth(1, 180);
    // Comes before the model is filled: SetActual uses the buttons without testing for null, so
    // they must exist before a selection can be reported.
    createActionsAndToolbar();
    reInitModelo();
    connect(m_arbol, &QTreeView::activated, this, &ZCMapTablaEditView::onItemActivado);
}

void ZCMapTablaEditView::createActionsAndToolbar()
{
    m_barra = new BarraEditor(tr("Tablas"), QStringLiteral("TbarTablas"), this, m_arbol);
    const auto icono = [](EMITipoMapObjeto kind) { return GetGestorRecursos()->GetIcono(kind); };
    const auto iconoEnlace = [](EMITipoCampoPuntero tipo) {
        QString ruta;
        GetMimeSourceIcosTipoCampoPuntero(tipo, ruta);
        return GetGestorRecursos()->GetIconoDeRuta(ruta);
    };
    m_barra->Anade(tr("Nuevo campo"), icono(moCampo), {}, true, [this] { onNuevoCampo(); });
    m_nuevoMaestro = m_barra->Anade(tr("Nuevo enlace a maestro"), iconoEnlace(cpMaestro), {}, true,
                                    [this] { onNuevoEnlaceMaestro(); });
    // The list hangs from the widget that the bar holds for the action, so the action must be
    // added first. It stays empty until the button is pressed and LlenaListaTablas fills it.
    m_maestras = CreaListaTablas(m_nuevoMaestro);
    connect(m_maestras, &QTreeWidget::activated, this, &ZCMapTablaEditView::onInsertaCampoPunteroMaestro);
    m_nuevaEstatica = m_barra->Anade(tr("Nuevo enlace a estatica"), iconoEnlace(cpEstatica), {}, true,
                                     [this] { onNuevoEnlaceEstatica(); });
    m_estaticas = CreaListaTablas(m_nuevaEstatica);
    connect(m_estaticas, &QTreeWidget::activated, this, &ZCMapTablaEditView::onInsertaCampoPunteroEstatica);
    m_barra->Anade(tr("Nuevo índice"), icono(moIndice), {}, true, [this] { onNuevoIndice(); });
    // This action and the next depend on the chosen field; SetActual decides whether they are
    // enabled.
    m_nuevoIndiceCampo =
        m_barra->Anade(tr("Nuevo índice del campo"), icono(moIndice), {}, false, [this] { onNuevoIndiceDelCampo(); });
    m_nuevaActualizacion = m_barra->Anade(tr("Nueva actualización"), icono(moActualizacion), {}, false,
                                          [this] { onNuevoActualizacion(); });
    m_nuevoTrigger = m_barra->Anade(tr("Nuevo trigger"), icono(moTrigger), {}, true, [this] { onNuevoTrigger(); });
    m_barra->Separa();
    m_borrar = m_barra->Anade(tr("Borrar subobjeto"), ZCGestorRecursos::tg_delete, {QKeySequence::Delete}, false,
                              [this] { onDeleteObjetoSelect(); });
    m_barra->Separa();
    m_barra->Anade(tr("Imprimir"), ZCGestorRecursos::tg_imprimir, {}, true, [this] { onPrint(); });
    m_barra->Anade(tr("Imprimir a fichero pdf"), ZCGestorRecursos::tg_print_pdf, {}, true, [this] { onExportToPDF(); });
}

/// The record that the field leads to can be updated: it is one, and stands in the field.
static bool AdmiteActualizacion(const ZCMapObjeto* campo)
{
    // Kinds not named here give false, among them cpEstatica. A contiguous sibling counts only in
    // the direction dirSiguiente.
    switch (GetTipoCampoPuntero(campo)) {
    case cpMaestro:
    case cpIndirectoReal: return true;
    case cpHermanoContiguo: return GetDireccionHermanoCampo(campo) == dirSiguiente;
    default: return false;
    }
}

void ZCMapTablaEditView::SetActual(ZCMapObjeto* parte)
{
    // Parte may be null. The tests below begin with campo, so the calls on the part are then
    // skipped and both buttons are disabled.
    const bool campo = parte && parte->GetTipo() == moCampo;
    m_nuevoIndiceCampo->setEnabled(campo && EsCampoIndexable(GetTipoCampo(parte)));
    // A field that already has an update in this table gets no second one.
    m_nuevaActualizacion->setEnabled(campo && AdmiteActualizacion(parte) && !GetActualizacionDelCampo(m_objeto, parte));
}

void ZCMapTablaEditView::onItemActivado(const QModelIndex& index)
{
    ZCMapObjeto* objeto = m_tabla->GetMapObjeto(index);
    // The row of the table itself, and parts that are not EsSubObjetoVIP, are passed over without
    // a signal.
    if (objeto && objeto != m_objeto && objeto->EsSubObjetoVIP())
        emit objetoPropiedades(objeto);
}

void ZCMapTablaEditView::SelectPegados(const QList<ZCMapObjeto*>& objetos)
{
    QItemSelection filas;
    QModelIndex ultima;
    // Objects that are null or have no row are skipped. Of three pasted objects with one lacking a
    // row, two rows are selected, and ultima is the later of them.
    for (const ZCMapObjeto* objeto : objetos)
        if (const ZCTreeItem* item = objeto ? m_tabla->GetItem(objeto) : nullptr) {
            ultima = m_tabla->GetIndex(item);
            filas.select(ultima, ultima.sibling(ultima.row(), m_tabla->columnCount() - 1));
        }
    if (!ultima.isValid())
        return;
    // Goes before the selection of all rows: ClearAndSelect replaces what is selected but does not
    // move the current index.
    select(ultima);
    m_arbol->selectionModel()->select(filas, QItemSelectionModel::ClearAndSelect);
}

// Clipboard

void ZCMapTablaEditView::GetMOSeleccionadosParaCopiar(QList<ZCMapObjeto*>& objetos) const
{
    // Appends without clearing, so callers pass an empty list. If only triggers are selected the
    // list stays empty, and copying is not offered.
    for (ZCMapObjeto* parte : GetPartesSeleccionadas())
        if (parte->GetTipo() != moTrigger)
            objetos.append(parte);
}

bool ZCMapTablaEditView::IsCopiarEnabled() const
{
    QList<ZCMapObjeto*> objetos;
    GetMOSeleccionadosParaCopiar(objetos);
    return !objetos.isEmpty();
}

void ZCMapTablaEditView::Copiar() const
{
    QList<ZCMapObjeto*> objetos;
    GetMOSeleccionadosParaCopiar(objetos);
    if (!objetos.isEmpty())
        ZCPortaPapelesMap().CopiarFrom(objetos);
}

void ZCMapTablaEditView::Cortar()
{
    QList<ZCMapObjeto*> objetos;
    GetMOSeleccionadosParaCopiar(objetos);
    // The order matters: the right to edit is asked before the clipboard is touched, and nothing
    // is deleted unless CopiarFrom succeeds. Only the filtered list is deleted, so with a field
    // and a trigger selected the field goes and the trigger stays.
    if (!objetos.isEmpty() && SePuedeEditar(m_objeto, true) && ZCPortaPapelesMap().CopiarFrom(objetos))
        DeleteObjetos(objetos);
}

// Printing

void ZCMapTablaEditView::onPrint()
{
    if (m_objeto)
        ImprimeListadoEnPapel(this, printTabla(m_objeto, m_objeto->GetNombre()),
                              m_objeto->GetIdentificador().GetTexto(), IconosListadoTabla());
}

void ZCMapTablaEditView::onExportToPDF()
{
    // Uses the same printTabla listing as onPrint, so paper and PDF are made from the same
    // content.
    if (m_objeto)
        ExportaListadoAPdf(this, printTabla(m_objeto, m_objeto->GetNombre()), m_objeto->GetIdentificador().GetTexto(),
                           IconosListadoTabla());
}

#include "moc_ZCMapTablaEditView.cpp"
