/*
 * Carries out the commands of a list view: adding, changing and deleting records through forms,
 * sorting, filtering, shortening the list, changing a field in many records, and exchanging
 * records with baskets. Inverting, filtering, sorting, removing and field changes go first to the
 * active child view through Manda, and are done here only if there is none. What a form reports is
 * queued in m_delFormulario, and TomaLoDelFormulario runs it later, ending in onFichaAgregada or
 * onFichaBorrada.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/ListaComandos.h"
#include "clientgui/lists/ListaFormularios.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/FichasMarcadas.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "core/records/ZCFicha.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QMetaMethod>
#include <QScopedValueRollback>

// The commands of a list view: its records, its list, its baskets.

void ZCPVControlLista::DiSiSoloSeElige(const QMetaMethod& senal) const
{
    // The notice appears only inside a multi-view and when nobody listens to the signal, since a
    // listener may do the work itself.
    if (EsHijoMultiVista() && !isSignalConnected(senal))
        DiQueFalta(tr("Aquí solo se elige una ficha. Para cambiarla, abra su lista."));
}

bool ZCPVControlLista::onFormularioAlta()
{
    DiSiSoloSeElige(QMetaMethod::fromSignal(&ZCPVControl::doInsert));
    emit doInsert();
    // Looked at after the signal, because its listeners may have changed the view.
    return m_procesador && AltaEnFormulario(*this, GetRasgos().formularioAlta);
}

bool ZCPVControlLista::onFormularioModificacion() { return onFormularioModificacionAtIndex(GetCurrentPundir()); }

bool ZCPVControlLista::onFormularioModificacionAtIndex(unsigned int posicion)
{
    // A position past the end gives 0, and then no form is opened and the answer is false.
    const zdir ficha = posicion < GetNumeroFichas() ? m_procesador->GetTabladir().at(posicion) : 0;
    const ZCIdentificadorTotal formulario = GetRasgos().formularioModificacion;
    if (ficha && !m_soloPulsada) {
        // An empty QMetaMethod never counts as connected, so here the notice depends only on being
        // inside a multi-view.
        DiSiSoloSeElige({});
        DiSinFormulario(*this, formulario.GetMapObjeto());
    }
    return ficha && ModificaEnFormulario(*this, formulario, ficha);
}

bool ZCPVControlLista::onFormularioBaja()
{
    if (!GetDirActual())
        return false;
    DiSiSoloSeElige(QMetaMethod::fromSignal(&ZCPVControl::doDelete));
    emit doDelete(GetIndice(int(GetCurrentPundir())));
    // Asked again because a listener of doDelete may already have removed the record; then no form
    // is opened for it.
    return GetDirActual() && BajaEnFormulario(*this, GetRasgos().formularioBaja, GetDirActual());
}

bool ZCPVControlLista::EsDeAqui(zdir n)
{
    // True unless a container says no: a view without a parent, or a record that cannot be read,
    // counts as its own.
    bool suya = true;
    Puerta([&] {
        const std::unique_ptr<ZCProcesadorFicha> ficha(m_procesador->CrearProcesadorFichaMismaTabla());
        if (!GetParentPVC() || !ficha || !ficha->GetFicha()->Leer(n))
            return;
        // Climbs from this view to the outermost one. Each container is asked about the child
        // through which the climb came, parents of other kinds are passed over, and the first no
        // ends it.
        for (ZCPVControl* hijo = this; suya && hijo->GetParentPVC(); hijo = hijo->GetParentPVC()) {
            if (auto* contenedora = dynamic_cast<VistaContenedora*>(hijo->GetParentPVC()))
                suya = contenedora->EsDelHijo(hijo, *ficha->GetFicha());
        }
    });
    return suya;
}

void ZCPVControlLista::onFichaAgregada(unsigned int n)
{
    if (!EsDeAqui(n))
        return;
    AnotaAnadida(GetTabla(), n);
    ZCTabladir conElla = m_procesador->GetTabladir();
    if (!conElla.Contiene(n))
        conElla.Add(n);
    const ZCTabladir lista = EnSuOrden(conElla);
    // If EnSuOrden turns 5, 9, 7 into 5, 7, 9, the whole list is replaced so that 7 gets its
    // place. If it leaves 5, 9, 7 as it is, or the change is refused, AddDir is enough.
    if (lista == conElla || !Cambia(Ficha, [&](ZCProcesadorLista& p) { return p.SetTabladir(lista), true; }))
        AddDir(n);
    SelectDir(n); // maybe it was there
}

void ZCPVControlLista::onFichaModificada(unsigned int n)
{
    // A change may move the record to another parent; it then leaves this list instead of being
    // refreshed in it.
    const bool suya = EsDeAqui(n);
    if (suya)
        Refrescar();
    else
        RemoveDir(n);
}

void ZCPVControlLista::onFichaBorrada(unsigned int n)
{
    ZCTabladir una;
    una.Add(n);
    RemoveTabladir(una);
}

void ZCPVControlLista::AtiendeFormulario(ZCPVControl* formulario, ZCPVControlLista* lista)
{
    auto* deFicha = qobject_cast<ZCPVControlFormulario*>(formulario);
    if (deFicha)
        connect(deFicha, &ZCPVControl::cancelado, deFicha, &ZCPVControlFormulario::VuelveAEmpezar);
    // Without a list, or with a form that does not show a record, only the restart after
    // cancelling is connected.
    const auto* vista = dynamic_cast<VistaDeFicha*>(formulario);
    if (!lista || !vista)
        return;
    // The form is still at work when it says so.
    const auto despues = [formulario, lista](const std::function<void()>& haz) {
        // A form may work on another table, whose record numbers would mean nothing in this list.
        const ZCProcesador* suyo = formulario->GetProcesadorInterno();
        if (!suyo || !suyo->GetFicha() || suyo->GetFicha()->GetTabla() != lista->GetTabla())
            return;
        // Each report asks for its own later call. The first call takes the whole queue and the
        // others find it empty.
        lista->m_delFormulario.push_back(haz);
        ZCEsperaServidor::Despues(lista, [lista] { lista->TomaLoDelFormulario(); });
    };
    connect(formulario, &ZCPVControl::signalEliminado, lista,
            [despues, lista](zdir ficha) { despues([lista, ficha] { lista->onFichaBorrada(ficha); }); });
    const auto agregada = [despues, lista](zdir ficha) {
        despues([lista, ficha] {
            // Kept because onFichaAgregada selects the new record. Afterwards the selection
            // returns to where the user was, if there was a current record.
            const zdir actual = lista->GetDirActual();
            if (!ficha || lista->GetLista()->GetTabladir().Contiene(ficha))
                return;
            lista->onFichaAgregada(ficha);
            if (actual) // to which they have gone on
                lista->SelectDir(actual);
        });
    };
    // With the list as context, Qt drops the connection when the list is destroyed. Only new
    // records are added; accepting an existing one adds nothing.
    connect(formulario, &ZCPVControl::aceptado, lista, [formulario, vista, agregada] {
        if (vista->EraNueva())
            agregada(formulario->GetProcesadorInterno()->GetFicha()->GetRegistro()->GetDir());
    });
    // A form can also save a record when it moves on to another, and then says itself whether it
    // was new.
    if (deFicha)
        connect(deFicha, &ZCPVControlFormulario::signalGuardadaAlPasar, lista, [agregada](zdir ficha, bool nueva) {
            if (nueva)
                agregada(ficha);
        });
}

void ZCPVControlLista::TomaLoDelFormulario()
{
    // The queue is emptied before anything runs, so reports that arrive meanwhile wait for the
    // next call and none runs twice.
    for (const auto& haz : std::exchange(m_delFormulario, {}))
        haz();
}

bool ZCPVControlLista::Manda(void (ZCPVControl::*orden)()) const
{
    ZCPVControl* activa = GetVistaActiva();
    if (activa)
        (activa->*orden)();
    // True means that a child view has taken the command and the caller must stop.
    return activa;
}

void ZCPVControlLista::onInvertirOrden()
{
    if (Manda(&ZCPVControl::onInvertirOrden))
        return;
    Cambia(Ficha, [](ZCProcesadorLista& p) { return p.InvertirOrden(), true; });
}

void ZCPVControlLista::onFiltrar()
{
    if (Manda(&ZCPVControl::onFiltrar))
        return;
    // Set while the filter is asked for and applied, and put back on every way out.
    const QScopedValueRollback<bool> aparta(m_apartando, true);
    Cambia(Ninguna, [this](ZCProcesadorLista& p) { return PideYFiltra(p, this); });
}

void ZCPVControlLista::onOrdenar()
{
    if (Manda(&ZCPVControl::onOrdenar))
        return;
    Cambia(Ficha, [this](ZCProcesadorLista& p) { return PideYOrdena(p, this); });
}

void ZCPVControlLista::onQuitar()
{
    if (Manda(&ZCPVControl::onQuitar))
        return;
    const unsigned int antes = GetNumeroFichas();
    ZCTabladir marcadas;
    // Several marked records go together. With one or none marked, it is the current record that
    // goes.
    if (GetMultiSeleccion(marcadas) && marcadas.count() > 1)
        RemoveTabladir(marcadas);
    else
        RemoveAt(GetCurrentPundir());
    if (GetNumeroFichas() < antes)
        DiEnLaBarra(tr("Quitar solo acorta esta lista. Lo que sale de ella sigue guardado."));
}

void ZCPVControlLista::onModificarCampo() { ModificaCampo(false); }
void ZCPVControlLista::onModificarCampoSi() { ModificaCampo(true); }

void ZCPVControlLista::ModificaCampo(bool conCondicion)
{
    // Manda comes first, so a child can take the command even if this view has no processor.
    if (Manda(conCondicion ? &ZCPVControl::onModificarCampoSi : &ZCPVControl::onModificarCampo) || !m_procesador ||
        !AceptaEdicion())
        return;
    Puerta([&] {
        // What is counted in the question is what is changed, whatever happens to the view meanwhile.
        std::unique_ptr<ZCProcesador> suyas = CopiaMarcada(*m_procesador);
        if (!suyas)
            suyas = CopiaMostrada(*m_procesador);
        const unsigned int enCurso = GetTransaccionEnCurso();
        // The transaction of the view goes first. If there is none, enCurso is 0 and the number of
        // the main processor is lent.
        PrestaTransaccion(*suyas, enCurso ? enCurso : m_procesador->GetProcesadorPrincipal()->m_nTransaccion);
        TransaccionVista::Vigila(
            *this, [&] { PideYModificaCampo(static_cast<ZCProcesadorLista&>(*suyas), this, conCondicion); });
    });
    // Done even if the question was cancelled.
    Refrescar();
}

// Baskets

bool ZCPVControlLista::HayCestas() const
{
    QList<const ZCMapObjeto*> cestas;
    GetCestas(cestas);
    return !m_cestasBloqueadas && !cestas.isEmpty();
}

void ZCPVControlLista::GetCestas(QList<const ZCMapObjeto*>& cestas) const
{
    if (GetTabla())
        GetCestasDeLaTabla(GetTabla(), cestas);
}

const ZCMapObjeto* ZCPVControlLista::GetCestaDefault() const
{
    return GetTabla() ? GetCestaCurrentDeLaTabla(GetTabla()) : nullptr;
}

void ZCPVControlLista::EnviaACesta(const ZCTabladir& lista)
{
    // Each step gives null if the one before did: with the baskets locked, or without a default
    // basket or its owner, nothing is sent and no message appears.
    const ZCMapObjeto* cesta = m_cestasBloqueadas ? nullptr : GetCestaDefault();
    ZCMainSucursalRun* sucursal = cesta ? ProcesadorClient_GetSucursal(m_procesador) : nullptr;
    ZCIdentificadorPrimario id;
    if (ZCMainSucursalRunApp* dueno = sucursal ? sucursal->GetSucursalCesta(cesta->GetFullID(), id) : nullptr) {
        ZCTabladir copia(lista);
        dueno->AddTabladirToCesta(id, copia);
        DiEnLaBarra(tr("Enviadas a la cesta «%1».").arg(cesta->GetNombre()));
    }
}

void ZCPVControlLista::selectedToBasket()
{
    ZCTabladir seleccion;
    if (AceptaEdicion() && GetMultiSeleccion(seleccion))
        EnviaACesta(seleccion);
}

void ZCPVControlLista::allToBasket()
{
    // The temporary copy lives until the end of the statement, so its list remains valid during
    // the call.
    if (m_procesador && AceptaEdicion())
        EnviaACesta(static_cast<ZCProcesadorLista&>(*CopiaMostrada(*m_procesador)).GetTabladir());
}

void ZCPVControlLista::openBasket()
{
    QList<const ZCMapObjeto*> cestas;
    GetCestas(cestas);
    if (m_cestasBloqueadas || cestas.isEmpty())
        return;
    std::unique_ptr<ZCProcesador> elegidas;
    bool aceptada = false;
    Puerta([&] { elegidas.reset(EjecutarObjetoCesta(cestas, aceptada, this, false)); });
    // If nothing came back, the cast gives null and the list stays as it was.
    auto* lista = qobject_cast<ZCProcesadorLista*>(elegidas.get());
    if (lista)
        AddTabladir(lista->GetTabladir());
}
