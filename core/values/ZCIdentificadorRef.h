#pragma once

#include <QByteArray>
#include <QMetaType>
#include <QString>
#include <QStringList>

class QDataStream;
class ZCIdentificadorPrimario;

/// How an object is named from anywhere: box, "@" and its identifier in the box, where a path of identifiers joined
/// by "." may stand. Without a box the text begins with "@" or with the identifier. Latin-1 bytes, compared as such.
class ZCIdentificadorRef
{
public:
    ZCIdentificadorRef() = default;

    /// Whether only valid bytes follow the "@". The box is not tested; an empty text passes.
    static bool IsOK(const char* texto);
    static bool IsOK(const QByteArray& texto);
    /// False, and the old text kept, when the new one is not valid.
    bool SetID(const char* texto) { return SetID(QByteArray(texto)); }
    bool SetID(const QByteArray& texto);
    bool SetID(const QString& texto) { return SetID(texto.toLatin1()); }
    const QByteArray& GetID() const { return m_id; }
    /// The text as stored, up to the first zero byte. For people there is ObtenerIDLegible.
    QString GetTexto() const { return QString::fromLatin1(m_id.constData()); }
    bool IsEmpty() const { return m_id.isEmpty(); }

    /// A path A.B gives the identifier A_B here.
    void Partir(QString& caja, ZCIdentificadorPrimario& id) const;
    /// Appends the elements of the path to `partes`.
    void Partir(QString& caja, QStringList& partes) const;
    bool Componer(const QString& caja, const ZCIdentificadorPrimario& id);
    bool Componer(const QString& caja, const QStringList& partes);

    /// The object's identifier, "@" and the name of its box, or "?" when the box is not loaded.
    QString ObtenerIDLegible() const;

    // Virtual, so that a typed reference streamed through this type keeps its kind.
    virtual void LoadBinary(QDataStream&);
    virtual void SaveBinary(QDataStream&) const;

private:
    QByteArray m_id;
};
Q_DECLARE_METATYPE(ZCIdentificadorRef)

inline bool operator==(const ZCIdentificadorRef& a, const ZCIdentificadorRef& b) { return a.GetID() == b.GetID(); }
inline bool operator!=(const ZCIdentificadorRef& a, const ZCIdentificadorRef& b) { return a.GetID() != b.GetID(); }
inline bool operator<(const ZCIdentificadorRef& a, const ZCIdentificadorRef& b) { return a.GetID() < b.GetID(); }
inline bool operator<=(const ZCIdentificadorRef& a, const ZCIdentificadorRef& b) { return a.GetID() <= b.GetID(); }
inline bool operator>(const ZCIdentificadorRef& a, const ZCIdentificadorRef& b) { return a.GetID() > b.GetID(); }
inline bool operator>=(const ZCIdentificadorRef& a, const ZCIdentificadorRef& b) { return a.GetID() >= b.GetID(); }
inline uint qHash(const ZCIdentificadorRef& ref, uint semilla = 0) { return qHash(ref.GetID(), semilla); }

QDataStream& operator<<(QDataStream&, const ZCIdentificadorRef&);
QDataStream& operator>>(QDataStream&, ZCIdentificadorRef&);

/// A path of fields joined by ".". Empty elements between two dots are kept; a final dot adds none.
void PartirIDCampo(const QString& camino, QStringList& partes);
void ComponerIDCampo(const QStringList& partes, QString& camino);
