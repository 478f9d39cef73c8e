/*
 * Owns one list per table on the heap; copying duplicates the lists, since each object deletes its
 * own, and loading builds them through GetTabladir.
 */
#include "core/records/ZCMultiTabladir.h"

#include "core/values/Flujo.h"

ZCMultiTabladir::ZCMultiTabladir(const ZCMultiTabladir& otra) { *this = otra; }

ZCMultiTabladir& ZCMultiTabladir::operator=(const ZCMultiTabladir& otra)
{
    if (this != &otra) {
        RemoveAll();
        for (auto i = otra.m_listas.cbegin(); i != otra.m_listas.cend(); ++i)
            m_listas.insert(i.key(), new ZCTabladir(*i.value()));
    }
    return *this;
}

ZCTabladir* ZCMultiTabladir::GetTabladir(const ZCIdentificadorPrimario& tabla)
{
    // A table not yet there enters the map with a null pointer, and the reference lets the new
    // list be stored in that same place.
    ZCTabladir*& lista = m_listas[tabla];
    if (!lista)
        lista = new ZCTabladir;
    return lista;
}

void ZCMultiTabladir::RemoveAll()
{
    qDeleteAll(m_listas);
    m_listas.clear();
}

bool ZCMultiTabladir::LoadBinary(QDataStream& entrada)
{
    RemoveAll();
    // An identifier takes four bytes at least, a list five.
    for (quint32 n = LeeCuenta<quint32>(entrada, 9); n && entrada.status() == QDataStream::Ok; --n) {
        ZCIdentificadorPrimario tabla;
        entrada >> tabla;
        GetTabladir(tabla)->LoadBinary(entrada);
    }
    if (entrada.status() == QDataStream::Ok)
        return true;
    // A stream that breaks off leaves no lists, not even those already read.
    RemoveAll();
    return false;
}

void ZCMultiTabladir::SaveBinary(QDataStream& salida) const
{
    salida << quint32(m_listas.size());
    for (auto i = m_listas.cbegin(); i != m_listas.cend(); ++i) {
        salida << i.key();
        i.value()->SaveBinary(salida);
    }
}
