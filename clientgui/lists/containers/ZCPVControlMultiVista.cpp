/*
 * Shows up to five child views as a chain, side by side or as the pages of a wizard, where the
 * current record of one decides what the next shows. A change in child n goes to PideSincronizar,
 * which gathers requests in m_desde until a timer fires. Sincroniza then asks the children behind
 * it whether they may change, and Llena runs the process that fills each in turn. m_hijos and
 * m_fuentes go in step: m_fuentes[n] is the record child n was last filled for. The first child
 * works on the list of this view and speaks for it in its signals.
 */
#include "clientgui/lists/containers/ZCPVControlMultiVista.h"

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/containers/ZCPVControlMultiVistaArbol.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/RespuestasAlCerrar.h"
#include "clientgui/runner/TurnoDeReloj.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "core/kinds/MultiVista.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Lectura.h"

#include <QScopedValueRollback>
#include <QSplitter>
#include <QStackedWidget>

#include <optional>

static const RegistraVista registraMultiVista({moMultiVista},
                                              [](const ZCMapObjeto* objeto, QWidget* padre) -> ZCPVControl* {
                                                  if (GetModoMultiVista(objeto) == mviArbol)
                                                      return new ZCPVControlMultiVistaArbol(padre);
                                                  return new ZCPVControlMultiVista(padre);
                                              });
static const RegistraClaseVista<ZCPVControlMultiVista> claseMultiVista("ZMultiDataView");

/// Of the record that is current in a view; 0 for none.
static zdir GetDirDeVista(ZCPVControl* vista)
{
    ZCProcesador* procesador = vista ? vista->GetProcesadorInterno() : nullptr;
    if (const auto* lista = qobject_cast<ZCProcesadorLista*>(procesador))
        return lista->GetDirSeleccionado();
    return procesador && procesador->GetFicha() ? procesador->GetFicha()->GetRegistro()->GetDir() : 0;
}

ZCPVControlMultiVista::ZCPVControlMultiVista(QWidget* padre)
    : ZCPVControlLista(DataViewMultiView, padre), m_marco(new QSplitter(this))
{
    m_marco->setChildrenCollapsible(false);
    SetMainWidget(m_marco, 1);
    // Several changes in one turn of the event loop end in a single pass.
    m_sincroniza.setSingleShot(true);
    connect(&m_sincroniza, &QTimer::timeout, this, [this] {
        int desde = std::exchange(m_desde, -1);
        // Skips children whose source has not changed. If child 0 is still on record 17 and
        // m_fuentes.at(1) is 17, child 1 is looked at next; if nothing has changed, desde ends at
        // the last child and Sincroniza returns at once.
        while (desde + 1 < m_hijos.size() && GetDirDeVista(m_hijos.at(desde)) == m_fuentes.at(desde + 1))
            ++desde;
        // Lives until Sincroniza has returned, so it covers the whole pass.
        std::optional<TurnoDeReloj> turno;
        if (!m_pedida)
            turno.emplace();
        Sincroniza(desde);
    });
}

// The children

bool ZCPVControlMultiVista::CreaVista()
{
    m_marco->setOrientation(GetObjetoMain()->TieneEstilo(eoVertical) ? Qt::Vertical : Qt::Horizontal);
    if (GetModoMultiVista(GetObjetoMain()) == mviWizard) {
        m_paginas = new QStackedWidget;
        m_marco->addWidget(m_paginas);
    }
    // A list without a position starts at its first record, which becomes the current one below.
    if (GetLista()->GetPosicion() < 0)
        GetLista()->SetPosicion(0);
    constexpr int maximo = 5;
    for (int n = 0; n < maximo; ++n) {
        ZCPVControl* hijo = CreaHijo(n);
        // The first one that cannot be made ends the chain, because each child needs the one
        // before it.
        if (!hijo)
            break;
        m_hijos.append(hijo);
        // Grows with m_hijos, before ConectaHijo sets up handlers that lead to both.
        m_fuentes.append(0);
        if (m_paginas)
            m_paginas->addWidget(hijo);
        else
            m_marco->addWidget(hijo);
        ConectaHijo(hijo, n);
    }
    if (m_hijos.isEmpty())
        return true;
    setFocusProxy(m_hijos.first());
    m_hijos.first()->SetCurrentPundir(unsigned(GetLista()->GetPosicion()));
    Sincroniza(0);
    return true;
}

