/*
 * Shows the sub-objects of one object in tabs, one for each kind, and offers commands to create,
 * move, delete, copy and paste them. SetMapObjeto is the centre: it takes the object, keeps or
 * rebuilds the tabs and sets the selection, and creating, pasting and notifications lead back to
 * it. If the object is itself a sub-object, m_dueno is its parent, and one more tab shows it among
 * its siblings. Commands that change objects first open a PasoEdicion and give up if they get
 * none. OnUpdateView brings the tabs and the current row back in line after announced changes.
 */
#include "devgui/process/ZCOrdenFisicoTabView.h"

#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCKeySequence.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/TablaEstructura.h"
#include "devgui/editors/EligeFila.h"
#include "devgui/editors/FraseUsuarios.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/pickers/PideLenguaje.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"
#include "devgui/process/ZCOrdenFisicoLanzadoresActionModel.h"
#include "devgui/process/ZCOrdenFisicoPartesModel.h"
#include "devgui/process/ZCOrdenFisicoView.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QHeaderView>
#include <QMenu>
#include <QMessageBox>
#include <QScopedValueRollback>
#include <QTabWidget>
#include <QToolBar>

// Shared by all panels. A new tab in any of them follows the last choice, but existing tabs in
// other panels are not relabelled.
bool ZCOrdenFisicoTabView::m_bVerTexto = true;

namespace {

// A constructor has no address, so this gives each model class a function that a table can hold.
template<class T>
ZCOrdenFisicoModel* Crea(QObject* parent)
{
    return new T(parent);
}

/// The list that shows the parts of a kind, and how its columns share the room at first.
struct ListaDePartes
{
    EMITipoMapObjeto kind;
    ZCOrdenFisicoModel* (*crea)(QObject*);
    // Makes the default section width a fifth larger.
    bool ancha;
    // In "SICC" column 0 stretches, 1 is interactive, and 2 and 3 fit their contents. Any other
    // sign counts as interactive, as the dash in "S-II" does.
    const char* columnas; ///< a letter each: stretch, interactive, contents
};

const ListaDePartes listas[] = {
    {moCampo, Crea<ZCOrdenFisicoCamposModel>, false, "SIC"},
    {moIndice, Crea<ZCOrdenFisicoIndicesModel>, false, "SIC"},
    {moParteIndice, Crea<ZCOrdenFisicoPartesIndiceModel>, false, "SII"},
    {moVariable, Crea<ZCOrdenFisicoVariablesModel>, false, "SIC"},
    {moControl, Crea<ZCOrdenFisicoControlesModel>, true, "SICC"},
    {moSeccionInforme, Crea<ZCOrdenFisicoSeccionInformeModel>, true, "SIC"},
    {moControlInforme, Crea<ZCOrdenFisicoControlInformeModel>, true, "SICC"},
    {moComponenteBusqueda, Crea<ZCOrdenFisicoComponentesBusquedaModel>, true, "SIC"},
    {moIndiceLocalizador, Crea<ZCOrdenFisicoIndicesLocalizadorModel>, true, "SII"},
    {moEventoConnect, Crea<ZCOrdenFisicoConexionEventosModel>, false, "S-II"},
    {moLanzadorAction, Crea<ZCOrdenFisicoLanzadoresActionModel>, false, "S"},
    {moDock, Crea<ZCOrdenFisicoDockMarcoModel>, true, "SIC"},
    {moDrop, Crea<ZCOrdenFisicoDropModel>, true, "SII"},
};
// Serves the kinds that have no row above, with the base model itself.
const ListaDePartes listaComun = {moNinguno, Crea<ZCOrdenFisicoModel>, true, "SI"};

const ListaDePartes& GetLista(EMITipoMapObjeto kind)
{
    for (const ListaDePartes& lista : listas)
        if (lista.kind == kind)
            return lista;
    return listaComun;
}

} // namespace

// The actions are made here, before there is any tab, because UpdateUserInterface runs on tab
// changes and uses them without a check.
ZCOrdenFisicoTabView::ZCOrdenFisicoTabView(QWidget* parent, Qt::WindowFlags flags)
    : QMainWindow(parent, flags), m_pestanas(new QTabWidget(this)), m_menu(new QMenu(this)),
      m_nuevos(new QActionGroup(this))
{
    connect(m_pestanas, &QTabWidget::currentChanged, this, &ZCOrdenFisicoTabView::UpdateUserInterface);
    setCentralWidget(m_pestanas);
    CreaAcciones();
    CreaAccionesNuevo();
    setFocusPolicy(Qt::StrongFocus);
}

