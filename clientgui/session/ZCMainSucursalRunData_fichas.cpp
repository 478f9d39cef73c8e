/*
 * Reads, locks and writes single records, either in a client-side memory table or on the server,
 * depending on where the table resides. Server reads try the cache first and store what they
 * fetch. Server writes share one order: open the journal entry if there is a transaction method
 * behind it, send the request, let TerminaEscritura judge the code, and only then bring the cache
 * up to date and close the entry. Writes that may have changed other records also ask for a
 * refresh, because the cached copies of those may be out of date.
 */
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/FichaOcupada.h"
#include "clientgui/session/TomaCerrojo.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCRunTablaMemClient.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/process/ZCTransaccionException.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/records/ZCRegistro.h"
#include "core/values/MotivoDeRegla.h"

#include <QSet>

using Respuesta = ZCCacheRegistrosTabla::Respuesta;

namespace {

const ZCIdentificadorPrimario& IdTablaDe(const ZCRegistro* registro)
{
    return registro->GetTabla()->GetIdentificador();
}

bool EstaEnMemoria(const ZCRegistro* registro) { return GetResidenciaTabla(registro->GetTabla()) == rtMemoria; }

/// Calls `f` with the record's table in memory.
template<class F>
bool HazEnMemoria(const ZCMainSucursalRunData* sucursal, ZCRegistro* registro, const F& f)
{
    ZCRunTablaMemClient* tabla = sucursal->GetTablaEnMemoria(IdTablaDe(registro));
    // Without the table, f is not called and the record carries the error. Otherwise setting an
    // error is left to f.
    if (!tabla)
        registro->SetError(ErrorZatp::errorTablaDesconocida);
    return tabla && f(*tabla);
}

// Runs the write and, once it has succeeded, tells the manager that this transaction has touched
// memory tables. A failed write, or one with trn 0, is not noted.
template<class F>
bool EscribeEnMemoria(const ZCMainSucursalRunData* sucursal, unsigned int trn, ZCRegistro* registro, const F& f)
{
    if (!HazEnMemoria(sucursal, registro, f))
        return false;
    if (trn)
        GetGestorSucursalesRun()->AddTrnConTablasMemoria(trn);
    return true;
}

/// Whether a write to the table changes other records, too.
bool TieneEfectos(const ZCMapObjeto* tabla)
{
    return NumeroActualizaciones(tabla) || tabla->GetNumeroObjetos(moTrigger);
}

/// Plural records follow a changed code, and what extends the record.
bool CambiaCodigo(ZCRegistro* registro)
{
    // A negative index means that the design has no code, and then nothing can follow it. Callers
    // ask this before they send the modification, on the record as it was changed.
    const int k = registro->GetDiseno().GetIndiceCodigo();
    return k >= 0 &&
           (registro->GetTabla()->GetNumeroObjetos(moHistorico) || registro->GetDiseno().TieneExtensiones()) &&
           registro->CalcularModClaves(k);
}

/// The contents that the record has brought back lie under their keys now.
void GuardaContenidos(ZCCacheRegistrosTabla* cache, ZCRegistro* registro)
{
    // The fields are marked as unmodified even when there is no cache; the loop then does not run.
    registro->SetUnmodifiedAllCampoObjetos();
    for (auto i = registro->GetIteratorCamposObjeto(); cache && i.hasNext();) {
        i.next();
        QString clave;
        registro->GetCampo(registro->GetDiseno().PosicionCampo(i.key()), clave);
        // A field without a key has nothing under which its content could be found again.
        if (!clave.isEmpty())
            cache->AddCampoObjeto(clave, *i.value());
    }
}

} // namespace

