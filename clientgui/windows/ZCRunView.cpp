/*
 * Carries out the list commands and runs processes for windows that show records. A list command
 * goes first to the view that GetVistaDeLista answers; only without one does it work on m_lista,
 * mostly through Cambia, which then has the window rebuilt and puts back the current row.
 * Processes run on processors made for that run, and Entrega passes their output on. The work is
 * done inside Puerta, and as the window may be deleted meanwhile, a QPointer to it is checked
 * before its members are used again.
 */
#include "clientgui/windows/ZCRunView.h"

#include "clientgui/lists/ListaComandos.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/records/ZCFicha.h"
#include "devgui/widgets/ZCMenuListas.h"
#include "devgui/widgets/ZCMenuProcesos.h"

#include <QAction>
#include <QMetaMethod>
#include <QPointer>

ZCRunView::ZCRunView(QWidget* padre, Qt::WindowFlags flags) : QMainWindow(padre, flags) {}

ZCRunView::~ZCRunView()
{
    // QMainWindow would delete its central widget only in its own destructor, after the list had
    // been let go below.
    delete centralWidget(); // its model reads through the list
    LiberaProcesador(m_lista);
}

void ZCRunView::focusInEvent(QFocusEvent* evento)
{
    QMainWindow::focusInEvent(evento);
    if (centralWidget())
        centralWidget()->setFocus(Qt::OtherFocusReason);
    emit focusIn();
}

void ZCRunView::SetLista(ZCProcesadorListaClient* lista)
{
    // Setting the same list again must not release it, as the pointer stays in use.
    if (m_lista != lista)
        LiberaProcesador(m_lista);
    m_lista = lista;
    // The menus exist only after CreaMenusDeProcesos. From then on each new list brings its table
    // to them, so the list must not be null.
    if (m_deFicha)
        PonOrigen(lista->GetTabla());
}

void ZCRunView::PonOrigen(const ZCMapObjeto* tabla)
{
    m_deFicha->SetOrigenFicha(tabla->GetCaja(), tabla);
    m_deLista->SetOrigenLista(tabla->GetCaja(), tabla);
}

void ZCRunView::CreaMenusDeProcesos(QWidget* widget)
{
    // A second call, for another widget, points both members at the new menus; PonOrigen reaches
    // only the latest pair.
    m_deFicha = new ZCMenuProcesos(tr("Procesos de &ficha"), widget);
    m_deLista = new ZCMenuProcesos(tr("Procesos de &lista"), widget);
    connect(m_deFicha, &ZCMenuProcesos::EjecutaProceso, this, &ZCRunView::OnEjecutaProcesoDeFicha);
    connect(m_deLista, &ZCMenuProcesos::EjecutaProceso, this, &ZCRunView::OnEjecutaProcesoDeLista);
}

// For a widget with actions of its own: just a separator and the two process menus are added
// behind them. The table is already known here, so the origin is set at once.
void ZCRunView::PonMenusDeProcesos(QWidget* widget, const ZCMapObjeto* tabla)
{
    CreaMenusDeProcesos(widget);
    PonOrigen(tabla);
    auto* linea = new QAction(widget);
    linea->setSeparator(true);
    widget->addActions({linea, m_deFicha->menuAction(), m_deLista->menuAction()});
}

// The process menus have no table yet when this returns; SetLista gives it to them, and has to be
// called afterwards.
ZCMenuListas* ZCRunView::CreaMenuContexto(QWidget* widget, int tipoMenu)
{
    CreaMenusDeProcesos(widget);
    auto* menu = new ZCMenuListas(ZCMenuListas::ETipoMenu(tipoMenu), ZCMenuListas::ModificarCampo, widget);
    menu->addSeparator();
    menu->addMenu(m_deFicha);
    menu->addMenu(m_deLista);
    const struct
    {
        int accion;
        void (ZCRunView::*orden)();
    } ordenes[] = {{ZCMenuListas::Invertir, &ZCRunView::onInvertirOrden},
                   {ZCMenuListas::Filtrar, &ZCRunView::onFiltrar},
                   {ZCMenuListas::Ordenar, &ZCRunView::onOrdenar},
                   {ZCMenuListas::Quitar, &ZCRunView::onQuitar},
                   {ZCMenuListas::ModificaCampo, &ZCRunView::onModificarCampo},
                   {ZCMenuListas::ModificaCampoSi, &ZCRunView::onModificarCampoSi}};
    // An action that the menu does not have comes back null from value() and is left unconnected.
    for (const auto& orden : ordenes)
        if (QAction* accion = menu->m_mpActions.value(orden.accion))
            connect(accion, &QAction::triggered, this, orden.orden);
    // Under this policy Qt builds the context menu from the widget's own actions, so those of the
    // menu are added to the widget too.
    widget->addActions(menu->actions());
    widget->setContextMenuPolicy(Qt::ActionsContextMenu);
    return menu;
}

// Commands

void ZCRunView::Cambia(const std::function<bool(ZCProcesadorLista&)>& cambio)
{
    if (!m_lista)
        return;
    // The change may ask the user something, and the window may be gone when it returns.
    const QPointer<ZCRunView> vive(this);
    // Both are read before the change: the record, to find it again in the new order, and its
    // position for when it is no longer there.
    const zdir ficha = m_lista->GetDirSeleccionado();
    const int posicion = m_lista->GetPosicion();
    bool hecho = false;
    Puerta([&] { hecho = cambio(*m_lista); });
    if (!vive || !hecho)
        return;
    // A record that has left the list gives way to its old place, held within the rows: position 9
    // with 4 records left gives 3, and an empty list gives -1, no row.
    int actual = ficha ? m_lista->GetTabladir().LocalizarDir(ficha) : -1;
    if (actual < 0)
        actual = qMin(posicion, int(m_lista->GetTabladir().count()) - 1);
    Reinit();
    m_lista->SetPosicion(actual);
    MuestraActual(actual);
}

