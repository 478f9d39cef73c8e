/*
 * Builds a copy of what a launcher works on and runs a process on it in another thread. `Prepara`
 * chooses by the origin of the process: no data, the launcher's record or its list, and gives null
 * if these do not match. The processor and its record are then moved to the thread, where
 * `Ejecuta` is to be called. A second processor stands in as the caller, and its `m_bFinalizar` is
 * how `Finaliza` reaches the run from outside.
 */
#include "clientgui/session/background/ProcesoAparte.h"

#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/EsperaAlServidor.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/records/ZCRegistro.h"
#include "core/values/Espera.h"
#include "core/values/Hilos.h"

#include <QThread>

namespace {

using Procesador = std::unique_ptr<ZCProcesador>;

/// On the same record as the launcher: as people see it while it is being changed, else as it is stored.
Procesador EnLaMismaFicha(const ZCProcesador* lanzador, const ZCIdentificadorRef& tabla, ZCDatosProceso& datos)
{
    const ZCFicha* suya = lanzador->GetFicha();
    // The launcher must itself be on a record of the same table, otherwise there is no record to
    // share.
    if (lanzador->m_eOrigen != odFicha || !suya || !lanzador->EsTuTablaOrigen(tabla))
        return nullptr;
    std::unique_ptr<ZCFichaEnlaces> ficha(datos.NuevaFicha(tabla));
    if (!ficha)
        return nullptr;
    const bool seEscribe = suya->GetRegistro()->HaCambiado() && !SinPedir::EnEsteHilo(); // not when a clock launches it
    if (seEscribe) {
        // Changes not stored yet exist only in the launcher's record, so they are copied. A record
        // without changes is read from the server by its address instead, and failing to read it
        // gives up.
        ficha->CopyFrom(suya);
        ficha->GetRegistro()->IgualaBuffers(); // and stores nothing that may yet be given up
        ficha->GetRegistro()->SetUnmodifiedAllCampoObjetos();
        ficha->CheckAllFichasMaestros();
    } else if (!ficha->Leer(suya->GetRegistro()->GetDir())) {
        return nullptr;
    }
    // From here the processor holds the record; `release` keeps it from being deleted twice.
    ZCProcesadorFicha* const procesador = datos.EnFicha(ficha.release());
    procesador->m_fichaExterna = seEscribe; // another attempt does not read it anew
    return Procesador(procesador);
}

Procesador EnLaMismaLista(const ZCProcesador* lanzador, const ZCIdentificadorRef& tabla, ZCDatosProceso& datos)
{
    const auto* suya = qobject_cast<const ZCProcesadorLista*>(lanzador);
    if (!suya || !lanzador->EsTuTablaOrigen(tabla))
        return nullptr;
    // A list run inside another list takes table and position from the main processor, when that
    // is a list too.
    if (const auto* raiz = qobject_cast<const ZCProcesadorLista*>(lanzador->GetProcesadorPrincipal()))
        suya = raiz;
    ZCFichaEnlaces* ficha = datos.NuevaFicha(tabla);
    if (!ficha)
        return nullptr;
    std::unique_ptr<ZCProcesadorLista> lista(datos.EnLista(ficha));
    lista->SetTabladir(suya->GetTabladir());
    lista->SetPosicion(suya->GetPosicion());
    return lista;
}

} // namespace

ProcesoAparte::ProcesoAparte(Procesador procesador, Procesador lanzador)
    : m_lanzador(std::move(lanzador)), m_procesador(std::move(procesador)), m_sinPedir(SinPedir::EnEsteHilo())
{
    const auto* deFicha = qobject_cast<const ZCProcesadorFicha*>(m_procesador.get());
    // A record marked as external is owned here. Members are destroyed in reverse order, so the
    // processor goes before this record and before the caller it points to.
    if (deFicha && deFicha->m_fichaExterna)
        m_ficha.reset(deFicha->m_ficha);
    m_procesador->m_llamador = m_lanzador.get();
}

ProcesoAparte::~ProcesoAparte() = default;

std::unique_ptr<ProcesoAparte> ProcesoAparte::Prepara(const ZCProcesador* lanzador, const ZCMapObjeto* proceso,
                                                      QThread* hilo)
{
    ZCMainSucursalRun* sucursal = ProcesadorClient_GetSucursal(lanzador);
    if (!sucursal)
        return nullptr;
    ZCDatosProceso& datos = sucursal->GetDatosProceso();
    ZCIdentificadorRef tabla;
    Procesador procesador;
    switch (proceso->GetOrigen(tabla)) {
    case odNinguno: procesador.reset(datos.SinOrigen(proceso)); break;
    case odFicha: procesador = EnLaMismaFicha(lanzador, tabla, datos); break;
    case odLista: procesador = EnLaMismaLista(lanzador, tabla, datos); break;
    }
    // Reached with null for any other origin, and when record or list could not be matched.
    if (!procesador)
        return nullptr;
    procesador->InitObjetoMain(proceso);
    // Qt lets an object be moved only from the thread it belongs to, so this has to be done here,
    // before the new thread uses it. The record is moved by its own call.
    if (ZCFicha* ficha = procesador->GetFicha())
        ficha->moveToThread(hilo);
    procesador->moveToThread(hilo);
    return std::unique_ptr<ProcesoAparte>(
        new ProcesoAparte(std::move(procesador), Procesador(datos.SinOrigen(proceso))));
}

/// Also for a new login, when the server has been started anew.
static bool EsperaA(ZCMainSucursalRun& raiz, const ZCProcesador& lanzador)
{
    // Each probe gets a limit of 5000 ms, followed by a pause of 1000 ms. The pause is cut into
    // steps of `msPasoEspera`, so an order to end is noticed within one step and not after the
    // whole second.
    constexpr int msPrueba = 5000, msEntrePruebas = 1000;
    const auto contesta = [&] {
        const PlazoDeEspera plazo(msPrueba);
        return raiz.IsEngancheActivo();
    };
    while (!contesta())
        for (int ms = 0; ms < msEntrePruebas; ms += msPasoEspera) {
            if (lanzador.m_bFinalizar || QThread::currentThread()->isInterruptionRequested())
                return false;
            Esperar(msPasoEspera);
        }
    return true;
}

void ProcesoAparte::Ejecuta()
{
    const EsperaAlServidor espera([this] { // a clock launches it again by itself
        // False means do not wait: at once for a run launched by a clock, or when the wait itself
        // was told to end. The root session is the one asked, through `IsEngancheActivo`.
        return !m_sinPedir && EsperaA(*ProcesadorClient_GetSucursal(m_procesador.get())->GetRaiz(), *m_lanzador);
    });
    const LecturasRechazadas::Refresco porSuCuenta(LecturasRechazadas::NuevoNumero());
    // These objects act through their lifetime and must last until `EjecutarProceso` returns. A
    // run launched by a clock gets no `Pedido`.
    const auto pedido = m_sinPedir ? nullptr : std::make_unique<SinPedir::Pedido>();
    m_procesador->EjecutarProceso(m_procesador->m_pMOMain, nullptr, nullptr);
}

void ProcesoAparte::Finaliza() { m_lanzador->m_bFinalizar = true; }
