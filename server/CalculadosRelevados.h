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

    /// By the next names of the fields.
    QMap<QString, ZCDato> Get(quint32 tabla, zdir n) const { return m_valores.value(tabla).value(n); }

private:
    QHash<quint32, QHash<zdir, QMap<QString, ZCDato>>> m_valores;
};
