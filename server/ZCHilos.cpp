/*
 * Runs jobs on threads of their own and turns what they throw into messages, since an exception
 * leaving a thread would end the program.
 */
#include "server/ZCHilos.h"

#include "core/values/ZCGestorMensajes.h"
#include "server/Rechazo.h"
#include "server/ZCBaseDatos.h"

#include <system_error>

static void Trabaja(const std::function<void()>& trabajo)
{
    try {
        trabajo();
    } catch (const ErrorBase& error) {
        SendMensajeError(error.texto, ZCGestorMensajes::Critico);
    } catch (const Rechazo& rechazo) {
        SendMensajeError(GetDescripcionErrorZatp(rechazo.error));
    } catch (const std::exception& e) {
        SendMensajeError(QString::fromLocal8Bit(e.what()), ZCGestorMensajes::Critico);
    }
}

bool ZCHilos::Lanza(const std::function<void()>& trabajo)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // The thread keeps a reference to this node, which stays valid because a list never moves its
    // nodes, not even in the splice of Recoge.
    Hilo& hilo = m_hilos.emplace_back();
    try {
        hilo.hilo = std::thread([&hilo, trabajo] {
            Trabaja(trabajo);
            hilo.terminado = true;
        });
    } catch (const std::system_error&) {
        m_hilos.pop_back();
        return false;
    }
    return true;
}

void ZCHilos::Recoge(bool todos)
{
    std::list<Hilo> hechos;
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        for (auto it = m_hilos.begin(); it != m_hilos.end();) {
            const auto este = it++;
            if (todos || este->terminado)
                hechos.splice(hechos.end(), m_hilos, este);
        }
    }
    // Joined without the lock, so that a job still running can call Lanza meanwhile.
    for (Hilo& hilo : hechos)
        hilo.hilo.join();
}
