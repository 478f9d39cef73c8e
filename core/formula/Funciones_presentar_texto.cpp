/*
 * Texts are prepared for display here: letter case, spacing, padding, character codes, templates
 * and masks. Each function reads composed arguments and builds a new text or number, and none
 * keeps state. The longer ones go through the text once from left to right, with an index or a
 * flag telling what the next character needs. Lengths and widths are in UTF-16 units, and the code
 * takes care not to leave half of a surrogate pair behind.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/ArgumentosFormula.h"
#include "core/formula/TextosFormula.h"
#include "core/values/Textos.h"

#include <algorithm>

namespace {

// Case follows Unicode and not the user's locale, and it can change the length: one ß becomes SS.
ZCDato Upper(const Argumentos& a) { return a.Compuesto(0).toUpper(); }
ZCDato Lower(const Argumentos& a) { return a.Compuesto(0).toLower(); }

/// De, del, la ... between the names of a person or a place.
bool EsParticula(const QStringRef& palabra)
{
    static const char* const particulas[] = {"de", "del", "la", "las", "los", "el", "y", "e"};
    return std::any_of(std::begin(particulas), std::end(particulas),
                       [&palabra](const char* p) { return palabra == QLatin1String(p); });
}

ZCDato Capitalize(const Argumentos& a)
{
    // Lowering everything first lets "JUAN DE LA CRUZ" become "Juan de la Cruz". After this,
    // letters are replaced one for one, so the indexes found below stay valid.
    QString texto = a.Compuesto(0).toLower();
    const auto esFin = [&texto](int i) { return i >= texto.size() || texto.at(i).isSpace(); };
    // The end of the last word, without the spaces behind it. Compared with the end of the text
    // itself, a last word followed by a space would not be recognised.
    int ultima = texto.size();
    while (ultima > 0 && texto.at(ultima - 1).isSpace())
        --ultima;
    bool primera = true;
    for (int i = 0; i < texto.size();) {
        if (esFin(i)) {
            ++i;
            continue;
        }
        int fin = i;
        while (!esFin(fin))
            ++fin;
        // A particle gets its capital when it is the first or the last word: "la coruña" becomes
        // "La Coruña".
        if (primera || fin == ultima || !EsParticula(texto.midRef(i, fin - i))) {
            // The first letter or figure of each part; a figure has no capital.
            bool comienza = true;
            for (; i < fin; ++i) {
                if (comienza && texto.at(i).isLetterOrNumber()) {
                    texto[i] = texto.at(i).toTitleCase();
                    comienza = false;
                } else if (texto.at(i) == QLatin1Char('-')) {
                    // A hyphen starts a new part, so "ana-maría" becomes "Ana-María". A figure
                    // uses up the start instead: "2a" stays as it is.
                    comienza = true;
                }
            }
        }
        primera = false;
        // Needed for a particle left in small letters, where the inner loop did not run and i
        // still stands at its start.
        i = fin;
    }
    return texto;
}

ZCDato Trim(const Argumentos& a)
{
    const auto esSalto = [](QChar c) {
        return c == QLatin1Char('\n') || c == QLatin1Char('\r') || c == QChar::LineSeparator ||
               c == QChar::ParagraphSeparator;
    };
    QString resultado;
    // A space is remembered, not written, until the next character shows whether it is wanted.
    // Runs thus shrink to one space, and those at the ends or beside a line break vanish, while
    // the breaks stay: "  a   b \n  c " becomes "a b\nc".
    bool blanco = false;
    for (const QChar c : a.Compuesto(0)) {
        if (c.isSpace() && !esSalto(c)) {
            blanco = true;
            continue;
        }
        if (blanco && !esSalto(c) && !resultado.isEmpty() && !esSalto(resultado.back()))
            resultado += QLatin1Char(' ');
        blanco = false;
        resultado += c;
    }
    return resultado;
}

/// What a text lacks to a width.
QString Relleno(const Argumentos& a)
{
    const int faltan = a.Cuenta(1) - a.Compuesto(0).size();
    const QString relleno = a.Hay(2) ? a.Compuesto(2) : QStringLiteral(" ");
    // A text already as wide as asked is returned uncut by the callers, as it gets no padding. An
    // empty filler must stop here too, because its size is a divisor below.
    if (faltan <= 0 || relleno.isEmpty())
        return QString();
    // Tested before the padding is built, so that a huge width does not first take up the memory.
    if (a.Cuenta(1) > MaximoTextoFormula)
        throw SinResultado();
    // One copy more than the whole division gives covers the remainder: 5 missing with "ab" makes
    // 5 / 2 + 1 = 3 copies, "ababab", cut to "ababa". If the cut would split a pair, the padding
    // is one unit short.
    const QString repetido = relleno.repeated(faltan / relleno.size() + 1);
    return repetido.left(AntesDelPar(repetido, faltan));
}

ZCDato PadLeft(const Argumentos& a) { return Relleno(a) + a.Compuesto(0); }
ZCDato PadRight(const Argumentos& a) { return a.Compuesto(0) + Relleno(a); }

ZCDato RemoveAccents(const Argumentos& a)
{
    QString texto = a.Compuesto(0);
    QuitarAcentos(texto);
    return texto;
}

ZCDato Char(const Argumentos& a)
{
    const uint codigo = uint(a.Entero(0, 0, int(QChar::LastValidCodePoint)));
    // Surrogate codes are halves of a pair and no characters by themselves, so they are refused
    // although they lie within the range.
    if (QChar::isSurrogate(codigo))
        throw ErrorParametro{0};
    // Code 0 gives an empty text and no null character; CharCode mirrors this with 0 for an empty
    // text. Codes above 65535 become two units.
    return codigo ? QString::fromUcs4(&codigo, 1) : QString();
}

ZCDato CharCode(const Argumentos& a)
{
    const QString texto = a.Compuesto(0);
    if (texto.isEmpty())
        return 0;
    // Both units must be tested: a high surrogate without its low half is returned as its own unit
    // value.
    const bool par = texto.size() > 1 && texto.at(0).isHighSurrogate() && texto.at(1).isLowSurrogate();
    return par ? QChar::surrogateToUcs4(texto.at(0), texto.at(1)) : uint(texto.at(0).unicode());
}

ZCDato Plural(const Argumentos& a)
{
    // The amount is compared as a number, without its sign: 1, -1 and 1.00 take the singular, 0
    // and 1.5 the plural.
    return TextoPlano(a[0]) + QLatin1Char(' ') + a.Compuesto(abs(a.Numero(0)) == 1 ? 1 : 2);
}

ZCDato Fill(const Argumentos& a)
{
    const QString plantilla = a.Compuesto(0);
    QString resultado;
    int desde = 0;
    // The search runs over the template and not the result, so a "%2" inside an inserted value
    // stays as text. A % as the last character ends the loop and is copied with the tail.
    for (int i = plantilla.indexOf(QLatin1Char('%')); i >= 0 && i + 1 < plantilla.size();
         i = plantilla.indexOf(QLatin1Char('%'), i + 1)) {
        // One digit is read, so "%12" is the first value followed by "2". Another character gives
        // a number without an argument, and the % then stays in the text because desde does not
        // move: "%%1" gives "%" and the first value.
        const int valor = plantilla.at(i + 1).unicode() - '0';
        if (valor < 1 || !a.Hay(valor))
            continue;
        Anade(resultado, plantilla.midRef(desde, i - desde));
        Anade(resultado, a.Compuesto(valor));
        desde = i + 2;
    }
    Anade(resultado, plantilla.midRef(desde));
    return resultado;
}

ZCDato ApplyMask(const Argumentos& a)
{
    const QString texto = a.Compuesto(0), mascara = a.Compuesto(1);
    // The place of the last # separates the marks between characters from those that close the
    // mask. With "(##)", "12" gives "(12)" but "1" gives "(1".
    const int ultima = mascara.lastIndexOf(QLatin1Char('#'));
    if (texto.isEmpty())
        return texto;
    QString resultado;
    int i = 0;
    for (int j = 0; j < mascara.size(); ++j) {
        // A text that does not fill the mask ends it; what stands behind the last # belongs to one that does.
        if (i == texto.size() && j <= ultima)
            break;
        if (mascara.at(j) != QLatin1Char('#')) {
            resultado += mascara.at(j);
            continue;
        }
        resultado += texto.at(i++);
        // If the index now falls inside a surrogate pair, the second half goes along, so one #
        // takes one whole character.
        if (AntesDelPar(texto, i) < i)
            resultado += texto.at(i++);
    }
    // Characters the mask has no # for are appended and not dropped: "1234" with "##-" gives
    // "12-34".
    return resultado + texto.midRef(i);
}

} // namespace

// The six letters of fill are the template and five values, so %1 to %5 can find one. A further
// value needs another letter and another argument name in its row.
static const FuncionFormula filasPresentarTexto[] = {
    {"upper", 1, "t:t", Pura, Cuerpo<Upper>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto en mayúsculas")},
    {"lower", 1, "t:t", Pura, Cuerpo<Lower>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto en minúsculas")},
    {"capitalize", 1, "t:t", Pura, Cuerpo<Capitalize>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Nombres propios: iniciales en mayúscula")},
    {"trim", 1, "t:t", Pura, Cuerpo<Trim>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Quita espacios sobrantes")},
    {"padLeft", 2, "tnt:t", Pura, Cuerpo<PadLeft>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, ancho, relleno"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Rellena por la izquierda hasta un ancho")},
    {"padRight", 2, "tnt:t", Pura, Cuerpo<PadRight>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, ancho, relleno"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Rellena por la derecha hasta un ancho")},
    {"removeAccents", 1, "t:t", Pura, Cuerpo<RemoveAccents>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Quita los acentos")},
    {"char", 1, "n:t", Pura, Cuerpo<Char>, QT_TRANSLATE_NOOP("ZCCalculador", "código"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Carácter de un código")},
    {"charCode", 1, "t:n", Pura, Cuerpo<CharCode>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Código del primer carácter")},
    {"plural", 3, "ntt:t", Pura, Cuerpo<Plural>, QT_TRANSLATE_NOOP("ZCCalculador", "cantidad, singular, plural"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cantidad con su nombre: 1 día, 3 días")},
    {"fill", 2, "tttttt:t", Pura, Cuerpo<Fill>,
     QT_TRANSLATE_NOOP("ZCCalculador", "plantilla, valor1, valor2, valor3, valor4, valor5"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Rellena una plantilla")},
    {"applyMask", 2, "tt:t", Pura, Cuerpo<ApplyMask>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, máscara"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Da forma a un código: teléfono, cuenta")},
};

extern const CarpetaFunciones FuncionesPresentarTexto = {QT_TRANSLATE_NOOP("ZCCalculador", "Presentar textos"),
                                                         filasPresentarTexto};
