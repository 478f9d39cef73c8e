/*
 * Turns values into the bytes of a request and reads them back from a reply. Numbers go in
 * big-endian order; texts, lists and boxes become a QDataStream image, compressed for some boxes,
 * behind a four-byte length, while dates have one byte of length and identifiers two. A reader
 * relies on the length and layout that its writer has chosen, so the AddToEnvio and ReadResponse
 * forms of a type must change together. The public readers return the count of bytes taken from
 * the link, length included.
 */
#include "core/model/ZCIdentificadorTotal.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/values/Momento.h"
#include "core/values/ZCBuffer.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QDateTime>

#include <cstring>

namespace {

constexpr int bloqueRecepcion = 1 << 20;
/// An array of Qt has its own head, and what has been read is told together with the length before it.
constexpr quint32 maximoBytes = std::numeric_limits<qint32>::max() - 64;

// A text whose image has 10 bytes counts as 14: the four of the length and the image itself.
template<class T>
int LeidoConLongitud(const T& bytes)
{
    return int(sizeof(quint32)) + bytes.size();
}

} // namespace

// Numbers

template<class T>
void ZCZatpBlockingSocket::AddNumero(T valor)
{
    const T bytes = qToBigEndian(valor);
    AddToEnvio(reinterpret_cast<const char*>(&bytes), int(sizeof bytes));
}

template<class T>
int ZCZatpBlockingSocket::LeeNumero(T& valor, int segundos)
{
    // Reads as many bytes as the type has, so the width of `valor` must be that of the number
    // sent.
    char bytes[sizeof(T)];
    ReadResponse(bytes, sizeof bytes, segundos);
    valor = qFromBigEndian<T>(bytes);
    return int(sizeof bytes);
}

void ZCZatpBlockingSocket::AddToEnvio(int byte, int veces)
{
    // Sends in pieces of at most tamanoSalida, so a long run needs no array of its full size. With
    // `veces` zero or negative nothing is sent.
    for (int n; veces > 0; veces -= n) {
        n = qMin(veces, tamanoSalida);
        AddToEnvio(QByteArray(n, char(byte)).constData(), n);
    }
}

void ZCZatpBlockingSocket::AddToEnvio(unsigned short valor) { AddNumero(valor); }

void ZCZatpBlockingSocket::AddToEnvio(unsigned int valor) { AddNumero(valor); }

void ZCZatpBlockingSocket::AddToEnvio(unsigned long long valor) { AddNumero(valor); }

void ZCZatpBlockingSocket::AddToEnvio(double valor)
{
    // The bits travel as an integer, because a double with its bytes swapped is no longer a number
    // to be handled as one; memcpy copies them without a conversion.
    unsigned long long bits;
    std::memcpy(&bits, &valor, sizeof bits);
    AddNumero(bits);
}

int ZCZatpBlockingSocket::ReadResponse(unsigned short& valor) { return LeeNumero(valor); }

int ZCZatpBlockingSocket::ReadResponse(unsigned int& valor, int segundos) { return LeeNumero(valor, segundos); }

int ZCZatpBlockingSocket::ReadResponse(unsigned long long& valor) { return LeeNumero(valor); }

int ZCZatpBlockingSocket::ReadResponse(double& valor)
{
    unsigned long long bits = 0;
    const int leidos = LeeNumero(bits);
    std::memcpy(&valor, &bits, sizeof valor);
    return leidos;
}

// Bytes and texts

QByteArray ZCZatpBlockingSocket::RecibeBytes(quint32 n, int segundos)
{
    // This must come before the casts to int, and leaves room for the length that the callers add.
    if (n > maximoBytes)
        LanzaDatosDanados();
    QByteArray bytes;
    // The array grows piece by piece, so a false length does not claim its whole size at once. For
    // 2.5 MiB the pieces are 1, 1 and 0.5 MiB, and `segundos` goes to the read of each piece.
    while (bytes.size() < int(n)) {
        const int hay = bytes.size(), trozo = qMin(int(n) - hay, bloqueRecepcion);
        bytes.resize(hay + trozo);
        ReadResponse(bytes.data() + hay, trozo, segundos);
    }
    return bytes;
}

QByteArray ZCZatpBlockingSocket::RecibeObjeto(quint32 maximo, bool lento)
{
    // A slow reply gets 120 seconds for its length, and then 120 plus one for each full 20480
    // bytes: 2048000 bytes give 220.
    constexpr int segundosLento = 120, bytesPorSegundo = 20480;
    quint32 n = 0;
    ReadResponse(n, lento ? segundosLento : segundosLectura);
    if (n > maximo)
        LanzaDatosDanados();
    return RecibeBytes(n, lento ? segundosLento + int(n / bytesPorSegundo) : segundosLectura);
}

void ZCZatpBlockingSocket::AddToEnvio(const QByteArray& bytes)
{
    // The cast chooses the four-byte number, the length that RecibeObjeto reads.
    AddToEnvio(quint32(bytes.size()));
    AddToEnvio(bytes.constData(), bytes.size());
}

