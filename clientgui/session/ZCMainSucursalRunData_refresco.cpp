/*
 * Keeps the record caches of a data session in step with the server, holds their memory within
 * limits and finds the sessions that have history tables. Refresca and RefrescaSiHaceFalta take
 * m_mutexRefresco and go through PideCambios, which asks the server, drops the changed records
 * from the caches and only then tells the views. What AnotaEscrita gathers has a mutex of its own
 * and is told by AvisaEscritas. A change not yet reported waits in m_haCambiado until a Refresca
 * that gets the lock returns it.
 */
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/TomaCerrojo.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "core/kinds/Historico.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/ZCMultiTabladir.h"
#include "core/values/ErroresZatp.h"
#include "core/values/MemInfo.h"

namespace {

constexpr qint64 MB = 1 << 20;
// In bytes, 524288000 for one cache and 629145600 for the sum, so two caches within their own
// limit can still exceed the common one.
constexpr qint64 maximoCache = 500 * MB, maximoCaches = 600 * MB;
constexpr int pocosRegistros = 400; ///< so many are not worth taking any away

qint64 MemoriaDe(const ZCCacheRegistrosTabla* cache)
{
    return cache->GetSizeMemoriaAreaRegistros() + cache->GetSizeMemoriaAreaObjetos();
}

/// What part of the machine's memory one cache may have, when so much of it is in use.
int DivisorMemoria(int porCiento)
{
    return porCiento < 80 ? 32 : porCiento < 90 ? 64 : porCiento < 92 ? 128 : porCiento < 95 ? 256 : 512;
}

} // namespace

ZCCacheRegistrosTabla* ZCMainSucursalRunData::GetCacheRegistros(const ZCIdentificadorRef& tabla)
{
    ZCIdentificadorPrimario id;
    const ZCMainSucursalRunData* sucursal = GetSucursalDatos(tabla, id);
    return sucursal ? sucursal->GetCacheRegistros(id) : nullptr;
}

// Refresh

bool ZCMainSucursalRunData::RunControlRefresco(ZCMultiTabladir& cambios)
{
    const unsigned short codigo = RemotoRunControlRefrescoDatos(GetServidor(), GetEnganche(), EsRaiz(), cambios);
    // What was on its way then, the server will not name again.
    if ((codigo == ErrorZatp::errorSocket || codigo == ErrorZatp::errorCierreComando) && TieneAlgoEnCache()) {
        VaciaCaches();
        m_haCambiado = true;
    }
    // Without a link the user knows already.
    if (codigo && !EsFaltaDeEnlace(codigo)) {
        const LecturasRechazadas::Refresco porSuCuenta;
        LecturasRechazadas::Anota(tr("los cambios de otros"), codigo);
    }
    if (!codigo)
        DiarioTransaccion::AnotaRespuesta();
    // Views have read nothing meanwhile, nor heard in which tables others have written.
    if (m_haFaltado.exchange(codigo) && !codigo) {
        // The exchange yields the code of the question before, so this runs once, at the first
        // answer after a failure, and not at each success.
        m_haCambiado = true;
        AvisaDeTodas();
    }
    return Informa(codigo, fnRunControlRefrescoDat);
}

bool ZCMainSucursalRunData::RefrescaCacheRegistros(ZCMultiTabladir& cambios)
{
    bool alguno = false;
    for (auto i = cambios.GetIterator(); i.hasNext();) {
        i.next();
        ZCCacheRegistrosTabla* cache = GetCacheRegistros(i.key());
        // A table without a session or a cache here is skipped. RemoveRegistro stands before the
        // ||: the other way round, the first hit would keep the rest from being removed.
        for (int j = 0; cache && j < i.value()->GetDirs().size(); ++j)
            alguno = cache->RemoveRegistro(i.value()->GetDirs().at(j)) || alguno;
    }
    return alguno;
}