void ZCOrdenFisicoTabView::CreaAcciones()
{
    // The shortcuts work only while the focus is within this panel, so that its Delete key does
    // not act for other widgets. Each action starts disabled, as there is no object yet.
    const auto accion = [this](ZCGestorRecursos::EIdIcono icono, const QString& texto, const QKeySequence& tecla) {
        auto* nueva = new ZCAction(GetGestorRecursos()->GetIcono(icono, 0), texto, this);
        if (!tecla.isEmpty())
            nueva->SetShortcut(tecla, Qt::WidgetWithChildrenShortcut, true);
        nueva->setEnabled(false);
        return nueva;
    };
    m_padre = accion(ZCGestorRecursos::tl_navegarmaestros, tr("Ir al padre"), {});
    m_padre->setVisible(false);
    m_subir = accion(ZCGestorRecursos::tg_arrow_up, tr("Subir en la lista"), ZCKeySequence(ZCKeySequence::Subir));
    m_bajar = accion(ZCGestorRecursos::tg_arrow_down, tr("Bajar en la lista"), ZCKeySequence(ZCKeySequence::Bajar));
    m_anadir = accion(ZCGestorRecursos::tg_add, tr("Añadir subobjeto"), QKeySequence::New);
    m_borrar = accion(ZCGestorRecursos::tg_delete, tr("Borrar subobjeto"), QKeySequence::Delete);
    m_textos = accion(ZCGestorRecursos::tg_txt, tr("Ver textos"), {});
    m_textos->setEnabled(true);
    m_textos->setCheckable(true);
    // Comes before the connection to toggled, so the first value does not run onVerTabText.
    m_textos->setChecked(m_bVerTexto);
    connect(m_padre, &QAction::triggered, this, &ZCOrdenFisicoTabView::OnPadreSubobjeto);
    connect(m_subir, &QAction::triggered, this, &ZCOrdenFisicoTabView::OnSubirSubobjetosSelect);
    connect(m_bajar, &QAction::triggered, this, &ZCOrdenFisicoTabView::OnBajarSubobjetosSelect);
    connect(m_anadir, &QAction::triggered, this, &ZCOrdenFisicoTabView::OnAnyadirSubobjeto);
    // A direct connection would pass the checked flag of triggered, which is false here, as
    // bPedirConfirmacion, and the question would be left out.
    connect(m_borrar, &QAction::triggered, this, [this] { OnBorrarSubobjeto(true); });
    connect(m_textos, &QAction::toggled, this, &ZCOrdenFisicoTabView::onVerTabText);

    auto* barra = new QToolBar(tr("Main"), this);
    // QMainWindow::saveState recognises a toolbar by its object name.
    barra->setObjectName(QStringLiteral("TbarMain"));
    barra->setIconSize(QSize(16, 16));
    barra->addActions({m_padre, m_subir, m_bajar});
    barra->addSeparator();
    barra->addActions({m_anadir, m_borrar});
    barra->addSeparator();
    barra->addAction(m_textos);
    barra->addSeparator();
    addToolBar(Qt::RightToolBarArea, barra);
    // The tab widget offers the same actions, separators included, as its context menu.
    m_pestanas->addActions(barra->actions());
    m_pestanas->setContextMenuPolicy(Qt::ActionsContextMenu);
}

void ZCOrdenFisicoTabView::CreaAccionesNuevo()
{
    // Makes one action for each kind of sub-object there is, once per panel. They are only shown
    // and hidden afterwards. The data holds the kind as a number, by which GetActionNuevoSubObjeto
    // finds the action and OnSubobjetoNuevo learns what to create.
    for (int k = 0; k < moNumeroDeTipos; ++k) {
        const auto kind = EMITipoMapObjeto(k);
        if (!ZCMapObjeto::EsSubObjeto(kind))
            continue;
        QString nombre;
        ZCMapObjeto::GetMapInfoNombreSingular(kind, nombre);
        auto* nuevo = new QAction(GetGestorRecursos()->GetIcono(kind), nombre, m_nuevos);
        nuevo->setToolTip(tr("Nuevo sub-objeto:") + QLatin1Char(' ') + nombre);
        nuevo->setStatusTip(tr("Crea un sub-objeto nuevo en el objeto en curso"));
        nuevo->setData(k);
    }
    m_nuevos->setVisible(false);
    m_nuevos->setEnabled(true);
    connect(m_nuevos, &QActionGroup::triggered, this, &ZCOrdenFisicoTabView::OnSubobjetoNuevo);
}

