/*
 * Reads values from a QDataStream, and undoes qCompress, without believing what the data says
 * about itself: counts are measured against the bytes left, type numbers and colour models are
 * checked before Qt builds values from them, and a claimed length is bounded before memory is
 * reserved for it. The readers report failure through the status of the stream, so a caller tests
 * that after reading; Descomprime has no stream and answers with a bool.
 */
#include "core/values/Flujo.h"

#include <QIODevice>
#include <QMetaType>
#include <QTimeZone>
#include <QtEndian>

#include <algorithm>
#include <limits>

#include <zlib.h>

bool CabeEnFlujo(const QDataStream& s, qint64 n, int minimo)
{
    const QIODevice* d = s.device();
    // Dividing the bytes left avoids the overflow that n * minimo could bring: with 10 bytes left
    // and a minimum of 4, a count of 2 passes and 3 does not.
    return n >= 0 && (!d || d->isSequential() || n <= d->bytesAvailable() / minimo);
}

QByteArray LeeBytes(QDataStream& s, qint64 n)
{
    // Room is made one mebibyte at a time, so a false length does not reserve all that it claims.
    constexpr qint64 bloque = 1 << 20;
    QByteArray bytes;
    while (n > 0 && s.status() == QDataStream::Ok) {
        const int pedidos = int(std::min(n, bloque));
        const int hay = bytes.size();
        bytes.resize(hay + pedidos);
        const int leidos = std::max(0, s.readRawData(bytes.data() + hay, pedidos));
        if (leidos < pedidos) {
            bytes.resize(hay + leidos);
            s.setStatus(QDataStream::ReadPastEnd);
        }
        n -= leidos;
    }
    return bytes;
}

/// Whether the colour that comes next has one of Qt's colour models.
static bool HayModeloDeColor(const QDataStream& s)
{
    char modelo = 0;
    // peek leaves the byte in place for the reader that follows; the stream must have a device.
    return s.device()->peek(&modelo, 1) == 1 && quint8(modelo) <= QColor::ExtendedRgb;
}

QColor LeeColor(QDataStream& s)
{
    QColor color;
    if (HayModeloDeColor(s))
        s >> color;
    else
        s.setStatus(QDataStream::ReadCorruptData);
    return color;
}

QVariant LeeVariante(QDataStream& s, std::initializer_list<int> tipos)
{
    quint32 tipo = 0;
    s >> tipo;
    qint8 nulo = 0;
    if (s.version() >= QDataStream::Qt_4_2)
        s >> nulo;
    if (s.status() != QDataStream::Ok)
        return {};
    if (tipo == QMetaType::UnknownType) {
        QString nada; // older versions wrote an empty text after nothing
        if (s.version() < QDataStream::Qt_5_0)
            s >> nada;
        return {};
    }
    if (std::find(tipos.begin(), tipos.end(), int(tipo)) == tipos.end() ||
        (tipo == QMetaType::QColor && !HayModeloDeColor(s))) {
        s.setStatus(QDataStream::ReadCorruptData);
        return {};
    }
    QVariant valor(int(tipo), nullptr);
    if (!QMetaType::load(s, int(tipo), valor.data()))
        s.setStatus(QDataStream::ReadCorruptData);
    return nulo ? QVariant(QVariant::Type(tipo)) : valor;
}

QDateTime LeeFechaHora(QDataStream& s)
{
    if (s.version() < QDataStream::Qt_5_0) {
        QDateTime fechaHora;
        s >> fechaHora;
        return fechaHora;
    }
    QDate fecha;
    QTime hora;
    qint8 referencia = Qt::LocalTime;
    s >> fecha >> hora >> referencia;
    // At first Qt 5 wrote every time in UTC.
    const bool siempreUtc = s.version() < QDataStream::Qt_5_2;
    if (referencia == Qt::UTC || (referencia == Qt::OffsetFromUTC && siempreUtc))
        return QDateTime(fecha, hora, Qt::UTC);
    if (referencia == Qt::LocalTime)
        return siempreUtc ? QDateTime(fecha, hora, Qt::UTC).toLocalTime() : QDateTime(fecha, hora);
    if (referencia == Qt::OffsetFromUTC) {
        qint32 segundos = 0;
        s >> segundos;
        return QDateTime(fecha, hora, Qt::OffsetFromUTC, segundos);
    }
    if (referencia == Qt::TimeZone && !siempreUtc) {
        QTimeZone zona;
        s >> zona;
        if (zona.isValid())
            return QDateTime(fecha, hora, zona);
    }
    s.setStatus(QDataStream::ReadCorruptData);
    return {};
}

bool Descomprime(const QByteArray& comprimido, QByteArray& datos)
{
    constexpr int bytesLongitud = 4;
    // Deflate cannot shrink data more than about 1032 times: 14 bytes may claim up to 14448, and a
    // claim of 20000 is refused before anything is allocated.
    constexpr qint64 compresionMaxima = 1032, maximo = std::numeric_limits<int>::max() - 64;
    if (comprimido.size() < bytesLongitud)
        return false;
    const quint32 longitud = qFromBigEndian<quint32>(comprimido.constData());
    // qCompress writes empty data as the four length bytes alone, so these must say 0.
    if (comprimido.size() == bytesLongitud) {
        datos.clear();
        return longitud == 0;
    }
    if (longitud > comprimido.size() * compresionMaxima || longitud > maximo)
        return false;
    // Not qUncompress: that one goes on to the end of what is longer than it says.
    datos.resize(int(longitud));
    // Goes in as the room there is and comes back as the bytes written, which may be fewer; datos
    // is then cut to them.
    uLongf hay = longitud;
    const bool bien = ::uncompress(reinterpret_cast<Bytef*>(datos.data()), &hay,
                                   reinterpret_cast<const Bytef*>(comprimido.constData()) + bytesLongitud,
                                   uLong(comprimido.size() - bytesLongitud)) == Z_OK;
    datos.resize(bien ? int(hay) : 0);
    return bien;
}
