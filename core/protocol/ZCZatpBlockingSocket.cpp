/*
 * Carries the request lines and status replies of the protocol over a blocking link, for client
 * and server. A request gathers in m_salida: IniciaComando empties it and writes the head,
 * AddParamToComando and AddToEnvio add to it, and FinalizarEnvio sends it. The client then reads
 * the status with IsOKRespuesta, or calls EsperarEntretenedor again while it answers 1. The server
 * splits a line with RecibeComando. A success that names another command ends in Cleanup, since
 * the two ends no longer agree on what comes next.
 */
#include "core/protocol/ZCZatpBlockingSocket.h"

#include "core/protocol/ComandosZatp.h"
#include "core/values/ErroresZatp.h"

#include <QCoreApplication>

#include <cctype>

namespace {

constexpr int maximoLecturaLinea = 1024; // what a receiver looks through for the line feed
constexpr int maximoRecepcion = 64 * 1024;

/// Long transfers may take longer. They go in pieces, and the wait is that of one piece: it begins anew with each.
int SegundosEnvio(int n)
{
    constexpr int pieza = 10240;
    // In seconds: 100 bytes get 30, 5120 get 60, and 10240 or more get 90. The cap also keeps the
    // product from overflowing.
    return qMin(n, pieza) * 30 / 5120 + 30;
}

} // namespace

void ZCZatpBlockingSocket::LanzaDatosDanados()
{
    throw ZCSocketException(QAbstractSocket::UnknownSocketError,
                            tr("El servidor ha enviado datos dañados").toUtf8().constData());
}

void ZCZatpBlockingSocket::OnReceiveFin(int n)
{
    // The allowance runs over all that is received until SetMaximo sets it anew: after
    // SetMaximo(100), byte 101 throws.
    m_quedan -= n;
    if (m_quedan < 0)
        throw ZCSocketException(DatagramTooLargeError, "");
}

void ZCZatpBlockingSocket::Cleanup()
{
    m_salida.resize(0);
    ZCTcpBlockingSocket::Cleanup();
}

void ZCZatpBlockingSocket::IniciaComando(char grupo, int comando)
{
    static const char cifras[] = "0123456789abcdef";
    IniciarEnvio();
    // Two hex digits hold the low eight bits of the command: 42 becomes "2a".
    m_salida.append('Z').append(grupo).append(cifras[comando >> 4 & 15]).append(cifras[comando & 15]);
}

bool ZCZatpBlockingSocket::AddParamToComando(const char* parametro)
{
    if (!parametro)
        return false;
    // The 2 stands for the space before the parameter and the line feed that ends the line later.
    if (m_salida.size() + 2 + qstrlen(parametro) > maximoLinea)
        throw ZCSocketException(DatagramTooLargeError,
                                tr("La petición al servidor es demasiado larga").toUtf8().constData());
    m_salida.append(' ');
    for (; *parametro; ++parametro) {
        // A space or line feed inside a parameter would split the line, so it travels as a tab.
        // RecibeComando turns tabs into spaces, so a line feed arrives as a space.
        const bool separa = *parametro == ' ' || *parametro == '\n' || *parametro == '\r';
        m_salida.append(separa ? '\t' : *parametro);
    }
    return true;
}

void ZCZatpBlockingSocket::EnviaComando(int grupo, int comando, std::initializer_list<const char*> parametros)
{
    IniciaComando(GetLetraGrupoZatp(grupo), comando);
    // Null ones leave no gap: "a", null, "b" reach the server as two parameters. An empty text
    // does keep its place.
    for (const char* p : parametros)
        AddParamToComando(p);
    m_salida.append('\n');
}

void ZCZatpBlockingSocket::EnviaComando(int grupo, int comando, const QList<QByteArray>& parametros)
{
    IniciaComando(GetLetraGrupoZatp(grupo), comando);
    for (const QByteArray& p : parametros)
        AddParamToComando(p.constData());
    m_salida.append('\n');
}

void ZCZatpBlockingSocket::EnviaComandoRun(int comando, const char* p1, const char* p2, const char* p3, const char* p4,
                                           const char* p5, const char* p6)
{
    EnviaComando(GrupoRun, comando, {p1, p2, p3, p4, p5, p6});
}

