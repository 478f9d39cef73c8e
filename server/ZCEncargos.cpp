/*
 * Runs the work that logins leave behind, with one queue for each login's root session and at most
 * one thread serving a queue. Encarga writes a row in the database, adds the work to the queue and
 * starts Atiende if no thread is serving it; Ejecuta marks the row as begun, does the work and
 * deletes the row. Rows that outlive the server are what AvisaDePerdidos turns into letters at the
 * next start. m_mutex guards the queues and is released while the work itself runs.
 */
#include "server/ZCEncargos.h"

#include "core/values/ZCGestorMensajes.h"
#include "server/Rechazo.h"
#include "server/ZCServidor.h"

#include <QCoreApplication>

#include <algorithm>
#include <iterator>

// When one more starts, the oldest is dropped from the list that GetEstado shows.
constexpr int empezadasRecordadas = 100;

using CierreEncargos = std::unique_lock<std::mutex>;

// Writes on the caller's connection and leaves the confirming to him, so that the letters stand or
// fall with his other changes.
void ZCEncargos::Avisa(ZCConexion& conexion, quint32 usuario, const QString& asunto, const QString& texto) const
{
    ZCZatpMail mensaje;
    mensaje.m_tipo = ZCZatpMail::Atencion;
    mensaje.m_asunto = asunto;
    mensaje.m_texto = texto;
    const auto deja = [&](const ZUser& quien) {
        // Each recipient also appears as the sender, so the names are set anew for every letter.
        mensaje.m_remitente.m_usuario = mensaje.m_destinatario.m_usuario = quien.m_nombre;
        ZCCorreo::Deja(conexion, quien.m_codigo, mensaje);
    };
    ZUser suyo;
    const bool hay = m_servidor.usuarios.Busca(usuario, suyo);
    if (hay && !suyo.isAccountDisabled()) {
        deja(suyo);
        return;
    }
    mensaje.m_texto += QLatin1String("\n\n") +
                       (hay ? QCoreApplication::translate("ZCEncargos", "Era para %1, cuya cuenta está deshabilitada.")
                                  .arg(suyo.m_nombre)
                            : QCoreApplication::translate("ZCEncargos", "Era para una cuenta que ya no existe."));
    for (const ZUser& otro : m_servidor.usuarios.GetTodos())
        if (otro.isAdministrator() && !otro.isAccountDisabled())
            deja(otro);
}

void ZCEncargos::Avisa(quint32 usuario, const QString& asunto, const QString& texto)
{
    ZCBaseDatos::Escritura escritura(m_servidor.base);
    Avisa(escritura, usuario, asunto, texto);
    escritura.Confirma();
}

// They are noted in the database as long as they wait, and under the number's negative once they have begun.

void ZCEncargos::AvisaDePerdidos()
{
    ZCBaseDatos::Escritura escritura(m_servidor.base);
    struct Perdidos
    {
        QStringList sinEmpezar, aMedias;
    };
    QMap<quint32, Perdidos> perdidos;
    {
        // The sign tells whether it had begun, and ABS keeps the order in which they were left:
        // -1, 2, 3.
        ZCConsulta filas(escritura, QStringLiteral("SELECT usuario, proceso, CASE WHEN numero<0 THEN 1 ELSE 0 END FROM "
                                                   "encargos ORDER BY ABS(numero)"));
        while (filas.Siguiente()) {
            Perdidos& suyos = perdidos[filas.Numero(0)];
            (filas.Numero(2) ? suyos.aMedias : suyos.sinEmpezar).append(filas.Texto(1));
        }
    }
    if (perdidos.isEmpty())
        return;
    for (auto it = perdidos.cbegin(); it != perdidos.cend(); ++it) {
        QStringList partes;
        if (!it->aMedias.isEmpty())
            partes.append(QCoreApplication::translate(
                              "ZCEncargos",
                              "El servidor se ha detenido mientras hacía los procesos siguientes. Mire qué han dejado "
                              "hecho antes de lanzarlos otra vez:") +
                          QLatin1Char('\n') + it->aMedias.join(QLatin1Char('\n')));
        if (!it->sinEmpezar.isEmpty())
            partes.append(QCoreApplication::translate(
                              "ZCEncargos",
                              "El servidor se ha detenido antes de empezar los procesos siguientes. Vuelva a lanzarlos "
                              "si todavía hacen falta:") +
                          QLatin1Char('\n') + it->sinEmpezar.join(QLatin1Char('\n')));
        Avisa(escritura, it.key(), QCoreApplication::translate("ZCEncargos", "Procesos sin ejecutar"),
              partes.join(QLatin1String("\n\n")));
    }
    // Confirmed together with the letters, so that they are not sent again at the next start. The
    // table must also be empty because m_ultimo counts from 1 again, and an old row could have the
    // same number as a new one.
    ZCConsulta(escritura, QStringLiteral("DELETE FROM encargos"));
    escritura.Confirma();
}

static void AnotaEspera(ZCBaseDatos& base, quint32 numero, quint32 usuario, const QString& proceso)
{
    base.Escribe(QStringLiteral("INSERT INTO encargos (numero, usuario, proceso) VALUES (?, ?, ?)"), numero, usuario,
                 proceso);
}

