/*
 * Works in passes on a thread of its own: each pass looks for changes at the server, takes back
 * noted changes, closes idle connections and trims the caches, and then rests. Some steps come in
 * every pass, others when the pass number is a multiple of their interval. `Pregunta` only sets a
 * flag and wakes the thread; the question itself is asked during the rest.
 */
#include "clientgui/session/background/ZCThreadControlClient.h"

#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/protocol/EnlacesOciosos.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/values/SinPedir.h"

#include <QElapsedTimer>

#include <memory>

void ZCThreadControlClient::Trabaja()
{
    // In passes, of which one begins every second. What is asked for meanwhile does not wait for the next one.
    constexpr int cadaRaiz = 12, cadaDatos = 22, cadaAplicacion = 122, cadaMemoria = 12;
    constexpr int msPaso = 1000, memoriaEscasa = 88, memoriaJusta = 70;
    // Whoever has stored something will soon do so again, and reads may wait for the answer.
    constexpr int pasosConEnlace = 30;
    ZCGestorSucursalesRun* gestor = GetGestorSucursalesRun();
    int paso = 0, cierra = 0;
    QElapsedTimer reloj;
    const auto descansa = [&] {
        for (qint64 quedan = msPaso; quedan > 0; quedan = msPaso - reloj.elapsed()) {
            if (!Duerme(int(quedan)))
                return false;
            // Read and cleared in one step: a request that comes during the refresh sets the flag
            // again and is served too. A waking without a request just rests on; 300 ms after the
            // pass began, 700 are left.
            if (!m_hayQuePreguntar.exchange(false))
                continue;
            // Asked after pass 5, the sockets stay open until pass 35.
            cierra = paso + pasosConEnlace;
            if (gestor->RunControlRefrescoSucursalesDatos())
                emit refrescoCache();
            gestor->m_raiz->PreparaTransaccion();
        }
        return true;
    };
    do {
        reloj.start();
        ++paso;
        const bool callado = LlamadaZatp::EstaCallado(gestor->m_raiz->GetServidor());
        if ((callado || paso % cadaRaiz == 0) && gestor->RunControlRefrescoSucursalRaiz())
            emit refrescoCache();
        const bool urge = DiarioTransaccion::HayPorConfirmar();
        const auto pedido = DiarioTransaccion::SeEsperaConfirmar() ? std::make_unique<SinPedir::Pedido>() : nullptr;
        const bool deshechas = gestor->DeshaceAnotadas(); // which lists show as stored
        // The refresh stands first in its condition, so that it runs even when `deshechas` alone
        // would be enough for the signal.
        if ((urge || deshechas || paso % cadaDatos == 0) &&
            (gestor->RunControlRefrescoSucursalesDatos(true) || deshechas))
            emit refrescoCache();
        else if (DiarioTransaccion::HaySilencio())
            emit refrescoCache();
        if (paso % cadaAplicacion == 0)
            gestor->RunControlRefrescoSucursalesApp();
        if (paso >= cierra)
            gestor->CierraSocketsAllSucursales();
        EnlacesOciosos::CierraViejos();
        gestor->LiberarCache(memoriaEscasa);
        if (paso % cadaMemoria == 0)
            gestor->LiberarCache(memoriaJusta);
        gestor->LiberarCache();
    } while (descansa());
}

void ZCThreadControlClient::Pregunta()
{
    // Set before the waking, so that the thread finds it.
    m_hayQuePreguntar = true;
    Despierta();
}

#include "moc_ZCThreadControlClient.cpp"
