/*
 * Shows one box in two tabs, a tree by folders and a tree by kinds, with commands for the
 * selection of the tab in front. SetCaja gives both models the same box, and OnUpdateView passes
 * on insertions and deletions and empties and refills the trees around a reload of the project. A
 * change of selection runs through ActualizaAcciones, which enables the commands, and through
 * CuentaElegidos, which emits objetosElegidos. m_quitando and blocked signals keep changes made by
 * the program from being announced as a choice.
 */
#include "devgui/explorer/objects/ZCPanelProyecto.h"

#include "basegui/models/ZCDragTreeView.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/EligeFila.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/explorer/objects/ZCMapCajaModel.h"
#include "devgui/explorer/objects/ZCProyectoModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAction>
#include <QClipboard>
#include <QGuiApplication>
#include <QHeaderView>
#include <QSignalBlocker>
#include <QTabWidget>
#include <QToolBar>
#include <QVBoxLayout>

ZCPanelProyecto::ZCPanelProyecto(QWidget* parent)
    : QWidget(parent), m_porCarpetas(new ZCProyectoModel(this)), m_porClases(new ZCMapCajaModel(this)),
      m_arbolCarpetas(new ZCDragTreeView(this)), m_arbolClases(new ZCTreeView(this)),
      m_lugarCarpetas(new LugarArbol(m_arbolCarpetas)), m_lugarClases(new LugarArbol(m_arbolClases)),
      m_pestanas(new QTabWidget(this))
{
    m_porClases->SetEditable(true);
    for (const QAbstractItemModel* modelo : findChildren<QAbstractItemModel*>()) { // before the views hear of it
        // Slots run in the order of their connection. The flag is therefore set before the view
        // and its selection model react to the removal, and the selection change that this causes
        // is not announced.
        connect(modelo, &QAbstractItemModel::rowsAboutToBeRemoved, this, [this] { m_quitando = true; });
        connect(modelo, &QAbstractItemModel::rowsRemoved, this, [this] { m_quitando = false; });
    }
    m_arbolCarpetas->setModel(m_porCarpetas);
    m_arbolClases->setModel(m_porClases);
    for (QTreeView* arbol : {static_cast<QTreeView*>(m_arbolCarpetas), m_arbolClases}) {
        arbol->setSelectionMode(QAbstractItemView::ExtendedSelection);
        arbol->setContextMenuPolicy(Qt::ActionsContextMenu);
        arbol->setEditTriggers(QAbstractItemView::NoEditTriggers);
        arbol->header()->resizeSection(0, 200);
        connect(arbol, &QTreeView::activated, this, [this] {
            if (ZCMapObjeto* objeto = GetObjeto())
                emit objetoActivado(objeto);
        });
        // A click selects after it has changed the current row, a key before.
        const auto elige = [this, arbol] {
            // F2 would change the current row.
            const bool marcada = arbol->selectionModel()->isSelected(arbol->currentIndex());
            // F2 edits the current cell, so it is enabled while that cell is selected too. Both
            // signals below are needed because either may be the last to arrive.
            arbol->setEditTriggers(marcada ? QAbstractItemView::EditKeyPressed : QAbstractItemView::NoEditTriggers);
            ActualizaAcciones();
        };
        connect(arbol->selectionModel(), &QItemSelectionModel::currentChanged, this, elige);
        connect(arbol->selectionModel(), &QItemSelectionModel::selectionChanged, this, elige);
        // Connected after elige, so the commands are up to date when objetosElegidos goes out. The
        // tree in the hidden tab announces nothing.
        connect(arbol->selectionModel(), &QItemSelectionModel::selectionChanged, this, [this, arbol] {
            if (arbol == m_pestanas->currentWidget() && !m_quitando)
                CuentaElegidos();
        });
        // Whoever clicks what is current already wants it again: something else may have been chosen since.
        connect(arbol, &QTreeView::clicked, this, &ZCPanelProyecto::CuentaElegidos);
    }
    // m_enPapeles lasts until the selection in the folder tree or the content of the clipboard
    // changes.
    connect(m_arbolCarpetas->selectionModel(), &QItemSelectionModel::selectionChanged, this,
            [this] { m_enPapeles = false; });
    connect(QGuiApplication::clipboard(), &QClipboard::dataChanged, this, [this] { m_enPapeles = false; });
    // An item view receives its drag and drop events on the viewport, so both settings belong
    // there and not on the tree.
    m_arbolCarpetas->viewport()->setAcceptDrops(true);
    m_arbolCarpetas->viewport()->installEventFilter(this);
    connect(m_arbolCarpetas, &ZCDragTreeView::iniciarDrag, this, &ZCPanelProyecto::Arrastra);

    m_pestanas->setDocumentMode(true);
    m_pestanas->addTab(m_arbolCarpetas, tr("Carpetas"));
    m_pestanas->addTab(m_arbolClases, tr("Clases"));
    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->setSpacing(0);
    // Needs the trees and the layout to exist already. It adds the toolbar to the layout, and as
    // it runs before the tabs are added, the toolbar stands above them.
    CreaAcciones();
    layout->addWidget(m_pestanas);
    // Connected after the tabs are added: the first one changes the current tab at a time when
    // there are no actions to update yet.
    connect(m_pestanas, &QTabWidget::currentChanged, this, &ZCPanelProyecto::ActualizaAcciones);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaModified, this, [this](const ZCMapCaja* caja) {
        if (caja == m_caja)
            ActualizaAcciones();
    });
    // Compares with the model's box, not with m_caja: between SueltaArboles and ReponArboles the
    // model has none, and a deletion signalled then leaves m_caja alone.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaDeleted, this, [this](const ZCMapCaja* caja) {
        if (caja == m_porCarpetas->GetCaja())
            SetCaja(nullptr);
    });
    ActualizaAcciones();
}