void ZCZatpBlockingSocket::EnviaComandoDev(int comando, const char* p1, const char* p2, const char* p3, const char* p4,
                                           const char* p5, const char* p6)
{
    EnviaComando(GrupoDev, comando, {p1, p2, p3, p4, p5, p6});
}

void ZCZatpBlockingSocket::EnviaComandoAdmin(int comando, const char* p1, const char* p2, const char* p3,
                                             const char* p4, const char* p5, const char* p6)
{
    EnviaComando(GrupoAdmin, comando, {p1, p2, p3, p4, p5, p6});
}

void ZCZatpBlockingSocket::EnviaComandoDisco(int comando, const char* p1, const char* p2, const char* p3,
                                             const char* p4, const char* p5, const char* p6)
{
    EnviaComando(GrupoDisco, comando, {p1, p2, p3, p4, p5, p6});
}

void ZCZatpBlockingSocket::EnviaComandoSys(int comando, const char* p1, const char* p2, const char* p3, const char* p4,
                                           const char* p5, const char* p6)
{
    EnviaComando(GrupoSys, comando, {p1, p2, p3, p4, p5, p6});
}

void ZCZatpBlockingSocket::IniciarEnvio()
{
    m_salida.resize(0);
    m_margenEnvio = 0;
}

void ZCZatpBlockingSocket::FinalizarEnvio()
{
    if (m_salida.isEmpty())
        return;
    // Should this throw, the bytes stay in m_salida until Cleanup or IniciarEnvio drops them.
    Send(m_salida.constData(), m_salida.size(), SegundosEnvio(m_salida.size()));
    m_salida.resize(0);
}

void ZCZatpBlockingSocket::AddToEnvio(const char* datos, int n)
{
    // What is gathered must leave before a large block goes out directly, or the bytes would
    // change order. With 10000 gathered, 300 more do not fit in the 240 left, so the buffer is
    // sent first and the 300 start a new one.
    if (n > tamanoSalida - m_salida.size())
        FinalizarEnvio();
    if (n > tamanoSalida)
        Send(datos, n, SegundosEnvio(n));
    else
        m_salida.append(datos, n);
}

int ZCZatpBlockingSocket::ReadResponse(char* datos, int n, int segundos)
{
    // Receive may hand over less than asked, so this goes on until all n bytes are here. The wait
    // applies to each piece, not to the whole.
    for (int leidos = 0; leidos < n;)
        leidos += Receive(datos + leidos, qMin(n - leidos, maximoRecepcion), segundos);
    return n;
}

bool ZCZatpBlockingSocket::IsOKRespuesta(int comando, unsigned short* error, int segundos)
{
    *error = ErrorZatp::errorCierreComando;
    if (comando != 0)
        m_margenRecepcion = 0;
    char estado = 0;
    unsigned short codigo = 0;
    ReadResponse(&estado, 1, segundos);
    ReadResponse(codigo);
    // The code has been read before this test, because it follows the status byte on failure too.
    // Here it is the server's error; on success it repeats the command.
    if (estado != EstadoOK) {
        *error = codigo;
        if (estado == EstadoProgreso)
            Cleanup(); // nobody asked for progress: what follows must not be taken for the next reply
        return false;
    }
    if (codigo != quint16(comando)) {
        Cleanup();
        return false;
    }
    *error = ErrorZatp::OK;
    return true;
}

int ZCZatpBlockingSocket::EsperarEntretenedor(int comando, unsigned short* error, unsigned short* progreso,
                                              QString& texto)
{
    constexpr int segundos = 600;
    *error = ErrorZatp::errorCierreComando;
    char estado = 0;
    unsigned short codigo = 0;
    ReadResponse(&estado, 1, segundos);
    ReadResponse(codigo);
    switch (estado) {
    case EstadoProgreso:
        *progreso = codigo;
        // The text belongs to this step and must be taken from the link, or the next call would
        // read its first byte as a status.
        ReadResponse(texto);
        return 1;
    case EstadoOK:
        *progreso = 100;
        if (codigo != quint16(comando)) {
            Cleanup();
            return 0;
        }
        *error = ErrorZatp::OK;
        return 2;
    // Any other status byte is a failure, and the code after it says which.
    default: *error = codigo; return 0;
    }
}

