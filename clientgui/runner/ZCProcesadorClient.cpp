/*
 * Lets a processor of the client run processes elsewhere: in the client's multitasking manager, on
 * the server while waiting for the result, or on the server without waiting. For the server runs,
 * RunEnServidor finds the session and the origin, and the kind of origin picks the call. The main
 * processor, reached through GetProcesadorPrincipal, holds the return value, the transaction
 * number and the flag that its transaction is finished. The remaining methods pass progress,
 * basket messages and script classes on to the main window and the session.
 */
#include "clientgui/runner/ZCProcesadorClient.h"

#include "clientgui/runner/BarraDeProcesos.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Proceso.h"
#include "core/process/ZCTransaccionException.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/Hilos.h"
#include "core/values/MotivoDeRegla.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>

namespace {

/// The session that runs the process's box, and what the server is to run the process on. Null when it cannot be.
struct RunEnServidor
{
    // The box in the full identifier of the process picks the session under the root one. A
    // process that needs an origin also has to get it from the processor: a list, or else a
    // record; with neither, destino goes back to null and the callers give up.
    RunEnServidor(ZCMainSucursalRun& sucursal, ZCProcesador& procesador, const ZCMapObjeto* proceso)
        : id(proceso->GetIdentificador())
    {
        QString caja;
        ZCIdentificadorPrimario sobra;
        proceso->GetFullID().Partir(caja, sobra);
        destino = sucursal.GetRaiz()->GetSucursalHija(caja);
        // Both origins stay null here, which makes the callers choose the SinOrigen variants.
        if (GetTipoOrigenProceso(proceso) == odNinguno)
            return;
        // The list is copied and belongs to this object, while a record is only pointed at and has
        // to live until the call is over.
        if (auto* lista = qobject_cast<ZCProcesadorLista*>(&procesador))
            origenLista = std::make_unique<ZCTabladir>(lista->GetTabladir());
        else if (procesador.GetFicha())
            origenFicha = procesador.GetFicha()->GetRegistro();
        else
            destino = nullptr;
    }

    const ZCIdentificadorPrimario id;
    ZCMainSucursalRun* destino;
    std::unique_ptr<ZCTabladir> origenLista;
    ZCRegistro* origenFicha = nullptr;
};

} // namespace

// Keeps a bare pointer to the session, which therefore has to outlive the processor.
template<class Base>
template<class T>
ZCProcesadorClient<Base>::ZCProcesadorClient(ZCMainSucursalRun& sucursal, T* origen)
    : Base(sucursal.GetDatosProceso(), origen), m_sucursal(&sucursal)
{
}

template<class Base>
bool ZCProcesadorClient<Base>::GetEngancheRun(QString& servidor, QString& enganche) const
{
    servidor = m_sucursal->GetServidor();
    enganche = m_sucursal->GetEnganche();
    return true;
}

template<class Base>
bool ZCProcesadorClient<Base>::EjecutarProcesoPlano2(const ZCMapObjeto* proceso, const ZCIdentificadorRef& cola)
{
    ZCGestorMultitareaClient* gestor = GetGestorMultitarea();
    if (!gestor)
        return false;
    this->GetProcesadorPrincipal()->m_bTransaccionFinalizada = true; // it goes on by itself
    // An empty queue name means a thread of its own, where a negative number is failure and 0 is
    // already a success. Otherwise the process waits its turn in the named queue.
    return cola.IsEmpty() ? gestor->NewThreadProceso(this, proceso) >= 0
                          : gestor->AppendProcesoToCola(cola, this, proceso);
}

