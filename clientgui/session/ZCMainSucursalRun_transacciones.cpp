/*
 * Takes a server transaction from its start to its commit or undo, with remote calls whose result
 * codes become messages, journal entries and refreshes. A commit ends as done, rejected or
 * unanswered, and that outcome decides what DiarioTransaccion records and whether the number is
 * kept to be undone later. A step that got no proper answer leaves a mark in the journal, which
 * turns the later commit into an abort. One transaction can also be started ahead of need: taking
 * it asks for the next one.
 */
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/FichaOcupada.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/process/ZCProcesador.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ServidorAusente.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>

// `*trn` is written only on success, so a caller must not read it after false.
bool ZCMainSucursalRun::IniciarTransaccion(const QString& nombre, unsigned int* trn)
{
    unsigned int nueva = 0;
    const unsigned short codigo = RemotoRunTrnIni(m_servidor, GetEnganche(), nombre, nueva);
    if (!Informa(codigo, fnIniciarTransaccion)) {
        // Whoever needs one knows nothing more.
        if (!EsFaltaDeEnlace(codigo)) // a lost link and the end of a session have been told
            SendMensajeError(tr("No se puede guardar nada.") + QLatin1String("\n\n") + GetFraseErrorZatp(codigo),
                             ZCGestorMensajes::Aviso);
        return false;
    }
    *trn = nueva;
    if (GetGestorSucursalesRun()->DeshaceAnotadas()) // a run that is tried again would take its first half for done
        RefrescaSinEsperar();
    return true;
}

unsigned int ZCMainSucursalRun::TomaPreparada()
{
    ZCMainSucursalRun* raiz = GetRaiz();
    raiz->m_porPreparar = true;
    // The exchange leaves 0 behind, so two callers cannot get the same number. A result of 0 means
    // that none was ready.
    return raiz->m_preparada.exchange(0);
}

void ZCMainSucursalRun::PreparaTransaccion()
{
    const QString enganche = GetEnganche();
    unsigned int trn = 0;
    // The order matters. Clearing the flag first makes one request worth one attempt, even if it
    // fails; a number still waiting is kept; the remote call comes last, and any code but 0 from
    // it gives up.
    if (!m_porPreparar.exchange(false) || m_preparada || RemotoRunTrnIni(m_servidor, enganche, {}, trn))
        return;
    // The server was asked without the lock, so the session may have changed meanwhile. The number
    // is kept only if `m_enganche` still equals the copy taken before the call.
    const std::lock_guard<std::mutex> guarda(m_mutexEnganche);
    if (m_enganche == enganche) // it ends with its session
        m_preparada = trn;
}

/// The answer to a commit has been lost. The server refuses to undo what it has committed; anything else is undone, so
/// that either way it is known.
Confirmacion ZCMainSucursalRun::AveriguaFinal(unsigned int trn)
{
    EsNoticiaServidorAusente(m_servidor); // what follows says more than that it is away
    // If it undoes something, whoever waits for the records must not get them.
    const DiarioTransaccion::Relevo relevo = DiarioTransaccion::GetRelevo(trn);
    // The undo goes out under the session that the journal names for this transaction, or under
    // the current one when it names none. The answer tells how the commit ended: already finished
    // means stored, undone or unknown means not stored.
    switch (RemotoRunTrnAbort(m_servidor, relevo.enganche.isEmpty() ? GetEnganche() : relevo.enganche, trn,
                              relevo.cerradas)) {
    case ErrorZatp::errorTransaccionFinalizada: return Confirmacion::Hecha;
    case ErrorZatp::OK:
    case ErrorZatp::errorTransaccionDesconocida: return Confirmacion::Rechazada;
    default:
        ZCProcesador::AnotaHecho(); // it may be stored
        if (DiarioTransaccion::AceptaFormulario::LoDice())
            return Confirmacion::SinRespuesta;
        // Only a transaction that the journal knows can be accepted again without storing twice;
        // for any other the user is asked to check first.
        SendMensajeError(DiarioTransaccion::Conoce(trn)
                             ? tr("El servidor ha dejado de contestar mientras guardaba. Cuando vuelva, acepte otra "
                                  "vez: nada se guarda dos veces.")
                             : tr("El servidor ha dejado de contestar mientras guardaba, y no se sabe si los últimos "
                                  "cambios están guardados. Compruébelo antes de repetirlos."),
                         ZCGestorMensajes::Aviso);
        return Confirmacion::SinRespuesta;
    }
}

