#include "server/ZCEncargos.h"

#include "core/values/ZCGestorMensajes.h"
#include "server/Rechazo.h"
#include "server/ZCServidor.h"

#include <QCoreApplication>

constexpr int empezadasRecordadas = 100;

using CierreEncargos = std::unique_lock<std::mutex>;

void ZCEncargos::AvisaDePerdidos()
{
    ZCBaseDatos::Escritura escritura(m_servidor.base);
    QMap<quint32, QStringList> perdidos;
    {
        ZCConsulta filas(escritura, QStringLiteral("SELECT usuario, proceso FROM encargos ORDER BY numero"));
        while (filas.Siguiente())
            perdidos[filas.Numero(0)].append(filas.Texto(1));
    }
    if (perdidos.isEmpty())
        return;
    for (auto it = perdidos.cbegin(); it != perdidos.cend(); ++it) {
        ZUser usuario;
        if (!m_servidor.usuarios.Busca(it.key(), usuario))
            continue;
        ZCZatpMail mensaje;
        mensaje.m_remitente.m_usuario = mensaje.m_destinatario.m_usuario = usuario.m_nombre;
        mensaje.m_tipo = ZCZatpMail::Atencion;
        mensaje.m_asunto = QCoreApplication::translate("ZCEncargos", "Procesos sin ejecutar");
        mensaje.m_texto =
            QCoreApplication::translate(
                "ZCEncargos",
                "El servidor se ha detenido antes de empezar los procesos siguientes. Vuelva a lanzarlos si "
                "todavía hacen falta:") +
            QLatin1Char('\n') + it.value().join(QLatin1Char('\n'));
        ZCCorreo::Deja(escritura, it.key(), mensaje);
    }
    ZCConsulta(escritura, QStringLiteral("DELETE FROM encargos"));
    escritura.Confirma();
}

/// It is noted in the database as long as it waits.
static void AnotaEspera(ZCBaseDatos& base, quint32 numero, quint32 usuario, const QString& proceso)
{
    ZCBaseDatos::Escritura escritura(base);
    ZCConsulta(escritura, QStringLiteral("INSERT INTO encargos (numero, usuario, proceso) VALUES (?, ?, ?)"), numero,
               usuario, proceso);
    escritura.Confirma();
}

static void BorraEspera(ZCBaseDatos& base, quint32 numero)
{
    ZCBaseDatos::Escritura escritura(base);
    ZCConsulta(escritura, QStringLiteral("DELETE FROM encargos WHERE numero=?"), numero);
    escritura.Confirma();
}

void ZCEncargos::Encarga(const QString& raiz, quint32 usuario, const ZTareaDinamica& tarea, const Trabajo& trabajo)
{
    const quint32 numero = ++m_ultimo;
    AnotaEspera(m_servidor.base, numero, usuario, tarea.m_nombre);
    CierreEncargos cierre(m_mutex);
    std::shared_ptr<Cola>& cola = m_colas[raiz];
    if (!cola)
        cola = std::make_shared<Cola>();
    if (!cola->enMarcha && !m_servidor.hilos.Lanza([this, suya = cola] { Atiende(suya); })) {
        cierre.unlock();
        BorraEspera(m_servidor.base, numero);
        throw Rechazo{ErrorZatp::errorOperacion};
    }
    cola->enMarcha = true;
    cola->enEspera.push_back({numero, tarea, trabajo}); // which waits until we let go
}

void ZCEncargos::Atiende(const std::shared_ptr<Cola>& cola)
{
    CierreEncargos cierre(m_mutex);
    while (!cola->enEspera.empty() && !m_servidor.marchas.EstanCerradas()) {
        const Encargo encargo = cola->enEspera.front();
        cola->enEspera.pop_front();
        cola->porCiento = 0;
        cola->empezadas.append(encargo.tarea);
        if (cola->empezadas.size() > empezadasRecordadas)
            cola->empezadas.removeFirst();
        cola->empezadas.last().m_inicio = QDateTime::currentDateTimeUtc();
        cierre.unlock();
        quint16 error = ErrorZatp::errorDiscoEscritura;
        try {
            BorraEspera(m_servidor.base, encargo.numero);
            error = encargo.trabajo(cola->porCiento);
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
    for (const Encargo& encargo : it->second->enEspera)
        estado.enEspera.append(encargo.tarea);
    estado.empezadas = it->second->empezadas;
    return estado;
}

void ZCEncargos::Olvida(const QString& raiz)
{
    const CierreEncargos cierre(m_mutex);
    m_colas.erase(raiz);
}
