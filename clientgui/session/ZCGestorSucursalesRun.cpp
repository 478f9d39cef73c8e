/*
 * Keeps the sessions with running instances in two maps, data and application, and works on them
 * as a group: refreshing, freeing caches, closing sockets and logging off. Deleting a session
 * leads back here, since its destructor may call Despide, and one flag carries a server's silence
 * from one goodbye to the next. Transactions that wrote to tables in memory and those still to be
 * undone sit in lists under a mutex; the maps have no lock and must not change while another
 * thread walks them.
 */
#include "clientgui/session/ZCGestorSucursalesRun.h"

#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/values/Espera.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QUrl>

#include <algorithm>

namespace {

/// Deletes the sessions of a map that belong to a server, or all of them without one.
template<class Sucursal>
void BorraSucursales(QMap<unsigned int, Sucursal*>& mapa, const QString* servidor, ZCMainSucursalRun*& raiz)
{
    // The walk goes over a copy, because entries leave the map itself on the way.
    const QMap<unsigned int, Sucursal*> copia = mapa;
    for (auto i = copia.begin(); i != copia.end(); ++i) {
        if (servidor && i.value()->GetServidor() != *servidor)
            continue;
        // Cleared before the delete, so that nothing finds a dangling root while the destructor
        // runs.
        if (i.value() == raiz)
            raiz = nullptr;
        // Out of the map first: the destructor calls back into the manager, which must not meet a
        // session half destroyed.
        mapa.remove(i.key());
        delete i.value();
    }
}

} // namespace

ZCGestorSucursalesRun* GetGestorSucursalesRun()
{
    static ZCGestorSucursalesRun gestor;
    return &gestor;
}

void ZCGestorSucursalesRun::AddSucursalRunApp(ZCMainSucursalRunApp* sucursal)
{
    m_aplicaciones.insert(sucursal->GetInstancia()->m_numero, sucursal);
}

void ZCGestorSucursalesRun::AddSucursalRunData(ZCMainSucursalRunData* sucursal)
{
    m_datos.insert(sucursal->GetInstancia()->m_numero, sucursal);
}

void ZCGestorSucursalesRun::DeleteAllSucursalesRun()
{
    Borra(nullptr);
    m_raiz = nullptr;
}

void ZCGestorSucursalesRun::DeleteServerSucursalesRun(const QString& servidor) { Borra(&servidor); }

void ZCGestorSucursalesRun::Borra(const QString* servidor)
{
    constexpr int ms = 1000;
    // One limit spans both maps, so the goodbyes share the second instead of having one each.
    const PlazoDeEspera plazo(ms);
    // An earlier silence must not keep these sessions from saying goodbye; the reset at the end
    // does the same for one deleted later on its own.
    m_sinRespuesta = false;
    OlvidaAnotadas();
    BorraSucursales(m_datos, servidor, m_raiz);
    BorraSucursales(m_aplicaciones, servidor, m_raiz);
    m_sinRespuesta = false;
}

void ZCGestorSucursalesRun::Despide(const QString& servidor, const QString& enganche)
{
    // Of three sessions, when the first gets no answer, the other two are only forgotten on this
    // side and cost no further wait.
    if (!m_sinRespuesta) {
        LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoRun, ComRun::Desconectar, servidor, enganche);
        llamada.m_avisaSinEnlace = false;
        const int resultado = llamada.Haz();
        // A negative result means that no answer came; the server's own codes are not negative and
        // leave the flag down.
        m_sinRespuesta = resultado < 0;
        if (resultado == ErrorZatp::errorEngancheConTareasEnCurso)
            GetGestorMensajes()->Send(GetFraseErrorZatp(resultado), ZCGestorMensajes::Aviso);
    }
    // Done in either case, so that the identifier is forgotten here even when the server was not
    // told.
    GetGestorEnganchesClient()->OlvidaSesion(servidor, enganche, false);
}

bool ZCGestorSucursalesRun::RunControlRefrescoSucursalRaiz()
{
    if (!m_raiz)
        return false;
    // The kind decides the cast. Only data sessions can report changed records, so an application
    // always answers false.
    if (m_raiz->EsDatos())
        return static_cast<ZCMainSucursalRunData*>(m_raiz)->Refresca();
    static_cast<ZCMainSucursalRunApp*>(m_raiz)->RunControlRefresco();
    return false;
}

bool ZCGestorSucursalesRun::RunControlRefrescoSucursalesDatos(bool todas)
{
    bool cambios = false;
    for (auto i = GetIteratorSucursalesDatos(); i.hasNext();) {
        ZCMainSucursalRunData* datos = i.next().value();
        if (datos != m_raiz && (todas || datos->TieneAlgoEnCache()))
            cambios = datos->Refresca() || cambios;
        else
            datos->AvisaEscritas(); // of tables in memory, of which no server knows
    }
    return cambios;
}