/// That of a write or a lock on the server, which may have left other records changed, or undone.
unsigned short ZCMainSucursalRunData::CodigoEscritura(unsigned short codigo, unsigned int trn)
{
    // The journal hears of a lost connection first, with the code as it arrived.
    // errorConexionConServer then leaves through the default case, while the other two go on to
    // the clean-up below, since their request may have reached the server.
    if (codigo == ErrorZatp::errorSocket || codigo == ErrorZatp::errorCierreComando ||
        codigo == ErrorZatp::errorConexionConServer)
        DiarioTransaccion::SinRespuesta(codigo, trn);
    switch (codigo) {
    case ErrorZatp::errorTransaccionDesconocida:
    case ErrorZatp::errorTransaccionFinalizada: // a server that was started anew has kept nothing of it
        // Outside a transaction there is nothing to undo, so the code goes back as it came. With
        // trn 12 the same code becomes errorTransaccionDeshechaPorOrdenExpresa and the clean-up
        // follows.
        if (!trn)
            return codigo;
        codigo = ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa;
        MotivoDeRegla::Niega({}, {}, codigo); // no rule has ordered it
        break;
    case ErrorZatp::errorSocket:
    case ErrorZatp::errorCierreComando: // it may be done
    case ErrorZatp::errorTransaccionDeshechaPorFichaOcupada:
    case ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa: break;
    default: return codigo;
    }
    // Locks are let go only if the code means that the transaction is undone.
    if (ZCTransaccionException(codigo).EstaDeshecha())
        FichaOcupada::Suelta(trn);
    // Must be asked before Pierde, which changes what the journal holds about this transaction.
    // For a transaction that the journal does not know, the signal from the root is the notice
    // given here.
    if (!DiarioTransaccion::Conoce(trn))
        emit GetRaiz()->transaccionDeshecha(trn);
    DiarioTransaccion::Pierde(trn);
    // Cached records may show changes that are undone by now, or lack some that were done.
    GetGestorSucursalesRun()->AnotaPorRefrescar();
    return codigo;
}

bool ZCMainSucursalRunData::TerminaEscritura(unsigned short codigo, int funcion, unsigned int trn, ZCRegistro* registro)
{
    // Two functions only lock. They share the handling of codes, but must not be noted as writes.
    const bool escribe = funcion != fnLockLeerRegistro && funcion != fnBusLockLee;
    // These notes go by the code as the server gave it, so they come before CodigoEscritura, which
    // may replace it and let go of the locks of an undone transaction.
    if (codigo == ErrorZatp::OK) {
        FichaOcupada::AnotaCerrada(trn, *registro, escribe);
        if (escribe) {
            ZCRunTablaMemClient::AnotaEnServidor();
            AnotaEscrita(IdTablaDe(registro), registro->GetDir());
        }
    } else if (codigo == ErrorZatp::errorFichaOcupada || codigo == ErrorZatp::errorTransaccionDeshechaPorFichaOcupada)
        FichaOcupada::AnotaHallada(this, trn, *registro, escribe);
    // From here on the translated code counts: it decides about the cache, stays in the record and
    // goes to Informa.
    codigo = CodigoEscritura(codigo, trn);
    ZCCacheRegistrosTabla* cache = GetCacheRegistros(IdTablaDe(registro));
    // The server does not name a record to its writer; and one that somebody else has changed is no longer as it was.
    if (cache && (codigo == ErrorZatp::errorSocket || codigo == ErrorZatp::errorCierreComando ||
                  codigo == ErrorZatp::errorFichaColisionCampo))
        cache->RemoveRegistro(registro->GetDir());
    registro->SetError(codigo);
    return Informa(codigo, funcion, IdTablaDe(registro));
}

// Reading

