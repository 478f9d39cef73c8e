/*
 * Adds the kind of object to a reference and carries both through text, binary stream, comparison
 * and lookup of the object. GetIDCompuesto and SetIDCompuesto must agree on the text form, as
 * LoadBinary and SaveBinary must on the order of the fields.
 */
#include "core/model/ZCIdentificadorTotal.h"

#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <QDataStream>

/// So that one can be found among the values of a ZCEnumList.
static const bool totalesComparables = QMetaType::registerComparators<ZCIdentificadorTotal>();

bool ZCIdentificadorTotal::GetIDCompuesto(QString& texto) const
{
    if (m_kind == moNinguno)
        return false;
    // A kind of 0x1f becomes "1f" and two spaces, so that the reference starts at the fifth
    // character.
    texto = QString::number(m_kind, 16).leftJustified(4) + QString::fromLatin1(GetID());
    return true;
}

bool ZCIdentificadorTotal::SetIDCompuesto(const QByteArray& texto)
{
    // The reference is set before the kind, so that a text refused here leaves the old kind in
    // place.
    if (texto.size() < 5 || !SetID(texto.mid(4)))
        return false;
    m_kind = EMITipoMapObjeto(texto.left(4).trimmed().toInt(nullptr, 16));
    return true;
}

QString ZCIdentificadorTotal::ObtenerIDLegibleConTipoObjeto() const
{
    QString kind;
    ZCMapObjeto::GetMapInfoNombreSingular(m_kind, kind);
    return kind + QLatin1Char(' ') + ObtenerIDLegible();
}

ZCMapObjeto* ZCIdentificadorTotal::GetMapObjeto() const { return GetEstibador()->GetObjeto(m_kind, *this); }

void ZCIdentificadorTotal::LoadBinary(QDataStream& s)
{
    ZCIdentificadorRef::LoadBinary(s);
    s >> m_kind;
}

void ZCIdentificadorTotal::SaveBinary(QDataStream& s) const
{
    ZCIdentificadorRef::SaveBinary(s);
    s << m_kind;
}

bool operator==(const ZCIdentificadorTotal& a, const ZCIdentificadorTotal& b)
{
    return a.GetTipo() == b.GetTipo() && a.GetID() == b.GetID();
}

bool operator<(const ZCIdentificadorTotal& a, const ZCIdentificadorTotal& b)
{
    // Must agree with operator==, which compares the same two parts: neither of two equal ones is
    // less than the other.
    return a.GetTipo() != b.GetTipo() ? a.GetTipo() < b.GetTipo() : a.GetID() < b.GetID();
}
