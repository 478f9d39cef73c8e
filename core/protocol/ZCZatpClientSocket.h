#pragma once

#include <QString>

#include <atomic>
#include <memory>

class QUrl;
class ZCZatpBlockingSocket;

/// How a remote call reaches a server: made on the stack, for one call. It works on a socket of its own, or, when the
/// program has switched them on, on the calling thread's shared socket for that server, which stays open from call to
/// call. A shared socket serves one call at a time: a call that begins while another still reads its reply (timers run
/// while a progress dialog is shown) gets a socket of its own.
class ZCZatpClientSocket
{
public:
    ZCZatpClientSocket() = default;
    ~ZCZatpClientSocket() { Abandona(); }
    ZCZatpClientSocket(const ZCZatpClientSocket&) = delete;
    ZCZatpClientSocket& operator=(const ZCZatpClientSocket&) = delete;

    /// Gives `m_pSocket`, ready for a request. A failure has been told to the user, or with `mensajeError` false only
    /// to output 2, and once until the server can be reached again.
    bool Conecta(const QUrl& url, const QString& enganche, bool mensajeError);
    /// Takes the calling thread's shared socket, if it is idle, out of what other calls find until `Cierra`: they get
    /// another one. False leaves everything as it is.
    bool Aparta(const QUrl& url);
    /// Ends the call and gives `m_pSocket` back. Only a socket of its own is disconnected.
    bool Cierra();
    /// After a ZCSocketException, before `Cierra`: aborts the link. A shared socket is connected anew by the next call.
    void Cleanup();

    /// Closes this thread's shared socket for the URL. False when there is none, or none that is connected and idle.
    bool CierraIfConnectado(const QUrl& url, const QString& enganche);
    /// Forgets this thread's shared socket for the URL.
    static void SocketEnvolventeOut(const QUrl& url);

    /// Null outside a call.
    ZCZatpBlockingSocket* m_pSocket = nullptr;

    /// Whether threads keep shared sockets. The program decides; off by default.
    static std::atomic<bool> m_bSocketsEnvolventesAutomaticos;
    /// Whether the user is told only once that a server cannot be reached, until it can be again.
    static std::atomic<bool> m_avisaUnaVez;

private:
    /// Gives up a call that did not end with `Cierra`. Nobody else may get the rest of its reply.
    void Abandona();
    void Toma(std::shared_ptr<ZCZatpBlockingSocket> socket);

    std::shared_ptr<ZCZatpBlockingSocket> m_socket;
    bool m_propio = true;
    QString m_apartado; ///< the server of a shared socket that has been taken out
};