// Returns null if there is no object, if it already stands further up, or if its origin is of no
// use here. The first child is always given a list processor.
ZCPVControl* ZCPVControlMultiVista::CreaHijo(int n)
{
    const ZCMapObjeto* objeto = GetIdObjetoMultiVista(GetObjetoMain(), n).GetMapObjeto();
    // One that holds itself would never end.
    for (ZCPVControl* vista = this; vista && objeto; vista = vista->GetParentPVC())
        if (vista->GetObjetoMain() == objeto)
            objeto = nullptr;
    if (!objeto)
        return nullptr;
    ZCIdentificadorRef tabla;
    const EMIOrigenDeDatos origen = objeto->GetOrigen(tabla);
    ZCProcesador* procesador = nullptr;
    if (n == 0 || origen == odLista) {
        ZCProcesadorLista* lista = GetLista()->CrearProcesadorLista(tabla);
        // The first child shows the list of this very view, not one of its own.
        if (lista && n == 0)
            lista->SetProcesadorExterno(GetLista());
        procesador = lista;
    } else if (origen == odFicha) {
        procesador = GetLista()->CrearProcesadorFicha(tabla);
    }
    if (!procesador)
        return nullptr;
    procesador->InitObjetoMain(objeto);
    ZCPVControl* hijo = CrearPVCHijo(procesador, EsSelector());
    if (!hijo)
        delete procesador;
    return hijo;
}

void ZCPVControlMultiVista::ConectaHijo(ZCPVControl* hijo, int n)
{
    connect(hijo, &ZCPVControl::currentChanged, this,
            [this, hijo, n](const QModelIndex& actual, const QModelIndex& anterior) {
                // Asked for before the signals go out, so a handler that calls nextPage finds the
                // timer running and the next page is filled first.
                PideSincronizar(n);
                if (n == 0)
                    emitSignalCurrentChanged(this, actual, anterior);
                emitSignalCurrentChanged(hijo, actual, anterior);
                if (n == 0)
                    emit currentChanged(actual, anterior);
                AvisaPagina();
            });
    if (m_paginas) {
        hijo->SetHijoMultiVista(true);
        // Queued, so the page turns only after the direct receivers of the signal are done.
        connect(hijo, &ZCPVControl::activated, this, &ZCPVControlMultiVista::nextPage, Qt::QueuedConnection);
    }
    connect(hijo, &ZCPVControl::tabladirChanged, this, [this, n] {
        PideSincronizar(n);
        AvisaPagina();
        if (n == 0)
            emit tabladirChanged();
    });
    // Clicks, inserts and activation of later children are not passed on as those of the whole
    // view.
    if (n > 0) {
        AtiendeFormulario(hijo, qobject_cast<ZCPVControlLista*>(m_hijos.at(n - 1)));
        return;
    }
    connect(hijo, &ZCPVControl::activated, this, [this](const QModelIndex& item) {
        emitSignalItemActivated(this, item);
        emit activated(item);
    });
    if (!m_paginas) {
        connect(hijo, &ZCPVControl::doInsert, this, &ZCPVControl::doInsert);
        connect(hijo, &ZCPVControl::doDelete, this, &ZCPVControl::doDelete);
    }
    connect(hijo, &ZCPVControl::itemClicked, this, &ZCPVControlMultiVista::Pulsada);
    connect(hijo, &ZCPVControl::itemDoubleClicked, this, &ZCPVControlMultiVista::DoblePulsada);
}

// The pages of a wizard

void ZCPVControlMultiVista::AvisaPagina()
{
    if (m_paginas && alCambiarPagina)
        alCambiarPagina();
}

bool ZCPVControlMultiVista::isFirstPage() const { return m_paginas && m_paginas->currentIndex() < 1; }

// An empty stack has index -1 and count 0, so it is the first and the last page at once.
bool ZCPVControlMultiVista::isLastPage() const
{
    return m_paginas && m_paginas->currentIndex() == m_paginas->count() - 1;
}

bool ZCPVControlMultiVista::hayItemSelectEnCurrentPage() const
{
    if (!m_paginas || !m_paginas->currentWidget())
        return false;
    const auto* pagina = qobject_cast<ZCPVControlLista*>(m_paginas->currentWidget());
    // The first page, and a later list with records, need a current record.
    if (isFirstPage() || (pagina && pagina->GetNumeroFichas()))
        return pagina && pagina->GetDirActual();
    // The record of the first page is handed over. Of those behind it only a handler can tell anybody.
    const auto tieneManejador = [](const ZCPVControlLista& vista) {
        return vista.GetLista()->m_pMOMain->GetNumeroObjetos(moEventoConnect) > 0;
    };
    // Behind the first page a form lets the user go on; an empty list does so only if neither it
    // nor this view has a handler.
    return !pagina || !(tieneManejador(*this) || tieneManejador(*pagina));
}

