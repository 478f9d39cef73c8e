#include "core/protocol/ZCZatpMail.h"

#include "core/values/Flujo.h"

bool ZCZatpMail::LoadBinary(QDataStream& s)
{
    s >> m_remitente >> m_destinatario;
    m_fecha = LeeFechaHora(s);
    s >> m_tipo >> m_asunto >> m_texto;
    return s.status() == QDataStream::Ok;
}

void ZCZatpMail::SaveBinary(QDataStream& s) const
{
    s << m_remitente << m_destinatario << m_fecha << m_tipo << m_asunto << m_texto;
}

QDataStream& operator<<(QDataStream& s, const ZCZatpMail& mensaje)
{
    mensaje.SaveBinary(s);
    return s;
}

QDataStream& operator>>(QDataStream& s, ZCZatpMail& mensaje)
{
    mensaje.LoadBinary(s);
    return s;
}
