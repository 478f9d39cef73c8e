#pragma once

#include "core/model/emi.h"
#include "core/values/ZCIdentificadorRef.h"

class ZCMapObjeto;

/// A reference that knows the kind of its object. Ordered by kind, then by reference.
class ZCIdentificadorTotal : public ZCIdentificadorRef
{
public:
    ZCIdentificadorTotal() = default;
    ZCIdentificadorTotal(EMITipoMapObjeto kind, const ZCIdentificadorRef& ref) : ZCIdentificadorRef(ref), m_kind(kind)
    {
    }

    EMITipoMapObjeto GetTipo() const { return m_kind; }
    void SetTipo(EMITipoMapObjeto kind) { m_kind = kind; }

    /// Kind and reference in one text: the kind in hexadecimal, filled to four characters, then the reference.
    /// False, and `texto` unchanged, without a kind.
    bool GetIDCompuesto(QString& texto) const;
    /// False, and nothing changed, when the text is too short or its reference not valid.
    bool SetIDCompuesto(const char* texto) { return SetIDCompuesto(QByteArray(texto)); }
    bool SetIDCompuesto(const QByteArray& texto);
    bool SetIDCompuesto(const QString& texto) { return SetIDCompuesto(texto.toLatin1()); }

    QString ObtenerIDLegibleConTipoObjeto() const;
    /// Null when the box is not loaded or has no such object.
    ZCMapObjeto* GetMapObjeto() const;

    void LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

private:
    EMITipoMapObjeto m_kind = moNinguno;
};
Q_DECLARE_METATYPE(ZCIdentificadorTotal)

bool operator==(const ZCIdentificadorTotal&, const ZCIdentificadorTotal&);
bool operator<(const ZCIdentificadorTotal&, const ZCIdentificadorTotal&);
inline bool operator!=(const ZCIdentificadorTotal& a, const ZCIdentificadorTotal& b) { return !(a == b); }
inline bool operator<=(const ZCIdentificadorTotal& a, const ZCIdentificadorTotal& b) { return !(b < a); }
inline bool operator>(const ZCIdentificadorTotal& a, const ZCIdentificadorTotal& b) { return b < a; }
inline bool operator>=(const ZCIdentificadorTotal& a, const ZCIdentificadorTotal& b) { return !(a < b); }
inline uint qHash(const ZCIdentificadorTotal& t, uint semilla = 0)
{
    return qHash(t.GetID(), semilla) ^ uint(t.GetTipo());
}