void ZCPVControlMultiVista::PonPagina(int pagina)
{
    // Asked before the page changes, because hiding the old page can take the focus away.
    const bool teniaTeclado = isAncestorOf(focusWidget());
    m_paginas->setCurrentIndex(pagina);
    setFocusProxy(m_paginas->currentWidget());
    if (teniaTeclado)
        m_paginas->currentWidget()->setFocus();
    AvisaPagina();
}

void ZCPVControlMultiVista::nextPage()
{
    if (!m_paginas || m_paginas->currentIndex() + 1 >= m_paginas->count())
        return;
    // It shows what belongs to the record that was chosen here.
    if (m_sincroniza.isActive()) {
        m_sincroniza.stop();
        Sincroniza(std::exchange(m_desde, -1));
    }
    PonPagina(m_paginas->currentIndex() + 1);
    emit activated(QModelIndex());
}

// Going back needs no refill, since a child depends only on those before it.
void ZCPVControlMultiVista::prevPage()
{
    if (m_paginas && m_paginas->currentIndex() > 0)
        PonPagina(m_paginas->currentIndex() - 1);
}

// Falls back to the first child when none has the focus, and to null when there are no children.
ZCPVControl* ZCPVControlMultiVista::GetVistaActiva() const
{
    if (m_paginas)
        return qobject_cast<ZCPVControl*>(m_paginas->currentWidget());
    for (ZCPVControl* hijo : m_hijos)
        if (hijo && (hijo == focusWidget() || hijo->isAncestorOf(focusWidget())))
            return hijo;
    return m_hijos.value(0);
}

ZCPVControlLista* ZCPVControlMultiVista::GetVistaDeMarcas() const
{
    // What is marked in another table's list are no records of this view.
    auto* activa = qobject_cast<ZCPVControlLista*>(GetVistaActiva());
    return activa && activa->GetLista()->GetTabla() == GetLista()->GetTabla() ? activa : GetVistaDeLaLista();
}

ZCPVControlLista* ZCPVControlMultiVista::GetVistaDeLaLista() const
{
    return qobject_cast<ZCPVControlLista*>(m_hijos.value(0));
}

// For the first child or a stranger the index is negative, and value() then gives null.
ZCPVControl* ZCPVControlMultiVista::GetHijoAnterior(ZCPVControl* hijo) const
{
    return m_hijos.value(m_hijos.indexOf(hijo) - 1);
}

QList<ZCIdentificadorTotal> ZCPVControlMultiVista::GetCadenaDelHijo(ZCPVControl* hijo) const
{
    const int n = m_hijos.indexOf(hijo);
    if (n <= 0)
        return {};
    // Process n - 1 leads from child n - 1 to child n.
    return {ZCIdentificadorTotal(moProceso, GetIdProcesoMultiVista(GetLista()->m_pMOMain, n - 1))};
}

/// The first part of a path names the child, the rest is its own.
static QString TomaParte(QString& senda)
{
    const QString parte = senda.section(QLatin1Char('.'), 0, 0);
    senda = senda.section(QLatin1Char('.'), 1);
    return parte;
}

// For "a.b.c" the child named a is found, and the search goes on in it with "b.c".
ZCPVControl* ZCPVControlMultiVista::GetControlPVC(const QString& senda) const
{
    QString resto = senda;
    const QString parte = TomaParte(resto);
    for (ZCPVControl* hijo : m_hijos)
        if (hijo && hijo->GetObjetoMain()->GetIdentificador().GetTexto() == parte)
            return BuscaPVC(hijo, resto);
    return nullptr;
}

QWidget* ZCPVControlMultiVista::GetControl(const QString& senda) const
{
    QString resto = senda;
    ZCPVControl* hijo = GetControlPVC(TomaParte(resto));
    return resto.isEmpty() ? hijo : BuscaWidget(hijo, resto);
}

// The chain

void ZCPVControlMultiVista::RecalculaHijo(ZCPVControl* hijo)
{
    const int n = m_hijos.indexOf(hijo);
    // Refills this child and those behind it; the first child has no source.
    if (n > 0)
        Sincroniza(n - 1);
}

