/*
 * Keeps a tree of an object's parts in step with the object, and inserts and deletes parts as undo
 * steps. Changes reported by the model, the estibador or OnUpdateView ask for a reset; Reset then
 * updates the rows in place or rebuilds them through reInitModelo, with m_lugar keeping the place
 * in the tree. While rows or parts are being replaced, two flags keep onChangeSelection quiet, and
 * ActualizaActual catches up afterwards. A derived class has to create m_borrar before
 * ActualizaActual first runs, since it is used there without a test.
 */
#include "devgui/datamodel/ZCArbolEditView.h"

#include "basegui/models/ZCTreeView.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/BarraEditor.h"
#include "devgui/editors/FraseUsuarios.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/editors/ZCMapDelegate.h"
#include "devgui/editors/ZCMapObjetoModel.h"

#include <QApplication>
#include <QMessageBox>
#include <QScopedValueRollback>

ZCArbolEditView::ZCArbolEditView(ZCMapObjeto* objeto, ZCMapObjetoModel* modelo, const QVector<int>& ajustadas,
                                 QWidget* parent, Qt::WindowFlags flags)
    : ZCMapObjetoEditView(objeto, parent, flags), m_arbol(new ZCTreeView(this)), m_modelo(modelo),
      m_lugar(new LugarArbol(m_arbol)), m_ajustadas(ajustadas)
{
    // Qt deletes the model together with this view, so the caller must not delete it.
    modelo->QObject::setParent(this);
    setCentralWidget(m_arbol);
    m_arbol->setItemDelegate(new ZCMapDelegate(m_arbol));
    m_arbol->setModel(modelo);
    // setModel gives the tree a new selection model, so these connections have to come after it.
    // Setting another model later would leave them behind on the old one.
    connect(m_arbol->selectionModel(), &QItemSelectionModel::currentChanged, this, &ZCArbolEditView::onChangeSelection);
    connect(m_arbol->selectionModel(), &QItemSelectionModel::selectionChanged, this,
            &ZCArbolEditView::selectionChanged);
    // An edited cell may change other rows, too.
    connect(modelo, &QAbstractItemModel::dataChanged, this, [this] { PideReset(); });
    connect(GetEstibador(), &ZCMapEstibador::signalHistoricosDerivados, this, [this] { PideReset(); });
}

// Content

void ZCArbolEditView::reInitModelo()
{
    const QScopedValueRollback<bool> reponiendo(m_reponiendo, true);
    // Nothing saved yet means that this is the first filling. It has to be asked before Guarda,
    // which would change the answer.
    const bool primera = m_lugar->IsEmpty();
    // During a reload OnUpdateView has already saved the place, before the parts were replaced.
    // Saving again now would overwrite it with what is left in the tree.
    if (!m_recargando)
        m_lugar->Guarda();
    m_recargando = false;
    m_modelo->SetMapObjeto(m_objeto);
    if (primera)
        m_arbol->expandAll();
    else
        m_lugar->Repone();
    AjustaColumnas();
}

void ZCArbolEditView::AjustaColumnas()
{
    for (int columna : qAsConst(m_ajustadas))
        m_arbol->resizeColumnToContents(columna);
}

void ZCArbolEditView::Reset()
{
    if (!m_objeto)
        return;
    // A cell that somebody has open stays so while rows come beside it.
    if (m_modelo->EsActual() || (!m_recargando && m_modelo->PonAlDia())) {
        // The rows are current or PonAlDia has adapted them, so expansion and selection stand and
        // just widths and painting are left. During a reload PonAlDia is not tried: unless the
        // model is current already, the rows are rebuilt.
        m_recargando = false;
        AjustaColumnas();
        m_arbol->viewport()->update();
    } else {
        // Typed into a cell that stays, and its editor would go with the rows.
        const QPointer<ZCArbolEditView> yo(this);
        // Storing the text can run other code, so the view and its object are tested again before
        // the rebuild.
        if (m_arbol->isAncestorOf(QApplication::focusWidget()))
            GuardaLoTecleado(m_arbol);
        if (!yo || !m_objeto)
            return;
        reInitModelo();
    }
    // Needed after a rebuild, because onChangeSelection has ignored the changes of the current row
    // meanwhile.
    ActualizaActual();
}

