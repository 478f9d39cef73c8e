#pragma once

#include "core/records/ZCTabladir.h"
#include "server/ZCSesiones.h"

#include <QMap>
#include <QSet>

#include <vector>

/// The records that have changed, in their order, for as long as some session has not been told. Any thread.
class ZCCambios
{
public:
    /// `autor` knows the record as it is now; null when nobody does.
    void Anota(quint32 tabla, zdir n, const ZCSesion* autor);
    /// Where a session that begins now is.
    quint64 GetUltimo() const;
    /// What has changed in some tables since the session was told last, each record once. When it has been told this,
    /// its `refresco` becomes `hasta`.
    QMap<quint32, ZCTabladir> GetDesde(const ZCSesion&, const QSet<quint32>& tablas, quint64& hasta) const;
    /// Forgets what all sessions know, and of each record all but its last change.
    void Recorta(const QList<Sesion>&);

private:
    struct Cambio
    {
        quint64 orden;
        const ZCSesion* autor; ///< only compared
        quint32 tabla;
        zdir n;
    };

    mutable std::mutex m_mutex;
    quint64 m_ultimo = 0;
    std::vector<Cambio> m_cambios;
};