// Tells whether there is a view, not whether the command changed anything. After true the caller
// must leave m_lista alone.
bool ZCRunView::EnLaVista(void (ZCPVControl::*orden)())
{
    ZCPVControlLista* vista = GetVistaDeLista();
    if (vista)
        (vista->*orden)();
    return vista;
}

void ZCRunView::onInvertirOrden()
{
    if (!EnLaVista(&ZCPVControl::onInvertirOrden))
        Cambia([](ZCProcesadorLista& lista) { return lista.InvertirOrden(), true; });
}

void ZCRunView::onFiltrar()
{
    // False from PideYFiltra ends Cambia early, without Reinit or a move of the current row.
    if (!EnLaVista(&ZCPVControl::onFiltrar))
        Cambia([this](ZCProcesadorLista& lista) { return PideYFiltra(lista, this); });
}

void ZCRunView::onOrdenar()
{
    if (!EnLaVista(&ZCPVControl::onOrdenar))
        Cambia([this](ZCProcesadorLista& lista) { return PideYOrdena(lista, this); });
}

ZCProcesadorListaClient* ZCRunView::onPartir(unsigned int posicion)
{
    if (ZCPVControlLista* vista = GetVistaDeLista())
        return qobject_cast<ZCProcesadorListaClient*>(vista->CreateProcesador_Partir(posicion));
    // Stays null when Cambia has no list and so never calls the lambda. Otherwise it is a
    // duplicate of the list, whose records are replaced by those that Partir answers.
    ZCProcesadorListaClient* resto = nullptr;
    Cambia([&](ZCProcesadorLista& lista) {
        resto = qobject_cast<ZCProcesadorListaClient*>(lista.DuplicarProcesador());
        resto->SetTabladir(lista.Partir(posicion));
        return true;
    });
    return resto;
}

void ZCRunView::onQuitar()
{
    if (EnLaVista(&ZCPVControl::onQuitar))
        return;
    Cambia([](ZCProcesadorLista& lista) {
        // Without a current row nothing is removed, and the false keeps Cambia from rebuilding the
        // window.
        const int posicion = lista.GetPosicion();
        if (posicion >= 0)
            lista.RemoveDirAt(unsigned(posicion), 1);
        return posicion >= 0;
    });
}

void ZCRunView::ModificaCampo(bool conCondicion)
{
    if (EnLaVista(conCondicion ? &ZCPVControl::onModificarCampoSi : &ZCPVControl::onModificarCampo))
        return;
    const QPointer<ZCRunView> vive(this);
    if (m_lista)
        Puerta([&] {
            // The change works on a duplicate, so Cruzar touches the copy and not the list on
            // show. Marked records count from two on; with one or none the copy goes as it is.
            const std::unique_ptr<ZCProcesador> copia(m_lista->DuplicarProcesador());
            auto& lista = static_cast<ZCProcesadorLista&>(*copia);
            const ZCTabladir marcadas = GetFichasDeProceso();
            if (marcadas.count() > 1)
                lista.Cruzar(marcadas);
            PideYModificaCampo(lista, this, conCondicion);
        });
    if (vive)
        Refrescar();
}

// Processes

void ZCRunView::Entrega(ZCProcesador& procesador)
{
    std::unique_ptr<ZCProcesador> salida = procesador.TomaSalida();
    // Ownership leaves the unique_ptr only when somebody is connected. Several receivers would get
    // the same pointer, so just one of them may keep it.
    if (salida && isSignalConnected(QMetaMethod::fromSignal(&ZCRunView::onProcesadorDeSalida)))
        emit onProcesadorDeSalida(salida.release());
}

void ZCRunView::OnEjecutaProcesoDeFicha(const ZCMapObjeto* pMapProceso)
{
    const ZCTabladir fichas = GetFichasDeProceso();
    // Not checked for null: a window whose GetFichasDeProceso answers records must have a list
    // here too.
    ZCProcesadorListaClient* lista = GetListaDeProceso();
    const QPointer<ZCRunView> vive(this);
    // Each record has its own run, and any of them may delete the window; the remaining records
    // are then left out.
    for (unsigned int i = 0; vive && i < fichas.count(); ++i) {
        Puerta([&] {
            const std::unique_ptr<ZCProcesadorFicha> ficha(lista->CrearProcesadorFichaMismaTabla());
            ficha->InitObjetoMain(pMapProceso);
            // A record that cannot be read is passed over; the return leaves only the lambda, and
            // the loop goes on with the next.
            if (!ficha->GetFicha()->Leer(fichas.at(i)))
                return;
            ficha->EjecutarProceso(pMapProceso, this, nullptr);
            if (vive)
                Entrega(*ficha);
        });
        if (vive)
            Refrescar();
    }
}

void ZCRunView::OnEjecutaProcesoDeLista(const ZCMapObjeto* pMapProceso)
{
    ZCProcesadorListaClient* lista = GetListaDeProceso();
    if (!lista)
        return;
    const QPointer<ZCRunView> vive(this);
    Puerta([&] {
        // The process gets a duplicate instead of the list on show, and Entrega takes the output
        // while that copy still lives.
        const std::unique_ptr<ZCProcesador> copia(lista->DuplicarProcesador());
        copia->InitObjetoMain(pMapProceso);
        copia->EjecutarProceso(pMapProceso, this, nullptr);
        if (vive)
            Entrega(*copia);
    });
    if (vive)
        Refrescar();
}

#include "moc_ZCRunView.cpp"
