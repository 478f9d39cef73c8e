#pragma once

#include <QByteArray>
#include <QColor>
#include <QDataStream>
#include <QDateTime>
#include <QVariant>

#include <initializer_list>

/// What every stream that the system writes is set to, on disk and on the wire.
constexpr int VersionFlujo = QDataStream::Qt_5_4;

/// Whether `n` things of at least `minimo` bytes each can still come. A sequential device does not know what it will
/// bring: there every count that is not negative passes, and the loop over it ends at the first bad status.
bool CabeEnFlujo(const QDataStream& s, qint64 n, int minimo = 1);

/// Reads a count of type `T`. One that cannot be true reads as 0 and leaves the stream with the status
/// ReadCorruptData, so that a loop over it ends and the usual test of the status tells the failure.
template<class T>
T LeeCuenta(QDataStream& s, int minimo = 1)
{
    T n = 0;
    s >> n;
    if (s.status() == QDataStream::Ok && CabeEnFlujo(s, qint64(n), minimo))
        return n;
    s.setStatus(QDataStream::ReadCorruptData);
    return 0;
}

/// Reads a list in Qt's form, where Qt itself would make room for whatever the count says.
template<class L>
void LeeLista(QDataStream& s, L& lista)
{
    lista.clear();
    for (quint32 n = LeeCuenta<quint32>(s, sizeof(quint32)); n > 0 && s.status() == QDataStream::Ok; --n) {
        lista.append(typename L::value_type());
        s >> lista.last();
    }
}

/// The next `n` bytes as they stand. When the stream ends before, those that came, and the status ReadPastEnd.
QByteArray LeeBytes(QDataStream& s, qint64 n);

/// Reads a QVariant that holds nothing or one of the given types (QMetaType numbers). Any other type is not even
/// built: the result is invalid and the stream's status ReadCorruptData.
QVariant LeeVariante(QDataStream& s, std::initializer_list<int> tipos);

/// Reads a colour. Qt takes any number for its colour model: one that is none reads as an invalid colour, and the
/// stream's status is ReadCorruptData.
QColor LeeColor(QDataStream& s);

/// Reads a date and time. One in a time zone that nobody knows would crash Qt when it is written: it reads as null, and
/// the stream's status is ReadCorruptData.
QDateTime LeeFechaHora(QDataStream& s);

/// Undoes `qCompress`. False for what it cannot have written; no length that zlib cannot reach is allocated.
bool Descomprime(const QByteArray& comprimido, QByteArray& datos);