void ZCPanelProyecto::Llena(ZCMapCaja* caja)
{
    m_porCarpetas->SetCaja(caja);
    // Opens the box so that its kinds are visible. Without a box the index is invalid, and expand
    // does nothing. m_caja is not touched here, which lets SueltaArboles empty the trees and
    // ReponArboles fill them again.
    m_arbolClases->expand(m_porClases->SetCaja(caja));
}

void ZCPanelProyecto::SueltaArboles()
{
    // Both places have to be saved before Llena takes the rows away.
    m_lugarCarpetas->Guarda();
    m_lugarClases->Guarda();
    m_enPapelesAntes = m_enPapeles;
    Llena(nullptr);
}

void ZCPanelProyecto::ReponArboles()
{
    const QSignalBlocker callado(this);
    Llena(m_caja);
    m_lugarCarpetas->Repone();
    m_lugarClases->Repone();
    // Put back last, because a selection change during the refill clears it through the connection
    // in the constructor.
    m_enPapeles = m_enPapelesAntes;
}

void ZCPanelProyecto::SetCaja(ZCMapCaja* caja)
{
    // The second comparison matters after SueltaArboles: m_caja is still the same box then, but
    // the trees are empty and have to be filled.
    if (caja == m_caja && caja == m_porCarpetas->GetCaja())
        return;
    m_caja = caja;
    Llena(caja);
    ActualizaAcciones();
}

void ZCPanelProyecto::CuentaElegidos()
{
    // The cast holds because the tabs contain the two trees and nothing else.
    const auto* arbol = static_cast<const QTreeView*>(m_pestanas->currentWidget());
    QList<ZCMapObjeto*> objetos;
    QList<ZCProyectoCarpeta*> carpetas;
    GetSeleccion(objetos, carpetas);
    // A selection that is not made of objects alone counts as none: two objects and a folder are
    // three rows, 2 is not 3, and an empty list goes out.
    if (objetos.size() != arbol->selectionModel()->selectedRows().size())
        objetos.clear();
    emit objetosElegidos(objetos);
}

bool ZCPanelProyecto::EsPorCarpetas() const { return m_pestanas->currentWidget() == m_arbolCarpetas; }

/// When the current row goes, another one takes its place that nobody has chosen: that one is not selected.
ZCMapObjeto* ZCPanelProyecto::GetObjeto() const
{
    const auto* arbol = static_cast<const QTreeView*>(m_pestanas->currentWidget());
    if (!arbol->selectionModel()->isSelected(arbol->currentIndex()))
        return nullptr;
    return EsPorCarpetas() ? m_porCarpetas->GetObjeto(m_arbolCarpetas->currentIndex())
                           : m_porClases->GetObjeto(m_arbolClases->currentIndex());
}

/// Whoever has clicked the name there goes on in it: F2 changes what is current.
static QModelIndex CeldaElegida(const QTreeView* arbol, const QModelIndex& fila)
{
    const QModelIndex actual = arbol->currentIndex();
    // If the name in column 1 of this row is current and can be edited, that cell is kept.
    // Otherwise the result is fila, the cell in column 0.
    return actual.siblingAtColumn(0) == fila && actual.flags() & Qt::ItemIsEditable ? actual : fila;
}