void ZCZatpBlockingSocket::AddToEnvio(const ZCBuffer& buffer) { AddToEnvio(buffer.GetBytes()); }

void ZCZatpBlockingSocket::AddToEnvio(const QString& texto)
{
    AddToEnvio(Imagen([&](QDataStream& s) { s << texto; }));
}

void ZCZatpBlockingSocket::AddToEnvio(const QStringList& textos)
{
    AddToEnvio(Imagen([&](QDataStream& s) { s << textos; }));
}

int ZCZatpBlockingSocket::ReadResponse(QByteArray& bytes)
{
    bytes = RecibeObjeto();
    return LeidoConLongitud(bytes);
}

int ZCZatpBlockingSocket::ReadResponse(ZCBuffer& buffer)
{
    buffer = ZCBuffer(RecibeObjeto());
    return LeidoConLongitud(buffer);
}

int ZCZatpBlockingSocket::ReadResponse(QString& texto)
{
    const QByteArray bytes = RecibeObjeto();
    LeeDe(bytes, [&](QDataStream& s) {
        s >> texto;
        return true;
    });
    return LeidoConLongitud(bytes);
}

int ZCZatpBlockingSocket::ReadResponse(QStringList& textos)
{
    const QByteArray bytes = RecibeObjeto();
    textos.clear();
    LeeDe(bytes, [&](QDataStream& s) {
        QString texto;
        // Reads item by item and stops at the first error, so a false count does not go on adding
        // empty texts. Even an empty or null text takes four bytes in the stream, the size given
        // to LeeCuenta.
        for (quint32 n = LeeCuenta<quint32>(s, sizeof(quint32)); n > 0 && s.status() == QDataStream::Ok; --n) {
            s >> texto;
            textos << texto;
        }
        return true;
    });
    return LeidoConLongitud(bytes);
}

// Dates and times: one byte of length

void ZCZatpBlockingSocket::AddToEnvio(const QDate& fecha) { AddFecha(fecha); }

void ZCZatpBlockingSocket::AddToEnvio(const QTime& hora) { AddFecha(hora); }

void ZCZatpBlockingSocket::AddToEnvio(const QDateTime& momento) { AddFecha(momento); }

template<class T>
void ZCZatpBlockingSocket::AddFecha(const T& valor)
{
    // A QDateTime goes through EscribeMomento and not its own operator, as LeeFecha reads it with
    // LeeMomento.
    const QByteArray bytes = Imagen([&](QDataStream& s) {
        if constexpr (std::is_same_v<T, QDateTime>)
            EscribeMomento(s, valor);
        else
            s << valor;
    });
    // The length is one byte, sent once, so the image must have no more than 255 bytes.
    AddToEnvio(bytes.size(), 1);
    AddToEnvio(bytes.constData(), bytes.size());
}

template<class T>
int ZCZatpBlockingSocket::LeeFecha(T& valor)
{
    char n = 0;
    ReadResponse(&n, 1, segundosLectura);
    // Without uchar, a length of 200 would be -56 where char is signed, and a huge number as
    // quint32.
    const QByteArray bytes = RecibeBytes(uchar(n));
    LeeDe(bytes, [&](QDataStream& s) {
        if constexpr (std::is_same_v<T, QDateTime>)
            valor = LeeMomento(s);
        else
            s >> valor;
        return true;
    });
    return 1 + bytes.size();
}

int ZCZatpBlockingSocket::ReadResponse(QDate& fecha) { return LeeFecha(fecha); }

int ZCZatpBlockingSocket::ReadResponse(QTime& hora) { return LeeFecha(hora); }

int ZCZatpBlockingSocket::ReadResponse(QDateTime& momento) { return LeeFecha(momento); }

// Identifiers: two bytes of length

void ZCZatpBlockingSocket::AddID(const QByteArray& id)
{
    // The length and the count of bytes have the same cast, so that what is announced is what
    // follows.
    AddToEnvio(quint16(id.size()));
    AddToEnvio(id.constData(), quint16(id.size()));
}

void ZCZatpBlockingSocket::AddToEnvio(const ZCIdentificadorPrimario& id) { AddID(id.GetID()); }

void ZCZatpBlockingSocket::AddToEnvio(const ZCIdentificadorRef& ref) { AddID(ref.GetID()); }

void ZCZatpBlockingSocket::AddToEnvio(const ZCIdentificadorTotal& total)
{
    AddToEnvio(quint16(total.GetTipo()));
    AddID(total.GetID());
}

QByteArray ZCZatpBlockingSocket::LeeID()
{
    unsigned short n = 0;
    ReadResponse(n);
    return RecibeBytes(n);
}

int ZCZatpBlockingSocket::ReadResponse(ZCIdentificadorPrimario& id)
{
    const QByteArray bytes = LeeID();
    id.SetID(bytes);
    return int(sizeof(quint16)) + bytes.size();
}

