#pragma once

#include "core/protocol/ZCTcpBlockingSocket.h"
#include "core/values/Flujo.h"

#include <QByteArray>
#include <QList>
#include <QStringList>

#include <initializer_list>
#include <limits>
#include <memory>
#include <type_traits>
#include <utility>

class QUrl;
class ZCBuffer;
class ZCCampoObjeto;
class ZCIdentificadorPrimario;
class ZCIdentificadorRef;
class ZCIdentificadorTotal;
class ZCMapCaja;
class ZCMapCajaAplicacion;
class ZCMapCajaDatos;
class ZSysInfo;

/// The socket of the protocol, for both of its ends. `core/protocol/README.md` gives the bytes.
///
/// A client writes a request line (`EnviaComando...`) and the values of the command (`AddToEnvio`), sends them
/// (`FinalizarEnvio`), reads the status (`IsOKRespuesta` or `EsperarEntretenedor`) and then the values of the reply
/// (`ReadResponse`). A server reads a line (`RecibeComando`) and its values, and answers after `IniciarEnvio`.
///
/// Whatever goes wrong with the link, and every value that is not what it should be, throws ZCSocketException: call
/// `Cleanup` then. A refusal is no exception. No length or count of the other end is believed before its bytes are
/// here.
class ZCZatpBlockingSocket : public ZCTcpBlockingSocket
{
    Q_OBJECT
public:
    /// The first byte of a reply. Any other is a failure, with its code after it.
    enum EEstado : char { EstadoOK = 1, EstadoProgreso = 2 };

    ZCZatpBlockingSocket() { m_salida.reserve(tamanoSalida); }

    /// How many bytes may still come: more of them end the link. For answers of those whom nobody trusts yet.
    void SetMaximo(qint64 bytes) { m_quedan = bytes; }

    using ZCTcpBlockingSocket::Conecta;
    /// Host and port (690 by default) of the URL, with TLS for "zatps". A certificate that the user has accepted must
    /// be the same as then: another one ends the exception and the link.
    bool Conecta(const QUrl& url, QProgressBar* barra = nullptr);
    void Cleanup() override;

    // Request line. A null parameter is left out. What does not fit the line throws before anything is sent.
    static constexpr int maximoLinea = 511; ///< the line feed included
    void IniciaComando(char grupo, int comando);
    bool AddParamToComando(const char* parametro);
    /// The whole line of a command of a GrupoZatp; the next ones are the same for a fixed group.
    void EnviaComando(int grupo, int comando, std::initializer_list<const char*> parametros);
    void EnviaComando(int grupo, int comando, const QList<QByteArray>& parametros);
    void EnviaComandoRun(int comando, const char* p1 = nullptr, const char* p2 = nullptr, const char* p3 = nullptr,
                         const char* p4 = nullptr, const char* p5 = nullptr, const char* p6 = nullptr);
    void EnviaComandoDev(int comando, const char* p1 = nullptr, const char* p2 = nullptr, const char* p3 = nullptr,
                         const char* p4 = nullptr, const char* p5 = nullptr, const char* p6 = nullptr);
    void EnviaComandoAdmin(int comando, const char* p1 = nullptr, const char* p2 = nullptr, const char* p3 = nullptr,
                           const char* p4 = nullptr, const char* p5 = nullptr, const char* p6 = nullptr);
    void EnviaComandoDisco(int comando, const char* p1 = nullptr, const char* p2 = nullptr, const char* p3 = nullptr,
                           const char* p4 = nullptr, const char* p5 = nullptr, const char* p6 = nullptr);
    void EnviaComandoSys(int comando, const char* p1 = nullptr, const char* p2 = nullptr, const char* p3 = nullptr,
                         const char* p4 = nullptr, const char* p5 = nullptr, const char* p6 = nullptr);

