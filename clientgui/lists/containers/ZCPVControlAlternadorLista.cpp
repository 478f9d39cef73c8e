/*
 * Shows one of several list views over the same table and lets people or scripts switch between
 * them. CreaVista makes the menu actions and shows the first alternative; each switch goes through
 * ChangeToPVCHijo, which retires the old child, has CreaHijo build the new one and carries over
 * the position and the focus. The signals of the child are passed on as this view's own, and
 * questions and commands from outside go to the child. At times there is no child, so each of
 * these methods has an answer for that.
 */
#include "clientgui/lists/containers/ZCPVControlAlternadorLista.h"

#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "core/kinds/AlternadorLista.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/RetiraVista.h"

#include <QActionGroup>
#include <QMenu>
#include <QVBoxLayout>

#include <utility>

static const RegistraVista registraAlternador({moAlternadorLista},
                                              [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
                                                  return new ZCPVControlAlternadorLista(padre);
                                              });
static const RegistraClaseVista<ZCPVControlAlternadorLista> claseAlternador("ZAlternatorListDataView");

ZCPVControlAlternadorLista::ZCPVControlAlternadorLista(QWidget* padre)
    : ZCPVControlLista(DataViewListAlternator, padre), m_marco(new QWidget(this))
{
    auto* colocado = new QVBoxLayout(m_marco);
    colocado->setContentsMargins(0, 0, 0, 0);
    SetMainWidget(m_marco, 1);
}

// An alternative is known by its index in this list: the data of the actions and m_actual both
// refer to it. Without a list processor it is empty, and any switch is refused as out of range.
QList<ZCIdentificadorTotal> ZCPVControlAlternadorLista::GetVistas() const
{
    QList<ZCIdentificadorTotal> vistas;
    if (GetLista())
        GetIdObjetosAlternadorLista(GetLista()->m_pMOMain, vistas);
    return vistas;
}

bool ZCPVControlAlternadorLista::CreaVista()
{
    if (!EsCambioVistaPrivadoAlternadorLista(GetObjetoMain()))
        CreaAcciones();
    // ChangeToPVCHijo hands the position to the child as an unsigned number, where a negative one
    // would become huge.
    if (GetLista()->GetPosicion() < 0)
        GetLista()->SetPosicion(0);
    ChangeToPVCHijo(0);
    return true;
}

// The alternatives

void ZCPVControlAlternadorLista::CreaAcciones()
{
    auto* grupo = new QActionGroup(this);
    const QList<ZCIdentificadorTotal> vistas = GetVistas();
    for (int i = 0; i < vistas.size(); ++i) {
        const ZCMapObjeto* objeto = vistas.at(i).GetMapObjeto();
        if (!objeto)
            continue;
        QString icono;
        objeto->GetMapInfoMimeSourceIcos(icono, 0);
        auto* accion = new QAction(QIcon(icono), objeto->GetNombre(), this);
        // The index in the full list, not the count of actions made: if alternative 1 has no
        // object, the second action still carries 2.
        accion->setData(i);
        grupo->addAction(accion);
        m_acciones.append(accion);
    }
    // The view from whose menu this comes goes.
    connect(
        grupo, &QActionGroup::triggered, this, [this](QAction* accion) { ChangeToPVCHijo(accion->data().toInt()); },
        Qt::QueuedConnection);
    // A null entry stands for a separator in AddVistasToMenu.
    m_acciones.append(nullptr);
    const auto paso = [this](const QString& texto, const QKeySequence& tecla, int cuantas) {
        auto* accion = new QAction(texto, this);
        accion->setShortcut(tecla);
        // Works wherever the focus is inside this view, but not from elsewhere in the window,
        // where another alternator may use the same keys.
        accion->setShortcutContext(Qt::WidgetWithChildrenShortcut);
        connect(
            accion, &QAction::triggered, this, [this, cuantas] { Pasa(cuantas); }, Qt::QueuedConnection);
        // A shortcut responds only once its action belongs to a widget.
        addAction(accion);
        m_acciones.append(accion);
    };
    paso(tr("Siguiente"), Qt::ALT + Qt::Key_F6, 1);
    paso(tr("Anterior"), Qt::ALT + Qt::Key_F5, -1);
}

void ZCPVControlAlternadorLista::AddVistasToMenu(QMenu* menu)
{
    for (QAction* accion : qAsConst(m_acciones)) {
        if (accion)
            menu->addAction(accion);
        else
            menu->addSeparator();
    }
}

