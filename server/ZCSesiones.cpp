/*
 * Keeps the table of open sessions by random identifier and decides when each of them ends.
 * Sessions form trees through padre: signs of life and use climb from a session to its root, and
 * the counts for a whole login are kept at that root. What ends leaves the table and the counts
 * under m_mutex, and then Acaba marks it closed and calls alCerrar without the mutex. As that
 * mutex is not recursive, methods that take it themselves must be called before or after a locked
 * block, not within one.
 */
#include "server/ZCSesiones.h"

#include "server/Rechazo.h"

#include <QRandomGenerator>
#include <QSet>

#include <algorithm>
#include <poll.h>

using Reloj = std::chrono::steady_clock;

/// A client that runs a solution is heard of every few seconds. The other ones wait for people.
static Reloj::duration SilencioMaximo(const ZCSesion& sesion)
{
    return sesion.instancia ? std::chrono::minutes(5) : std::chrono::minutes(60);
}

Reloj::duration ZCSesion::GetSilencio() const
{
    // ultima holds bare ticks of the steady clock, so it is made a duration again before it is
    // subtracted.
    return enUso ? Reloj::duration::zero() : Reloj::now().time_since_epoch() - Reloj::duration(ultima);
}

bool ZCSesion::EstaAbandonada() const
{
    const ZCSesion* raiz = Raiz();
    switch (raiz->tipo) {
    case Run: return raiz->GetSilencio() > std::chrono::minutes(1);
    case Desarrollo: return raiz->GetSilencio() > std::chrono::minutes(2);
    default: return false;
    }
}

static void SuenaAhora(ZCSesion* sesion)
{
    // Climbs to the root, so that work in an inner session keeps the whole login awake. With null,
    // as Busca passes for an unknown identifier, it does nothing.
    for (; sesion; sesion = sesion->padre.get())
        sesion->ultima = Reloj::now().time_since_epoch().count();
}

SesionEnUso::SesionEnUso(const Sesion& sesion) : m_sesion(sesion)
{
    for (ZCSesion* s = sesion.get(); s; s = s->padre.get())
        ++s->enUso;
}

SesionEnUso::~SesionEnUso()
{
    // The time is set before the count falls. The other way round, another thread could see the
    // session idle with the time from before a long request, and close it.
    SuenaAhora(m_sesion.get());
    for (ZCSesion* s = m_sesion.get(); s; s = s->padre.get())
        --s->enUso;
}

BusquedaEnMano::BusquedaEnMano(const Sesion& sesion, qintptr cliente) : m_sesion(sesion)
{
    constexpr int maximo = 16, msEspera = 20;
    std::atomic<int>& buscando = sesion->Raiz()->buscando;
    for (;;) {
        int cuantas = buscando;
        if (cuantas < maximo && buscando.compare_exchange_weak(cuantas, cuantas + 1))
            return;
        // The poll is both the pause of 20 ms between attempts and the look at whether the client
        // has hung up. A failed exchange with places left goes round again at once. When this
        // throws, no place has been taken, and the destructor that would give one back does not
        // run.
        pollfd enlace{int(cliente), POLLRDHUP, 0};
        if (cuantas >= maximo && (sesion->cerrada || ::poll(&enlace, 1, msEspera) > 0))
            throw Rechazo{ErrorZatp::errorTestigoEnganche};
    }
}

void ZCSesiones::Cuenta(const ZCSesion& sesion, int mas)
{
    // The caller holds m_mutex, which guards m_porCuenta.
    m_porCuenta[sesion.usuario] += mas;
    sesion.Raiz()->abiertas += mas;
}

Sesion ZCSesiones::GetSobrante(quint32 usuario)
{
    constexpr int maximo = 10000, deUnaVez = 200;
    const std::lock_guard<std::mutex> cierre(m_mutex);
    if (m_porCuenta.value(usuario) < maximo)
        return {};
    auto& callados = m_callados[usuario];
    const auto siguiente = [&callados] {
        while (!callados.isEmpty()) {
            const auto callado = callados.takeLast();
            const Sesion raiz = callado.second.lock();
            // A remembered login counts only if something in it is still open, it is idle, and it
            // has not been heard of since the list was made. Others are dropped until the next
            // search.
            if (raiz && raiz->abiertas && !raiz->enUso && raiz->ultima == callado.first)
                return raiz;
        }
        return Sesion();
    };
    if (const Sesion raiz = siguiente())
        return raiz;
    QSet<const ZCSesion*> vistas;
    // A root may have left the table while sessions within it go on, so it is reached from these,
    // and vistas keeps it from being listed twice.
    for (Sesion sesion : qAsConst(m_sesiones)) {
        while (sesion->padre)
            sesion = sesion->padre;
        if (sesion->usuario != usuario || sesion->enUso || vistas.contains(sesion.get()))
            continue;
        vistas.insert(sesion.get());
        callados.append({sesion->ultima, sesion});
    }
    std::sort(callados.begin(), callados.end(), [](const auto& a, const auto& b) { return a.first > b.first; });
    // The longest silent stand last: of 500 logins the first 300 go, and takeLast hands out the
    // remaining 200 from the quietest on. Thus one pass over all sessions serves many openings.
    callados = callados.mid(qMax(0, callados.size() - deUnaVez));
    return siguiente();
}

