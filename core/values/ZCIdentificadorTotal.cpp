/*
 * Pairs a reference with the type of its object and turns the two into one text and back.
 * Streaming writes the reference first and then the type, so reading has to keep that order.
 */
#include "core/values/ZCIdentificadorTotal.h"

#include <QDataStream>

bool ZCIdentificadorTotal::GetIDCompuesto(QString& texto) const
{
    if (m_kind == EMITipoMapObjeto(-1))
        return false;
    // The type takes four columns in hexadecimal: type 26 with "Caja@A" gives "1a  Caja@A".
    texto = QString::number(m_kind, 16).leftJustified(4) + QString::fromLatin1(GetID());
    return true;
}

bool ZCIdentificadorTotal::SetIDCompuesto(const QByteArray& texto)
{
    // Four bytes of type and at least one of reference are needed. SetID comes before the type is
    // touched, so a refused text changes neither.
    if (texto.size() < 5 || !SetID(texto.mid(4)))
        return false;
    m_kind = EMITipoMapObjeto(texto.left(4).trimmed().toInt(nullptr, 16));
    return true;
}

QString ZCIdentificadorTotal::ObtenerIDLegibleConTipoObjeto() const { return ObtenerIDLegible(); }

ZCMapObjeto* ZCIdentificadorTotal::GetMapObjeto() const { return nullptr; }

void ZCIdentificadorTotal::LoadBinary(QDataStream& s)
{
    ZCIdentificadorRef::LoadBinary(s);
    quint16 kind = 0;
    s >> kind;
    m_kind = EMITipoMapObjeto(kind);
}

void ZCIdentificadorTotal::SaveBinary(QDataStream& s) const
{
    ZCIdentificadorRef::SaveBinary(s);
    s << qint16(m_kind);
}

bool operator==(const ZCIdentificadorTotal& a, const ZCIdentificadorTotal& b)
{
    return a.GetTipo() == b.GetTipo() && a.GetID() == b.GetID();
}

bool operator<(const ZCIdentificadorTotal& a, const ZCIdentificadorTotal& b)
{
    return a.GetTipo() != b.GetTipo() ? a.GetTipo() < b.GetTipo() : a.GetID() < b.GetID();
}
