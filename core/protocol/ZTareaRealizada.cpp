/*
 * Carries one ended run through a stream: format number 0, then code, start, end and result, in
 * the same order both ways.
 */
#include "core/protocol/ZTareaRealizada.h"

#include "core/values/Flujo.h"

bool ZTareaRealizada::LoadBinary(QDataStream& s)
{
    quint8 formato = 0;
    s >> formato;
    if (formato != 0)
        return false;
    s >> m_codigo;
    m_inicio = LeeFechaHora(s);
    m_fin = LeeFechaHora(s);
    s >> m_resultado;
    return s.status() == QDataStream::Ok;
}

void ZTareaRealizada::SaveBinary(QDataStream& s) const
{
    s << quint8(0) << m_codigo << m_inicio << m_fin << m_resultado;
}