    // Values out. They are gathered; what is large goes to the link at once.
    void IniciarEnvio();
    void FinalizarEnvio();
    void EnviarBufferSalida() { FinalizarEnvio(); }
    void AddToEnvio(const char* datos, int n);
    /// So many copies of a byte.
    void AddToEnvio(int byte, int veces);
    void AddToEnvio(unsigned short);
    void AddToEnvio(unsigned int);
    void AddToEnvio(unsigned long long);
    void AddToEnvio(double);
    void AddToEnvio(const QByteArray&);
    void AddToEnvio(const ZCBuffer&);
    void AddToEnvio(const QString&);
    void AddToEnvio(const QStringList&);
    void AddToEnvio(const QDate&);
    void AddToEnvio(const QTime&);
    void AddToEnvio(const QDateTime&);
    void AddToEnvio(const ZCIdentificadorPrimario&);
    void AddToEnvio(const ZCIdentificadorRef&);
    void AddToEnvio(const ZCIdentificadorTotal&);
    void AddToEnvio(const ZCMapCajaDatos&);
    void AddToEnvio(const ZCMapCajaAplicacion&);
    void AddToEnvio(const ZCMapCaja&);
    void AddToEnvioInfoDir(const ZCMapCaja&);
    void AddToEnvioInfoDir_AndMapObjetosParaTareas(const ZCMapCaja&);
    /// Any record that writes itself to a stream (`SaveBinary`).
    template<class T, class = decltype(std::declval<const T&>().SaveBinary(std::declval<QDataStream&>()))>
    void AddToEnvio(const T& objeto);
    /// Numbers, flags, records, and pointers to records. A QStringList has a form of its own.
    template<class T>
    void AddToEnvio(const QList<T>& lista);

    // The status of a reply. `error` receives a code of the protocol.
    bool IsOKRespuesta(int comando, unsigned short* error, int segundos);
    /// One step of a long operation: 0 failure, 1 progress, 2 done.
    int EsperarEntretenedor(int comando, unsigned short* error, unsigned short* progreso, QString& texto);

    // Values in. Each answers the number of bytes that it took from the link. Lists are appended to, and the caller
    // owns what a list of pointers receives.
    int ReadResponse(char* datos, int n, int segundos);
    int ReadResponse(unsigned short&);
    int ReadResponse(unsigned int&, int segundos = segundosLectura);
    int ReadResponse(unsigned long long&);
    int ReadResponse(double&);
    int ReadResponse(QByteArray&);
    int ReadResponse(ZCBuffer&);
    int ReadResponse(QString&);
    int ReadResponse(QStringList&);
    int ReadResponse(QDate&);
    int ReadResponse(QTime&);
    int ReadResponse(QDateTime&);
    int ReadResponse(ZCIdentificadorPrimario&);
    int ReadResponse(ZCIdentificadorRef&);
    int ReadResponse(ZCIdentificadorTotal&);
    int ReadResponse(ZCMapCajaDatos&, ZCProgressModalDialog* = nullptr);
    int ReadResponse(ZCMapCajaAplicacion&, ZCProgressModalDialog* = nullptr);
    int ReadResponse(ZCMapCaja&);
    /// The stream of a box that travels compressed.
    int ReadResponseCaja(QByteArray& datos, ZCProgressModalDialog* = nullptr);
    int ReadResponseInfoDir(ZCMapCaja&);
    int ReadResponseInfoDir_AndMapObjetosParaTareas(ZCMapCaja&);
    template<class T, class = decltype(std::declval<T&>().LoadBinary(std::declval<QDataStream&>()))>
    int ReadResponse(T& objeto);
    template<class T>
    int ReadResponse(QList<T>& lista);

    // The server's end
    /// False for a line that is no command or lacks parameters. Its values are still to be read.
    bool RecibeComando(int& grupo, int& comando, QStringList& parametros);
    /// Up to the line feed, but at most `tamano` - 1 characters and a zero; how many.
    int ReadHeaderLine(char* linea, int tamano, int segundos);

    // The tables of the protocol
    static int GetNumeroMinimoParametrosComando(int grupo, int comando);
    bool EsFirstParamEnganche(int grupo, int comando) const;
    static QString GetDescripcionGrupo(int grupo);
    static QString GetDescripcionComando(int grupo, int comando);
    static QString GetMensajeError(int codigo);

    // Addresses of servers. "zatps" is the protocol over TLS.
    static bool EsProtocoloSsl(const QUrl&);
    /// Protocol, host and port alone: the text by which sessions are known.
    static QString GetServidorDeUrl(const QUrl&);
    static void GetServerSinProtocolo(const QString& url, QString& servidor);
    static bool IsServerConProtocolo(const QString& url);
    /// Whether the user has accepted the server's certificate although it does not pass the tests.
    static bool EsExcepcionSsl(const QUrl&);
    /// Accepts the certificate, in place of any other before; without one that of the next link. False when there was
    /// nothing to accept.
    static bool AddExcepcionSsl(const QUrl&, const QSslCertificate& = QSslCertificate());
    /// That the server has shown another certificate than the accepted one, with the digests of both; empty while it
    /// has not. Nothing has been sent to it.
    static QString GetAvisoCertificado(const QUrl&);

