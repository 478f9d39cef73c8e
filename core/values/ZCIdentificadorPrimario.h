#pragma once

#include <QByteArray>
#include <QMetaType>
#include <QString>

class QDataStream;

/// What an object is called inside its box. Latin-1 bytes, compared as bytes and never through a locale: A to Z,
/// 0 to 9, "_", Ç and Ñ. Text from outside is brought to that form; a stream is taken as it comes.
class ZCIdentificadorPrimario
{
public:
    ZCIdentificadorPrimario() = default;
    explicit ZCIdentificadorPrimario(const char* texto) { SetID(texto); }
    ZCIdentificadorPrimario(const char* texto, int n) { SetID(texto, n); }
    explicit ZCIdentificadorPrimario(const QByteArray& texto) { SetID(texto); }
    explicit ZCIdentificadorPrimario(const QString& texto) { SetID(texto); }

    void SetID(const char* texto) { SetID(QByteArray(texto)); }
    void SetID(const char* texto, int n) { SetID(QByteArray(texto, n)); }
    void SetID(const QByteArray& texto);
    void SetID(const QString& texto) { SetID(texto.toLatin1()); }
    const QByteArray& GetID() const { return m_id; }
    /// For people and for texts: up to the first zero byte.
    QString GetTexto() const { return QString::fromLatin1(m_id.constData()); }
    bool IsEmpty() const { return m_id.isEmpty(); }

    static bool IsOK(const QString& texto);
    static bool IsCharValido(char c);
    /// Drops accents, turns blanks and ",-./:;" into "_", removes what remains invalid, and puts all in capitals.
    void CorregirCharsBuffer();
    /// CLIENTES, CLIENTES1, CLIENTES2: the next name to try while one is taken.
    void AddNumerador();

    void LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

private:
    QByteArray m_id;
};
Q_DECLARE_TYPEINFO(ZCIdentificadorPrimario, Q_MOVABLE_TYPE);
Q_DECLARE_METATYPE(ZCIdentificadorPrimario)

inline bool operator==(const ZCIdentificadorPrimario& a, const ZCIdentificadorPrimario& b)
{
    return a.GetID() == b.GetID();
}
inline bool operator!=(const ZCIdentificadorPrimario& a, const ZCIdentificadorPrimario& b)
{
    return a.GetID() != b.GetID();
}
inline bool operator<(const ZCIdentificadorPrimario& a, const ZCIdentificadorPrimario& b)
{
    return a.GetID() < b.GetID();
}
inline bool operator<=(const ZCIdentificadorPrimario& a, const ZCIdentificadorPrimario& b)
{
    return a.GetID() <= b.GetID();
}
inline bool operator>(const ZCIdentificadorPrimario& a, const ZCIdentificadorPrimario& b)
{
    return a.GetID() > b.GetID();
}
inline bool operator>=(const ZCIdentificadorPrimario& a, const ZCIdentificadorPrimario& b)
{
    return a.GetID() >= b.GetID();
}
inline uint qHash(const ZCIdentificadorPrimario& id, uint semilla = 0) { return qHash(id.GetID(), semilla); }

QDataStream& operator<<(QDataStream&, const ZCIdentificadorPrimario&);
QDataStream& operator>>(QDataStream&, ZCIdentificadorPrimario&);