// Tabs

ZCOrdenFisicoView* ZCOrdenFisicoTabView::GetVista(int tab) const
{
    // An index outside the range, such as -1 with no tab open, gives a null widget, and the cast
    // passes the null on.
    return qobject_cast<ZCOrdenFisicoView*>(m_pestanas->widget(tab));
}

ZCOrdenFisicoView* ZCOrdenFisicoTabView::GetVistaActual() const { return GetVista(m_pestanas->currentIndex()); }

ZCOrdenFisicoModel* ZCOrdenFisicoTabView::GetModelo(int tab) const
{
    const ZCOrdenFisicoView* vista = GetVista(tab);
    return vista ? qobject_cast<ZCOrdenFisicoModel*>(vista->model()) : nullptr;
}

// A kind gets a tab if it is not hidden and the object has at least one part of it. With an owner,
// the object's own kind is left out, because that tab already lists its siblings and m_tabs holds
// one tab per kind. Without an object the list is empty.
QList<EMITipoMapObjeto> ZCOrdenFisicoTabView::GetKindsMostrados() const
{
    QList<EMITipoMapObjeto> kinds;
    for (int i = 0; m_objeto && i < m_objeto->GetNumeroTiposSubObjetos(); ++i) {
        const EMITipoMapObjeto kind = m_objeto->GetTipoSubObjeto(i);
        if (!ZCMapObjeto::EsOcultarEnPropertyTree(kind) && m_objeto->GetNumeroObjetos(kind) > 0 &&
            !(m_dueno && kind == m_objeto->GetTipo()))
            kinds.append(kind);
    }
    return kinds;
}

// The tabs may stay only if each needed one shows the right owner and kind and there are no
// others. SetMapObjeto uses this to choose between refilling and rebuilding, OnUpdateView to see
// whether it must act.
bool ZCOrdenFisicoTabView::NecesitaBorrarTabs() const
{
    if (!m_objeto)
        return true;
    const auto vale = [this](ZCMapObjeto* dueno, EMITipoMapObjeto kind) {
        // A kind without a tab gives -1 and so a null model, which counts as not fitting.
        const ZCOrdenFisicoModel* modelo = GetModelo(m_tabs.value(kind, -1));
        return modelo && modelo->GetMapObjeto() == dueno && modelo->GetTipo() == kind;
    };
    if (m_dueno && !vale(m_dueno, m_objeto->GetTipo()))
        return true;
    const QList<EMITipoMapObjeto> kinds = GetKindsMostrados();
    for (EMITipoMapObjeto kind : kinds)
        if (!vale(m_objeto, kind))
            return true;
    // Finds tabs left over from kinds that have lost their last part. Three kinds shown for an
    // object with an owner make four tabs.
    return m_pestanas->count() != kinds.size() + (m_dueno ? 1 : 0);
}

void ZCOrdenFisicoTabView::BorrarTabs()
{
    m_tabs.clear();
    // Goes backwards, so that a removal does not shift the indexes still to come.
    for (int i = m_pestanas->count() - 1; i >= 0; --i) {
        QWidget* vista = m_pestanas->widget(i);
        m_pestanas->removeTab(i);
        // removeTab leaves the page alive. Its deletion waits for the event loop, because this can
        // run inside a signal of that very view: activating a part leads through emitActivated to
        // here.
        vista->deleteLater();
    }
}

int ZCOrdenFisicoTabView::AddTab(ZCMapObjeto* dueno, EMITipoMapObjeto kind)
{
    const ListaDePartes& lista = GetLista(kind);
    auto* vista = new ZCOrdenFisicoView(m_pestanas);
    vista->setRootIsDecorated(false);
    vista->setSelectionMode(QAbstractItemView::ExtendedSelection);
    // The view is the parent of its model, so both go together.
    ZCOrdenFisicoModel* modelo = lista.crea(vista);
    modelo->SetMapObjeto(dueno, kind);
    // The header has its sections and the view its selection model only from here on. The column
    // modes and the connections to the selection below depend on that.
    vista->setModel(modelo);
    (new LugarArbol(vista))->Sigue();
    QHeaderView* cabecera = vista->header();
    if (lista.ancha)
        cabecera->setDefaultSectionSize(cabecera->defaultSectionSize() * 6 / 5);
    cabecera->setStretchLastSection(false);
    // Stops at whichever ends first, the letters or the columns.
    for (int i = 0; lista.columnas[i] && i < cabecera->count(); ++i)
        cabecera->setSectionResizeMode(i, lista.columnas[i] == 'S'   ? QHeaderView::Stretch
                                          : lista.columnas[i] == 'C' ? QHeaderView::ResizeToContents
                                                                     : QHeaderView::Interactive);
    connect(vista, &QAbstractItemView::activated, this, &ZCOrdenFisicoTabView::emitActivated);
    connect(vista->selectionModel(), &QItemSelectionModel::selectionChanged, this,
            &ZCOrdenFisicoTabView::UpdateUserInterface);
    connect(vista->selectionModel(), &QItemSelectionModel::selectionChanged, this,
            &ZCOrdenFisicoTabView::SelectionChanged);
    // Whoever clicks what is selected already wants to see it again: the program may show something else by now.
    connect(vista, &QAbstractItemView::clicked, this, [this] { emit SelectionChanged({}, {}); });

    QString nombre;
    ZCMapObjeto::GetMapInfoNombrePlural(kind, nombre);
    const int tab = m_pestanas->addTab(vista, GetGestorRecursos()->GetIcono(kind), m_bVerTexto ? nombre : QString());
    // The tooltip keeps the name even when the tab shows none, and onVerTabText takes it from
    // there.
    m_pestanas->setTabToolTip(tab, nombre);
    return tab;
}