void ZCArbolEditView::OnViewCreated()
{
    ZCMapObjetoEditView::OnViewCreated();
    AjustaColumnas();
}

void ZCArbolEditView::OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6)
{
    // This notice comes before the parts are replaced, while the place can still be read from the
    // tree. `a1` is cast to an object just for this code, so the test of the code has to stand
    // first.
    if (code == NotificacionPreRecargaObjeto && EstaDentro(static_cast<ZCMapObjeto*>(a1))) {
        m_lugar->Guarda();
        m_recargando = true;
    }
    // What is shown follows from other objects, too: the type of a link from that of its master's code, plural links
    // from the indexes of other tables.
    if (code % 2 == 1)
        PideReset();
    ZCMapObjetoEditView::OnUpdateView(sender, code, a1, a2, a3, a4, a5, a6);
}

void ZCArbolEditView::focusInEvent(QFocusEvent* event)
{
    ZCMapObjetoEditView::focusInEvent(event);
    m_arbol->setFocus();
}

// Selection

ZCMapObjeto* ZCArbolEditView::GetParteActual() const
{
    // The edited object itself does not count as a part, so the commands for parts stay off when
    // its row is current.
    ZCMapObjeto* parte = m_modelo->GetMapObjeto(m_arbol->currentIndex());
    return parte != m_objeto ? parte : nullptr;
}

QList<ZCMapObjeto*> ZCArbolEditView::GetPartesSeleccionadas() const
{
    QList<ZCMapObjeto*> partes;
    m_modelo->GetMapObjetos(m_arbol->selectionModel()->selectedRows(), partes, false);
    return partes;
}

void ZCArbolEditView::ActualizaActual()
{
    ZCMapObjeto* parte = GetParteActual();
    m_borrar->setEnabled(parte && !parte->EsObjetoAuto());
    SetActual(parte);
}

void ZCArbolEditView::onChangeSelection(const QModelIndex& index)
{
    if (m_reponiendo || m_recargando)
        return;
    ActualizaActual();
    // Reports what the row stands for, which may be the edited object itself, whereas
    // ActualizaActual treats that as no part.
    emit onMapObjetoSelectChange(m_modelo->GetMapObjeto(index));
}