ZCPVControlLista* ZCPVControlAlternadorLista::CreaHijo(int indice)
{
    const ZCIdentificadorTotal id = GetVistas().value(indice);
    // The check climbs from this view through its parents, so a cycle over several alternators is
    // caught as well as a direct one.
    const ZCMapObjeto* objeto = id.GetMapObjeto();
    // One that holds itself would never end.
    for (ZCPVControl* vista = this; vista && objeto; vista = vista->GetParentPVC())
        if (vista->GetObjetoMain() == objeto)
            objeto = nullptr;
    ZCProcesadorLista* procesador =
        objeto ? GetLista()->CrearProcesadorLista(GetLista()->GetTabla()->GetFullID()) : nullptr;
    if (!procesador)
        return nullptr;
    procesador->SetProcesadorExterno(GetLista());
    procesador->InitObjetoMain(objeto);
    ZCPVControl* vista = CrearPVCHijo(procesador, EsSelector());
    auto* lista = qobject_cast<ZCPVControlLista*>(vista);
    // Without a view the processor is still ours to delete. A view that is not a list can't be
    // shown here and is deleted itself.
    if (!vista)
        delete procesador;
    else if (!lista)
        delete vista;
    return lista;
}

void ZCPVControlAlternadorLista::ChangeToPVCHijo(int indice)
{
    // An index of -1, as indexOf gives for an unknown view, ends here too. The first view is not
    // held back by EsperaAPersonas, as there is no child to replace yet.
    if (indice < 0 || indice >= GetVistas().size() || (m_hijo && EsperaAPersonas()) || !AceptaEdicion())
        return;
    // Taking over what stands in a form may destroy some of the lists, so they are held by guarded
    // pointers. The search also reaches lists nested deeper.
    QList<QPointer<ZCPVControlLista>> dentro;
    for (ZCPVControlLista* lista : findChildren<ZCPVControlLista*>())
        dentro.append(lista);
    for (const QPointer<ZCPVControlLista>& lista : qAsConst(dentro))
        if (lista)
            lista->TomaLoDelFormulario();
    // Read after the forms have been taken over and before the old child goes, as both it and the
    // focus are lost with that child.
    const int posicion = GetLista()->GetPosicion();
    const bool conTeclado = m_hijo && m_hijo->isAncestorOf(window()->focusWidget());
    if (m_hijo) {
        disconnect(m_hijo, nullptr, this, nullptr);
        m_marco->layout()->removeWidget(m_hijo);
        // m_hijo is null before the old view is retired, so a call that arrives meanwhile finds no
        // child instead of one on its way out.
        RetiraVista(std::exchange(m_hijo, nullptr));
    }
    // Set even if the view can't be made. Pasa then goes on from here: with three views and a
    // broken second one, the next step leads to the third.
    m_actual = indice;
    ZCPVControlLista* hijo = CreaHijo(indice);
    // The action of the view shown is disabled. Next and previous carry no data and stay enabled.
    for (QAction* accion : qAsConst(m_acciones))
        if (accion)
            accion->setEnabled(!accion->data().isValid() || accion->data().toInt() != indice);
    if (!hijo)
        return;
    m_hijo = hijo;
    m_marco->layout()->addWidget(hijo);
    hijo->show();
    // Done before the signals are connected, so taking over the position is not passed on as a
    // change made in the new view.
    hijo->SetCurrentPundir(unsigned(posicion));
    // Setting the position may have left this view without a child, and then there is nothing to
    // connect.
    if (!m_hijo)
        return;
    FiltraEventos(hijo->GetWidgetMain());
    connect(hijo, &ZCPVControl::tabladirChanged, this, &ZCPVControl::tabladirChanged);
    connect(hijo, &ZCPVControl::doInsert, this, &ZCPVControl::doInsert);
    connect(hijo, &ZCPVControl::doDelete, this, &ZCPVControl::doDelete);
    connect(hijo, &ZCPVControl::currentChanged, this, [this](const QModelIndex& actual, const QModelIndex& anterior) {
        emitSignalCurrentChanged(this, actual, anterior);
        emit currentChanged(actual, anterior);
    });
    connect(hijo, &ZCPVControl::activated, this, [this](const QModelIndex& item) {
        emitSignalItemActivated(this, item);
        emit activated(item);
    });
    connect(hijo, &ZCPVControl::itemClicked, this, &ZCPVControlAlternadorLista::Pulsada);
    connect(hijo, &ZCPVControl::itemDoubleClicked, this, &ZCPVControlAlternadorLista::DoblePulsada);
    setFocusProxy(hijo);
    // The focus moves to the new view if the old one had it; otherwise it is not pulled away from
    // where somebody is working.
    if (conTeclado)
        hijo->setFocus(Qt::OtherFocusReason);
}