void ZCOrdenFisicoTabView::SetMapObjeto(ZCMapObjeto* pMapObjeto)
{
    // A part that can have no parts of its own would give an empty panel. Its parent is shown
    // instead, with the part selected in its list.
    if (pMapObjeto && pMapObjeto->GetNumeroTiposSubObjetos() == 0 && pMapObjeto->GetObjetoPadre()) {
        SetMapObjeto(pMapObjeto->GetObjetoPadre());
        PosicionaObjetoEnVista(pMapObjeto);
        return;
    }
    // Changing tabs and selections sends signals, and a receiver may ask for another object in the
    // middle of the work. Such a nested call is dropped.
    if (m_ocupada)
        return;
    const QScopedValueRollback<bool> ocupada(m_ocupada, true);
    m_objeto = nullptr;
    m_dueno = nullptr;
    if (pMapObjeto && pMapObjeto->EsSubObjeto())
        m_dueno = pMapObjeto->GetObjetoPadre();
    m_objeto = pMapObjeto;
    // The path is kept for the time when the object is gone. OnUpdateView then looks for the
    // nearest one left on it.
    m_camino = CaminoObjeto(m_objeto);
    // All go off first. Below, and in UpdateUserInterface, those that suit the new object are
    // switched on again.
    for (QAction* accion : {m_padre, m_subir, m_bajar, m_anadir, m_borrar})
        accion->setEnabled(false);
    m_nuevos->setVisible(false);
    ActivarAccionesNuevoSubObjeto(m_objeto);

    // Asked once, before the first tab changes, as each new tab would change the answer. Tabs are
    // kept only when the same object is shown again, since a model with another owner does not
    // fit.
    const bool rehacer = NecesitaBorrarTabs();
    if (rehacer)
        BorrarTabs();
    // In the second branch the tab is sure to exist, because NecesitaBorrarTabs has just found one
    // for each kind.
    const auto muestra = [&](ZCMapObjeto* dueno, EMITipoMapObjeto kind) {
        if (rehacer)
            m_tabs.insert(kind, AddTab(dueno, kind));
        else
            GetModelo(m_tabs.value(kind))->SetMapObjeto(dueno, kind);
    };
    // The siblings come first, then the object's own parts.
    if (m_dueno)
        muestra(m_dueno, m_objeto->GetTipo());
    for (EMITipoMapObjeto kind : GetKindsMostrados())
        muestra(m_objeto, kind);
    m_padre->setVisible(m_dueno);
    if (!PosicionaObjetoEnVista(m_objeto))
        QuitaSeleccion(); // the object itself is meant, and none of its parts
}

// Takes away the current row as well. Otherwise GetMapObjetoActual would still name the old part.
void ZCOrdenFisicoTabView::QuitaSeleccion()
{
    for (int i = 0; i < m_pestanas->count(); ++i)
        GetVista(i)->selectionModel()->setCurrentIndex(QModelIndex(), QItemSelectionModel::Clear);
}

// True means that the object's kind has a tab, not that its row was found.
bool ZCOrdenFisicoTabView::PosicionaObjetoEnVista(ZCMapObjeto* objeto)
{
    const int tab = objeto ? m_tabs.value(objeto->GetTipo(), -1) : -1;
    if (tab < 0 || !GetModelo(tab))
        return false;
    m_pestanas->setCurrentIndex(tab);
    EligeFila(GetVista(tab), GetModelo(tab)->GetIndex(objeto));
    return true;
}