bool ZCMainSucursalRunData::PideCambios()
{
    const unsigned int anotadas = m_anotadas; // what is noted from here on needs another question
    ZCMultiTabladir cambios;
    // The old value is put back later, rather than false, so that a question nested in another
    // does not clear the flag of the outer one.
    const bool dentro = std::exchange(m_preguntando, true);
    const bool hecho = RunControlRefresco(cambios);
    m_preguntando = dentro;
    if (!hecho) {
        AnotaPorRefrescar();
        return false;
    }
    // The caches go first: a view that reads again on the notice below would otherwise find the
    // old record.
    const bool alguno = RefrescaCacheRegistros(cambios);
    m_preguntadas = anotadas;
    if (!cambios.IsEmpty())
        GetGestorProcesadores()->NotificacionRefresco(m_instancia.m_numero, cambios);
    return alguno;
}

bool ZCMainSucursalRunData::Refresca()
{
    const auto cerrojo = TomaCerrojo(m_mutexRefresco, tr("los cambios de otros"));
    if (!cerrojo) {
        AnotaPorRefrescar();
        return false;
    }
    const bool alguno = PideCambios();
    AvisaEscritas();
    // The exchange stands first so that the flag is cleared even when alguno is true; otherwise
    // the next call would report the same change again.
    return m_haCambiado.exchange(false) || alguno;
}

void ZCMainSucursalRunData::AnotaEscrita(const ZCIdentificadorPrimario& tabla, zdir n)
{
    const std::lock_guard<std::mutex> guarda(m_mutexEscritas);
    ZCTabladir& suyas = *m_escritas.GetTabladir(tabla);
    // Only a repeat of the last number is dropped: 7, 7, 9, 7 is kept as 7, 9, 7.
    if (suyas.at(suyas.count() - 1) != n)
        suyas.Add(n);
}

void ZCMainSucursalRunData::AvisaEscritas()
{
    ZCMultiTabladir escritas;
    {
        // Copied and emptied under the lock but told outside it: a listener that writes could come
        // back to AnotaEscrita, and one thread cannot take a std::mutex twice.
        const std::lock_guard<std::mutex> guarda(m_mutexEscritas);
        escritas = m_escritas;
        m_escritas.RemoveAll();
    }
    if (!escritas.IsEmpty())
        GetGestorProcesadores()->NotificacionRefresco(m_instancia.m_numero, escritas);
}

void ZCMainSucursalRunData::AvisaDeTodas() const
{
    QStringList tablas;
    for (auto i = GetIteratorCachesRegistros(); i.hasNext();)
        tablas << i.next().key().GetTexto();
    emit GetGestorProcesadores()->fichasCambiadas(tablas);
}

// False means that the lock was not obtained or that the last question to the server failed; true
// does not say that anything has changed.
bool ZCMainSucursalRunData::RefrescaSiHaceFalta()
{
    if (!HayQuePreguntar())
        return true;
    const auto cerrojo = TomaCerrojo(m_mutexRefresco, tr("los cambios de otros"));
    // HayQuePreguntar is checked again under the lock, since another thread may have asked while
    // this one waited. A change found here is left in m_haCambiado for Refresca to report.
    if (cerrojo && !m_preguntando && HayQuePreguntar() && PideCambios())
        m_haCambiado = true;
    return cerrojo && !m_haFaltado;
}

bool ZCMainSucursalRunData::TieneAlgoEnCache() const
{
    return m_haCambiado || std::any_of(m_caches.cbegin(), m_caches.cend(),
                                       [](const ZCCacheRegistrosTabla* cache) { return cache->PuedeEnvejecer(); });
}

void ZCMainSucursalRunData::VaciaCaches()
{
    for (ZCCacheRegistrosTabla* cache : qAsConst(m_caches))
        cache->RemoveAll();
}

// Memory