void ZCArbolEditView::select(const QModelIndex& index)
{
    // Lets callers pass the current index of a tree that has no current row, as DeleteObjetos may
    // do.
    if (!index.isValid())
        return;
    if (m_arbol->currentIndex() == index)
        onChangeSelection(index); // Qt would not tell
    m_arbol->selectionModel()->setCurrentIndex(index, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    m_arbol->scrollTo(index);
}

void ZCArbolEditView::SelectMapObjeto(ZCMapObjeto* objeto)
{
    ZCMapObjetoEditView::SelectMapObjeto(objeto);
    if (const ZCTreeItem* item = objeto ? m_modelo->GetItem(objeto) : nullptr)
        select(m_modelo->GetIndex(item));
}

ZCMapObjeto* ZCArbolEditView::GetMapObjetoElegido() const
{
    ZCMapObjeto* parte = GetParteActual();
    return parte ? parte : m_objeto.data();
}

QList<ZCMapObjeto*> ZCArbolEditView::GetMapObjetosElegidos() const
{
    const QList<ZCMapObjeto*> marcadas = GetPartesSeleccionadas();
    // A single marked row is left to the base class; the marked rows count as a group from two on.
    return marcadas.size() > 1 ? marcadas : ZCMapObjetoEditView::GetMapObjetosElegidos();
}

// Changes

void ZCArbolEditView::Crea(const QString& texto, EMITipoMapObjeto kind, const std::function<ZCMapObjeto*()>& crea)
{
    if (!m_objeto)
        return;
    // Outlives the block below as a guarded pointer: should the part be gone once the step has
    // ended, SelectMapObjeto gets null and no row is chosen.
    QPointer<ZCMapObjeto> nuevo;
    {
        // The inner block sets the order: the announcement is destroyed first, then the step, and
        // the tree is reset after both. A step that tests false means that nothing may be changed.
        const PasoEdicion paso(m_undoStack, m_objeto, texto);
        if (!paso)
            return;
        Anuncio anuncio = Anuncio::Insercion(m_objeto, kind, this);
        nuevo = crea();
        anuncio.SetNuevo(nuevo);
    }
    PideReset();
    SelectMapObjeto(nuevo);
}

void ZCArbolEditView::onDeleteObjetoSelect()
{
    QList<ZCMapObjeto*> partes = GetPartesSeleccionadas();
    const QPointer<ZCArbolEditView> yo(this);
    // The order matters: `yo` is tested last, because the calls before it may have closed this
    // view.
    if (partes.isEmpty() || !SePuedeEditar(m_objeto, true) || !PonAlDia(m_objeto->GetCaja(), partes) || !yo)
        return;
    const QList<QPointer<ZCMapObjeto>> nombradas(partes.begin(), partes.end());
    QString kind;
    partes.first()->GetMapInfoNombreSingular(kind);
    const QString pregunta =
        partes.size() == 1
            ? tr("Esta seguro de eliminar el objeto %1: %2").arg(kind, partes.first()->GetIdentificador().GetTexto())
            : tr("Esta seguro de eliminar los objetos");
    const auto respuesta = QMessageBox::question(this, QString(), pregunta + FraseUsuarios(partes),
                                                 QMessageBox::Yes | QMessageBox::No, QMessageBox::No);
    if (!yo || respuesta != QMessageBox::Yes)
        return;
    setFocus(Qt::OtherFocusReason);
    partes.clear();
    for (const QPointer<ZCMapObjeto>& nombrada : nombradas) // the question has run events
        if (nombrada)
            partes.append(nombrada);
    DeleteObjetos(partes);
}

void ZCArbolEditView::DeleteObjetos(const QList<ZCMapObjeto*>& objetos)
{
    if (!m_objeto || objetos.isEmpty())
        return;
    const QList<QPointer<ZCMapObjeto>> partes(objetos.begin(), objetos.end()); // windows that close take others along
    const QPointer<ZCArbolEditView> yo(this);
    QPointer<ZCMapObjeto> siguiente;
    {
        const PasoEdicion paso(m_undoStack, m_objeto, m_borrar->text());
        if (!paso)
            return;
        // Removing rows moves the current index; until the loop is done, that must not be reported
        // as a choice.
        const QScopedValueRollback<bool> reponiendo(m_reponiendo, true);
        for (const QPointer<ZCMapObjeto>& parte : partes) {
            if (!parte || parte->EsObjetoAuto())
                continue;
            if (parte->EsSubObjetoVIP())
                emit deletedSubObjetoVIP(parte);
            // Tested again, because receivers of deletedSubObjetoVIP may have deleted the part.
            const ZCTreeItem* item = parte ? m_modelo->GetItem(parte) : nullptr;
            if (!item)
                continue;
            const QModelIndex index = m_modelo->GetIndex(item);
            // The neighbour below is looked up while the index is still valid, and the last
            // deletion decides. If rows 3 and 4 go, the first round notes the part of row 4 and
            // the second the one that stood in row 5, which is then selected.
            const QModelIndex debajo = index.sibling(index.row() + 1, 0);
            siguiente = debajo.isValid() ? m_modelo->GetMapObjeto(debajo) : nullptr;
            const Anuncio anuncio = Anuncio::Borrado(parte, this);
            m_modelo->DeleteMapObjeto(index);
        }
    }
    PideReset();
    // Without a part below, or if that one has gone too, the row that Qt made current is chosen
    // and reported now.
    if (siguiente)
        SelectMapObjeto(siguiente);
    else
        select(m_arbol->currentIndex());
}

#include "moc_ZCArbolEditView.cpp"