Sesion ZCSesiones::Abre(ZCSesion::ETipo tipo, quint32 usuario, const QString& ip, const Sesion& padre, bool deProceso)
{
    quint32 azar[4];
    QRandomGenerator::system()->fillRange(azar);
    const auto sesion = std::make_shared<ZCSesion>();
    sesion->enganche =
        QString::fromLatin1(QByteArray::fromRawData(reinterpret_cast<const char*>(azar), sizeof azar).toHex());
    sesion->tipo = tipo;
    sesion->usuario = usuario;
    sesion->ip = ip;
    sesion->padre = padre;
    sesion->deProceso = deProceso;
    sesion->ultima = Reloj::now().time_since_epoch().count();
    // May be null even at the limit, when all logins of the account are in use; then the new
    // session is opened all the same.
    const Sesion sobra = GetSobrante(usuario);
    if (sobra && sobra->abiertas == 1 && !sobra->cerrada)
        Cierra(sobra); // nothing has been opened within it, and nobody has to look for that
    else if (sobra)
        Expulsa([&sobra](const ZCSesion& suya) { return suya.Raiz() == sobra.get(); });
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // Looked at under the same lock in which Expulsa sets the mark and clears the table, so no
    // session can slip in below an expelled one.
    for (const ZCSesion* s = padre.get(); s; s = s->padre.get())
        if (s->expulsada)
            throw Rechazo{ErrorZatp::errorTestigoEnganche};
    sesion->derecho = padre ? padre->derecho.load() : 0;
    m_sesiones.insert(sesion->enganche, sesion);
    Cuenta(*sesion, 1);
    return sesion;
}

Sesion ZCSesiones::Busca(const QString& enganche)
{
    Sesion sesion;
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        sesion = m_sesiones.value(enganche);
    }
    SuenaAhora(sesion.get());
    return sesion;
}

void ZCSesiones::Cierra(const Sesion& sesion)
{
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        // Whoever removes it from the table does the rest; a second call finds nothing, so it is
        // neither counted off nor announced twice.
        if (!m_sesiones.remove(sesion->enganche))
            return;
        Cuenta(*sesion, -1);
    }
    Acaba(sesion);
}

/// Opened within it by a client, not by a process.
static bool EsDeSuCliente(const ZCSesion& suya, const ZCSesion& sesion)
{
    // Stops at the first session of a process: with login A, process session P within A and Q
    // within P, neither P nor Q belongs to the client of A.
    for (const ZCSesion* s = &suya; s && !s->deProceso; s = s->padre.get())
        if (s->padre.get() == &sesion)
            return true;
    return false;
}

void ZCSesiones::Despide(const Sesion& sesion)
{
    Cierra(sesion);
    for (const Sesion& suya : GetTodas())
        if (EsDeSuCliente(*suya, *sesion))
            Cierra(suya);
}

void ZCSesiones::Acaba(const Sesion& sesion)
{
    sesion->cerrada = true;
    if (alCerrar)
        alCerrar(sesion);
}

void ZCSesiones::Expulsa(const std::function<bool(const ZCSesion&)>& quienes)
{
    QVector<Sesion> fuera;
    {
        // Whoever opens a session meanwhile comes before this, or finds the one that it would belong to closed.
        const std::lock_guard<std::mutex> cierre(m_mutex);
        for (auto it = m_sesiones.begin(); it != m_sesiones.end();) {
            if (!quienes(**it)) {
                ++it;
                continue;
            }
            (*it)->expulsada = (*it)->cerrada = true;
            fuera.append(*it);
            Cuenta(**it, -1);
            it = m_sesiones.erase(it);
        }
    }
    for (const Sesion& sesion : qAsConst(fuera))
        Acaba(sesion);
}

bool ZCSesiones::CierraSiAbandonada(const Sesion& sesion)
{
    // The silence is judged under the mutex, while the sessions are being taken out. The root
    // pointer stays valid because sesion holds its parents.
    Expulsa([raiz = sesion->Raiz()](const ZCSesion& suya) { return suya.Raiz() == raiz && raiz->EstaAbandonada(); });
    return sesion->cerrada;
}

void ZCSesiones::CierraSilenciosas()
{
    for (const Sesion& sesion : GetTodas())
        if (sesion->GetSilencio() > SilencioMaximo(*sesion))
            Cierra(sesion);
}

void ZCSesiones::CierraTodas()
{
    for (const Sesion& sesion : GetTodas())
        Cierra(sesion);
}

QList<Sesion> ZCSesiones::GetTodas() const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // A copy that shares ownership, so that callers can go through it and close sessions without
    // holding the mutex.
    return m_sesiones.values();
}