// Runs the process on the server and waits. The return value, the variables and an output list
// arrive in local objects and are passed on only after success. False means that it was not run or
// has failed; a caller's transaction that has been undone is told by an exception instead.
template<class Base>
bool ZCProcesadorClient<Base>::EjecutarProcesoPlano3(const ZCMapObjeto* proceso, bool conVariables)
{
    const RunEnServidor run(*m_sucursal, *this, proceso);
    if (!run.destino)
        return false;
    // Zero means that the caller has no transaction open, so the server run stands alone.
    const unsigned int trn = this->GetProcesadorPrincipal()->m_nTransaccion;
    ZCProcesador* salida = this->CrearProcesadorSalidaProceso(proceso);
    auto* salidaLista = qobject_cast<ZCProcesadorLista*>(salida);
    // An output record is filled in place by the server call, while an output list first arrives
    // in the local one below. Without an output processor this is null.
    ZCRegistro* ficha = salida && !salidaLista ? salida->GetFicha()->GetRegistro() : nullptr;
    ZCTabladir lista;
    QByteArray bytes;
    // The same buffer goes out with the changed variables and comes back with those of the
    // process. Null when the caller wants none or there are none.
    QByteArray* variables = conVariables && this->m_pRunVariables ? &bytes : nullptr;
    if (variables)
        this->m_pRunVariables->SaveVariablesModificadas(bytes);
    ZCDato resultado;
    unsigned short codigo = 0;
    const bool bien = run.origenLista   ? run.destino->ServerRunProcesoLista(run.id, trn, run.origenLista.get(),
                                                                             variables, resultado, ficha, &lista, &codigo)
                      : run.origenFicha ? run.destino->ServerRunProcesoFicha(run.id, trn, run.origenFicha, variables,
                                                                             resultado, ficha, &lista, &codigo)
                                        : run.destino->ServerRunProcesoSinOrigen(run.id, trn, variables, resultado,
                                                                                 ficha, &lista, &codigo);
    // Taken straight after the call: it is the last reason given, not one tied to this run, so a
    // later call could replace it.
    const QString dicho = bien ? QString() : MotivoDeRegla::GetUltimo().dicho;
    ZCClientFicha::AnotaEscritura();
    if (!trn) // the server has committed it by itself
        this->GetProcesadorPrincipal()->m_bTransaccionFinalizada = true;
    if (!bien) {
        const ZCTransaccionException excepcion(codigo);
        // Returning false would let the caller go on as if its earlier steps still stood, but they
        // went with the transaction. With trn 0 there is nothing of the caller's to undo, and the
        // error is handled below.
        if (trn && excepcion.EstaDeshecha())
            throw excepcion;
        switch (codigo) {
        case ErrorZatp::errorProceso: // it says no, or an older server does not tell
            if (!dicho.isEmpty())
                SendMensajeError(dicho);
            break;
        case ErrorZatp::errorSocket: // a lost link is told by the session
        case ErrorZatp::errorCierreComando:
        case ErrorZatp::errorTestigoEnganche:
        case ErrorZatp::errorConexionConServer: break;
        case ErrorZatp::errorOperacion:
            // The + binds tighter than the ?:, so the reason is added only to the second sentence.
            // Without a reason, the first one points to the server's log.
            SendMensajeError(
                dicho.isEmpty()
                    ? QCoreApplication::translate("ZCProcesador",
                                                  "El proceso %1 ha fallado en el servidor. El registro del servidor "
                                                  "dice por qué: avise al administrador.")
                          .arg(proceso->GetNombre())
                    : QCoreApplication::translate("ZCProcesador", "El proceso %1 ha fallado en el servidor.")
                              .arg(proceso->GetNombre()) +
                          QLatin1String("\n\n") + dicho);
            break;
        default:
            SendMensajeError(
                QCoreApplication::translate("ZCProcesador", "El proceso %1 no se ha ejecutado en el servidor.")
                    .arg(proceso->GetNombre()) +
                QLatin1String("\n\n") + GetFraseRechazo(codigo));
        }
        return false;
    }
    this->GetProcesadorPrincipal()->m_datoRetorno = resultado;
    if (variables)
        this->m_pRunVariables->LoadVariablesModificadas(bytes);
    // Only a list needs this step, as an output record was already filled during the call.
    if (salidaLista)
        salidaLista->SetTabladir(lista);
    return true;
}

// Starts the process on the server without waiting, so the result tells only whether it was taken
// on. No transaction number goes along, no output processor is made, and changes to the variables
// do not come back.
template<class Base>
bool ZCProcesadorClient<Base>::EjecutarProcesoPlano4(const ZCMapObjeto* proceso, bool conVariables)
{
    const RunEnServidor run(*m_sucursal, *this, proceso);
    if (!run.destino)
        return false;
    QByteArray bytes;
    QByteArray* variables = conVariables && this->m_pRunVariables ? &bytes : nullptr;
    if (variables)
        this->m_pRunVariables->SaveVariablesModificadas(bytes);
    this->GetProcesadorPrincipal()->m_bTransaccionFinalizada = true; // it goes on by itself
    return run.origenLista   ? run.destino->ServerRunProcesoLista_Asincrono(run.id, run.origenLista.get(), variables)
           : run.origenFicha ? run.destino->ServerRunProcesoFicha_Asincrono(run.id, run.origenFicha, variables)
                             : run.destino->ServerRunProcesoSinOrigen_Asincrono(run.id, variables);
}

template<class Base>
void ZCProcesadorClient<Base>::InitProgressBar(const ZCMapObjeto* proceso)
{
    BarraDeProcesos::Abre(*this, proceso);
}

template<class Base>
void ZCProcesadorClient<Base>::EndProgressBar()
{
    BarraDeProcesos::Cierra(*this);
}

template<class Base>
void ZCProcesadorClient<Base>::EnviaMensajeCestaGlobal(const ZCIdentificadorRef& cesta, const QString& texto)
{
    ZCIdentificadorPrimario id;
    // When no session is found for the basket, the message is dropped without an error.
    if (ZCMainSucursalRunApp* aplicacion = m_sucursal->GetSucursalCesta(cesta, id))
        aplicacion->EnviarMensajeToCesta(id, texto);
}

template<class Base>
void ZCProcesadorClient<Base>::ConectarObjetosFromPlanoToJavaScript(QScriptEngine& motor)
{
    // Widgets may be used only from the GUI thread, so a script that runs in another thread does
    // without the view classes.
    if (isGuiThread())
        PublicaClasesVista(motor, GetVistaDelProcesador(this));
}

// The bodies live in this source and the header declares these as extern, so a processor on a
// further base needs its own line here.
template class ZCProcesadorClient<ZCProcesadorDatosFicha>;
template class ZCProcesadorClient<ZCProcesadorDatosLista>;
template class ZCProcesadorClient<ZCProcesadorDatosSinOrigen>;
// Instantiating the class does not instantiate its constructor template, so each origin type in
// use is named separately.
template ZCProcesadorClient<ZCProcesadorDatosFicha>::ZCProcesadorClient(ZCMainSucursalRun&, ZCClientFicha*);
template ZCProcesadorClient<ZCProcesadorDatosLista>::ZCProcesadorClient(ZCMainSucursalRun&, ZCClientFicha*);
template ZCProcesadorClient<ZCProcesadorDatosSinOrigen>::ZCProcesadorClient(ZCMainSucursalRun&, const ZCMapObjeto*);