void ZCPanelProyecto::Muestra(const ZCMapObjeto* objeto)
{
    if (!objeto || objeto->GetCaja() != m_caja)
        return;
    const QSignalBlocker callado(this); // whoever asks has chosen already
    // The folder tree is asked for the main object, so for a sub-object it shows the object that
    // owns it. The tree by kinds looks for the sub-object itself.
    const QModelIndex enCarpetas =
        CeldaElegida(m_arbolCarpetas, m_porCarpetas->LocalizarObjeto(objeto->GetObjetoPrincipal()));
    // Choosing the current cell again is skipped, which leaves a selection of several rows around
    // it as it is.
    if (enCarpetas.isValid() && enCarpetas != m_arbolCarpetas->currentIndex())
        EligeFila(m_arbolCarpetas, enCarpetas);
    ZCTreeItem* item = m_porClases->GetItemObjeto(const_cast<ZCMapObjeto*>(objeto));
    if (item)
        EligeFila(m_arbolClases, CeldaElegida(m_arbolClases, m_porClases->GetIndex(item)));
}

void ZCPanelProyecto::OnUpdateView(ZCView*, int code, void* a1, void* a2, void* a3, void*, void*, void*)
{
    const AvisoVista aviso(code, a1, a2, a3);
    if (!m_caja)
        return;
    // Between these two notices the models have no box, so no row points to an object that the
    // reload replaces.
    if (code == NotificacionPreRecargaProyecto && aviso.caja == m_caja) {
        SueltaArboles();
    } else if (code == NotificacionRecargaProyecto && aviso.caja == m_caja) {
        ReponArboles();
    }
    if (!aviso.objeto || aviso.objeto->GetContenedor() != m_caja)
        return;
    // Only objects directly in the box come this far. Sub-objects are followed by ZCMapCajaModel
    // in its own OnUpdateView.
    if (code == NotificacionInsertado) {
        m_porCarpetas->AddObjeto(aviso.objeto);
        m_porClases->AddObjeto(aviso.objeto);
    } else if (code == NotificacionPreBorrar) {
        // The entry to which the row points goes before the object does.
        m_porCarpetas->DelObjeto(aviso.objeto);
        m_porClases->DelObjeto(aviso.objeto);
    } else if (code == NotificacionModificado || code == NotificacionRecargaObjeto) {
        // The rows stay the same, so a repaint is enough: it makes both trees read the texts and
        // icons again.
        m_arbolCarpetas->viewport()->update();
        m_arbolClases->viewport()->update();
    }
}

// Commands: what they do stands in ZCPanelProyecto_ordenes.cpp

QAction* ZCPanelProyecto::Accion(int icono, const QString& texto, const QKeySequence& tecla,
                                 void (ZCPanelProyecto::*haz)())
{
    auto* accion = new QAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::EIdIcono(icono), 0), texto, this);
    accion->setShortcut(tecla);
    accion->setShortcutContext(Qt::WidgetWithChildrenShortcut);
    // Null leaves the action unconnected, for callers such as papeles that connect a function of
    // their own.
    if (haz)
        connect(accion, &QAction::triggered, this, haz);
    // The panel needs the action for its shortcut, which works while the focus is on it or on a
    // child. The trees need it for their context menu, which lists a widget's own actions in the
    // order in which they were added.
    addAction(accion);
    m_arbolCarpetas->addAction(accion);
    m_arbolClases->addAction(accion);
    return accion;
}