    /// For readers whose bytes are not what they should be.
    [[noreturn]] static void LanzaDatosDanados();

protected:
    void OnReceiveFin(int n) override;

private:
    static constexpr int tamanoSalida = 10240; // what one write takes
    static constexpr int segundosLectura = 60;

    /// What a function writes to a stream of the protocol.
    template<class Graba>
    static QByteArray Imagen(Graba graba);
    template<class T>
    void AddNumero(T valor);
    template<class T>
    int LeeNumero(T& valor, int segundos = segundosLectura);
    template<class T>
    void AddFecha(const T& valor);
    template<class T>
    int LeeFecha(T& valor);
    void AddID(const QByteArray& id);
    QByteArray LeeID();
    /// Gives a function the stream of a value that has arrived; it answers whether that was right.
    template<class Lee>
    static void LeeDe(const QByteArray& bytes, Lee lee);
    template<class Caja>
    int LeeCajaComprimida(Caja& caja, ZCProgressModalDialog* dialogo);
    /// `n` bytes, for which memory is taken as they arrive.
    QByteArray RecibeBytes(quint32 n, int segundos = segundosLectura);
    /// A length and so many bytes. `lento`: the other end may have to fetch them from afar.
    QByteArray RecibeObjeto(quint32 maximo = std::numeric_limits<qint32>::max(), bool lento = false);

    QByteArray m_salida; ///< written and not yet sent
    qint64 m_quedan = std::numeric_limits<qint64>::max();
};

template<class Graba>
QByteArray ZCZatpBlockingSocket::Imagen(Graba graba)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    graba(s);
    return bytes;
}

template<class T, class>
void ZCZatpBlockingSocket::AddToEnvio(const T& objeto)
{
    AddToEnvio(Imagen([&](QDataStream& s) { objeto.SaveBinary(s); }));
}

template<class T>
void ZCZatpBlockingSocket::AddToEnvio(const QList<T>& lista)
{
    AddToEnvio(quint32(lista.size()));
    for (const T& elemento : lista) {
        if constexpr (std::is_same_v<T, bool>)
            AddToEnvio(int(elemento), 1);
        else if constexpr (std::is_pointer_v<T>)
            AddToEnvio(*elemento);
        else
            AddToEnvio(elemento);
    }
}

template<class Lee>
void ZCZatpBlockingSocket::LeeDe(const QByteArray& bytes, Lee lee)
{
    QDataStream s(bytes);
    s.setVersion(VersionFlujo);
    if (!lee(s) || s.status() != QDataStream::Ok)
        LanzaDatosDanados();
}

template<class T, class>
int ZCZatpBlockingSocket::ReadResponse(T& objeto)
{
    constexpr quint32 maximo = std::is_same_v<T, ZSysInfo> ? 256 : std::numeric_limits<qint32>::max();
    constexpr bool lento = std::is_same_v<T, ZCCampoObjeto>; // the server may have to fetch it from afar
    const QByteArray bytes = RecibeObjeto(maximo, lento);
    LeeDe(bytes, [&](QDataStream& s) { return objeto.LoadBinary(s); });
    return int(sizeof(quint32)) + bytes.size();
}

template<class T>
int ZCZatpBlockingSocket::ReadResponse(QList<T>& lista)
{
    quint32 n = 0;
    int leidos = ReadResponse(n);
    if (n > quint32(std::numeric_limits<qint32>::max()))
        LanzaDatosDanados();
    for (; n > 0; --n) {
        if constexpr (std::is_same_v<T, bool>) {
            char c = 0;
            leidos += ReadResponse(&c, 1, segundosLectura);
            lista.append(c != 0);
        } else if constexpr (std::is_pointer_v<T>) {
            auto elemento = std::make_unique<std::remove_pointer_t<T>>();
            leidos += ReadResponse(*elemento);
            lista.append(elemento.release());
        } else {
            T elemento{};
            leidos += ReadResponse(elemento);
            lista.append(elemento);
        }
    }
    return leidos;
}
