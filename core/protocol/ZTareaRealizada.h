#pragma once

#include "core/protocol/DuracionTarea.h"

/// One run of a task that has ended. The result is the server's matter.
class ZTareaRealizada : public DuracionTarea
{
public:
    ZTareaRealizada() : DuracionTarea("ZTareaRealizada") {}

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    quint32 m_codigo = 0;
    qint16 m_resultado = 0;
};