bool ZCMainSucursalRunData::LeerRegistro(ZCRegistro* registro)
{
    if (EstaEnMemoria(registro))
        return HazEnMemoria(this, registro, [&](ZCRunTablaMemClient& tabla) {
            return tabla.Usa([&](const ZCTablaMemoria& t) { return t.LeerRegistro(*registro); });
        });
    // Kept apart because the record is handed to the cache below. The number is put back before
    // the request, and it also serves to note a record that does not exist.
    const zdir n = registro->GetDir();
    ZCCacheRegistrosTabla* cache = GetCacheRegistros(IdTablaDe(registro));
    if (cache) {
        // Only a record that the cache knows can be out of date. An unknown one is fetched from
        // the server anyway, so a refresh would gain nothing for it.
        if (HayQuePreguntar() && cache->Conoce(n))
            RefrescaSiHaceFalta();
        if (cache->GetRegistro(n, *registro))
            return true;
        // The server has already said that this number has no record, so the answer comes without
        // a request and without Informa.
        if (cache->EsRegistroLibre(n)) {
            registro->SetError(ErrorZatp::errorFichaInexistente);
            return false;
        }
        registro->SetDir(n);
    }
    Respuesta respuesta(cache);
    const unsigned short codigo = RemotoRunFichaLee(GetServidor(), GetEnganche(), *registro);
    if (codigo == ErrorZatp::OK) {
        respuesta.Leido(*registro);
        return true;
    }
    // Remembered so that the next read of this number can end at EsRegistroLibre.
    if (codigo == ErrorZatp::errorFichaInexistente)
        respuesta.NoExiste(n);
    registro->Init(true);
    registro->SetError(codigo);
    return Informa(codigo, fnLeerRegistro, IdTablaDe(registro));
}

bool ZCMainSucursalRunData::LeerRegistroFromCache(ZCRegistro* registro)
{
    if (EstaEnMemoria(registro))
        return LeerRegistro(registro);
    // Neither asks the server nor refreshes, and sets no error on a miss. False just means that
    // the record is not at hand.
    const ZCCacheRegistrosTabla* cache = GetCacheRegistros(IdTablaDe(registro));
    return cache && cache->GetRegistro(registro->GetDir(), *registro);
}

// Fills the cache for a whole list with a single request. The record is only the buffer through
// which the answers pass, so its contents afterwards are of no use to the caller.
bool ZCMainSucursalRunData::MultiLeerRegistros(ZCRegistro* registro, const ZCTabladir* lista)
{
    if (EstaEnMemoria(registro))
        return true;
    ZCCacheRegistrosTabla* cache = GetCacheRegistros(IdTablaDe(registro));
    // Comes before the list is sifted, so that Conoce answers for the cache as the refresh leaves
    // it.
    RefrescaSiHaceFalta();
    ZCTabladir faltan;
    for (const zdir n : lista->GetDirs())
        if (!cache || !cache->Conoce(n))
            faltan.Add(n);
    if (!faltan.count())
        return true;
    Respuesta respuesta(cache);
    // Tells which of the requested numbers really came. If 5 and 9 are asked for and only 5
    // arrives, 9 is noted below as not existing. After a failure nothing is noted, because an
    // incomplete answer proves no absence.
    QSet<zdir> leidos;
    const unsigned short codigo = RemotoRunFichaMultiLee(GetServidor(), GetEnganche(), faltan, *registro, [&] {
        respuesta.Leido(*registro);
        leidos.insert(registro->GetDir());
    });
    if (codigo)
        registro->SetError(codigo);
    // Who paints a list would ask for the others again and again.
    for (const zdir n : faltan.GetDirs())
        if (!codigo && !leidos.contains(n))
            respuesta.NoExiste(n);
    return Informa(codigo, fnMultiLeerRegistros, IdTablaDe(registro));
}

void ZCMainSucursalRunData::GuardaBloqueado(ZCRegistro& registro)
{
    // Stores the record directly rather than through a Respuesta, and does so while holding the
    // refresh mutex, so that it does not mix with a refresh that is under way.
    ZCCacheRegistrosTabla* cache = GetCacheRegistros(IdTablaDe(&registro));
    // Nobody else writes it now: every change of which the server is just telling is older than this.
    const auto cerrojo = TomaCerrojo(m_mutexRefresco, tr("los cambios de otros"));
    if (cache)
        cache->AddRegistro(registro);
}

