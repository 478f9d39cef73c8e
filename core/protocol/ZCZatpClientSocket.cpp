/*
 * Gives each remote call a socket, reusing open links where it can. Each thread keeps shared
 * sockets by URL; Conecta takes the thread's own if it is free, or an idle one from a common list,
 * or binds a new one with Enlaza, and otherwise falls back to a separate socket for a single
 * request. The count of owners tells whether a shared socket is in use, so keeping an extra copy
 * changes the decisions. EnlacesOciosos::Deja fills the common list, which a mutex guards. Another
 * record holds the servers already reported as absent, so that repeated failures can stay quiet.
 */
#include "core/protocol/ZCZatpClientSocket.h"

#include "core/protocol/ComandosZatp.h"
#include "core/protocol/EnlacesOciosos.h"
#include "core/protocol/ServidorAusente.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/values/Lectura.h"
#include "core/values/SinPedir.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QHash>
#include <QThread>
#include <QThreadStorage>
#include <QUrl>

#include <algorithm>
#include <mutex>
#include <vector>

std::atomic<bool> ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = false;
std::atomic<bool> ZCZatpClientSocket::m_avisaUnaVez = false;

namespace {

using Socket = std::shared_ptr<ZCZatpBlockingSocket>;

/// The shared sockets of the calling thread by URL; they end with it. One that a call is using has a second owner.
QHash<QString, Socket>& SocketsEnvolventes()
{
    static QThreadStorage<QHash<QString, Socket>> sockets;
    return sockets.localData();
}

/// Whether the link still stands and brings nothing that an earlier call has left.
bool EstaListo(ZCZatpBlockingSocket& socket)
{
    // waitForReadyRead(0) does not block but lets the socket notice data or a closed connection;
    // the state is asked again because that may just have changed it.
    return socket.state() == QAbstractSocket::ConnectedState && socket.bytesAvailable() == 0 &&
           !socket.waitForReadyRead(0) && socket.state() == QAbstractSocket::ConnectedState;
}

/// Those that no thread has. They belong to none until one takes them.
class Ociosos
{
public:
    static Ociosos& Todos()
    {
        static auto* const todos = new Ociosos; // threads may outlive what ends with the program
        return *todos;
    }

    void Pon(const QString& servidor, Socket socket)
    {
        constexpr size_t maximo = 2;
        // Only the thread that a QObject belongs to may push it away, so the caller must own the
        // socket. It comes before the list, where another thread may take it at once.
        socket->moveToThread(nullptr);
        QElapsedTimer desde;
        desde.start();
        Quita([&](std::vector<Uno>& todos) {
            todos.push_back({servidor, std::move(socket), desde});
            // Keeps the two newest over all servers: with three in the list, the first one goes.
            return todos.end() - ptrdiff_t(std::min(todos.size(), maximo));
        });
    }
    /// One that still stands; null when there is none.
    Socket Toma(const QString& servidor)
    {
        // Each turn takes the newest match out of the list, so the search ends; a link found dead
        // is dropped as its turn ends.
        for (;;) {
            Socket socket;
            {
                const std::lock_guard<std::mutex> guarda(m_mutex);
                const auto ultimo = std::find_if(m_todos.rbegin(), m_todos.rend(),
                                                 [&](const Uno& uno) { return uno.servidor == servidor; });
                if (ultimo == m_todos.rend())
                    return nullptr;
                socket = std::move(ultimo->socket);
                m_todos.erase(std::next(ultimo).base());
            }
            socket->moveToThread(QThread::currentThread());
            if (EstaListo(*socket))
                return socket;
        }
    }
    void CierraDeAntes(int ms)
    {
        // With 45000 ms and ages of 60, 50 and 10 seconds the first two go. With 0 all go, as no
        // age is below it.
        Quita([ms](std::vector<Uno>& todos) {
            return std::find_if(todos.begin(), todos.end(), [ms](const Uno& uno) { return uno.desde.elapsed() < ms; });
        });
    }

private:
    struct Uno
    {
        QString servidor;
        Socket socket;
        QElapsedTimer desde;
    };

    /// Those before the one that `hasta` answers: the oldest come first.
    template<class F>
    void Quita(const F& hasta)
    {
        std::vector<Uno> sobran;
        {
            const std::lock_guard<std::mutex> guarda(m_mutex);
            // `hasta` may add to the list, so begin() is asked only afterwards.
            const auto fin = hasta(m_todos);
            std::move(m_todos.begin(), fin, std::back_inserter(sobran));
            m_todos.erase(m_todos.begin(), fin);
        }
        // The sockets are released here with `sobran`, outside the lock, and must belong to the
        // thread that destroys them.
        for (const Uno& uno : sobran)
            uno.socket->moveToThread(QThread::currentThread());
    }

