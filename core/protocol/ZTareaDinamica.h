#pragma once

#include "core/model/ZCIdentificadorTotal.h"
#include "core/protocol/DuracionTarea.h"

/// A task that a server is running, has queued or has just run for a session.
class ZTareaDinamica : public DuracionTarea
{
public:
    ZTareaDinamica() : DuracionTarea("ZTareaDinamica") {}

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    QString m_nombre;
    qint32 m_numero1 = 0; ///< the server's alone
    qint32 m_numero2 = 0; ///< the server's alone
    ZCIdentificadorTotal m_objeto;
    qint16 m_error = 0; ///< a code of the protocol
};
