#pragma once

#include "core/records/VersionSiguiente.h"
#include "server/ZCRelevo.h"

class CalculadosRelevados;
class ZCAccesoDatos;

/// New fields that records set in their masters, as the last visit: nobody remembers who came last, so each begins with
/// what the last one by number says. One that gets its content otherwise keeps that.
class UltimosRelevados
{
public:
    /// While the installed version is loaded.
    UltimosRelevados(const ZCRelevo&, const VersionSiguiente&, const CalculadosRelevados&);

    /// When the next version is loaded with its records and indexes. Answers with the fields that have got something.
    QSet<const ZCMapObjeto*> Pon(ZCAccesoDatos&) const;

private:
    QMap<quint32, QSet<QString>> m_campos; ///< by table
};
