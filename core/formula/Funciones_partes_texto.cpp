/*
 * Pieces of a text are cut out here by count, by mark or by word, and each function returns a new
 * value without changing its argument. Positions in formulas start at 1 and are turned into
 * QString indexes, which count UTF-16 units. A character outside the basic plane takes two units,
 * so cuts made by count pass through AntesDelPar or TrasElPar, which keep such a pair whole. Marks
 * and words that are counted from the end use negative numbers.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/TextosFormula.h"
#include "core/values/Textos.h"

#include <utility>

namespace {

// The count is of UTF-16 units, so an emoji outside the basic plane counts as 2. The other
// functions count in the same way.
ZCDato Length(const Argumentos& a) { return a.Compuesto(0).size(); }

ZCDato Left(const Argumentos& a)
{
    const QString texto = a.Compuesto(0);
    return texto.left(AntesDelPar(texto, a.Cuenta(1)));
}

ZCDato Right(const Argumentos& a)
{
    const QString texto = a.Compuesto(0);
    // The start is counted back from the end: 5 characters and a count of 2 start at index 3. A
    // negative count is taken as 0 and leaves nothing.
    return texto.mid(TrasElPar(texto, texto.size() - qMax(a.Cuenta(1), 0)));
}

ZCDato Middle(const Argumentos& a)
{
    const QString texto = a.Compuesto(0);
    // A start below 1 counts as 1. The 64-bit type matters for the sum two lines down, as a large
    // start plus a large count would overflow an int. For "abcdef", 2, 3 the cut runs from index 1
    // to 4 and gives "bcd".
    const qint64 desde = qMax(a.Cuenta(1), 1) - 1;
    const int inicio = TrasElPar(texto, desde);
    const int fin = AntesDelPar(texto, a.Hay(2) ? desde + qMax(a.Cuenta(2), 0) : texto.size());
    // A start behind the end or a count of 0 must be caught here, since mid can take a negative
    // length as "up to the end".
    return fin > inicio ? texto.mid(inicio, fin - inicio) : QString();
}

/// Where the nth mark stands, counted from the end when negative; -1 when it is absent.
int PosicionDeMarca(const Argumentos& a, const QString& texto, const QString& marca)
{
    const int vez = a.Cuenta(2, 1);
    if (vez == 0)
        throw ErrorParametro{2};
    // An empty mark would be found at once at any position, so it counts as absent.
    if (marca.isEmpty())
        return -1;
    int posicion = vez > 0 ? texto.indexOf(marca) : texto.lastIndexOf(marca);
    // Each step moves by the full length of the mark, so hits do not overlap: in "aaaa" the mark
    // "aa" stands at 0 and 2, from either side.
    for (int i = 1; i < qAbs(vez) && posicion >= 0; ++i) {
        if (vez > 0)
            posicion = texto.indexOf(marca, posicion + marca.size());
        else
            posicion = posicion < marca.size() ? -1 : texto.lastIndexOf(marca, posicion - marca.size());
    }
    return posicion;
}

ZCDato Before(const Argumentos& a)
{
    const QString texto = a.Compuesto(0);
    // When the mark is absent the position is -1, and left gives the whole text for a negative
    // length. After gives an empty text in that case. For "a-b-c" and the last "-", Before gives
    // "a-b" and After "c".
    return texto.left(PosicionDeMarca(a, texto, a.Compuesto(1)));
}

ZCDato After(const Argumentos& a)
{
    const QString texto = a.Compuesto(0), marca = a.Compuesto(1);
    const int posicion = PosicionDeMarca(a, texto, marca);
    return posicion < 0 ? QString() : texto.mid(posicion + marca.size());
}

ZCDato Word(const Argumentos& a)
{
    // simplified leaves single spaces between words and none at the ends, so splitting yields no
    // empty words between them.
    const QStringList palabras = a.Compuesto(0).simplified().split(QLatin1Char(' '));
    const int posicion = a.Cuenta(1);
    // Of three words, -1 gives index 2 and 1 gives index 0. Position 0 becomes -1, and value
    // answers an index out of range with an empty text.
    return palabras.value(posicion < 0 ? palabras.size() + posicion : posicion - 1);
}

// LeftWords and RestWords must cut at the same index, or characters would be lost or doubled
// between them, so both get it from here.
int Corte(const Argumentos& a, const QString& texto)
{
    return AntesDelPar(texto, PosicionParaCortarPalabrasEnteras(texto, a.Cuenta(1)));
}

ZCDato LeftWords(const Argumentos& a)
{
    const QString texto = a.Compuesto(0);
    return texto.left(Corte(a, texto));
}

ZCDato RestWords(const Argumentos& a)
{
    const QString texto = a.Compuesto(0);
    return texto.mid(Corte(a, texto));
}

ZCDato Reverse(const Argumentos& a)
{
    QString texto = a.Compuesto(0);
    MakeReverse(texto);
    // The pointer is taken after the reversal because that may give the string a new buffer.
    // Reversing by units leaves each surrogate pair as low before high, which is no valid
    // character; the loop swaps the two halves back.
    QChar* const c = texto.data();
    for (int i = 1; i < texto.size(); ++i) {
        if (c[i - 1].isLowSurrogate() && c[i].isHighSurrogate())
            std::swap(c[i - 1], c[i]);
    }
    return texto;
}

} // namespace

// Arguments beyond the number are optional: middle asks Hay(2) for its count, and before and after
// share a default of 1 for which mark to take.
static const FuncionFormula filasPartesTexto[] = {
    {"length", 1, "t:n", Pura, Cuerpo<Length>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número de caracteres")},
    {"left", 2, "tn:t", Pura, Cuerpo<Left>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, cantidad"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Primeros caracteres de un texto")},
    {"right", 2, "tn:t", Pura, Cuerpo<Right>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, cantidad"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Últimos caracteres de un texto")},
    {"middle", 2, "tnn:t", Pura, Cuerpo<Middle>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, desde, cantidad"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Caracteres a partir de una posición")},
    {"before", 2, "ttn:t", Pura, Cuerpo<Before>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, marca, vez"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto anterior a una marca")},
    {"after", 2, "ttn:t", Pura, Cuerpo<After>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, marca, vez"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto posterior a una marca")},
    {"word", 2, "tn:t", Pura, Cuerpo<Word>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, posición"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Palabra de una posición")},
    {"leftWords", 2, "tn:t", Pura, Cuerpo<LeftWords>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, cantidad"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Primeros caracteres sin partir palabras")},
    {"restWords", 2, "tn:t", Pura, Cuerpo<RestWords>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, cantidad"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Lo que queda tras leftWords")},
    {"reverse", 1, "t:t", Pura, Cuerpo<Reverse>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto al revés")},
};

extern const CarpetaFunciones FuncionesPartesTexto = {QT_TRANSLATE_NOOP("ZCCalculador", "Partes de un texto"),
                                                      filasPartesTexto};