// All or nothing, and the list must not be empty. The kind of the first object decides the tab. An
// invalid index adds no range, so if one of three objects has no row, two ranges remain and
// nothing is selected.
void ZCOrdenFisicoTabView::PosicionaObjetosEnVista(const QList<QPointer<ZCMapObjeto>>& objetos)
{
    const int tab = objetos.first() ? m_tabs.value(objetos.first()->GetTipo(), -1) : -1;
    QItemSelection filas;
    for (const ZCMapObjeto* objeto : objetos) {
        const QModelIndex fila = tab < 0 ? QModelIndex() : GetModelo(tab)->GetIndex(objeto);
        filas.select(fila, fila);
    }
    QuitaSeleccion();
    if (filas.size() != objetos.size())
        return;
    m_pestanas->setCurrentIndex(tab);
    QItemSelectionModel* seleccion = GetVista(tab)->selectionModel();
    // Only moves the current row. The selection follows in one go, over whole rows.
    seleccion->setCurrentIndex(filas.last().topLeft(), QItemSelectionModel::NoUpdate);
    seleccion->select(filas, QItemSelectionModel::Select | QItemSelectionModel::Rows);
}

ZCMapObjeto* ZCOrdenFisicoTabView::GetMapObjetoElegido() const
{
    // A row can be current without being selected, and then the object itself is meant.
    ZCMapObjeto* parte = HayMapObjetosSeleccionados() ? GetMapObjetoActual() : nullptr;
    return parte ? parte : m_objeto.data();
}

// Commands

QAction* ZCOrdenFisicoTabView::GetActionNuevoSubObjeto(int kind) const
{
    for (QAction* accion : m_nuevos->actions())
        if (accion->data().toInt() == kind)
            return accion;
    return nullptr;
}

// Only switches things on, so SetMapObjeto must have hidden and disabled them before. An action
// becomes visible if the object accepts the kind, but the add button also needs the object to be
// editable.
void ZCOrdenFisicoTabView::ActivarAccionesNuevoSubObjeto(ZCMapObjeto* objeto)
{
    for (int i = 0; objeto && i < objeto->GetNumeroTiposSubObjetos(); ++i) {
        const EMITipoMapObjeto kind = objeto->GetTipoSubObjeto(i);
        if (!objeto->IsEnableAltaTipoSubObjeto(kind))
            continue;
        if (SePuedeEditar(objeto))
            m_anadir->setEnabled(true);
        if (QAction* accion = GetActionNuevoSubObjeto(kind))
            accion->setVisible(true);
    }
}

void ZCOrdenFisicoTabView::UpdateUserInterface()
{
    ZCOrdenFisicoView* vista = GetVistaActual();
    // Tab signals also arrive while the tabs are being taken down, when either of these can be
    // missing.
    if (!vista || !m_objeto)
        return;
    const bool editable = SePuedeEditar(m_objeto);
    m_padre->setEnabled(m_dueno);
    m_subir->setEnabled(editable && vista->PermiteDesplazar(ZCOrdenFisicoView::direccionArriba));
    m_bajar->setEnabled(editable && vista->PermiteDesplazar(ZCOrdenFisicoView::direccionAbajo));
    m_borrar->setEnabled(editable && EsSubObjetoSeleccionadoBorrable());
    QHeaderView* cabecera = vista->header();
    // The modes from AddTab only share out the room at first. Then all columns become interactive,
    // so that people can drag them, and the identifier is widened if its header needs more. The
    // test on column 0 lets this happen once per view.
    if (cabecera->count() > 0 && cabecera->sectionResizeMode(0) != QHeaderView::Interactive) {
        cabecera->setSectionResizeMode(QHeaderView::Interactive);
        if (cabecera->sectionSize(0) < cabecera->sectionSizeHint(0))
            cabecera->resizeSection(0, cabecera->sectionSizeHint(0));
    }
}

bool ZCOrdenFisicoTabView::HayMapObjetosSeleccionados() const
{
    return GetVistaActual() && GetVistaActual()->selectionModel()->hasSelection();
}

bool ZCOrdenFisicoTabView::GetMapObjetosSeleccionados(QList<ZCMapObjeto*>& objetos) const
{
    objetos.clear();
    if (!HayMapObjetosSeleccionados())
        return false;
    const ZCOrdenFisicoModel* modelo = GetModelo(m_pestanas->currentIndex());
    // Gives one index for each fully selected row, so a part is listed once however many columns
    // it has.
    for (const QModelIndex& index : GetVistaActual()->selectionModel()->selectedRows())
        objetos.append(modelo->GetSubobjeto(index));
    return !objetos.isEmpty();
}