    std::mutex m_mutex;
    std::vector<Uno> m_todos;
};

enum EEnlace { enlaceHecho, enlaceNegado, enlaceImposible };

/// Connects a shared socket and binds it to a session. After a failure the socket is closed. The server denies it to a
/// session that it does not know; a single request is answered all the same, and tells why.
EEnlace Enlaza(ZCZatpBlockingSocket& socket, const QUrl& url, const QString& enganche)
{
    constexpr int segundos = 120;
    if (!socket.Conecta(url))
        return enlaceImposible;
    const Lectura lectura;
    try {
        unsigned short error = 0;
        socket.EnviaComandoSys(ComSys::MultiOn, enganche.toLatin1().constData());
        socket.FinalizarEnvio();
        if (socket.IsOKRespuesta(ComSys::MultiOn, &error, segundos))
            return enlaceHecho;
        socket.Cierra();
        return enlaceNegado;
    } catch (const ZCSocketException& e) {
        socket.Cleanup();
        // Silence or an abandoned wait rules out the second attempt that Conecta makes after
        // enlaceNegado.
        const bool callado = e.GetError() == QAbstractSocket::SocketTimeoutError;
        return callado || lectura.Abandonada() ? enlaceImposible : enlaceNegado;
    }
}

/// The servers that cannot be reached, with what the user was told, and when.
class Ausentes
{
public:
    void Contesta(const QString& servidor, const QElapsedTimer& desde)
    {
        if (!m_hay)
            return;
        const std::lock_guard<std::mutex> guarda(m_mutex);
        const auto avisado = m_avisados.find(servidor);
        if (avisado == m_avisados.end() || !(avisado->cuando < desde)) // an answer from before
            return;
        m_avisados.erase(avisado);
        m_hay = !m_avisados.isEmpty();
    }

    bool EsNoticia(const QString& servidor, const QString& motivo)
    {
        const std::lock_guard<std::mutex> guarda(m_mutex);
        Aviso& avisado = m_avisados[servidor];
        // A new entry has an invalid timer and is news. After that, only a different reason that
        // is not empty is news.
        if (avisado.cuando.isValid() && (motivo.isEmpty() || motivo == avisado.motivo))
            return false;
        avisado.motivo = motivo;
        avisado.cuando.start();
        m_hay = true;
        return true;
    }

private:
    struct Aviso
    {
        QElapsedTimer cuando;
        QString motivo;
    };

    std::atomic<bool> m_hay{false};
    std::mutex m_mutex;
    QHash<QString, Aviso> m_avisados;
};

Ausentes& ServidoresAusentes()
{
    static Ausentes ausentes;
    return ausentes;
}

} // namespace

bool EsNoticiaServidorAusente(const QString& servidor, const QString& motivo)
{
    // SinPedir is asked first, so that nothing is recorded then and the failure is still news to
    // the next who asks.
    return !SinPedir::EnEsteHilo() && ServidoresAusentes().EsNoticia(servidor, motivo);
}

void ServidorContesta(const QString& servidor, const QElapsedTimer& desde)
{
    ServidoresAusentes().Contesta(servidor, desde);
}

void EnlacesOciosos::Deja()
{
    QHash<QString, Socket> suyos;
    // The swap leaves the thread with no shared sockets. Those not handed over are released with
    // `suyos`; one in use lives on with its call.
    suyos.swap(SocketsEnvolventes());
    for (auto i = suyos.begin(); i != suyos.end(); ++i)
        if (i->use_count() == 1 && EstaListo(**i))
            Ociosos::Todos().Pon(i.key(), std::move(*i));
}

void EnlacesOciosos::CierraViejos()
{
    constexpr int ms = 45000;
    Ociosos::Todos().CierraDeAntes(ms);
}

void EnlacesOciosos::Cierra() { Ociosos::Todos().CierraDeAntes(0); }

void ZCZatpClientSocket::Toma(Socket socket)
{
    m_socket = std::move(socket);
    m_pSocket = m_socket.get();
}

void ZCZatpClientSocket::Abandona()
{
    // A shared socket may still be in the map, so it is aborted; EstaListo then turns it down and
    // the next call links anew. A socket of its own is simply released.
    if (m_pSocket && !m_propio)
        m_pSocket->Cleanup();
    m_apartado.clear();
    Toma(nullptr);
}