bool ZCMainSucursalRunData::LockLeerRegistro(unsigned int trn, ZCRegistro* registro)
{
    if (EstaEnMemoria(registro)) // nobody else can have it
        return LeerRegistro(registro);
    // Opened before the request and completed by Hecho only after success. Every early return
    // leaves it without Hecho, which is how a failed operation differs from a done one.
    DiarioTransaccion::Apunte apunte(DiarioTransaccion::Bloqueo, this, trn, *registro);
    const unsigned short codigo = RemotoRunFichaBloqueaLee(GetServidor(), GetEnganche(), trn, *registro);
    // A record that could not be locked is reset, so that the caller does not go on working with
    // contents it does not hold.
    if (!TerminaEscritura(codigo, fnLockLeerRegistro, trn, registro)) {
        registro->Init(true);
        return false;
    }
    GuardaBloqueado(*registro);
    apunte.Hecho(*registro);
    return true;
}

// True if the server has found the record's key in at least one unique index. The indexes are
// appended to the list, which is not emptied first. Identifiers missing from the table's map are
// skipped but still count, so true may come with nothing added. False means none found or a
// failure; the record's error tells which.
bool ZCMainSucursalRunData::ExisteEnIndicesClaveUnica(ZCRegistro* registro, QList<ZCMapObjeto*>& indices)
{
    if (EstaEnMemoria(registro))
        return HazEnMemoria(this, registro, [&](ZCRunTablaMemClient& tabla) {
            return tabla.Usa([&](const ZCTablaMemoria& t) { return t.ExisteEnIndicesClaveUnica(*registro, indices); });
        });
    QList<ZCIdentificadorPrimario> hallados;
    const unsigned short codigo = RemotoRunExisteEnIndicesClaveUnica(GetServidor(), GetEnganche(), *registro, hallados);
    for (const ZCIdentificadorPrimario& id : qAsConst(hallados))
        if (ZCMapObjeto* indice = registro->GetTabla()->GetObjeto(moIndice, id))
            indices.append(indice);
    if (codigo)
        registro->SetError(codigo);
    return Informa(codigo, fnExisteEnIndicesClaveUnica, IdTablaDe(registro)) && !hallados.isEmpty();
}

// Writing

bool ZCMainSucursalRunData::AgregarRegistro(unsigned int trn, ZCRegistro* registro)
{
    registro->SetError(ErrorZatp::OK);
    if (EstaEnMemoria(registro))
        return EscribeEnMemoria(this, trn, registro,
                                [&](ZCRunTablaMemClient& tabla) { return tabla.AgregarRegistro(trn, registro); });
    DiarioTransaccion::Apunte apunte(DiarioTransaccion::Alta, this, trn, *registro);
    ZCCacheRegistrosTabla* cache = GetCacheRegistros(IdTablaDe(registro));
    Respuesta respuesta(cache);
    const unsigned short codigo = RemotoRunFichaAlta(GetServidor(), GetEnganche(), trn, *registro);
    if (!TerminaEscritura(codigo, fnAgregarRegistro, trn, registro))
        return false;
    if (TieneEfectos(registro->GetTabla()))
        GetGestorSucursalesRun()->AnotaPorRefrescar();
    // Done only after the server has accepted the record, and before Escrito, so that the cache
    // gets the record in its settled state.
    registro->IgualaBuffers();
    respuesta.Escrito(*registro);
    GuardaContenidos(cache, registro);
    apunte.Hecho(*registro);
    return true;
}

bool ZCMainSucursalRunData::ModificarRegistro(unsigned int trn, ZCRegistro* registro)
{
    registro->SetError(ErrorZatp::OK);
    // An unchanged record counts as a success without a request, a lock or a journal entry.
    if (!registro->HaCambiado())
        return true;
    if (EstaEnMemoria(registro))
        return EscribeEnMemoria(this, trn, registro,
                                [&](ZCRunTablaMemClient& tabla) { return tabla.ModificarRegistro(trn, registro); });
    DiarioTransaccion::Apunte apunte(DiarioTransaccion::Modificacion, this, trn, *registro);
    // Worked out before the request, while the record still stands as the caller changed it, but
    // used only if the write succeeds.
    const bool afectaAOtras = TieneEfectos(registro->GetTabla()) || CambiaCodigo(registro);
    ZCCacheRegistrosTabla* cache = GetCacheRegistros(IdTablaDe(registro));
    Respuesta respuesta(cache);
    const unsigned short codigo = RemotoRunFichaModificacion(GetServidor(), GetEnganche(), trn, *registro);
    if (!TerminaEscritura(codigo, fnModificarRegistro, trn, registro))
        return false;
    if (afectaAOtras)
        GetGestorSucursalesRun()->AnotaPorRefrescar();
    respuesta.Escrito(*registro);
    GuardaContenidos(cache, registro);
    apunte.Hecho(*registro);
    return true;
}