int ZCZatpBlockingSocket::ReadResponse(ZCIdentificadorRef& ref)
{
    const QByteArray bytes = LeeID();
    if (!ref.SetID(bytes))
        LanzaDatosDanados();
    return int(sizeof(quint16)) + bytes.size();
}

int ZCZatpBlockingSocket::ReadResponse(ZCIdentificadorTotal& total)
{
    unsigned short kind = 0;
    const int leidos = ReadResponse(kind);
    total.SetTipo(EMITipoMapObjeto(kind));
    // The cast chooses the reader of the base class; without it this method would call itself. The
    // type has been read before because it is sent first.
    return leidos + ReadResponse(static_cast<ZCIdentificadorRef&>(total));
}

// Boxes

void ZCZatpBlockingSocket::AddToEnvio(const ZCMapCajaDatos& caja)
{
    // qCompress puts its own head with the full size before the data; the four-byte length added
    // here counts the compressed bytes.
    AddToEnvio(qCompress(Imagen([&](QDataStream& s) { caja.SaveBinary(s); })));
}

void ZCZatpBlockingSocket::AddToEnvio(const ZCMapCajaAplicacion& caja)
{
    AddToEnvio(qCompress(Imagen([&](QDataStream& s) { caja.SaveBinary(s); })));
}

void ZCZatpBlockingSocket::AddToEnvio(const ZCMapCaja& caja)
{
    AddToEnvio(Imagen([&](QDataStream& s) { caja.SaveBinary(s); }));
}

void ZCZatpBlockingSocket::AddToEnvioInfoDir(const ZCMapCaja& caja)
{
    AddToEnvio(Imagen([&](QDataStream& s) { caja.SaveBinaryInfoDir(s); }));
}

void ZCZatpBlockingSocket::AddToEnvioInfoDir_AndMapObjetosParaTareas(const ZCMapCaja& caja)
{
    AddToEnvio(Imagen([&](QDataStream& s) { caja.SaveBinaryInfoDir_AndMapObjetosParaTareas(s); }));
}

int ZCZatpBlockingSocket::ReadResponseCaja(QByteArray& datos, ZCProgressModalDialog* dialogo)
{
    struct Seguimiento
    {
        // Runs also when a read throws, so the socket is not left tied to the dialog of a call
        // that has ended.
        ~Seguimiento() { socket.InitDialogoProgreso(nullptr, 0); }
        ZCZatpBlockingSocket& socket;
    };
    quint32 n = 0;
    const int cabeza = ReadResponse(n);
    const Seguimiento seguimiento{*this};
    // `n` has not been checked yet, so it is brought into the range of int here; RecibeBytes
    // judges it afterwards.
    if (dialogo)
        InitDialogoProgreso(dialogo, int(qMin<quint32>(n, std::numeric_limits<qint32>::max())));
    if (!Descomprime(RecibeBytes(n), datos))
        LanzaDatosDanados();
    return cabeza + int(n);
}

template<class Caja>
int ZCZatpBlockingSocket::LeeCajaComprimida(Caja& caja, ZCProgressModalDialog* dialogo)
{
    QByteArray datos;
    const int leidos = ReadResponseCaja(datos, dialogo);
    // By now the whole box has been received, so an error in its content leaves none of its bytes
    // unread.
    LeeDe(datos, [&](QDataStream& s) { return caja.LoadBinary(s); });
    return leidos;
}

int ZCZatpBlockingSocket::ReadResponse(ZCMapCajaDatos& caja, ZCProgressModalDialog* dialogo)
{
    return LeeCajaComprimida(caja, dialogo);
}

int ZCZatpBlockingSocket::ReadResponse(ZCMapCajaAplicacion& caja, ZCProgressModalDialog* dialogo)
{
    return LeeCajaComprimida(caja, dialogo);
}

int ZCZatpBlockingSocket::ReadResponse(ZCMapCaja& caja)
{
    const QByteArray bytes = RecibeObjeto();
    LeeDe(bytes, [&](QDataStream& s) { return caja.LoadBinary(s); });
    return LeidoConLongitud(bytes);
}

int ZCZatpBlockingSocket::ReadResponseInfoDir(ZCMapCaja& caja)
{
    const QByteArray bytes = RecibeObjeto();
    LeeDe(bytes, [&](QDataStream& s) { return caja.LoadBinaryInfoDir(s); });
    return LeidoConLongitud(bytes);
}

int ZCZatpBlockingSocket::ReadResponseInfoDir_AndMapObjetosParaTareas(ZCMapCaja& caja)
{
    const QByteArray bytes = RecibeObjeto();
    LeeDe(bytes, [&](QDataStream& s) { return caja.LoadBinaryInfoDir_AndMapObjetosParaTareas(s); });
    return LeidoConLongitud(bytes);
}
