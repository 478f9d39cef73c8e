/*
 * Keeps keys in the order of adding, repeats included, beside a hash from each key to its first
 * position, so that Contiene needs no search through the list; every change has to keep both in
 * step.
 */
#include "core/records/ZCKeyArray.h"

#include "core/values/Flujo.h"

void ZCKeyArray::Add(const QByteArray& clave)
{
    if (!m_primeras.contains(clave))
        m_primeras.insert(clave, m_claves.size());
    m_claves.append(clave);
}

bool ZCKeyArray::Contiene(const QByteArray& clave, int* pos) const
{
    const int i = m_primeras.value(clave, -1);
    if (pos && i >= 0)
        *pos = i;
    return i >= 0;
}

void ZCKeyArray::RemoveKeys(const ZCKeyArray& claves)
{
    // Both copies are taken before anything is cleared, so that an array can also be removed from
    // itself. Adding the rest anew gives the keys their new first positions.
    const QHash<QByteArray, int> fuera = claves.m_primeras;
    const QVector<QByteArray> antes = m_claves;
    RemoveAll();
    for (const QByteArray& clave : antes)
        if (!fuera.contains(clave))
            Add(clave);
}

void ZCKeyArray::RemoveAll()
{
    m_claves.clear();
    m_primeras.clear();
}

bool ZCKeyArray::LoadBinary(QDataStream& entrada)
{
    RemoveAll();
    quint32 longitud = 0;
    entrada >> longitud;
    for (quint32 n = LeeCuenta<quint32>(entrada, 4); n && entrada.status() == QDataStream::Ok; --n)
        Add(LeeBytes(entrada, LeeCuenta<quint32>(entrada)));
    const bool bien = entrada.status() == QDataStream::Ok && longitud <= 0xFFFF;
    m_longitud = bien ? int(longitud) : 0;
    if (!bien)
        RemoveAll();
    return bien;
}

void ZCKeyArray::SaveBinary(QDataStream& salida) const
{
    salida << quint32(m_longitud) << quint32(m_claves.size());
    for (const QByteArray& clave : m_claves)
        salida.writeBytes(clave.constData(), uint(clave.size()));
}
