#include "server/ZCSesiones.h"

#include <QRandomGenerator>

using Reloj = std::chrono::steady_clock;

/// A client that runs a solution is heard of every few seconds. The other ones wait for people.
static Reloj::duration SilencioMaximo(const ZCSesion& sesion)
{
    return sesion.instancia ? std::chrono::minutes(5) : std::chrono::minutes(60);
}

static void SuenaAhora(ZCSesion* sesion)
{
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
    SuenaAhora(m_sesion.get());
    for (ZCSesion* s = m_sesion.get(); s; s = s->padre.get())
        --s->enUso;
}

Sesion ZCSesiones::Abre(ZCSesion::ETipo tipo, quint32 usuario, const QString& ip, const Sesion& padre)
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
    sesion->ultima = Reloj::now().time_since_epoch().count();
    const std::lock_guard<std::mutex> cierre(m_mutex);
    m_sesiones.insert(sesion->enganche, sesion);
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
        if (!m_sesiones.remove(sesion->enganche))
            return;
    }
    sesion->cerrada = true;
    if (alCerrar)
        alCerrar(sesion);
}

void ZCSesiones::CierraSilenciosas()
{
    const auto ahora = Reloj::now().time_since_epoch();
    for (const Sesion& sesion : GetTodas())
        if (!sesion->enUso && ahora - Reloj::duration(sesion->ultima) > SilencioMaximo(*sesion))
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
    return m_sesiones.values();
}
