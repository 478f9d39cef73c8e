/*
 * Bodies of the formula functions that find, compare and replace text, with the table that gives
 * them their names. A body reads its arguments by place and hands back one ZCDato. Contains,
 * HasWords, SameText and Similarity compare what Plegado makes of both texts, while Find, Replace
 * and the pattern functions take the text as it comes. The pattern functions go through PatronDe
 * and then Busca, which turn a bad pattern or an abandoned match into an ErrorParametro for
 * argument 1, counted from 0.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/NumerosFormula.h"
#include "core/formula/TextosFormula.h"

#include <algorithm>
#include <numeric>
#include <vector>

namespace {

ZCDato Find(const Argumentos& a)
{
    const QString buscado = a.Compuesto(1);
    // Positions count from 1 and 0 means not found, because the -1 of indexOf becomes 0. Looking
    // for "an" in "banana" from 3 starts at index 2, finds index 3 and gives 4. A start below 1
    // counts as 1.
    return buscado.isEmpty() ? 0 : a.Compuesto(0).indexOf(buscado, qMax(a.Cuenta(2), 1) - 1) + 1;
}

ZCDato Contains(const Argumentos& a) { return Plegado(a.Compuesto(0)).contains(Plegado(a.Compuesto(1))); }

// Runs of letters and digits of the folded text, in their order and with repetitions. Half of a
// surrogate pair is not a letter by itself, so both halves are let through to keep such characters
// whole.
QStringList Palabras(const QString& texto)
{
    QStringList palabras;
    QString palabra;
    for (const QChar c : Plegado(texto)) {
        if (c.isLetterOrNumber() || c.isSurrogate()) {
            palabra += c;
        } else if (!palabra.isEmpty()) {
            palabras.append(palabra);
            palabra.clear();
        }
    }
    // The last word has no separator behind it to close it.
    if (!palabra.isEmpty())
        palabras.append(palabra);
    return palabras;
}

// True when each searched word begins some word of the text: "per" is found in "casa perro", "asa"
// is not. The sorting is what lets lower_bound land on the first candidate. Without searched words
// the answer is true.
ZCDato HasWords(const Argumentos& a)
{
    QStringList palabras = Palabras(a.Compuesto(0));
    std::sort(palabras.begin(), palabras.end());
    const QStringList buscadas = Palabras(a.Compuesto(1));
    return std::all_of(buscadas.begin(), buscadas.end(), [&palabras](const QString& buscada) {
        // The words that begin with it follow it in the order.
        const auto siguiente = std::lower_bound(palabras.cbegin(), palabras.cend(), buscada);
        return siguiente != palabras.cend() && siguiente->startsWith(buscada);
    });
}

ZCDato SameText(const Argumentos& a) { return Plegado(a.Compuesto(0)) == Plegado(a.Compuesto(1)); }
ZCDato SortKey(const Argumentos& a) { return ClaveDeOrden(a.Compuesto(0)); }

// Percentage left after the edit distance: "casa" and "cosa" differ in one of 4 characters, so 75.
// A single row of the distance table is kept and overwritten for each character of the first text.
ZCDato Similarity(const Argumentos& a)
{
    // Limit of cells to compute, since the time grows with the product of both lengths; that
    // product is taken in 64 bits so that it cannot overflow.
    constexpr qint64 MaximasParejas = 100000000;
    const QString uno = Plegado(a.Compuesto(0)), otro = Plegado(a.Compuesto(1));
    const int largo = qMax(uno.size(), otro.size());
    if (largo == 0)
        return 100;
    // What both begin and end with needs no edit.
    const int comun = int(std::mismatch(uno.begin(), uno.end(), otro.begin(), otro.end()).first - uno.begin());
    int n = uno.size(), m = otro.size();
    // Stopping at the common beginning keeps a character from being counted at both ends: with
    // "aa" and "aaa" the beginning takes 2 and nothing is left to trim.
    while (n > comun && m > comun && uno.at(n - 1) == otro.at(m - 1)) {
        --n;
        --m;
    }
    if (qint64(n - comun) * (m - comun) > MaximasParejas)
        throw SinResultado();
    std::vector<int> fila(std::size_t(m - comun + 1));
    // Reaching j characters from none takes j additions. When nothing remains of the first text,
    // the loop below does not run and this row is already the answer.
    std::iota(fila.begin(), fila.end(), 0);
    for (int i = comun; i < n; ++i) {
        // The value up and to the left, saved before the first cell grows by one more removal.
        int diagonal = fila[0]++;
        for (int j = comun; j < m; ++j) {
            int& casilla = fila[std::size_t(j - comun + 1)];
            const int cambio = diagonal + (uno.at(i) != otro.at(j));
            // The old value must be kept before the cell is overwritten, as it is the diagonal of
            // the next column.
            diagonal = casilla;
            casilla = std::min({cambio, casilla + 1, fila[std::size_t(j - comun)] + 1});
        }
    }
    return Redondea(ZCDecimal(largo - fila.back()) * 100 / largo, 1);
}

QRegularExpression PatronDe(const Argumentos& a, bool entero = false)
{
    const QRegularExpression patron = Patron(a.Compuesto(1), entero);
    if (!patron.isValid())
        throw ErrorParametro{1};
    return patron;
}

/// A match that is given up after too many attempts is not valid.
QRegularExpressionMatch Busca(const QRegularExpression& patron, const QString& texto, int desde = 0,
                              QRegularExpression::MatchOptions opciones = QRegularExpression::NoMatchOption)
{
    const QRegularExpressionMatch hallado = patron.match(texto, desde, QRegularExpression::NormalMatch, opciones);
    if (!hallado.isValid())
        throw ErrorParametro{1};
    return hallado;
}

ZCDato Matches(const Argumentos& a) { return Busca(PatronDe(a, true), a.Compuesto(0)).hasMatch(); }

ZCDato Extract(const Argumentos& a)
{
    // The pattern comes first because its number of groups bounds the third argument; group 0, the
    // default, is the whole match. Without a match the result is empty.
    const QRegularExpression patron = PatronDe(a);
    return Busca(patron, a.Compuesto(0)).captured(a.Entero(2, 0, patron.captureCount(), 0));
}

ZCDato Replace(const Argumentos& a)
{
    const QString texto = a.Compuesto(0), buscado = a.Compuesto(1), nuevo = a.Compuesto(2);
    // An empty text is found everywhere without advancing, so the loop would not end.
    if (buscado.isEmpty())
        return texto;
    QString resultado;
    int desde = 0;
    for (int i = texto.indexOf(buscado); i >= 0; i = texto.indexOf(buscado, desde)) {
        Anade(resultado, texto.midRef(desde, i - desde));
        Anade(resultado, nuevo);
        // The search goes on behind the match, so matches do not overlap and the new text is not
        // searched: "aa" by "b" turns "aaa" into "ba".
        desde = i + buscado.size();
    }
    Anade(resultado, texto.midRef(desde));
    return resultado;
}

/// Adds what takes the place of a match: in it \1 to \9 stand for its groups, \0 for all of it.
void AnadeNuevo(QString& resultado, const QString& nuevo, const QRegularExpressionMatch& hallado, int grupos)
{
    int desde = 0;
    for (int i = nuevo.indexOf(QLatin1Char('\\')); i >= 0 && i + 1 < nuevo.size();
         i = nuevo.indexOf(QLatin1Char('\\'), i + 1)) {
        const int grupo = nuevo.at(i + 1).unicode() - '0';
        // What names no group of the pattern stays as written, backslash included, because `desde`
        // does not move. With one group that holds "ab", "x\1\2" gives "xab\2".
        if (grupo < 0 || grupo > qMin(grupos, 9))
            continue;
        Anade(resultado, nuevo.midRef(desde, i - desde));
        Anade(resultado, hallado.capturedRef(grupo));
        desde = i + 2;
    }
    Anade(resultado, nuevo.midRef(desde));
}

ZCDato ReplacePattern(const Argumentos& a)
{
    const QString texto = a.Compuesto(0), nuevo = a.Compuesto(2);
    const QRegularExpression patron = PatronDe(a);
    QString resultado;
    // `desde` is the end of what has been copied and `i` the place where the next search starts;
    // they part after an empty match.
    int desde = 0;
    QRegularExpression::MatchOptions opciones = QRegularExpression::NoMatchOption;
    // The end of the text is also a place to look, since an empty match can be there.
    for (int i = 0; i <= texto.size();) {
        const QRegularExpressionMatch hallado = Busca(patron, texto, i, opciones);
        if (!hallado.hasMatch())
            break;
        const int inicio = hallado.capturedStart(), fin = hallado.capturedEnd();
        // \K may move the beginning anywhere.
        if (inicio < desde || fin < inicio)
            throw ErrorParametro{1};
        Anade(resultado, texto.midRef(desde, inicio - desde));
        AnadeNuevo(resultado, nuevo, hallado, patron.captureCount());
        desde = fin;
        // After an empty match the search must move on or it would find the same one again. The
        // character skipped is copied in the next round: "x*" by "-" turns "ab" into "-a-b-".
        i = fin > inicio ? fin : fin == texto.size() ? fin + 1 : TrasElPar(texto, fin + 1);
        // One look at the whole text is enough.
        opciones = QRegularExpression::DontCheckSubjectStringMatchOption;
    }
    Anade(resultado, texto.midRef(desde));
    return resultado;
}

ZCDato OnlyDigits(const Argumentos& a)
{
    QString cifras;
    for (const QChar c : a.Compuesto(0)) {
        // The comparison leaves out digits of other scripts, signs and decimal marks: "12,5 kg"
        // gives "125". The result is text, so zeros in front are kept.
        if (c >= QLatin1Char('0') && c <= QLatin1Char('9'))
            cifras += c;
    }
    return cifras;
}

} // namespace

// The letters before the colon follow the places that the body reads, so changing an argument
// means changing both.
static const FuncionFormula filasBuscarTexto[] = {
    {"find", 2, "ttn:n", Pura, Cuerpo<Find>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, buscado, desde"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Posición de un texto dentro de otro")},
    {"contains", 2, "tt:n", Pura, Cuerpo<Contains>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, buscado"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si contiene un texto, sin mirar acentos")},
    {"hasWords", 2, "tt:n", Pura, Cuerpo<HasWords>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, palabras"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si contiene todas las palabras, en cualquier orden")},
    {"sameText", 2, "tt:n", Pura, Cuerpo<SameText>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, otro"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Compara sin mayúsculas ni acentos")},
    {"sortKey", 1, "t:t", Pura, Cuerpo<SortKey>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Clave para ordenar alfabéticamente")},
    {"similarity", 2, "tt:n", Pura, Cuerpo<Similarity>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, otro"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Parecido entre dos textos (0 a 100)")},
    {"matches", 2, "tt:n", Pura, Cuerpo<Matches>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, patrón"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si cumple una expresión regular")},
    {"extract", 2, "ttn:t", Pura, Cuerpo<Extract>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, patrón, grupo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Extrae lo que cumple una expresión regular")},
    {"replace", 3, "ttt:t", Pura, Cuerpo<Replace>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, buscado, nuevo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cambia un texto por otro")},
    {"replacePattern", 3, "ttt:t", Pura, Cuerpo<ReplacePattern>,
     QT_TRANSLATE_NOOP("ZCCalculador", "texto, patrón, nuevo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cambia lo que cumple una expresión regular")},
    {"onlyDigits", 1, "t:t", Pura, Cuerpo<OnlyDigits>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Deja solo las cifras")},
};

// Without extern a constant would be visible in this file alone.
extern const CarpetaFunciones FuncionesBuscarTexto = {QT_TRANSLATE_NOOP("ZCCalculador", "Buscar y cambiar textos"),
                                                      filasBuscarTexto};
