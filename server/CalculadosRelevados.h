#pragma once

#include "core/records/VersionSiguiente.h"
#include "core/records/ZCTabladir.h"
#include "server/ZCRelevo.h"

class ZCAccesoDatos;

/// What the installed version gives in each record for fields that begin with it: computed ones that people may write
/// from now on, and new ones whose table says so (TraspasoCampo).
class CalculadosRelevados
{
public:
    /// While the installed version is loaded.
    CalculadosRelevados(ZCAccesoDatos&, const ZCRelevo&, const VersionSiguiente&);

    bool Hay(quint32 tabla) const { return m_comienzos.contains(tabla); }
    /// By the next names of the fields. What a computed one has shown is there also when a transfer says otherwise.
    Comienzos Get(quint32 tabla, zdir n) const { return m_comienzos.value(tabla).value(n); }
    /// The field of the installed version of which a new one has all; empty when a formula gives it.
    QString GetOrigen(quint32 tabla, const QString& nuevo) const { return m_origenes.value(tabla).value(nuevo); }
    bool LoToma(quint32 tabla, const QString& viejo) const { return !m_origenes.value(tabla).key(viejo).isEmpty(); }
    /// New fields that stay empty, with what their table names for them and the installed version cannot give.
    QMap<QString, QString> GetVacios(quint32 tabla) const { return m_vacios.value(tabla); }

private:
    QHash<quint32, QHash<zdir, Comienzos>> m_comienzos;
    QHash<quint32, QMap<QString, QString>> m_origenes;
    QHash<quint32, QMap<QString, QString>> m_vacios;
};