static void AnotaComienzo(ZCBaseDatos& base, quint32 numero)
{
    // Row 7 becomes -7 when its work begins. BorraEncargo compares the absolute value and so finds
    // it in either state.
    base.Escribe(QStringLiteral("UPDATE encargos SET numero=-numero WHERE numero=?"), numero);
}

static void BorraEncargo(ZCBaseDatos& base, quint32 numero)
{
    base.Escribe(QStringLiteral("DELETE FROM encargos WHERE ABS(numero)=?"), numero);
}

// The row is written before the work can start, since Ejecuta has to find it to mark it. This is
// done without the mutex, so that the database does not hold up the other queues.
void ZCEncargos::Encarga(const QString& raiz, quint32 usuario, const ZTareaDinamica& tarea, const Trabajo& trabajo)
{
    const quint32 numero = ++m_ultimo;
    AnotaEspera(m_servidor.base, numero, usuario, tarea.m_nombre);
    CierreEncargos cierre(m_mutex);
    std::shared_ptr<Cola>& cola = m_colas[raiz];
    if (!cola)
        cola = std::make_shared<Cola>();
    // The lambda holds its own pointer to the queue, which Olvida may take out of the map while
    // the thread runs. If no thread can be had, the row is deleted again, or the next start would
    // report work that was refused.
    if (!cola->enMarcha && !m_servidor.hilos.Lanza([this, suya = cola] { Atiende(suya); })) {
        cierre.unlock();
        BorraEncargo(m_servidor.base, numero);
        throw Rechazo{ErrorZatp::errorOperacion};
    }
    cola->enMarcha = true;
    cola->enEspera.push_back({numero, usuario, tarea, trabajo}); // which waits until we let go
}

ZCEncargos::Resultado ZCEncargos::Ejecuta(const Encargo& encargo, Cola& cola)
{
    // This error stands if marking the start or the work itself throws. The row then stays, and
    // the next start reports it: as not begun if it could not be marked, otherwise as left
    // halfway.
    Resultado resultado{ErrorZatp::errorDiscoEscritura, {}, false};
    try {
        AnotaComienzo(m_servidor.base, encargo.numero);
        resultado = encargo.trabajo(cola.porCiento);
        if (resultado.cortado) // the next server tells it
            return resultado;
        // An error code without a reason sends no letter, but its row is deleted all the same.
        if (!resultado.motivo.isEmpty())
            Avisa(encargo.usuario, QCoreApplication::translate("ZCEncargos", "Un proceso ha fallado"),
                  QCoreApplication::translate("ZCEncargos", "El proceso %1, que dejó en el servidor, ha fallado:")
                          .arg(encargo.tarea.m_nombre) +
                      QLatin1Char('\n') + resultado.motivo);
        BorraEncargo(m_servidor.base, encargo.numero);
    } catch (const ErrorBase& e) {
        SendMensajeError(e.texto, ZCGestorMensajes::Critico);
    } catch (const std::exception& e) { // the others in the queue have their turn
        SendMensajeError(QString::fromLocal8Bit(e.what()), ZCGestorMensajes::Critico);
    }
    return resultado;
}

void ZCEncargos::Atiende(const std::shared_ptr<Cola>& cola)
{
    CierreEncargos cierre(m_mutex);
    // Once the runs are closed, the remaining work is not started. Its rows keep their positive
    // numbers, by which the next start knows that it had not begun.
    while (!cola->enEspera.empty() && !m_servidor.marchas.EstanCerradas()) {
        const Encargo encargo = cola->enEspera.front();
        cola->enEspera.pop_front();
        cola->porCiento = 0;
        cola->empezadas.append(encargo.tarea);
        if (cola->empezadas.size() > empezadasRecordadas)
            cola->empezadas.removeFirst();
        cola->empezadas.last().m_inicio = QDateTime::currentDateTimeUtc();
        cierre.unlock();
        const quint16 error = Ejecuta(encargo, *cola).error;
        cierre.lock();
        // Still the entry added above, although the mutex was released: while enMarcha is true no
        // other thread is started for this queue, and only its thread adds to the list.
        cola->empezadas.last().m_fin = QDateTime::currentDateTimeUtc();
        cola->empezadas.last().m_error = qint16(error);
    }
    // Set under the same lock under which the loop saw that it was done. Otherwise Encarga could
    // add work in between, believe that a thread was still serving the queue, and leave it
    // waiting.
    cola->enMarcha = false;
}

// A root without a queue gives zero per cent and empty lists. The percentage of the last work
// stays until the next one begins.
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
    // Whoever shows them looks first for the one that may still be running.
    std::reverse_copy(it->second->empezadas.cbegin(), it->second->empezadas.cend(),
                      std::back_inserter(estado.empezadas));
    return estado;
}

// Work that is running or waiting still goes on, because its thread keeps the queue alive.
// GetEstado no longer finds it, and a later Encarga for the same root would begin a new queue.
void ZCEncargos::Olvida(const QString& raiz)
{
    const CierreEncargos cierre(m_mutex);
    m_colas.erase(raiz);
}