// Modifies a record outside any transaction: it passes 0 as the transaction, makes no journal
// entry, and refreshes by itself at the end instead of leaving a note for the manager.
bool ZCMainSucursalRunData::ModificarRegistroNoAsegurado(ZCRegistro* registro)
{
    registro->SetError(ErrorZatp::OK);
    if (!registro->HaCambiado())
        return true;
    if (EstaEnMemoria(registro)) {
        if (!HazEnMemoria(this, registro,
                          [&](ZCRunTablaMemClient& tabla) { return tabla.ModificarRegistro(0, registro); }))
            return false;
        // Many may follow, and views hear of all of them at once.
        QMetaObject::invokeMethod(this, &ZCMainSucursalRunData::AvisaEscritas, Qt::QueuedConnection);
        // This signal goes out at once for every write, unlike the queued call above, which waits
        // for the event loop.
        emit refrescoCache();
        return true;
    }
    const bool afectaAOtras = TieneEfectos(registro->GetTabla()) || CambiaCodigo(registro);
    ZCCacheRegistrosTabla* cache = GetCacheRegistros(IdTablaDe(registro));
    {
        // The block ends the life of respuesta before the refresh below is started.
        Respuesta respuesta(cache);
        const unsigned short codigo = RemotoRunFichaModificacionNoSegura(GetServidor(), GetEnganche(), *registro);
        if (!TerminaEscritura(codigo, fnModificarRegistroNoAsegurado, 0, registro))
            return false;
        respuesta.Escrito(*registro);
        GuardaContenidos(cache, registro);
    }
    RefrescaSinEsperar(afectaAOtras);
    return true;
}

// Does both kinds of deletion. actualizaMaestros goes to the server or the memory table, and also
// picks the kind of journal entry and the function code for messages. The record keeps its number,
// which the cache and the journal still need here.
bool ZCMainSucursalRunData::Borra(unsigned int trn, ZCRegistro* registro, bool actualizaMaestros)
{
    registro->SetError(ErrorZatp::OK);
    if (EstaEnMemoria(registro))
        return EscribeEnMemoria(this, trn, registro, [&](ZCRunTablaMemClient& tabla) {
            return tabla.BorrarRegistro(trn, registro, actualizaMaestros);
        });
    DiarioTransaccion::Apunte apunte(
        actualizaMaestros ? DiarioTransaccion::Baja : DiarioTransaccion::BajaSinDesactualizar, this, trn, *registro);
    const unsigned short codigo = RemotoRunFichaBaja(GetServidor(), GetEnganche(), trn, *registro, actualizaMaestros);
    if (!TerminaEscritura(codigo, actualizaMaestros ? fnBorrarRegistro : fnBorrarRegistroSinDesactualizar, trn,
                          registro))
        return false;
    if (TieneEfectos(registro->GetTabla()) || registro->GetDiseno().TieneExtensiones()) // they go with it
        GetGestorSucursalesRun()->AnotaPorRefrescar();
    if (ZCCacheRegistrosTabla* cache = GetCacheRegistros(IdTablaDe(registro)))
        cache->RemoveRegistro(registro->GetDir());
    apunte.Hecho(*registro);
    return true;
}

bool ZCMainSucursalRunData::BorrarRegistro(unsigned int trn, ZCRegistro* registro)
{
    if (!Borra(trn, registro, true))
        return false;
    // Cleared only after Borra has used the number. BorrarRegistroSinDesactualizar leaves it in
    // the record.
    registro->SetDir(0);
    return true;
}

bool ZCMainSucursalRunData::BorrarRegistroSinDesactualizar(unsigned int trn, ZCRegistro* registro)
{
    return Borra(trn, registro, false);
}
