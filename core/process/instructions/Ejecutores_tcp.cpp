/*
 * Runs the TCP protocols that a solution defines, as a service or as a client. A service is a
 * processor handed to the server manager; for the client, Conversa prepares a processor, connects
 * a socket and runs the client's end of the protocol on it. The sending and receiving instructions
 * of that end reach the socket through the principal processor. A broken link travels as a
 * ZCSocketException, which Conversa turns into a false result. Both ends must send and receive the
 * same items in the same order, as the bytes carry no types.
 */
#include "core/process/Ejecutores.h"

#include "core/connectors/ZCGestorTcpServer.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/ProtocoloTCP.h"
#include "core/process/CalculaOFalla.h"
#include "core/process/LlamadaProceso.h"
#include "core/process/ZCRunVariables.h"
#include "core/protocol/ZCTcpBlockingSocket.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/EscribeFichero.h"

#include <QFileInfo>

// Conversations over TCP that a solution defines: services, the client's end, and what either end sends and receives.
// A link that fails ends the conversation.

namespace {

// 67,108,864 bytes, the limit passed on when reading up to a delimiter, so that a peer that never
// sends it cannot fill the memory.
constexpr int MaximoLinea = 64 << 20;
// 65,536 bytes, the most that is held at a time for files, padding and counted receptions.
constexpr int TrozoTcp = 64 << 10;

const ZCMapObjeto* ProtocoloDe(const ZCPaso& paso) { return GetEstibador()->GetObjeto(moProtocoloTCP, paso.ref(1)); }

// Null when there is no protocol or no processor can be made for it; callers test the result
// alone.
std::unique_ptr<ZCProcesador> ProcesadorDe(const ZCPaso& paso, const ZCMapObjeto* protocolo)
{
    std::unique_ptr<ZCProcesador> nuevo(protocolo ? paso.principal().CrearProcesadorSinOrigen(protocolo) : nullptr);
    if (nuevo)
        nuevo->InitObjetoMain(protocolo);
    return nuevo;
}

// Services

void TCPIniciarServicio(ZCPaso& paso)
{
    ZCGestorTcpServer* const gestor = GetGestorTcpServer();
    std::unique_ptr<ZCProcesador> servicio = gestor ? ProcesadorDe(paso, ProtocoloDe(paso)) : nullptr;
    // gestor is not null here, because servicio exists only if it was found. release() gives the
    // processor away whether or not the service starts.
    const bool bien = servicio && gestor->StartProtocolo(servicio.release());
    if (bien)
        ZCProcesador::AnotaHecho();
    paso.escribe(2, bien);
}

void TCPServicioEsIniciado(ZCPaso& paso)
{
    QList<quint16> puertos;
    const ZCGestorTcpServer* const gestor = GetGestorTcpServer();
    paso.escribe(2, gestor && gestor->IsRunningProtocolo(ProtocoloDe(paso), puertos));
    ZCRunVariables* const variables = paso.procesador.m_pRunVariables;
    if (paso.vacio(3) || !variables)
        return;
    // Emptied even when the service is not running, so the array then ends with no ports instead
    // of old ones.
    variables->DeleteAllArray(paso.id(3));
    for (const quint16 puerto : qAsConst(puertos))
        variables->AppendDatoArray(paso.id(3), int(puerto));
}

void TCPTerminarServicio(ZCPaso& paso)
{
    ZCGestorTcpServer* const gestor = GetGestorTcpServer();
    const ZCMapObjeto* const protocolo = ProtocoloDe(paso);
    paso.escribe(2, gestor && protocolo && gestor->StopProtocolo(protocolo));
}

void TCPTerminarTodosLosServicios(ZCPaso&)
{
    if (ZCGestorTcpServer* gestor = GetGestorTcpServer())
        gestor->StopAllProtocolos();
}

// The client's end

struct DireccionTcp
{
    QString host;
    quint16 puerto;
};

/// "host:port"; without a port that of the protocol.
DireccionTcp LeeDireccion(const QString& texto, quint16 puerto)
{
    // "host:8080" gives 8080. "host" has no second section, which reads as 0 and leaves the port
    // of the protocol, and so does "host:0".
    const auto escrito = quint16(texto.section(QLatin1Char(':'), 1).toUInt());
    return {texto.section(QLatin1Char(':'), 0, 0), escrito ? escrito : puerto};
}

/// Of the client's end, from the instruction's parameter.
void PonParametros(const ZCPaso& paso, const ZCMapObjeto* extremo, ZCProcesador& cliente)
{
    // Formulas and variables are paired by position. The formulas are computed in the calling
    // process and the values stored in the client's. With three variables and two formulas the
    // third variable is set empty; formulas beyond the last variable are not computed.
    QList<ZCFormula> formulas;
    ZCCalculador::SplitParametrosFormula(paso.texto(3), formulas);
    QList<ZCIdentificadorPrimario> variables;
    GetIdVariablesIntercomunicador(extremo, variables);
    for (int i = 0; i < variables.size(); ++i)
        cliente.m_pRunVariables->SetDato(
            variables.at(i),
            i < formulas.size() ? CalculaOFalla(paso.procesador, formulas.at(i), paso.GetInstruccion()) : ZCDato());
}

bool Conversa(ZCPaso& paso, const ZCMapObjeto* protocolo)
{
    const std::unique_ptr<ZCProcesador> cliente = ProcesadorDe(paso, protocolo);
    if (!cliente)
        return false;
    // Computed on the new processor, as the formula belongs to the protocol and not to the calling
    // process.
    const auto puerto =
        quint16(CalculaOFalla(*cliente, GetFormulaPuertoProtocoloTCP(protocolo), protocolo).GetValor().toInt32());
    const ZCMapObjeto* const extremo = GetIntercomunicadorProtocoloTCP(protocolo, comCliente);
    // The server's formula is evaluated only if there is a port and a client's end to run. An
    // empty name ends the attempt.
    const QString servidor = puerto && extremo ? paso.valor(2).GetTexto() : QString();
    if (servidor.isEmpty())
        return false;
    const DireccionTcp direccion = LeeDireccion(servidor, puerto);
    // Done before connecting, so that a formula that is slow or fails does not keep a peer
    // waiting.
    PonParametros(paso, extremo, *cliente);
    ZCTcpBlockingSocket socket;
    if (!socket.Conecta(direccion.host, direccion.puerto))
        return false;
    // Enlace takes the socket from here, so it must be set before the client's end runs. The
    // processor does not own it: it is a local of this function.
    cliente->m_pSocketIntercomunicador = &socket;
    bool bien = false;
    try {
        // Declared inside the try, so the call has already been unwound when the handler looks for
        // a transaction that is still open.
        LlamadaProceso llamada(paso.procesador, *cliente, LlamadaProceso::TransaccionPropia);
        bien = llamada.Ejecuta(extremo, nullptr);
    } catch (const ZCSocketException&) {
        // Only a broken link is dealt with here, and bien stays false. Other exceptions go on to
        // the caller.
        socket.Cleanup();
        if (cliente->HayTransaccionPrevia())
            cliente->AbortarTransaccion();
    }
    socket.Cierra();
    return bien;
}

void TCPEjecutarFuncionCliente(ZCPaso& paso)
{
    const ZCMapObjeto* const protocolo = ProtocoloDe(paso);
    paso.escribe(4, protocolo && Conversa(paso, protocolo));
}

// What travels

ZCTcpBlockingSocket& Enlace(const ZCPaso& paso) { return *paso.principal().m_pSocketIntercomunicador; }

/// The peer cannot be told where its bytes have gone wrong.
[[noreturn]] void RompeConversacion(const ZCPaso& paso)
{
    Enlace(paso).abort();
    throw ZCSocketException(&Enlace(paso));
}

void EnviaBytes(const ZCPaso& paso, const QByteArray& datos, int segundos)
{
    if (datos.isEmpty())
        return;
    // Noted before sending, because part of the bytes may have left even if Send fails.
    ZCProcesador::AnotaHecho();
    Enlace(paso).Send(datos.constData(), datos.size(), segundos);
}

void EscribeRecibido(const ZCPaso& paso, int n, const QByteArray& recibido)
{
    paso.escribe(n, QString::fromLatin1(recibido.constData())); // up to the first NUL
}

void TCPEnviarLinea(ZCPaso& paso)
{
    QByteArray linea = paso.valor(1).GetTexto().toLatin1();
    // Text that already ends in a line feed gets no second one. An empty text sends the line feed
    // alone.
    if (!linea.endsWith('\n'))
        linea += '\n';
    EnviaBytes(paso, linea, paso.entero(2));
}

/// What the text does not fill is NUL.
void TCPEnviarBuffer(ZCPaso& paso)
{
    const QByteArray texto = paso.valor(1).GetTexto().toLatin1();
    const int cuantos = paso.entero(2), segundos = paso.entero(3);
    if (cuantos <= 0)
        return;
    // Exactly cuantos bytes go out. "AB" with 5 sends two bytes and three NULs; "ABCDEF" with 4
    // sends "ABCD" and no padding.
    EnviaBytes(paso, texto.left(cuantos), segundos);
    // One block of zeros serves for all the padding. An empty text with 150,000 sends 65,536,
    // 65,536 and 18,928 bytes; left() shortens the last one.
    const QByteArray relleno(std::min(std::max(0, cuantos - texto.size()), TrozoTcp), '\0');
    for (int faltan = cuantos - texto.size(); faltan > 0; faltan -= TrozoTcp)
        EnviaBytes(paso, relleno.left(faltan), segundos);
}

void TCPRecibirLinea(ZCPaso& paso)
{
    QByteArray linea;
    Enlace(paso).ReceiveHasta(linea, '\n', paso.entero(2), MaximoLinea);
    EscribeRecibido(paso, 1, linea);
}

void TCPRecibirHasta(ZCPaso& paso)
{
    const QByteArray marca = paso.valor(2).GetTexto().toLatin1();
    QByteArray datos;
    // Only the first character of the mark counts: "END" stops at "E". An empty mark stops at a
    // NUL.
    Enlace(paso).ReceiveHasta(datos, marca.isEmpty() ? '\0' : marca.at(0), paso.entero(3), MaximoLinea);
    EscribeRecibido(paso, 1, datos);
}

/// Hands over `n` bytes as they come.
template<class F>
void RecibeBytes(const ZCPaso& paso, qint64 n, int segundos, F toma)
{
    QByteArray trozo(TrozoTcp, Qt::Uninitialized);
    while (n > 0) {
        // Never asks for more than is left, so the bytes of the next item stay in the link. The
        // block is uninitialised, and only its first `hay` bytes are handed over.
        const int hay = Enlace(paso).Receive(trozo.data(), int(std::min<qint64>(n, trozo.size())), segundos);
        toma(trozo.constData(), hay);
        n -= hay;
    }
}

void TCPRecibirBuffer(ZCPaso& paso)
{
    // Empties the variable first, for a count of zero or less and for a link that fails halfway.
    paso.escribe(1, ZCDato());
    const int cuantos = paso.entero(2);
    if (cuantos <= 0)
        return;
    QByteArray datos;
    RecibeBytes(paso, cuantos, paso.entero(3), [&](const char* bytes, int n) { datos.append(bytes, n); });
    // All the bytes have been taken from the link, though the text may be shorter: ten bytes with
    // a NUL in fourth place give three characters.
    EscribeRecibido(paso, 1, datos);
}

/// A length of 8 bytes and the contents; 0 alone for a file that cannot be read.
void TCPEnviarFichero(ZCPaso& paso)
{
    const QString ruta = paso.valor(1).GetTexto();
    const int segundos = paso.entero(2);
    QFile fichero(ruta);
    const bool hay = paso.procesador.PuedeSalir(ruta) && QFileInfo(ruta).isFile() && fichero.open(QIODevice::ReadOnly);
    // Fixed once, as it is announced to the peer. If the file grows meanwhile, the rest is not
    // sent.
    qint64 quedan = hay ? fichero.size() : 0;
    ZCProcesador::AnotaHecho();
    Enlace(paso).Send(quint64(quedan), QSysInfo::BigEndian, segundos);
    while (quedan > 0) {
        const QByteArray trozo = fichero.read(std::min<qint64>(quedan, TrozoTcp));
        // The file has yielded less than announced. The peer still waits for those bytes and would
        // take the next item for them.
        if (trozo.isEmpty())
            RompeConversacion(paso);
        Enlace(paso).Send(trozo.constData(), trozo.size(), segundos);
        quedan -= trozo.size();
    }
}

/// The file is the whole new one, or stays as it was.
void TCPRecibirFichero(ZCPaso& paso)
{
    const QString ruta = paso.valor(1).GetTexto();
    const int segundos = paso.entero(2);
    quint64 largo = 0;
    Enlace(paso).Receive(largo, QSysInfo::BigEndian, segundos);
    const auto recibe = [&](QIODevice& fichero) {
        // A short write breaks the link at once, because the rest of the contents would remain in
        // it unread.
        RecibeBytes(paso, qint64(largo), segundos, [&](const char* bytes, int n) {
            if (fichero.write(bytes, n) != n)
                RompeConversacion(paso);
        });
        // Failures leave by exception, so whoever gets here has written everything.
        return true;
    };
    // A refused path also ends the conversation: the length has been read, and the contents that
    // follow would be taken for the next item.
    if (!paso.procesador.PuedeSalir(ruta) || !EscribeFichero(ruta, recibe))
        RompeConversacion(paso);
}

// Integers

/// The byte has no order, and its time-out takes that place.
template<class T>
constexpr int parametroTiempo = sizeof(T) == 1 ? 2 : 3;

template<class T>
QSysInfo::Endian OrdenDe(const ZCPaso& paso)
{
    // For a byte the size test comes first, so parameter 2, which holds its time-out, is not read
    // as a choice. For wider types 1 means little-endian and anything else big-endian.
    return sizeof(T) > 1 && paso.eleccion(2) == 1 ? QSysInfo::LittleEndian : QSysInfo::BigEndian;
}

template<class T>
void TCPEnviarEntero(ZCPaso& paso)
{
    const ZCDecimal valor = paso.valor(1).GetValor();
    const int segundos = paso.entero(parametroTiempo<T>);
    ZCProcesador::AnotaHecho();
    // Eight bytes go through the unsigned conversion, to keep values above the signed range.
    // Narrower types go through the signed one, so that -1 as quint16 travels as 65,535.
    Enlace(paso).Send(sizeof(T) == sizeof(quint64) ? T(valor.toUInt64()) : T(valor.toInt64()), OrdenDe<T>(paso),
                      segundos);
}

template<class T>
void TCPRecibirEntero(ZCPaso& paso)
{
    T valor = 0;
    Enlace(paso).Receive(valor, OrdenDe<T>(paso), paso.entero(parametroTiempo<T>));
    // Handed over unsigned: two bytes of all ones give 65,535, not -1.
    paso.escribe(1, quint64(valor));
}

} // namespace

