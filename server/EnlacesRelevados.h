#pragma once

#include "core/records/VersionSiguiente.h"
#include "core/records/ZCTabladir.h"
#include "server/ZCRelevo.h"

class ZCAccesoDatos;

/// Links that store a key of their master, which its formulas give. With another formula, or another key, the records
/// that are there follow. Who was chosen otherwise stays the master.
class EnlacesRelevados
{
public:
    /// While the installed version is loaded.
    EnlacesRelevados(ZCAccesoDatos&, const ZCRelevo&, const VersionSiguiente&);

    /// The fields of a table, by their next names, that nobody else may put aside or give back.
    QSet<QString> GetCampos(quint32 tabla) const;
    /// When the next version is loaded with its records and indexes.
    void Pon(ZCAccesoDatos&) const;

private:
    struct Enlace
    {
        quint32 tabla;
        QString campo;
        QHash<zdir, zdir> elegidos; ///< masters that the formulas do not give, by record
    };
    QVector<Enlace> m_enlaces;
};