ZCMapObjeto* ZCOrdenFisicoTabView::GetMapObjetoActual() const
{
    const ZCOrdenFisicoModel* modelo = GetModelo(m_pestanas->currentIndex());
    return modelo ? modelo->GetSubobjeto(GetVistaActual()->currentIndex()) : nullptr;
}

bool ZCOrdenFisicoTabView::EsSubObjetoSeleccionadoBorrable() const
{
    const ZCMapObjeto* objeto = GetMapObjetoActual();
    return objeto && !objeto->EsObjetoAuto();
}

void ZCOrdenFisicoTabView::Mueve(int desplazamiento)
{
    ZCOrdenFisicoView* vista = GetVistaActual();
    // The owner comes from the tab's model, as in the siblings' tab it is m_dueno and not
    // m_objeto.
    ZCMapObjeto* dueno = vista ? GetModelo(m_pestanas->currentIndex())->GetMapObjeto() : nullptr;
    if (!dueno)
        return;
    const PasoEdicion paso(ZCMapObjetoEditView::GetPila(dueno), dueno, ZCUndoCommandMO::cambioOrdenFisico);
    // The model leaves the undo step to its caller, so without one nothing is moved.
    if (paso)
        vista->DesplazaSubobjetosSelect(desplazamiento);
}

void ZCOrdenFisicoTabView::OnSubirSubobjetosSelect() { Mueve(-1); }

void ZCOrdenFisicoTabView::OnBajarSubobjetosSelect() { Mueve(1); }

// Fills the menu anew each time, as the kinds allowed depend on the object. popup returns at once,
// and the choice arrives later in OnSubobjetoNuevo through the action group.
void ZCOrdenFisicoTabView::OnAnyadirSubobjeto()
{
    m_menu->clear();
    for (int i = 0; m_objeto && i < m_objeto->GetNumeroTiposSubObjetos(); ++i) {
        const EMITipoMapObjeto kind = m_objeto->GetTipoSubObjeto(i);
        if (m_objeto->IsEnableAltaTipoSubObjeto(kind))
            m_menu->addAction(GetActionNuevoSubObjeto(kind));
    }
    // Who has pressed the key looks at the list, wherever the mouse is.
    const QTreeView* vista = GetVistaActual();
    // If the mouse is not over the button, the menu opens below the current row. visualRect counts
    // from the viewport, hence the mapping to the screen.
    const QWidget* boton = findChild<QToolBar*>()->widgetForAction(m_anadir);
    m_menu->popup(vista && !boton->underMouse()
                      ? vista->viewport()->mapToGlobal(vista->visualRect(vista->currentIndex()).bottomLeft())
                      : QCursor::pos());
}

/// The window that shows what is new records it, too: opened afterwards, it would let that step expire.
void ZCOrdenFisicoTabView::AbreAntes(ZCMapObjeto* dueno)
{
    if (SePuedeEditar(dueno))
        emit Activated(dueno);
}

void ZCOrdenFisicoTabView::OnSubobjetoNuevo(QAction* pAction)
{
    const auto kind = EMITipoMapObjeto(pAction->data().toInt());
    if (!m_objeto || !m_objeto->EsSubObjetoDelObjeto(kind))
        return;
    // While the language is being asked for, the panel or its object may disappear, so both are
    // tested again afterwards. A negative answer ends the command, 0 sets no language, and a
    // higher one is given to the new object.
    const QPointer<ZCOrdenFisicoTabView> yo(this);
    const int lenguaje = PideLenguaje(kind, this);
    if (lenguaje < 0 || !yo || !m_objeto)
        return;
    ZCMapObjeto* dueno = m_objeto;
    if (!ZCMapObjeto::EsSubObjetoVIP(kind))
        AbreAntes(dueno);
    ZCMapObjeto* nuevo = nullptr;
    {
        // The inner block ends this step before the new object is shown and activated.
        const PasoEdicion paso(ZCMapObjetoEditView::GetPila(dueno), dueno, ZCUndoCommandMO::cambioCrear, kind);
        if (!paso)
            return;
        Anuncio anuncio = Anuncio::Insercion(dueno, kind, this);
        // A field made directly in a table gets the type tcAlfa256 at the start. Everything else
        // is made by NewObjeto.
        nuevo = kind == moCampo && dueno->GetTipo() == moTabla ? CrearCampo(dueno, tcAlfa256) : dueno->NewObjeto(kind);
        if (nuevo && lenguaje > 0)
            SetLenguajeEventoSlot(nuevo, lenguaje);
        anuncio.SetNuevo(nuevo);
        QList<ZCMapObjeto*> variables; // in which the handler finds what its event has brought
        // The variables are made within the same step as their handler, and each is announced on
        // its own.
        if (nuevo && kind == moEventoSlot)
            dueno->CreaVariablesEventParam(variables);
        for (ZCMapObjeto* variable : qAsConst(variables))
            Anuncio::Insercion(dueno, moVariable, this).SetNuevo(variable);
    }
    if (!nuevo)
        return;
    SetMapObjeto(nuevo);
    emit Activated(nuevo);
}

