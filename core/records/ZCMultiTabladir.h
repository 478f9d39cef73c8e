#pragma once

#include "core/records/ZCTabladir.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QMapIterator>

/// Record lists of several tables, by the identifier of the table: the records that a server reports as changed.
class ZCMultiTabladir
{
public:
    ZCMultiTabladir() = default;
    ZCMultiTabladir(const ZCMultiTabladir&);
    ZCMultiTabladir& operator=(const ZCMultiTabladir&);
    ~ZCMultiTabladir() { RemoveAll(); }

    /// The list of a table, made when there is none. Owned here.
    ZCTabladir* GetTabladir(const ZCIdentificadorPrimario& tabla);
    QMapIterator<ZCIdentificadorPrimario, ZCTabladir*> GetIterator() const { return {m_listas}; }
    bool IsEmpty() const { return m_listas.isEmpty(); }
    void RemoveAll();

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

private:
    QMap<ZCIdentificadorPrimario, ZCTabladir*> m_listas;
};
