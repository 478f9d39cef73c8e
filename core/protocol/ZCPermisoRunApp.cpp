/*
 * Streams a permission as a format byte, code, value and reference; a format other than 0 is
 * refused before any field changes.
 */
#include "core/protocol/ZCPermisoRunApp.h"

#include <QDataStream>

bool ZCPermisoRunApp::LoadBinary(QDataStream& s)
{
    quint8 formato = 0;
    s >> formato;
    if (formato != 0)
        return false;
    s >> m_codigo >> m_valor;
    m_ref.LoadBinary(s);
    return s.status() == QDataStream::Ok;
}

void ZCPermisoRunApp::SaveBinary(QDataStream& s) const
{
    s << quint8(0) << m_codigo << m_valor;
    m_ref.SaveBinary(s);
}