void ZCOrdenFisicoTabView::OnBorrarSubobjeto(bool bPedirConfirmacion)
{
    QList<ZCMapObjeto*> objetos;
    if (!GetMapObjetosSeleccionados(objetos))
        return;
    const QPointer<ZCOrdenFisicoTabView> yo(this);
    // Guarded like the panel itself, since both must still be there after the question.
    const QPointer<ZCMapObjeto> dueno = GetModelo(m_pestanas->currentIndex())->GetMapObjeto();
    const EMITipoMapObjeto kind = objetos.first()->GetTipo();
    if (bPedirConfirmacion && (!PonAlDia(dueno->GetCaja(), objetos) || !yo))
        return;
    // Plain pointers could dangle once the question has been answered. These turn null instead,
    // and the loop over them leaves such objects out.
    const QList<QPointer<ZCMapObjeto>> nombrados(objetos.begin(), objetos.end());
    constexpr int maximo = 5;
    QStringList nombres;
    for (const ZCMapObjeto* objeto : objetos.mid(0, maximo))
        nombres.append(objeto->GetIdentificador().GetTexto());
    // Seven selected parts show five names and then the dots.
    if (objetos.size() > maximo)
        nombres.append(QStringLiteral("..."));
    if (bPedirConfirmacion &&
        QMessageBox::question(this, QString(),
                              tr("¿Esta seguro de eliminar los subobjetos seleccionados?") + QLatin1Char('\n') +
                                  nombres.join(QLatin1String(", ")) + FraseUsuarios(objetos),
                              QMessageBox::Yes | QMessageBox::No, QMessageBox::No) != QMessageBox::Yes)
        return;
    if (!yo || !dueno)
        return;
    // The panel may have filled its lists anew by now, or show something else.
    ZCOrdenFisicoModel suelto;
    // The rows are looked up only now, in a model that surely has this owner and kind. If the
    // current tab has another, a local model without a view takes its place, and the deletion runs
    // through the same code.
    ZCOrdenFisicoModel* modelo = GetModelo(m_pestanas->currentIndex());
    if (!modelo || modelo->GetMapObjeto() != dueno || modelo->GetTipo() != kind) {
        suelto.SetMapObjeto(dueno, kind);
        modelo = &suelto;
    }
    QList<QModelIndex> filas;
    for (const QPointer<ZCMapObjeto>& nombrado : nombrados)
        if (nombrado)
            filas.append(modelo->GetIndex(nombrado));
    const PasoEdicion paso(ZCMapObjetoEditView::GetPila(dueno), dueno, ZCUndoCommandMO::cambioModificar);
    if (paso)
        modelo->DeleteSubobjetosEnLista(filas);
}

// Clipboard

void ZCOrdenFisicoTabView::Copiar() const
{
    QList<ZCMapObjeto*> objetos;
    if (GetMapObjetosSeleccionados(objetos))
        ZCPortaPapelesMap().CopiarFrom(objetos);
}

void ZCOrdenFisicoTabView::Cortar()
{
    QList<ZCMapObjeto*> objetos;
    // Nothing is deleted unless the copy has succeeded. The question is left out for kinds that
    // SePegaAMano accepts.
    if (GetMapObjetosSeleccionados(objetos) && ZCPortaPapelesMap().CopiarFrom(objetos))
        OnBorrarSubobjeto(!ZCMimeDataMap::SePegaAMano(objetos.first()->GetTipo())); // what cannot come back is deleted
}

