#pragma once

#include "core/records/ZCTabladir.h"

#include <QByteArray>

#include <functional>

class QDataStream;
class ZCZatpBlockingSocket;
enum EMITipoIndice : int;

/// Keys with their record numbers: the keys of a record, what a range search finds, or a list to be sorted. An entry is
/// a key of the array's length and the number in four bytes, all in one block. The keys of every index type but the
/// unique one hold the number at their end besides.
class ZCKeydirArray
{
public:
    ZCKeydirArray() = default;
    ZCKeydirArray(EMITipoIndice tipo, int longitud) : m_tipo(quint8(tipo)), m_longitud(longitud > 0 ? longitud : 0) {}

    EMITipoIndice GetTipo() const { return EMITipoIndice(m_tipo); }
    int Keylen() const { return m_longitud; }
    int LongitudEntrada() const { return m_longitud + 4; }
    unsigned int count() const { return unsigned(m_bloque.size() / LongitudEntrada()); }
    /// The entry, which begins with its key; null outside the array. Valid until the array changes.
    const char* at(unsigned int i) const
    {
        return i < count() ? m_bloque.constData() + qsizetype(i) * LongitudEntrada() : nullptr;
    }
    QByteArray GetClave(unsigned int i) const { return i < count() ? QByteArray(at(i), m_longitud) : QByteArray(); }
    zdir GetDir(unsigned int i) const;

    /// A new entry of zeros to fill, valid until the array changes.
    char* Add();
    void Add(const char* entrada);
    void Add(const char* clave, zdir n);
    void RemoveAll() { m_bloque.clear(); }
    void RemoveAt(unsigned int i) { m_bloque.remove(int(i) * LongitudEntrada(), LongitudEntrada()); }

    /// By the bytes of the keys; equal keys keep their order. `avisa` is told the per cent done whenever it changes,
    /// and never 100.
    void Ordenar(const std::function<void(int)>& avisa = {});
    /// Tells the other end of a link, which waits for the reply.
    void Ordenar(ZCZatpBlockingSocket* socket);
    /// Sorts two arrays of the same index and drops the entries that both hold.
    static void QuitaComunes(ZCKeydirArray& a, ZCKeydirArray& b);
    /// The numbers in the order of the entries; the list is no longer marked as sorted.
    void LlenaTabladir(ZCTabladir*) const;

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

private:
    quint8 m_tipo = 0;
    int m_longitud = 0;
    QByteArray m_bloque;
};

using ZCBigKeydirArray = ZCKeydirArray;
