/*
 * Runs processes on the server, with no origin, with a record or with a list, and settles on the
 * client what follows from them. The waiting calls hand their code to TerminaProceso, which
 * updates the lock and transaction records, reports the error and sees that changed data is read
 * again. The asynchronous ones bring back no result and only pass their code to InformaEnlace.
 */
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/FichaOcupada.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/process/ZCTransaccionException.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/values/ErroresZatp.h"

bool ZCMainSucursalRun::TerminaProceso(unsigned short codigo, int funcion, const ZCIdentificadorPrimario& proceso,
                                       unsigned int trn, unsigned short* aQuien)
{
    // The raw code is handed over before anything is reported, so the caller has it whatever the
    // bool says.
    if (aQuien)
        *aQuien = codigo;
    if (codigo)
        FichaOcupada::AnotaDesconocida(trn);
    // The exception object is built only to classify the code and is not thrown. If the
    // transaction is undone, what was noted for `trn` is let go.
    if (ZCTransaccionException(codigo).EstaDeshecha())
        FichaOcupada::Suelta(trn);
    // With these two codes there is no answer to tell how the process ended, so the transaction is
    // given up; a call with `trn` 0 has none to lose.
    if (trn && (codigo == ErrorZatp::errorSocket || codigo == ErrorZatp::errorCierreComando)) {
        DiarioTransaccion::SinRespuesta(codigo, trn);
        DiarioTransaccion::Pierde(trn);
    }
    if (trn) { // what it has written is seen at once; the end of the transaction tells the views
        // Done on failure too, since the process may have written before it stopped.
        GetGestorSucursalesRun()->AnotaPorRefrescar();
        DiarioTransaccion::AnotaAjeno(trn);
    }
    const bool hecho = Informa(codigo, funcion, proceso);
    // One that has failed or says no may have written something before.
    if (!hecho && codigo != ErrorZatp::errorProceso && codigo != ErrorZatp::errorOperacion)
        return false;
    // Inside a transaction the refresh is not started here; the note made above makes the next
    // reading ask.
    if (!trn)
        RefrescaSinEsperar();
    return hecho;
}

bool ZCMainSucursalRun::ServerRunProcesoSinOrigen(const ZCIdentificadorPrimario& proceso, unsigned int trn,
                                                  QByteArray* variables, ZCDato& resultado, ZCRegistro* ficha,
                                                  ZCTabladir* lista, unsigned short* codigo)
{
    // The remote call is an argument, so it has ended, and its outputs are filled in, before
    // TerminaProceso begins.
    return TerminaProceso(
        RemotoRunProcesoSinOrigen(m_servidor, GetEnganche(), trn, proceso, variables, resultado, ficha, lista),
        fnServerRunProcesoSinOrigen, proceso, trn, codigo);
}

bool ZCMainSucursalRun::ServerRunProcesoFicha(const ZCIdentificadorPrimario& proceso, unsigned int trn,
                                              ZCRegistro* origen, QByteArray* variables, ZCDato& resultado,
                                              ZCRegistro* ficha, ZCTabladir* lista, unsigned short* codigo)
{
    // `origen` is dereferenced without a test and must not be null; `ficha` and `lista` are passed
    // on as pointers.
    return TerminaProceso(
        RemotoRunProcesoFicha(m_servidor, GetEnganche(), trn, proceso, *origen, variables, resultado, ficha, lista),
        fnServerRunProcesoFicha, proceso, trn, codigo);
}

bool ZCMainSucursalRun::ServerRunProcesoLista(const ZCIdentificadorPrimario& proceso, unsigned int trn,
                                              ZCTabladir* origen, QByteArray* variables, ZCDato& resultado,
                                              ZCRegistro* ficha, ZCTabladir* lista, unsigned short* codigo)
{
    return TerminaProceso(
        RemotoRunProcesoLista(m_servidor, GetEnganche(), trn, proceso, *origen, variables, resultado, ficha, lista),
        fnServerRunProcesoLista, proceso, trn, codigo);
}

// A refusal of these is the caller's to tell; a lost link is told here.

bool ZCMainSucursalRun::ServerRunProcesoSinOrigen_Asincrono(const ZCIdentificadorPrimario& proceso,
                                                            QByteArray* variables)
{
    // The root's `enganche` goes along with the session's own, which the waiting calls do not
    // send. There is no `trn` here, so no transaction is touched and no refresh is requested.
    return InformaEnlace(
        RemotoRunProcesoSinOrigenAsincrono(m_servidor, GetEnganche(), GetRaiz()->GetEnganche(), proceso, variables),
        GetNombreFuncion(fnServerRunProcesoSinOrigenAsincrono));
}

bool ZCMainSucursalRun::ServerRunProcesoFicha_Asincrono(const ZCIdentificadorPrimario& proceso, ZCRegistro* origen,
                                                        QByteArray* variables)
{
    return InformaEnlace(RemotoRunProcesoFichaAsincrono(m_servidor, GetEnganche(), GetRaiz()->GetEnganche(), proceso,
                                                        *origen, variables),
                         GetNombreFuncion(fnServerRunProcesoFichaAsincrono));
}

bool ZCMainSucursalRun::ServerRunProcesoLista_Asincrono(const ZCIdentificadorPrimario& proceso, ZCTabladir* origen,
                                                        QByteArray* variables)
{
    // As in the waiting form, the list must exist; true says only that the request raised no
    // error, not that the process has finished.
    return InformaEnlace(RemotoRunProcesoListaAsincrono(m_servidor, GetEnganche(), GetRaiz()->GetEnganche(), proceso,
                                                        *origen, variables),
                         GetNombreFuncion(fnServerRunProcesoListaAsincrono));
}
