/*
 * Looks up and extends the texts of a map by language and country. All maps share m_localeCurrent,
 * so a change of it alters what GetCurrentString answers without touching any stored text.
 */
#include "core/values/ZCStringsMapIdiomas.h"

QLocale ZCStringsMapIdiomas::m_localeCurrent;

ZCStringsMapIdiomas::ZCStringsMapIdiomas(const QString& texto) { textos.insert(GetKeyLocale(m_localeCurrent), texto); }

QString ZCStringsMapIdiomas::GetCurrentString(bool alternativa) const
{
    return textos.value(alternativa ? BuscaKeyLocale(m_localeCurrent) : GetKeyLocale(m_localeCurrent));
}

QString ZCStringsMapIdiomas::GetString(int lenguaje, int pais) const
{
    // Tested before the casts, so that no number outside the enumerations reaches QLocale.
    if (lenguaje < 0 || lenguaje > QLocale::LastLanguage || pais < 0 || pais > QLocale::LastCountry)
        return {};
    return GetString(QLocale(QLocale::Language(lenguaje), QLocale::Country(pais)));
}

qint32 ZCStringsMapIdiomas::BuscaKeyLocale(const QLocale& locale) const
{
    const qint32 propia = GetKeyLocale(locale);
    // The test for an empty map also protects firstKey() at the end, which needs at least one
    // entry.
    if (textos.isEmpty() || textos.contains(propia))
        return propia;
    // Who has chosen no language gets the programs in Spanish, and solutions with them.
    if (locale.language() == QLocale::C)
        return BuscaKeyLocale(QLocale(QLocale::Spanish));
    const qint32 principal = GetKeyLocale(QLocale(locale.language()));
    if (textos.contains(principal))
        return principal;
    // The keys of a language lie together, so the first one at or above its base is its first
    // country. For language 3 the base is 196608: key 196610 divided by 65536 gives 3 and fits,
    // 262145 gives 4 and belongs to another language.
    const auto primera = textos.lowerBound(locale.language() * 65536);
    if (primera != textos.end() && primera.key() / 65536 == locale.language())
        return primera.key();
    return textos.firstKey();
}

QString ZCStringsMapIdiomas::GetLongestString() const
{
    QString largo;
    // Length is counted in characters, not in width on the screen; among equals the one with the
    // lowest key stays.
    for (const QString& texto : textos)
        if (texto.size() > largo.size())
            largo = texto;
    return largo;
}

ZCStringsMapIdiomas& ZCStringsMapIdiomas::operator+=(const ZCStringsMapIdiomas& otro)
{
    const QMap<qint32, QString> sumandos = otro.textos; // `otro` may be this object
    for (auto it = sumandos.begin(); it != sumandos.end(); ++it)
        textos[it.key()] += it.value();
    return *this;
}

ZCStringsMapIdiomas& ZCStringsMapIdiomas::operator+=(const QString& texto)
{
    for (QString& t : textos)
        t += texto;
    return *this;
}