bool ZCMainSucursalRun::FinalizarTransaccion(unsigned int trn)
{
    // A step such as `VuelveTransaccion` may have failed without the journal knowing the
    // transaction. Committing would then store changes that were meant to be taken back, so
    // everything is undone and the caller gets false.
    if (DiarioTransaccion::TomaSinRespuesta(trn)) {
        AbortarTransaccion(trn);
        return false;
    }
    FichaOcupada::Suelta(trn);
    DiarioTransaccion::PideFin(trn);
    const DiarioTransaccion::Relevo relevo = DiarioTransaccion::GetRelevo(trn);
    const unsigned short codigo =
        RemotoRunTrnFin(m_servidor, relevo.enganche.isEmpty() ? GetEnganche() : relevo.enganche, trn, relevo.cerradas);
    // Code 0 is done. After `errorSocket` the commit may have arrived, so the server is asked
    // through `AveriguaFinal`. Any other missing link stays unanswered, and every remaining code
    // is a refusal by the server.
    const Confirmacion fin = !codigo                            ? Confirmacion::Hecha
                             : codigo == ErrorZatp::errorSocket ? AveriguaFinal(trn)
                             : EsFaltaDeEnlace(codigo)          ? Confirmacion::SinRespuesta
                                                                : Confirmacion::Rechazada;
    if (fin != Confirmacion::Hecha) {
        if (codigo == ErrorZatp::errorSocket && fin == Confirmacion::SinRespuesta)
            AvisaAusencia(codigo); // which has been told
        else
            Informa(codigo, fnFinalizarTransaccion);
        const bool deshecha = codigo == ErrorZatp::errorTransaccionDesconocida;
        if (!DiarioTransaccion::Conoce(trn) && !EsFaltaDeEnlace(codigo)) { // a view tells it, or writes it again
            // A refused transaction is still open at the server unless the server does not know
            // it, in which case there is nothing to abort.
            if (!deshecha)                                                 // nobody else would let go of what it holds
                RemotoRunTrnAbort(m_servidor, GetEnganche(), trn);
            FichaOcupada::AnotaDesconocida(trn);
            SendMensajeError(GetFraseRechazo(codigo), ZCGestorMensajes::Aviso);
        }
        if (!DiarioTransaccion::Conoce(trn)) {
            // Without an answer the undo cannot be confirmed now, so the number is noted with this
            // session to be undone later. The signal goes out in either case, so its listeners
            // cannot take it as proof that the server has undone anything.
            if (fin == Confirmacion::SinRespuesta)
                GetGestorSucursalesRun()->AnotaPorDeshacer(*this, trn);
            emit GetRaiz()->transaccionDeshecha(trn);
        }
        // The journal gets a code only for a real refusal. A missing link or an unknown
        // transaction is passed as 0, and `fin` alone tells the outcome.
        DiarioTransaccion::AnotaFin(trn, fin, EsFaltaDeEnlace(codigo) || deshecha ? 0 : codigo);
        GetGestorSucursalesRun()->AnotaPorRefrescar(); // what it has written may have been undone
        return false;
    }
    DiarioTransaccion::AnotaFin(trn, fin, 0);
    if (GetGestorSucursalesRun()->CheckTrnConTablasMemoria(trn))
        emit refrescoCache();
    RefrescaSinEsperar();
    return true;
}

bool ZCMainSucursalRun::AbortarTransaccion(unsigned int trn)
{
    // What the client holds is let go before the server is asked, so it is free whatever the
    // answer. Taking the mark here also keeps it from outliving the transaction.
    FichaOcupada::Suelta(trn);
    DiarioTransaccion::Cierra(trn);
    DiarioTransaccion::TomaSinRespuesta(trn);
    const unsigned short codigo = RemotoRunTrnAbort(m_servidor, GetEnganche(), trn);
    // The server may still have the transaction open, so its undo is put off rather than dropped.
    if (EsFaltaDeEnlace(codigo))
        GetGestorSucursalesRun()->AnotaPorDeshacer(*this, trn);
    const bool hecho = Informa(codigo, fnAbortarTransaccion);
    emit GetRaiz()->transaccionDeshecha(trn);
    RefrescaTrasTransaccion(trn); // lists paint without asking, and would show what has been undone
    return hecho;
}

unsigned int ZCMainSucursalRun::GetNumeroDataOperacionesTransaccion(unsigned int trn)
{
    unsigned int operaciones = 0;
    const bool hecho = Informa(RemotoRunTrnNumeroOperaciones(m_servidor, GetEnganche(), trn, operaciones),
                               QCoreApplication::translate("ZCMainSucursalRun", "GetNumeroDataOperacionesTransaccion"));
    RefrescaTrasTransaccion(trn);
    // A result of 0 stands for no operations and also for a failed call; the caller cannot tell
    // them apart.
    return hecho ? operaciones : 0;
}

bool ZCMainSucursalRun::VuelveTransaccion(unsigned int trn, unsigned int operaciones)
{
    const unsigned short codigo = RemotoRunTrnVuelve(m_servidor, GetEnganche(), trn, operaciones);
    // A server without this command has changed nothing, so false comes back with no mark left,
    // and the transaction can still be committed.
    if (codigo == ErrorZatp::errorComando || codigo == ErrorZatp::errorComandoDesconocido) // a server of before
        return false;
    // A failed return leaves the contents uncertain. The journal gives up a transaction it knows;
    // for any other it keeps the mark that makes `FinalizarTransaccion` abort.
    if (codigo && DiarioTransaccion::Conoce(trn))
        DiarioTransaccion::Pierde(trn);
    else if (codigo)
        DiarioTransaccion::SinRespuesta(codigo, trn);
    RefrescaTrasTransaccion(trn); // as after an abort
    return !codigo;
}

bool ZCMainSucursalRun::IsEngancheActivo()
{
    const unsigned short codigo = RemotoRunIsEngancheActivo(m_servidor, GetEnganche());
    // `errorSocket` is tested before `Informa`, so a server that is away gives a silent false.
    // That lets a waiting process ask again and again without a message each time.
    return codigo != ErrorZatp::errorSocket && Informa(codigo, fnIsEngancheActivo) && !GetRaiz()->m_caducado;
}

bool ZCMainSucursalRun::RefrescaTrasTransaccion(unsigned int trn)
{
    // Asked first and kept, so that both questions are put on every call, whichever of them calls
    // for the refresh.
    const bool enMemoria = GetGestorSucursalesRun()->CheckTrnConTablasMemoria(trn);
    if (!GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos() && !enMemoria)
        return false;
    emit refrescoCache();
    return true;
}

void ZCMainSucursalRun::RefrescaSinEsperar(bool anota)
{
    // With `anota` false nothing is noted and only the root's signal goes out.
    if (anota)
        GetGestorSucursalesRun()->AnotaPorRefrescar(true);
    emit GetRaiz()->hayQuePreguntar();
}