void ZCPVControlAlternadorLista::Pasa(int cuantas)
{
    const int numero = GetVistas().size();
    // Goes round at both ends. Adding numero keeps the sum from being negative, for which % would
    // give a negative remainder: with three views, one back from 0 is (0 - 1 + 3) % 3 = 2, and one
    // on from 2 is 3 % 3 = 0. With a single view the target is the present one and nothing
    // happens.
    const int destino = numero ? (m_actual + cuantas + numero) % numero : m_actual;
    if (destino != m_actual)
        ChangeToPVCHijo(destino);
}

void ZCPVControlAlternadorLista::ChangeToPVCHijo(const ZCIdentificadorTotal& id)
{
    ChangeToPVCHijo(GetVistas().indexOf(id));
}

void ZCPVControlAlternadorLista::activateDataView(int nTipoObjeto, QString szIdRefObjeto)
{
    // Text that is no valid reference changes nothing. Otherwise type and reference together must
    // match one of the alternatives.
    ZCIdentificadorRef id;
    if (GetEstibador()->ConvertStringToIdRef(szIdRefObjeto, id))
        ChangeToPVCHijo(ZCIdentificadorTotal(EMITipoMapObjeto(nTipoObjeto), id));
}

// What the view shown does

bool ZCPVControlAlternadorLista::AceptaEdicion() { return PuedeCerrarse(); }

// With no child there is nothing that could object, so the answer is yes.
bool ZCPVControlAlternadorLista::PreguntaSiCierra(RespuestasAlCerrar& respuestas)
{
    return !m_hijo || m_hijo->PreguntaSiCierra(respuestas);
}

ZCProcesador* ZCPVControlAlternadorLista::GetProcesadorActivo()
{
    return m_hijo ? m_hijo->GetProcesadorActivo() : GetLista();
}

unsigned int ZCPVControlAlternadorLista::GetPundir(const QModelIndex& indice) const
{
    return m_hijo ? m_hijo->GetPundir(indice) : sinPundir;
}

ZCFicha* ZCPVControlAlternadorLista::GetFichaAtPoint(const QPoint& punto)
{
    // The point comes in this view's coordinates and the child expects its own.
    return m_hijo ? m_hijo->GetFichaAtPoint(m_hijo->mapFrom(this, punto)) : nullptr;
}

void ZCPVControlAlternadorLista::ResetModel()
{
    if (m_hijo)
        m_hijo->ResetModel();
}

void ZCPVControlAlternadorLista::Refrescar()
{
    if (m_hijo)
        m_hijo->Refrescar();
}

void ZCPVControlAlternadorLista::RefrescarVariableGlobal(const ZCIdentificadorPrimario& variable)
{
    if (m_hijo)
        m_hijo->RefrescarVariableGlobal(variable);
}

bool ZCPVControlAlternadorLista::EsMultiSeleccion() const { return m_hijo && m_hijo->EsMultiSeleccion(); }

// Without a child this returns false and leaves the caller's list as it was.
bool ZCPVControlAlternadorLista::GetMultiSeleccion(ZCTabladir& lista)
{
    return m_hijo && m_hijo->GetMultiSeleccion(lista);
}

void ZCPVControlAlternadorLista::SetMultiSeleccion(const ZCTabladir& lista)
{
    if (m_hijo)
        m_hijo->SetMultiSeleccion(lista);
}

void ZCPVControlAlternadorLista::selectAll()
{
    if (m_hijo)
        m_hijo->selectAll();
}

bool ZCPVControlAlternadorLista::onFormularioAlta() { return m_hijo && m_hijo->onFormularioAlta(); }
bool ZCPVControlAlternadorLista::onFormularioBaja() { return m_hijo && m_hijo->onFormularioBaja(); }
bool ZCPVControlAlternadorLista::onFormularioModificacion() { return m_hijo && m_hijo->onFormularioModificacion(); }

#include "moc_ZCPVControlAlternadorLista.cpp"