void ZCMainSucursalRunData::LiberarCache(int porCiento)
{
    if (GetPorcentajeMemoriaOcupada() < porCiento)
        return;
    // The share follows the threshold passed in, not the measured occupation: 85 gives a divisor
    // of 64, so 16384 MB of memory leave 256 MB to one cache.
    const qint64 maximo = GetSizeMemoriaTotal() / DivisorMemoria(porCiento);
    for (ZCCacheRegistrosTabla* cache : qAsConst(m_caches)) {
        if (MemoriaDe(cache) <= maximo)
            continue;
        // The 1 added keeps the argument above zero for a small cache: 100 records give 1, 900
        // give 6.
        cache->RemoveAlgunosRegistros(int(cache->GetNumeroRegistros()) / 180 + 1);
        cache->RemoveAlgunCampoObjeto();
    }
}

void ZCMainSucursalRunData::LiberarCache()
{
    qint64 total = 0;
    for (ZCCacheRegistrosTabla* cache : qAsConst(m_caches)) {
        if (MemoriaDe(cache) > maximoCache) {
            cache->RemoveAlgunosRegistros(int(cache->GetNumeroRegistros()) / 200 + 1);
            cache->RemoveAlgunCampoObjeto();
        }
        // Measured after the trim, so the sum counts what is left.
        total += MemoriaDe(cache);
    }
    if (total <= maximoCaches)
        return;
    for (ZCCacheRegistrosTabla* cache : qAsConst(m_caches)) {
        const int registros = int(cache->GetNumeroRegistros());
        // Here nothing is added to the quotient: the limit of 400 already makes it at least 2.
        if (registros > pocosRegistros)
            cache->RemoveAlgunosRegistros(registros / 200);
        cache->RemoveAlgunCampoObjeto();
    }
}

// Plural records

ZCMainSucursalRunData* ZCMainSucursalRunData::GetSucursalHistorica(const QString& idCaja)
{
    if (ZCMainSucursalRunData* sucursal = m_historicas.value(idCaja))
        return sucursal;
    ZCMainSucursalRun* sucursal = GetRaiz()->GetSucursalHija(idCaja);
    // The static_cast holds only because EsDatos is tested first; a child of another kind gives
    // null.
    return sucursal && sucursal->EsDatos() ? static_cast<ZCMainSucursalRunData*>(sucursal) : nullptr;
}

// Both output identifiers are written before the session is sought, so a null result may come with
// them filled. Without a history object they stay as they were.
ZCMainSucursalRunData* ZCMainSucursalRunData::GetInfoHistorico(const ZCIdentificadorPrimario& tabla,
                                                               const ZCIdentificadorPrimario& plural,
                                                               ZCIdentificadorPrimario& tablaHistorico,
                                                               ZCIdentificadorPrimario& indiceHistorico)
{
    const ZCMapObjeto* objeto = GetCaja()->GetObjeto(moTabla, tabla);
    const ZCMapObjeto* historico = objeto ? objeto->GetObjeto(moHistorico, plural) : nullptr;
    if (!historico)
        return nullptr;
    indiceHistorico = GetIndiceHistorico(historico);
    QString idCaja;
    GetIDTablaHistorico(historico).Partir(idCaja, tablaHistorico);
    return idCaja == m_instancia.m_idCaja ? this : GetSucursalHistorica(idCaja);
}

void ZCMainSucursalRunData::RegistralaComoHistoricoEnMaestros(ZCMainSucursalRunData* sucursal)
{
    for (ZCMainSucursalRun* hija : qAsConst(m_hijas)) {
        // Instances may inherit each other: whoever has it already has told those below.
        if (!hija->EsDatos() || hija == sucursal)
            continue;
        auto* datos = static_cast<ZCMainSucursalRunData*>(hija);
        ZCMainSucursalRunData*& suya = datos->m_historicas[sucursal->GetInstancia()->m_idCaja];
        if (suya == sucursal)
            continue;
        // Entered before going down: where sessions inherit each other, the test above then ends
        // the recursion.
        suya = sucursal;
        datos->RegistralaComoHistoricoEnMaestros(sucursal);
    }
}