// Joins requests: after 2 and then 0, the pass starts from 0. m_pedida stays true once one of the
// waiting requests has set it. During a pass the request is only noted, and Sincroniza starts the
// timer at its end.
void ZCPVControlMultiVista::PideSincronizar(int desde)
{
    m_pedida = !SinPedir::EnEsteHilo() || (m_desde >= 0 && m_pedida);
    m_desde = m_desde < 0 ? desde : qMin(m_desde, desde);
    if (!m_sincronizando)
        m_sincroniza.start(0);
}

// Stops at the first child that refuses. The answers are only collected here; Sincroniza calls
// Cumple on them once the children have all agreed.
bool ZCPVControlMultiVista::PuedenCambiar(int desde, RespuestasAlCerrar& respuestas)
{
    for (int i = desde; i < m_hijos.size(); ++i)
        if (m_hijos.at(i) && !m_hijos.at(i)->PreguntaSiCierra(respuestas))
            return false;
    return true;
}

void ZCPVControlMultiVista::Sincroniza(int desde)
{
    if (m_sincronizando || desde < 0 || desde + 1 >= m_hijos.size())
        return;
    if (EsperaAPersonas())
        return CuandoNadieTrabaje("sincroniza" + QByteArray::number(desde), [this, desde] { Sincroniza(desde); });
    const QScopedValueRollback<bool> guarda(m_sincronizando, true);
    RespuestasAlCerrar respuestas;
    if (!PuedenCambiar(desde + 1, respuestas) || !respuestas.Cumple()) {
        // What is typed belongs to the record before.
        auto* lista = qobject_cast<ZCPVControlLista*>(m_hijos.at(desde));
        if (lista)
            lista->SelectDir(m_fuentes.at(desde + 1));
        // Drops the request that SelectDir may just have caused, as the children still belong to
        // the record it went back to.
        m_desde = -1;
        return;
    }
    // In order, because Llena reads the current record of the child before, which may just have
    // been filled.
    for (int n = desde + 1; n < m_hijos.size(); ++n) {
        const Lectura lectura;
        Puerta([&] { Llena(n); });
        // Only the first unread child is noted; 0 can stand for none because child 0 is never
        // filled here.
        if (!m_sinLeer && !lectura.Completa())
            m_sinLeer = n;
    }
    if (m_desde >= 0) // somebody has gone on meanwhile
        m_sincroniza.start(0);
}

// Reads the record child n was filled for, lets quiere look at it or refuse, and runs the process
// on it. Returns null if one of these steps fails. The child itself is not given the result here.
std::unique_ptr<ZCProcesador> ZCPVControlMultiVista::CalculaHijo(int n, const std::function<bool(ZCFicha&)>& quiere)
{
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, GetIdProcesoMultiVista(GetObjetoMain(), n - 1));
    ZCIdentificadorRef tabla;
    m_hijos.at(n - 1)->GetObjetoMain()->GetOrigen(tabla);
    const std::unique_ptr<ZCProcesadorFicha> procesador(proceso ? GetLista()->CrearProcesadorFicha(tabla) : nullptr);
    if (!procesador || !procesador->GetFicha()->Leer(m_fuentes.at(n)) || !quiere(*procesador->GetFicha()))
        return nullptr;
    procesador->InitObjetoMain(proceso);
    bool ok = false;
    return std::unique_ptr<ZCProcesador>(EjecutarObjeto(proceso, procesador.get(), ok, this));
}

// Tells whether the record would be there if the child were filled now. In doubt it says true:
// false needs a complete list of the same table that lacks the record.
bool ZCPVControlMultiVista::EsDelHijo(ZCPVControl* hijo, ZCFicha& ficha)
{
    const int n = m_hijos.indexOf(hijo);
    if (n <= 0 || !m_hijos.at(n - 1) || !m_fuentes.at(n))
        return true;
    const Lectura lectura;
    const std::unique_ptr<ZCProcesador> salida =
        CalculaHijo(n, [&](const ZCFicha& fuente) { return ApuntaAOtra(ficha, fuente); });
    const auto* lista = qobject_cast<ZCProcesadorLista*>(salida.get());
    return !lista || !lectura.Completa() || lista->GetTabla() != ficha.GetTabla() ||
           lista->GetTabladir().LocalizarDir(ficha.GetRegistro()->GetDir()) >= 0;
}

