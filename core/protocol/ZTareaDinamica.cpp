/*
 * Carries a running or queued task through a stream: a format number, of which 0 alone is
 * accepted, then the fields in the order that both methods must share.
 */
#include "core/protocol/ZTareaDinamica.h"

#include "core/values/Flujo.h"

bool ZTareaDinamica::LoadBinary(QDataStream& s)
{
    quint8 formato = 0;
    s >> formato;
    if (formato != 0)
        return false;
    s >> m_nombre >> m_numero1 >> m_numero2;
    m_objeto.LoadBinary(s);
    m_inicio = LeeFechaHora(s);
    m_fin = LeeFechaHora(s);
    s >> m_error;
    return s.status() == QDataStream::Ok;
}

void ZTareaDinamica::SaveBinary(QDataStream& s) const
{
    s << quint8(0) << m_nombre << m_numero1 << m_numero2;
    m_objeto.SaveBinary(s);
    s << m_inicio << m_fin << m_error;
}
