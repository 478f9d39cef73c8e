#pragma once

#include "server/ZCBaseDatos.h"

#include <QTemporaryDir>

/// A PostgreSQL of its own for a test, reached through a socket in its folder.
class ClusterPostgres
{
public:
    /// Starts it. `Hay` is false on a machine without PostgreSQL.
    ClusterPostgres();
    ~ClusterPostgres();

    bool Hay() const { return m_hay; }
    bool Arranca();
    /// As if the power had failed.
    bool Para();

    ZCBaseDatos::Acceso GetAcceso() const;
    /// Settings for a server that works on it, with no more rights than a careful office gives it.
    QString GetAjustes() const { return m_carpeta.filePath("zserver.ini"); }

private:
    QTemporaryDir m_carpeta;
    bool m_hay = false;
};
