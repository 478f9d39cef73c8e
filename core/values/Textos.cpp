/*
 * Helpers for text: folding accents, unifying characters that look alike, finding where to cut,
 * and searching with replacement. The forms of QuitarAcentos all end in the one for QChar and its
 * table. ReemplazarEnScriptText takes its positions from BuscarEnScriptText and then shifts them
 * to fit the new text.
 */
#include "core/values/Textos.h"

#include <algorithm>

QChar QuitarAcentos(QChar c)
{
    // Indexed by code minus 192: É is 201, entry 9, an "E"; ñ is 241, entry 49, a blank, and
    // stays.
    static const char16_t vocales[64 + 1] = // codes 192 to 255; a blank stands for itself
        u"AAAAAA  EEEEIIII  OOOOO  UUUU   aaaaaa  eeeeiiii  ooooo  uuuu   ";
    if (c.unicode() < 192 || c.unicode() > 255 || vocales[c.unicode() - 192] == u' ')
        return c;
    return vocales[c.unicode() - 192];
}

char QuitarAcentos(char c)
{
    // `char` may be signed, and é would then be negative instead of 233.
    switch (const uchar codigo = uchar(c); codigo) {
    case 195:
    case 197:
    case 213:
    case 227:
    case 229:
    case 245: return c; // Ã Å Õ ã å õ
    default: return char(QuitarAcentos(QChar(codigo)).unicode());
    }
}

void QuitarAcentos(QByteArray& texto)
{
    std::transform(texto.begin(), texto.end(), texto.begin(), [](char c) { return QuitarAcentos(c); });
}

void QuitarAcentos(QString& texto)
{
    std::transform(texto.begin(), texto.end(), texto.begin(), [](QChar c) { return QuitarAcentos(c); });
}

/// Joiners change the letters beside them, and some Arabic signs of this category are seen.
static bool EsInvisible(QChar c)
{
    return c.category() == QChar::Other_Format && c != QChar(0x200c) && c != QChar(0x200d) &&
           (c.unicode() < 0x0600 || c == QChar(0x061c) || c.unicode() > 0x08ff);
}

void IgualaLetras(QString& texto, const std::function<bool(QChar)>& admite)
{
    static const struct
    {
        QChar letra;
        const QString parecidas;
    } iguales[] = {{' ', QStringLiteral("\t")},
                   {'\'', QStringLiteral("\u2019\u2018\u02bc\u00b4\u2032\u0060")},
                   {'"', QStringLiteral("\u201c\u201d\u201e\u00ab\u00bb\u2033")},
                   {'-', QStringLiteral("\u2010\u2011\u2012\u2013\u2014\u2212")}};
    const auto falta = [&admite](QChar c) { return admite && !admite(c); };
    // Plain ASCII that is admitted needs no work, which spares most texts the normalising.
    if (std::none_of(texto.cbegin(), texto.cend(), [&](QChar c) { return c.unicode() > '~' || c == '\v' || falta(c); }))
        return;
    // Some programs write accents as letters of their own, and put in others that nobody sees.
    texto = texto.normalized(QString::NormalizationForm_C);
    // Runs after the composing, so that `admite` is asked about é and not about a loose accent. A
    // joiner, which EsInvisible spares, goes as well when it is not admitted.
    const auto fin = std::remove_if(texto.begin(), texto.end(), [&](QChar c) {
        return EsInvisible(c) || (falta(c) && c.category() == QChar::Other_Format);
    });
    texto.truncate(int(fin - texto.begin()));
    for (QChar& c : texto) {
        if (c.unicode() >= 0x80 ? c.isSpace() : c == '\v') // hard spaces, and the breaks within a paragraph
            c = ' ';
        if (!falta(c))
            continue;
        // A character whose lookalike is not admitted either stays as it is.
        for (const auto& igual : iguales)
            if (igual.parecidas.contains(c) && admite(igual.letra))
                c = igual.letra;
    }
}

void MakeReverse(QString& texto) { std::reverse(texto.begin(), texto.end()); }

int PosicionParaCortarPalabrasEnteras(const QString& texto, int posicion)
{
    if (posicion < 0)
        return 0;
    if (posicion >= texto.size())
        return texto.size();
    // Goes back to the last character that is not part of a word: in "hola mundo", 7 leads to the
    // blank at 4 and gives 5.
    for (int i = posicion; i >= 0; --i) {
        const QChar c = texto.at(i);
        // IsCharValidoPalabra knows no accented vowels and would split "canción" at its "ó".
        const bool palabra = c.unicode() < 128 ? IsCharValidoPalabra(c) : c.isLetterOrNumber();
        if (!palabra)
            return i + 1;
    }
    return posicion;
}

bool IsCharValidoPalabra(QChar c)
{
    const ushort u = c.unicode();
    return (u >= 'A' && u <= 'Z') || (u >= 'a' && u <= 'z') || (u >= '0' && u <= '9') || u == 199 || u == 209 ||
           u == 231 || u == 241;
}

bool BuscarEnScriptText(const QString& texto, const QString& buscado, QList<int>& posiciones,
                        Qt::CaseSensitivity mayusculas)
{
    posiciones.clear();
    // An empty text would be found at the same place for ever.
    if (buscado.isEmpty())
        return false;
    for (int i = texto.indexOf(buscado, 0, mayusculas); i != -1;
         i = texto.indexOf(buscado, i + buscado.size(), mayusculas))
        posiciones.append(i);
    return !posiciones.isEmpty();
}

bool ReemplazarEnScriptText(QString& texto, const QString& buscado, QList<int>& posiciones,
                            Qt::CaseSensitivity mayusculas, const QString& nuevo)
{
    if (!BuscarEnScriptText(texto, buscado, posiciones, mayusculas))
        return false;
    texto.replace(buscado, nuevo, mayusculas);
    // Each earlier replacement moves the later ones: "-" to "--" in "a-b-c" turns 1 and 3 into 1
    // and 4.
    for (int i = 0; i < posiciones.size(); ++i)
        posiciones[i] += i * (nuevo.size() - buscado.size());
    return true;
}
