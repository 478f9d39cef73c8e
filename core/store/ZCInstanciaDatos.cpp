/*
 * Stores the place of the records after the fields of the base class, which must be read first.
 */
#include "core/store/ZCInstanciaDatos.h"

#include <QDataStream>

bool ZCInstanciaDatos::LoadBinary(QDataStream& s)
{
    if (!ZCInstancia::LoadBinary(s))
        return false;
    s >> m_carpeta;
    return s.status() == QDataStream::Ok;
}

void ZCInstanciaDatos::SaveBinary(QDataStream& s) const
{
    ZCInstancia::SaveBinary(s);
    s << m_carpeta;
}