void ZCPVControlMultiVista::Llena(int n)
{
    // Null after the process if that has deleted the child.
    const QPointer<ZCPVControl> destino = m_hijos.at(n);
    const zdir dir = GetDirDeVista(m_hijos.at(n - 1));
    auto* lista = dynamic_cast<VistaDeLista*>(destino.data());
    auto* formulario = dynamic_cast<VistaDeFicha*>(destino.data());
    // Noted before the process runs, since CalculaHijo reads its source from here.
    m_fuentes[n] = dir;
    if (!dir) {
        if (lista)
            lista->SetTabladir(ZCTabladir());
        else if (formulario)
            formulario->SetDir(0);
        return;
    }
    const std::unique_ptr<ZCProcesador> salida = CalculaHijo(n, [](const ZCFicha&) { return true; });
    if (!salida || !destino)
        return;
    const auto* registros = qobject_cast<ZCProcesadorLista*>(salida.get());
    // A list goes only into a list view, a single record only into a form; other pairs change
    // nothing.
    if (registros && lista)
        lista->SetTabladir(registros->GetTabladir());
    else if (!registros && formulario)
        formulario->SetDir(salida->GetFicha() ? salida->GetFicha()->GetRegistro()->GetDir() : 0);
}

// What the children do

ZCPVControl* ZCPVControlMultiVista::BuscarPVCListaHijo(const ZCMapObjeto* tabla)
{
    // Direct children come before anything nested in them.
    for (ZCPVControl* hijo : qAsConst(m_hijos)) {
        const auto* lista = qobject_cast<ZCPVControlLista*>(hijo);
        if (lista && lista->GetLista() && lista->GetLista()->GetTabla() == tabla)
            return hijo;
    }
    for (ZCPVControl* hijo : qAsConst(m_hijos))
        if (ZCPVControl* suya = hijo ? hijo->BuscarPVCListaHijo(tabla) : nullptr)
            return suya;
    return nullptr;
}

unsigned int ZCPVControlMultiVista::GetPundir(const QModelIndex& indice) const
{
    return m_hijos.value(0) ? m_hijos.first()->GetPundir(indice) : sinPundir;
}

ZCFicha* ZCPVControlMultiVista::GetFichaAtPoint(const QPoint& punto)
{
    for (ZCPVControl* hijo : qAsConst(m_hijos))
        if (hijo && hijo->rect().contains(hijo->mapFrom(this, punto)))
            return hijo->GetFichaAtPoint(hijo->mapFrom(this, punto));
    return nullptr;
}

void ZCPVControlMultiVista::ResetModel()
{
    if (m_hijos.value(0))
        m_hijos.first()->ResetModel();
}

void ZCPVControlMultiVista::Refrescar()
{
    // If child 2 is unread, this calls Sincroniza(1). The mark is cleared first, so that the new
    // pass can set it again.
    if (m_sinLeer)
        Sincroniza(std::exchange(m_sinLeer, 0) - 1);
    // Goes over a copy of guarded pointers, because a refresh may change m_hijos or delete a
    // child.
    for (const QPointer<ZCPVControl>& hijo : QList<QPointer<ZCPVControl>>(m_hijos))
        if (hijo)
            hijo->Refrescar();
}

void ZCPVControlMultiVista::RefrescarVariableGlobal(const ZCIdentificadorPrimario& variable)
{
    for (const QPointer<ZCPVControl>& hijo : QList<QPointer<ZCPVControl>>(m_hijos))
        if (hijo)
            hijo->RefrescarVariableGlobal(variable);
}

bool ZCPVControlMultiVista::GetMultiSeleccion(ZCTabladir& seleccion)
{
    ZCPVControlLista* lista = GetVistaDeMarcas();
    return lista && lista->GetMultiSeleccion(seleccion);
}

void ZCPVControlMultiVista::selectAll()
{
    if (ZCPVControlLista* lista = GetVistaDeMarcas())
        lista->selectAll();
}

// Adding, deleting and changing act on the child with the focus, or else on the first.
bool ZCPVControlMultiVista::onFormularioAlta() { return GetVistaActiva() && GetVistaActiva()->onFormularioAlta(); }
bool ZCPVControlMultiVista::onFormularioBaja() { return GetVistaActiva() && GetVistaActiva()->onFormularioBaja(); }

bool ZCPVControlMultiVista::onFormularioModificacion()
{
    return GetVistaActiva() && GetVistaActiva()->onFormularioModificacion();
}

#include "moc_ZCPVControlMultiVista.cpp"