void ZCPanelProyecto::CreaAcciones()
{
    // The menu says why nearly all of it is disabled.
    m_avisoBloqueado =
        new QAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_llave),
                    tr("Para cambiarlo, edite antes el proyecto: la llave, o doble clic en \"Proyectos\""), this);
    m_avisoBloqueado->setEnabled(false);
    auto* separador = new QAction(this);
    separador->setSeparator(true);
    // Added before the commands, so the notice and the line below it stand at the top of both
    // menus.
    m_arbolCarpetas->addActions({m_avisoBloqueado, separador});
    m_arbolClases->addActions({m_avisoBloqueado, separador});
    m_accionNuevo = Accion(ZCGestorRecursos::tg_nuevoobjeto, tr("Nuevo objeto"), {}, &ZCPanelProyecto::CreaObjeto);
    m_accionBorrar = Accion(ZCGestorRecursos::tg_delete, tr("Eliminar"), QKeySequence::Delete, &ZCPanelProyecto::Borra);
    m_accionRenombrar = Accion(ZCGestorRecursos::tg_edit, tr("Cambiar identificador"), Qt::SHIFT + Qt::Key_F2,
                               &ZCPanelProyecto::Renombra);
    // The program's own commands have the keys: they work in every window.
    const auto papeles = [this](ZCGestorRecursos::EIdIcono icono, const QString& texto, QKeySequence tecla, auto haz) {
        // In a menu, what follows a tab in the text appears in the column of shortcuts. The key is
        // shown but not registered, since the same key on two active actions is ambiguous and
        // triggers neither.
        QAction* accion =
            Accion(icono, texto + QLatin1Char('\t') + tecla.toString(QKeySequence::NativeText), {}, nullptr);
        connect(accion, &QAction::triggered, this, haz);
        return accion;
    };
    m_accionCortar = papeles(ZCGestorRecursos::tg_cortar, tr("Cortar"), QKeySequence::Cut, [this] { Cortar(); });
    m_accionCopiar = papeles(ZCGestorRecursos::tg_copiar, tr("Copiar"), QKeySequence::Copy, [this] { Copiar(); });
    m_accionPegar = papeles(ZCGestorRecursos::tg_pegar, tr("Pegar"), QKeySequence::Paste, [this] { Pegar(false); });
    m_accionAdaptar = papeles(ZCGestorRecursos::tg_pegarcomo, tr("Pegar adaptando"),
                              QKeySequence(Qt::CTRL + Qt::SHIFT + Qt::Key_V), [this] { Pegar(true); });
    // Later, when whoever keeps what is on it has heard of it, too.
    connect(QGuiApplication::clipboard(), &QClipboard::dataChanged, this, &ZCPanelProyecto::ActualizaAcciones,
            Qt::QueuedConnection);
    m_accionCarpeta = Accion(ZCGestorRecursos::cp_nueva, tr("Nueva carpeta"), {}, &ZCPanelProyecto::NuevaCarpeta);
    m_accionPropiedades = Accion(ZCGestorRecursos::cp_propiedades, tr("Propiedades de carpeta"), {},
                                 &ZCPanelProyecto::PropiedadesCarpeta);
    m_accionOrdenar = Accion(ZCGestorRecursos::cp_ordenar, tr("Ordenar carpeta"), {}, &ZCPanelProyecto::Ordena);
    auto* barra = new QToolBar(this);
    barra->setIconSize(QSize(16, 16));
    barra->addActions({m_accionNuevo, m_accionBorrar, m_accionCarpeta, m_accionPropiedades, m_accionOrdenar});
    layout()->addWidget(barra);
}

// Sets the state of every command anew from the box, the selection and the tab in front, so it can
// be called after any change and in any order. It needs the actions of CreaAcciones.
void ZCPanelProyecto::ActualizaAcciones()
{
    const bool editable = m_caja && SePuedeEditar(m_caja);
    QList<ZCMapObjeto*> objetos;
    QList<ZCProyectoCarpeta*> carpetas;
    GetSeleccion(objetos, carpetas);
    // Without a box there is nothing to unlock, so the notice is hidden then as well.
    m_avisoBloqueado->setVisible(m_caja && !editable);
    m_accionNuevo->setEnabled(editable);
    m_accionBorrar->setEnabled(editable && !(objetos.isEmpty() && carpetas.isEmpty()));
    const ZCMapObjeto* objeto = GetObjeto();
    // Deleting works on the whole selection, renaming on the current object alone, which GetObjeto
    // returns if its cell is selected.
    m_accionRenombrar->setEnabled(editable && objeto && !objeto->EsIdentificadorDisabled());
    m_accionCortar->setEnabled(IsCortarEnabled());
    m_accionCopiar->setEnabled(IsCopiarEnabled());
    m_accionPegar->setEnabled(IsPegarEnabled());
    // Copies the state that the line above has just set, so the order of the two matters.
    m_accionAdaptar->setEnabled(m_accionPegar->isEnabled());
    m_accionCarpeta->setEnabled(editable && EsPorCarpetas());
    // The properties belong to one folder, so none or several selected ones disable the command.
    m_accionPropiedades->setEnabled(editable && EsPorCarpetas() && carpetas.size() == 1);
    m_accionOrdenar->setEnabled(editable && EsPorCarpetas() && m_arbolCarpetas->currentIndex().isValid());
}

#include "moc_ZCPanelProyecto.cpp"
