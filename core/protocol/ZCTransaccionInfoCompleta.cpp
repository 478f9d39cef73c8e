/*
 * Extends the transaction's stream with two maps of names and the list of operations, which must
 * be read in the order written.
 */
#include "core/protocol/ZCTransaccionInfoCompleta.h"

#include "core/values/Flujo.h"

void ZCTransaccionInfoCompleta::AddOperacion(unsigned char tipo, unsigned int codigo, const QString& nombre,
                                             unsigned int valor)
{
    // Kinds 5 and 6 have names of their own: code 7 of kind 5 and code 7 of kind 1 may differ.
    QMap<quint32, QString>& nombres = tipo == 5 || tipo == 6 ? m_nombres56 : m_nombres;
    if (!nombres.contains(codigo))
        nombres.insert(codigo, nombre);
    m_operaciones << ZCTransaccionItemInfo(tipo, codigo, valor);
}

bool ZCTransaccionInfoCompleta::LoadBinary(QDataStream& s)
{
    if (!ZCTransaccionInfo::LoadBinary(s))
        return false;
    s >> m_nombres >> m_nombres56;
    LeeLista(s, m_operaciones);
    return s.status() == QDataStream::Ok;
}

void ZCTransaccionInfoCompleta::SaveBinary(QDataStream& s) const
{
    ZCTransaccionInfo::SaveBinary(s);
    s << m_nombres << m_nombres56 << m_operaciones;
}