void ZCGestorSucursalesRun::RunControlRefrescoSucursalesApp()
{
    for (auto i = GetIteratorSucursalesApp(); i.hasNext();) {
        ZCMainSucursalRunApp* aplicacion = i.next().value();
        if (aplicacion != m_raiz)
            aplicacion->RunControlRefresco();
    }
}

void ZCGestorSucursalesRun::AnotaPorRefrescar(bool dondeHayAlgo)
{
    for (auto i = GetIteratorSucursalesDatos(); i.hasNext();)
        if (ZCMainSucursalRunData* datos = i.next().value(); !dondeHayAlgo || datos->TieneAlgoEnCache())
            datos->AnotaPorRefrescar();
}

void ZCGestorSucursalesRun::LiberarCache(int porCiento)
{
    for (auto i = GetIteratorSucursalesDatos(); i.hasNext();)
        i.next().value()->LiberarCache(porCiento);
}

void ZCGestorSucursalesRun::LiberarCache()
{
    for (auto i = GetIteratorSucursalesDatos(); i.hasNext();)
        i.next().value()->LiberarCache();
}

void ZCGestorSucursalesRun::HazSitioDePaso(const ZCCacheRegistrosTabla& para, int cuantos)
{
    for (auto i = GetIteratorSucursalesDatos(); i.hasNext();)
        for (auto j = i.next().value()->GetIteratorCachesRegistros(); j.hasNext();) {
            // Asked again before each cache, so that no more is forgotten than the new records
            // need.
            if (para.CabenDePaso(cuantos))
                return;
            // next() steps on, and value() then gives the same entry. The cache that asks for room
            // keeps its own records.
            if (j.next().value() != &para)
                j.value()->OlvidaDePaso();
        }
}

void ZCGestorSucursalesRun::CierraSocketsAllSucursales()
{
    const auto cierra = [](const ZCMainSucursalRun* s) {
        ZCZatpClientSocket().CierraIfConnectado(QUrl(s->GetServidor()), s->GetEnganche());
    };
    for (auto i = GetIteratorSucursalesDatos(); i.hasNext();)
        cierra(i.next().value());
    for (auto i = GetIteratorSucursalesApp(); i.hasNext();)
        cierra(i.next().value());
}

void ZCGestorSucursalesRun::AddTrnConTablasMemoria(unsigned int trn)
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    // Kept without duplicates, so that the single removal in CheckTrnConTablasMemoria forgets the
    // transaction altogether.
    if (!m_trnConTablasMemoria.contains(trn))
        m_trnConTablasMemoria.append(trn);
}

bool ZCGestorSucursalesRun::CheckTrnConTablasMemoria(unsigned int trn)
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    // True only the first time it is asked for a noted transaction, as asking takes it off the
    // list.
    return m_trnConTablasMemoria.removeOne(trn);
}

void ZCGestorSucursalesRun::AnotaPorDeshacer(const ZCMainSucursalRun& sucursal, unsigned int trn)
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    m_porDeshacer.append({sucursal.GetServidor(), sucursal.GetEnganche(), trn});
}

bool ZCGestorSucursalesRun::DeshaceAnotadas()
{
    std::unique_lock<std::mutex> guarda(m_mutex);
    const QList<PorDeshacer> todas = m_porDeshacer; // two threads may ask: each waits until they are undone
    // The remote calls run without the lock, so that other threads can note transactions
    // meanwhile.
    guarda.unlock();
    bool alguna = false;
    for (const PorDeshacer& una : todas) {
        const unsigned short codigo = RemotoRunTrnAbort(una.servidor, una.enganche, una.trn);
        // Without a link the entry stays for the next attempt. An ended session is the exception:
        // there is nothing left to undo, and the entry goes.
        if (EsFaltaDeEnlace(codigo) && codigo != ErrorZatp::errorTestigoEnganche) // it ends with its session
            continue;
        alguna = true;
        guarda.lock();
        // Found by its number and not by position, since another thread may have added or removed
        // entries since the copy was made; if it is gone already, nothing happens.
        m_porDeshacer.erase(std::remove_if(m_porDeshacer.begin(), m_porDeshacer.end(),
                                           [&una](const PorDeshacer& otra) { return otra.trn == una.trn; }),
                            m_porDeshacer.end());
        guarda.unlock();
    }
    return alguna;
}

void ZCGestorSucursalesRun::OlvidaAnotadas()
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    m_porDeshacer.clear();
}