bool ZCZatpClientSocket::Aparta(const QUrl& url)
{
    const QString servidor = url.toString();
    const auto envolvente = SocketsEnvolventes().find(servidor);
    if (envolvente == SocketsEnvolventes().end() || envolvente->use_count() > 1 || !EstaListo(**envolvente))
        return false;
    Abandona();
    // The second owner must be there before the map's entry goes, or the erase would destroy the
    // socket.
    Toma(*envolvente);
    m_propio = false;
    m_apartado = servidor;
    SocketsEnvolventes().erase(envolvente);
    return true;
}

bool ZCZatpClientSocket::Conecta(const QUrl& url, const QString& enganche, bool mensajeError)
{
    Abandona();
    const Lectura lectura;
    const QString servidor = url.toString();
    const Socket envolvente = SocketsEnvolventes().value(servidor);
    constexpr int enElMapaYAqui = 2;
    // The two owners are the map and `envolvente`; a third is a call in progress. That is why
    // Abandona comes first: this object could otherwise count too.
    m_propio = envolvente ? envolvente.use_count() > enElMapaYAqui : !m_bSocketsEnvolventesAutomaticos;
    EEnlace enlace = enlaceNegado;
    if (!m_propio) {
        QElapsedTimer desde;
        desde.start();
        // Who has lost his link needs a new one: the idle ones may be down as well, without anybody having noticed.
        const Socket listo = !envolvente              ? Ociosos::Todos().Toma(servidor)
                             : EstaListo(*envolvente) ? envolvente
                                                      : nullptr;
        Toma(listo ? listo : std::make_shared<ZCZatpBlockingSocket>());
        enlace = listo ? enlaceHecho : Enlaza(*m_pSocket, url, enganche);
        if (enlace == enlaceHecho && m_socket != envolvente)
            SocketsEnvolventes().insert(servidor, m_socket);
        if (enlace == enlaceHecho && !listo)
            ServidorContesta(servidor, desde); // it knows the session
    }
    // Reached with a socket of its own from the start, as `enlace` begins as enlaceNegado, or
    // after the shared one could not be bound.
    if (enlace == enlaceNegado) {
        m_propio = true;
        Toma(std::make_shared<ZCZatpBlockingSocket>());
        enlace = m_pSocket->Conecta(url) ? enlaceHecho : enlaceImposible;
    }
    if (enlace == enlaceHecho)
        return true;
    QString texto = ZCZatpBlockingSocket::GetAvisoCertificado(url);
    // What asks by itself, again and again, has nothing new to say.
    const bool unaVez = m_avisaUnaVez || !mensajeError;
    // EsNoticiaServidorAusente records what it is asked, so it comes last, and only when the
    // notice is to be given once.
    if (lectura.Abandonada() || (unaVez && !EsNoticiaServidorAusente(servidor, texto)))
        return false;
    if (texto.isEmpty())
        texto = QCoreApplication::translate("ZCZatpClientSocket", "¡Atención! No se ha podido conectar al servidor %1")
                    .arg(url.toString(QUrl::RemovePassword));
    if (mensajeError)
        SendMensajeError(texto, ZCGestorMensajes::Aviso);
    else
        GetGestorMensajes()->Send(ZCGestorMensajes::Salida2, texto, ZCGestorMensajes::Aviso);
    return false;
}

bool ZCZatpClientSocket::Cierra()
{
    const bool cerrado = !m_pSocket || !m_propio || m_pSocket->Cierra();
    // If another call has put a new socket in the map meanwhile, that one stays and this one is
    // released below.
    if (!m_apartado.isEmpty() && !SocketsEnvolventes().contains(m_apartado))
        SocketsEnvolventes().insert(m_apartado, m_socket);
    m_apartado.clear();
    Toma(nullptr);
    return cerrado;
}

void ZCZatpClientSocket::Cleanup()
{
    if (m_pSocket)
        m_pSocket->Cleanup();
}

bool ZCZatpClientSocket::CierraIfConnectado(const QUrl& url, const QString&)
{
    const Socket socket = SocketsEnvolventes().value(url.toString());
    constexpr int enElMapaYAqui = 2;
    // The two owners are the map and this variable; more means that a call is using the socket,
    // and it is left alone.
    return socket && socket.use_count() == enElMapaYAqui && socket->state() == QAbstractSocket::ConnectedState &&
           socket->Cierra();
}

void ZCZatpClientSocket::SocketEnvolventeOut(const QUrl& url) { SocketsEnvolventes().remove(url.toString()); }
