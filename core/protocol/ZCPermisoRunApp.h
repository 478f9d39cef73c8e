#pragma once

#include "core/values/ZCIdentificadorRef.h"

/// A group's permission to run an application instance, by the number of the instance.
class ZCPermisoRunApp
{
public:
    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    quint32 m_codigo = 0;
    qint32 m_valor = 0;       ///< the server's alone
    ZCIdentificadorRef m_ref; ///< the server's alone
};