void ZCOrdenFisicoTabView::Pegar(bool adaptar)
{
    ZCMapObjeto* destino = GetDestinoPegar();
    if (!destino)
        return;
    // Opening the target and pasting can make the panel show something else, so the object is
    // remembered here and shown again at the end.
    const QPointer<ZCMapObjeto> mostrado = m_objeto;
    AbreAntes(destino);
    QList<ZCMapObjeto*> pegados;
    {
        const PasoEdicion paso(ZCMapObjetoEditView::GetPila(destino), destino, ZCUndoCommandMO::cambioPegar);
        if (!paso)
            return;
        // Lives across the whole paste and, being declared after the step, ends before it.
        const Anuncio anuncio = Anuncio::Modificacion(destino, -1);
        ZCPortaPapelesMap().PegarTo(destino, -1, &pegados, nullptr, nullptr, adaptar);
    }
    if (!mostrado || pegados.isEmpty())
        return;
    SetMapObjeto(mostrado);
    for (ZCMapObjeto* pegado : qAsConst(pegados))
        PosicionaObjetoEnVista(pegado);
    // A single pasted object is opened at once, several are not. A receiver of Activated may take
    // the focus, so it is given back to the list.
    if (pegados.size() == 1) {
        emit Activated(pegados.first());
        if (GetVistaActual())
            GetVistaActual()->setFocus(Qt::OtherFocusReason);
    }
}

// The delete action already knows whether the object may be edited and the current part deleted.
bool ZCOrdenFisicoTabView::IsCortarEnabled() const { return IsCopiarEnabled() && m_borrar->isEnabled(); }

bool ZCOrdenFisicoTabView::IsPegarEnabled() const
{
    return GetDestinoPegar() && ZCPortaPapelesMap().EsValidoParaContenedor(GetDestinoPegar(), true);
}

void ZCOrdenFisicoTabView::OnPadreSubobjeto()
{
    // SetMapObjeto replaces m_objeto, so the child is remembered in order to select it in the
    // parent's list.
    ZCMapObjeto* antes = m_objeto;
    if (!m_dueno)
        return;
    SetMapObjeto(m_dueno);
    PosicionaObjetoEnVista(antes);
}

void ZCOrdenFisicoTabView::emitActivated(const QModelIndex& index)
{
    const auto* modelo = qobject_cast<const ZCOrdenFisicoModel*>(index.model());
    // Taken from the index before SetMapObjeto can remove the view it came from. The guard covers
    // the time until the signal is sent.
    const QPointer<ZCMapObjeto> parte = modelo ? modelo->GetSubobjeto(index) : nullptr;
    if (parte && parte->GetNumeroTiposSubObjetos() > 0)
        SetMapObjeto(parte); // with its own lists
    if (parte)
        emit Activated(parte);
}

void ZCOrdenFisicoTabView::onVerTabText(bool bVer)
{
    m_bVerTexto = bVer;
    for (int i = 0; i < m_pestanas->count(); ++i)
        m_pestanas->setTabText(i, bVer ? m_pestanas->tabToolTip(i) : QString());
}

// The notifications before a deletion, a move or a reload store the path of the current part, and
// those after it rebuild what no longer fits and go back to that part. An insertion is followed
// only if it lies below the object shown.
void ZCOrdenFisicoTabView::OnUpdateView(ZCView*, int code, void* a1, void* a2, void* a3, void*, void*, void*)
{
    const AvisoVista aviso(code, a1, a2, a3);
    switch (code) {
    case NotificacionInsertado:
        if (aviso.objeto && m_objeto && aviso.objeto->EsSubObjeto() && aviso.objeto->EsDescendienteDe(m_objeto)) {
            // Shows the same object again, so that the first part of a kind gets its tab before it
            // is selected.
            SetMapObjeto(m_objeto);
            PosicionaObjetoEnVista(aviso.objeto);
        }
        break;
    case NotificacionPreBorrar:
    case NotificacionPreOrdenFisico:
    // A path and not a pointer, as the object may not outlast what follows.
    case NotificacionPreRecargaObjeto: m_actual = CaminoObjeto(GetMapObjetoActual()); break;
    case NotificacionBorrado:
    case NotificacionOrdenFisico:
    case NotificacionRecargaObjeto:
        // What has gone gives way to what it belonged to.
        if (!m_camino.IsEmpty() && (!m_objeto || NecesitaBorrarTabs()))
            SetMapObjeto(m_objeto ? m_objeto.data() : m_camino.GetObjetoMasCercano());
        // Selects only if the current row has changed, so an undisturbed selection of several rows
        // stays. A path that leads to no object leaves things as they are.
        if (ZCMapObjeto* actual = m_actual.GetObjeto(); actual && actual != GetMapObjetoActual())
            PosicionaObjetoEnVista(actual);
        break;
    }
}

#include "moc_ZCOrdenFisicoTabView.cpp"
