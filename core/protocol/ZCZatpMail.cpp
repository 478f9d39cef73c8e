/*
 * Reads and writes a mail message as a fixed run of fields, so LoadBinary and SaveBinary must keep
 * the same order.
 */
#include "core/protocol/ZCZatpMail.h"

#include "core/values/Momento.h"

#include <QDataStream>

bool ZCZatpMail::LoadBinary(QDataStream& s)
{
    s >> m_remitente >> m_destinatario;
    m_fecha = LeeMomento(s);
    s >> m_tipo >> m_asunto >> m_texto;
    return s.status() == QDataStream::Ok;
}

void ZCZatpMail::SaveBinary(QDataStream& s) const
{
    s << m_remitente << m_destinatario;
    EscribeMomento(s, m_fecha);
    s << m_tipo << m_asunto << m_texto;
}

QDataStream& operator<<(QDataStream& s, const ZCZatpMail& mensaje)
{
    mensaje.SaveBinary(s);
    return s;
}

QDataStream& operator>>(QDataStream& s, ZCZatpMail& mensaje)
{
    // The result is dropped here; the caller finds a failure in the status of the stream.
    mensaje.LoadBinary(s);
    return s;
}
