#include "core/protocol/ZCZatpClientSocket.h"

#include "core/protocol/ComandosZatp.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QHash>
#include <QThreadStorage>
#include <QUrl>

std::atomic<bool> ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = false;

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
    return socket.state() == QAbstractSocket::ConnectedState && socket.bytesAvailable() == 0 &&
           !socket.waitForReadyRead(0) && socket.state() == QAbstractSocket::ConnectedState;
}

/// Connects a shared socket and binds it to a session. After a failure the socket is closed.
bool Enlaza(ZCZatpBlockingSocket& socket, const QUrl& url, const QString& enganche)
{
    constexpr int segundos = 120;
    if (!socket.Conecta(url))
        return false;
    try {
        unsigned short error = 0;
        socket.EnviaComandoSys(ComSys::MultiOn, enganche.toLatin1().constData());
        socket.FinalizarEnvio();
        if (socket.IsOKRespuesta(ComSys::MultiOn, &error, segundos))
            return true;
        socket.Cierra();
    } catch (const ZCSocketException&) {
        socket.Cleanup();
    }
    return false;
}

} // namespace

void ZCZatpClientSocket::Toma(Socket socket)
{
    m_socket = std::move(socket);
    m_pSocket = m_socket.get();
}

void ZCZatpClientSocket::Abandona()
{
    if (m_pSocket && !m_propio)
        m_pSocket->Cleanup();
    Toma(nullptr);
}

bool ZCZatpClientSocket::Conecta(const QUrl& url, const QString& enganche, bool mensajeError)
{
    Abandona();
    const QHash<QString, Socket>& sockets = SocketsEnvolventes();
    const auto envolvente = sockets.constFind(url.toString());
    const bool hay = envolvente != sockets.constEnd();
    m_propio = !hay || envolvente->use_count() > 1;
    bool conectado = false;
    if (!m_propio) {
        Toma(*envolvente);
        conectado = EstaListo(*m_pSocket) || Enlaza(*m_pSocket, url, enganche);
    } else if (!hay && m_bSocketsEnvolventesAutomaticos && ConectaEnvolvente(url, enganche)) {
        conectado = true;
    } else {
        Toma(std::make_shared<ZCZatpBlockingSocket>());
        conectado = m_pSocket->Conecta(url);
    }
    if (conectado)
        return true;

    const QString texto =
        QCoreApplication::translate("ZCZatpClientSocket", "¡Atención! No se ha podido conectar al servidor %1")
            .arg(url.toString(QUrl::RemovePassword));
    if (mensajeError)
        SendMensajeError(texto, ZCGestorMensajes::Aviso);
    else
        GetGestorMensajes()->Send(ZCGestorMensajes::Salida2, texto, ZCGestorMensajes::Aviso);
    return false;
}

/// Makes the thread's shared socket for the URL and takes it.
bool ZCZatpClientSocket::ConectaEnvolvente(const QUrl& url, const QString& enganche)
{
    const Socket socket = std::make_shared<ZCZatpBlockingSocket>();
    if (!Enlaza(*socket, url, enganche))
        return false;
    SocketsEnvolventes().insert(url.toString(), socket);
    m_propio = false;
    Toma(socket);
    return true;
}

bool ZCZatpClientSocket::Cierra()
{
    const bool cerrado = !m_pSocket || !m_propio || m_pSocket->Cierra();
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
    return socket && socket.use_count() == enElMapaYAqui && socket->state() == QAbstractSocket::ConnectedState &&
           socket->Cierra();
}

void ZCZatpClientSocket::SocketEnvolventeOut(const QUrl& url) { SocketsEnvolventes().remove(url.toString()); }