int ZCZatpBlockingSocket::ReadHeaderLine(char* linea, int tamano, int segundos)
{
    m_margenRecepcion += 1;
    for (;;) {
        // Peeking leaves the bytes in place, so that the values behind the line are still there
        // for ReadResponse.
        const QByteArray vistos = peek(maximoLecturaLinea);
        const int fin = vistos.indexOf('\n');
        if (fin >= 0) {
            // A line longer than the buffer is taken in part: with 512 places and a line of 600,
            // 511 characters are read and 89 stay on the link.
            const int n = int(read(linea, qMin(fin + 1, tamano - 1)));
            linea[n] = '\0';
            return n;
        }
        if (vistos.size() == maximoLecturaLinea)
            LanzaDatosDanados();
        if (!EsperaDatos(segundos))
            throw ZCSocketException(this);
    }
}

bool ZCZatpBlockingSocket::RecibeComando(int& grupo, int& comando, QStringList& parametros)
{
    constexpr int segundos = 16, cabecera = 4;
    char linea[maximoLinea + 1];
    // No copy is made: texto looks into linea and must not outlive it. The parameters become
    // strings of their own.
    const QByteArray texto = QByteArray::fromRawData(linea, ReadHeaderLine(linea, sizeof linea, segundos));
    if (texto.size() < cabecera || texto.at(0) != 'Z')
        return false;
    const int leido = GetGrupoZatp(texto.at(1));
    if (leido < 0)
        return false;
    grupo = leido;
    const bool bien = std::isxdigit(uchar(texto.at(2))) && std::isxdigit(uchar(texto.at(3)));
    // With bad digits the command is 0 and the result false, yet the parameters are still split
    // for the caller.
    comando = bien ? texto.mid(2, 2).toInt(nullptr, 16) : 0;

    parametros.clear();
    // Without a space indexOf gives -1, so inicio is 0 and the loop does not run. For a head
    // followed by " a b", inicio is 5, where "a" begins.
    int inicio = texto.indexOf(' ', cabecera) + 1;
    // A parameter counts once the space or line feed after it is found; two spaces in a row give
    // an empty one.
    for (int i = inicio; inicio > 0 && i < texto.size(); ++i) {
        if (texto.at(i) != ' ' && texto.at(i) != '\n')
            continue;
        parametros << QString::fromLatin1(texto.mid(inicio, i - inicio).replace('\t', ' '));
        inicio = i + 1;
    }
    return bien && GetComandoZatp(grupo, comando) &&
           parametros.size() >= GetNumeroMinimoParametrosComando(grupo, comando);
}

int ZCZatpBlockingSocket::GetNumeroMinimoParametrosComando(int grupo, int comando)
{
    const ComandoZatp* c = GetComandoZatp(grupo, comando);
    // An unknown command also gives 0, which is why RecibeComando checks that the command exists
    // before it compares counts.
    return c ? c->parametros : 0;
}

bool ZCZatpBlockingSocket::EsFirstParamEnganche(int grupo, int comando) const
{
    const ComandoZatp* c = GetComandoZatp(grupo, comando);
    return c && c->enganche;
}

QString ZCZatpBlockingSocket::GetDescripcionGrupo(int grupo)
{
    // An unknown group gives "?", so callers can show the result without a test of their own.
    const char* descripcion = GetDescripcionGrupoZatp(grupo);
    return descripcion ? tr(descripcion) : QStringLiteral("?");
}

QString ZCZatpBlockingSocket::GetDescripcionComando(int grupo, int comando)
{
    const ComandoZatp* c = GetComandoZatp(grupo, comando);
    return c ? tr(c->descripcion) : QStringLiteral("?");
}

QString ZCZatpBlockingSocket::GetMensajeError(int codigo) { return GetDescripcionErrorZatp(codigo); }
