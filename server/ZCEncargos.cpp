#include "server/ZCEncargos.h"

#include "core/values/ZCGestorMensajes.h"
#include "server/Rechazo.h"
#include "server/ZCServidor.h"

constexpr int empezadasRecordadas = 100;

using CierreEncargos = std::unique_lock<std::mutex>;

void ZCEncargos::Encarga(const QString& raiz, const ZTareaDinamica& tarea, const Trabajo& trabajo)
{
    const CierreEncargos cierre(m_mutex);
    std::shared_ptr<Cola>& cola = m_colas[raiz];
    if (!cola)
        cola = std::make_shared<Cola>();
    if (!cola->enMarcha && !m_servidor.hilos.Lanza([this, suya = cola] { Atiende(suya); }))
        throw Rechazo{ErrorZatp::errorOperacion};
    cola->enMarcha = true;
    cola->enEspera.emplace_back(tarea, trabajo); // which waits until we let go
}

void ZCEncargos::Atiende(const std::shared_ptr<Cola>& cola)
{
    CierreEncargos cierre(m_mutex);
    while (!cola->enEspera.empty() && !m_servidor.marchas.EstanCerradas()) {
        const auto [tarea, trabajo] = cola->enEspera.front();
        cola->enEspera.pop_front();
        cola->porCiento = 0;
        cola->empezadas.append(tarea);
        if (cola->empezadas.size() > empezadasRecordadas)
            cola->empezadas.removeFirst();
        cola->empezadas.last().m_inicio = QDateTime::currentDateTimeUtc();
        cierre.unlock();
        quint16 error = ErrorZatp::errorDiscoEscritura;
        try {
            error = trabajo(cola->porCiento);
        } catch (const ErrorBase& e) {
            SendMensajeError(e.texto, ZCGestorMensajes::Critico);
        } catch (const std::exception& e) { // the others in the queue have their turn
            SendMensajeError(QString::fromLocal8Bit(e.what()), ZCGestorMensajes::Critico);
        }
        cierre.lock();
        cola->empezadas.last().m_fin = QDateTime::currentDateTimeUtc();
        cola->empezadas.last().m_error = qint16(error);
    }
    cola->enMarcha = false;
}

ZCEncargos::Estado ZCEncargos::GetEstado(const QString& raiz) const
{
    const CierreEncargos cierre(m_mutex);
    Estado estado;
    const auto it = m_colas.find(raiz);
    if (it == m_colas.end())
        return estado;
    estado.porCiento = quint32(it->second->porCiento);
    for (const auto& encargo : it->second->enEspera)
        estado.enEspera.append(encargo.first);
    estado.empezadas = it->second->empezadas;
    return estado;
}

void ZCEncargos::Olvida(const QString& raiz)
{
    const CierreEncargos cierre(m_mutex);
    m_colas.erase(raiz);
}