QVector<FilaEjecutor> EjecutoresTcp()
{
    // The functions that use Enlace are registered as ejIntercomunicador; those that start, stop
    // or call a protocol need no link and are ejBasico. The template argument sets how many bytes
    // travel.
    return {{ejBasico, ciTCPIniciarServicio, TCPIniciarServicio, true},
            {ejBasico, ciTCPServicioEsIniciado, TCPServicioEsIniciado, true},
            {ejBasico, ciTCPTerminarServicio, TCPTerminarServicio, true},
            {ejBasico, ciTCPTerminarTodosLosServicios, TCPTerminarTodosLosServicios, true},
            {ejBasico, ciTCPEjecutarFuncionCliente, TCPEjecutarFuncionCliente, true},
            {ejIntercomunicador, ciTCPEnviarLinea, TCPEnviarLinea, true},
            {ejIntercomunicador, ciTCPEnviarBuffer, TCPEnviarBuffer, true},
            {ejIntercomunicador, ciTCPEnviarFichero, TCPEnviarFichero, true},
            {ejIntercomunicador, ciTCPRecibirLinea, TCPRecibirLinea, true},
            {ejIntercomunicador, ciTCPRecibirHasta, TCPRecibirHasta, true},
            {ejIntercomunicador, ciTCPRecibirBuffer, TCPRecibirBuffer, true},
            {ejIntercomunicador, ciTCPRecibirFichero, TCPRecibirFichero, true},
            {ejIntercomunicador, ciTCPEnviarByte, TCPEnviarEntero<quint8>, true},
            {ejIntercomunicador, ciTCPRecibirByte, TCPRecibirEntero<quint8>, true},
            {ejIntercomunicador, ciTCPEnviarUInt16, TCPEnviarEntero<quint16>, true},
            {ejIntercomunicador, ciTCPRecibirUInt16, TCPRecibirEntero<quint16>, true},
            {ejIntercomunicador, ciTCPEnviarUInt32, TCPEnviarEntero<quint32>, true},
            {ejIntercomunicador, ciTCPRecibirUInt32, TCPRecibirEntero<quint32>, true},
            {ejIntercomunicador, ciTCPEnviarUInt64, TCPEnviarEntero<quint64>, true},
            {ejIntercomunicador, ciTCPRecibirUInt64, TCPRecibirEntero<quint64>, true}};
}
