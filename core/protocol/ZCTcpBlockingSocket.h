#pragma once

#include "core/protocol/ZCSocketException.h"

#include <QElapsedTimer>
#include <QHostAddress>
#include <QPointer>
#include <QSslSocket>
#include <QSysInfo>
#include <QtEndian>

#include <limits>

class QProgressBar;
class ZCProgressModalDialog;

/// A TCP or TLS link whose calls return when the bytes have moved. Every failure of a transfer, a wait that runs out
/// included, throws ZCSocketException. Waits are given in seconds and grow a little with what has been moved; they can
/// be given up (Espera.h). A socket serves the thread that made it.
class ZCTcpBlockingSocket : public QSslSocket
{
public:
    ZCTcpBlockingSocket() = default;

    /// True when the link is up, and encrypted if that was asked for. With a bar the user can act meanwhile; a bar that
    /// is destroyed ends the attempt.
    bool Conecta(const QString& host, unsigned short puerto, QProgressBar* barra = nullptr, bool tls = false,
                 bool ignoraErroresTls = false);
    /// True when the link went down in good order.
    bool Cierra();
    /// Drops what has arrived and aborts the link.
    virtual void Cleanup();

    int Send(const char* datos, int n, int segundos);
    /// One write of at most 10240 bytes; how many it took.
    int SendLoQuePuedas(const char* datos, int n, int segundos);
    /// Waits for the first bytes and answers how many came, at most `n`.
    int Receive(char* datos, int n, int segundos);
    /// Up to and including the terminator; the number of bytes. More than `maximo` of them end the link.
    int ReceiveHasta(QByteArray& datos, char terminador, int segundos, int maximo = std::numeric_limits<int>::max());

    /// Integers of 2, 4 and 8 bytes.
    template<class T>
    int Send(T valor, QSysInfo::Endian orden, int segundos);
    template<class T>
    int Receive(T& valor, QSysInfo::Endian orden, int segundos);

    /// Until it is detached (null), the dialog follows the bytes received, and its cancel button ends the link.
    void InitDialogoProgreso(ZCProgressModalDialog*, int maximo);

    bool waitForEncrypted_CorrigeBugQt(int ms);
    bool waitForConnected_PorPasos(int ms);

    QString GetIPLocal() const { return localAddress().toString(); }
    QString GetIPRemota() const { return peerAddress().toString(); }
    unsigned short GetPuertoLocal() const { return localPort(); }
    unsigned short GetPuertoRemoto() const { return peerPort(); }

protected:
    // Called around every write and every receive. The second of each pair is told the bytes moved, 0 after a failure.
    virtual void OnSendIni() {}
    virtual void OnSendFin(int) {}
    virtual void OnReceiveIni() {}
    virtual void OnReceiveFin(int) {}

    /// Waits until more can be read than now. False when the link fails, falls silent or is cancelled.
    bool EsperaDatos(int segundos);

    /// Milliseconds that the waits have gained since they were last set back.
    qint64 m_margenEnvio = 0;
    qint64 m_margenRecepcion = 0;

private:
    bool Alcanza(const QString& host, unsigned short puerto, bool toma);
    bool EsperaConBarra(QProgressBar*, bool tls);
    bool EsperaEnvio(int ms);
    bool Abandona();
    int Recibidos(qint64 n);
    bool AvanzaDialogo(qint64 recibidos);

    QPointer<ZCProgressModalDialog> m_dialogo;
    qint64 m_recibidoDialogo = 0;
    QElapsedTimer m_relojDialogo;
    QElapsedTimer m_esperando; ///< since the first wait for what is coming
    QElapsedTimer m_preguntado;
};

template<class T>
int ZCTcpBlockingSocket::Send(T valor, QSysInfo::Endian orden, int segundos)
{
    const T bytes = orden == QSysInfo::LittleEndian ? qToLittleEndian(valor) : qToBigEndian(valor);
    return Send(reinterpret_cast<const char*>(&bytes), int(sizeof bytes), segundos);
}

template<class T>
int ZCTcpBlockingSocket::Receive(T& valor, QSysInfo::Endian orden, int segundos)
{
    T bytes = 0;
    for (int hay = 0; hay < int(sizeof bytes);)
        hay += Receive(reinterpret_cast<char*>(&bytes) + hay, int(sizeof bytes) - hay, segundos);
    valor = orden == QSysInfo::LittleEndian ? qFromLittleEndian(bytes) : qFromBigEndian(bytes);
    return int(sizeof bytes);
}
