#pragma once

#include <QLocale>
#include <QMap>
#include <QMetaType>
#include <QString>

/// One text in every language of a project. The key of a language is language × 65536 + country, in the numbers of
/// QLocale. On a stream it is the map alone: `s << nombres.textos`.
class ZCStringsMapIdiomas
{
public:
    QMap<qint32, QString> textos;

    /// The language in which the program runs. Only the application shell changes it.
    static QLocale m_localeCurrent;

    ZCStringsMapIdiomas() = default;
    /// The text in the current language.
    explicit ZCStringsMapIdiomas(const QString& texto);

    static qint32 GetKeyLocale(const QLocale& locale) { return locale.language() * 65536 + locale.country(); }

    /// With `alternativa`, when the current language has no text, that of the language that serves best.
    QString GetCurrentString(bool alternativa) const;
    /// The text of exactly that language and country.
    QString GetString(const QLocale& locale) const { return textos.value(GetKeyLocale(locale)); }
    /// The same by the numbers of QLocale; empty for numbers that it does not know.
    QString GetString(int lenguaje, int pais) const;
    /// The key that serves a locale best: its own, that of its language in the main country, the first of its
    /// language, the first of all. On an empty map its own.
    qint32 BuscaKeyLocale(const QLocale& locale) const;
    QString GetLongestString() const;

    /// Appends language by language; a language that was missing is added.
    ZCStringsMapIdiomas& operator+=(const ZCStringsMapIdiomas& otro);
    /// Appends to every language there is.
    ZCStringsMapIdiomas& operator+=(const QString& texto);
};
Q_DECLARE_TYPEINFO(ZCStringsMapIdiomas, Q_MOVABLE_TYPE);
Q_DECLARE_METATYPE(ZCStringsMapIdiomas)

inline bool operator==(const ZCStringsMapIdiomas& a, const ZCStringsMapIdiomas& b) { return a.textos == b.textos; }
inline bool operator!=(const ZCStringsMapIdiomas& a, const ZCStringsMapIdiomas& b) { return a.textos != b.textos; }
