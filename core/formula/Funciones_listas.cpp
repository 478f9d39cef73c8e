/*
 * Each function here takes the arguments of one formula call and gives back one value, keeping no
 * state between calls. A list is read in two ways, as typed values through Lista and as texts
 * through Elementos; where both are used they are walked with one index, so they must agree in
 * length and order. Results that are lists are joined at the end by UneLista or UneTextos.
 * Elemento gives item access, lookup and tiers one rule for positions out of range, and
 * ListaComparable gives lookup and the set functions one notion of equality. The table at the end
 * ties each body to its formula name and signature.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/ArgumentosFormula.h"
#include "core/formula/TextosFormula.h"

#include <QSet>

#include <algorithm>
#include <vector>

namespace {

/// Position from 1, or from the end when negative, as an index; -1 when there is none.
int PosicionDesdeUno(int posicion, int total)
{
    // With 3 items, 1 gives index 0, -1 gives 3 - 1 = 2 and -3 gives 0. Both 0 and -4 come out as
    // -1, which the range test below rejects.
    const int i = posicion < 0 ? total + posicion : posicion - 1;
    return i >= 0 && i < total ? i : -1;
}

ZCDato Elemento(const QList<ZCDato>& lista, int posicion)
{
    // A position that does not exist gives an empty text and no error. Tier relies on this when it
    // passes 0 for a value below the first limit.
    const int i = PosicionDesdeUno(posicion, lista.size());
    return i < 0 ? ZCDato(QString()) : lista.at(i);
}

ZCDato List(const Argumentos& a)
{
    // Blank arguments are left out, so a value that is missing in the middle leaves no gap in the
    // list.
    QList<ZCDato> lista;
    for (int i = 0; i < a.size(); ++i) {
        if (a[i].GetNumero() || !a[i].IsEmpty()) // 0 is a value
            lista.append(a[i]);
    }
    return UneLista(lista);
}

ZCDato ListCount(const Argumentos& a) { return a.Elementos(0).size(); }
ZCDato ListItem(const Argumentos& a) { return Elemento(a.Lista(0), a.Cuenta(1)); }
ZCDato ListFind(const Argumentos& a) { return PosicionEnLista(a.Lista(0), a[1]); }
// Unlike List, this has no test for a blank: the plain text of the value is appended whatever it
// is.
ZCDato ListAdd(const Argumentos& a) { return Compone(UneTextos(a.Elementos(0) << TextoPlano(a[1]))); }

ZCDato ListSort(const Argumentos& a)
{
    // One row per item: valor serves to compare numbers, clave to compare texts, and posicion
    // finds the original text again once the rows have moved.
    struct Fila
    {
        ZCDato valor;
        QString clave;
        int posicion;
    };
    const QList<ZCDato> lista = a.Lista(0);
    const QStringList textos = a.Elementos(0);
    std::vector<Fila> filasListas;
    filasListas.reserve(std::size_t(lista.size()));
    // A single item that is neither a number nor blank makes the whole list compare by key. One
    // rule must hold for all pairs, or the order would contradict itself and stable_sort would
    // have no defined result.
    bool sonNumeros = true;
    for (int i = 0; i < lista.size(); ++i) {
        const ZCDato& valor = lista.at(i);
        sonNumeros = sonNumeros && (valor.GetNumero() || EsBlanco(valor));
        filasListas.push_back({valor, valor.GetTipo() == ZCDato::Texto ? ClaveDeOrden(textos.at(i)) : textos.at(i), i});
    }
    const bool descendente = a.Condicion(1);
    // Descending order swaps the two operands instead of negating the result. A negated "less"
    // would be true for equal items, which breaks the strict order the sort needs; swapped, equal
    // items keep their original order in both directions. Blanks, first when ascending, therefore
    // come last when descending.
    std::stable_sort(filasListas.begin(), filasListas.end(), [&](const Fila& una, const Fila& otra) {
        const Fila& x = descendente ? otra : una;
        const Fila& y = descendente ? una : otra;
        if (!sonNumeros)
            return x.clave < y.clave;
        // Blanks first.
        return x.valor.GetNumero() && y.valor.GetNumero() ? *x.valor.GetNumero() < *y.valor.GetNumero()
                                                          : !x.valor.GetNumero() && y.valor.GetNumero();
    });
    // The result is built from the original texts, not from the keys or values, so sorting does
    // not change how an item is written.
    QStringList ordenados;
    for (const Fila& fila : filasListas)
        ordenados.append(textos.at(fila.posicion));
    return UneTextos(ordenados);
}

/// The items with a text that is the same for equal ones: 1.50 and 1.5 are one number.
struct ListaComparable
{
    // The two lists run in parallel: claves.at(i) is the key of textos.at(i). Callers compare keys
    // but give back texts.
    QStringList textos;
    QStringList claves;

    ListaComparable(const Argumentos& a, int i) : textos(a.Elementos(i))
    {
        // Form C makes an accented letter equal to the same letter followed by a combining accent.
        for (const ZCDato& elemento : a.Lista(i))
            claves.append(TextoPlano(elemento).normalized(QString::NormalizationForm_C));
    }
    QSet<QString> Conjunto() const { return QSet<QString>(claves.begin(), claves.end()); }
};

ZCDato ListUnion(const Argumentos& a)
{
    // The first item with a given key stays, as it was written: 1.50 followed by 1.5 leaves 1.50.
    // Repeats inside one list go too, so a single list as argument is simply rid of its
    // duplicates.
    QStringList unidos;
    QSet<QString> vistos;
    for (int i = 0; i < a.size(); ++i) {
        const ListaComparable lista(a, i);
        for (int j = 0; j < lista.textos.size(); ++j) {
            if (vistos.contains(lista.claves.at(j)))
                continue;
            vistos.insert(lista.claves.at(j));
            unidos.append(lista.textos.at(j));
        }
    }
    return UneTextos(unidos);
}

/// The items of the first list that are, or are not, in the second.
ZCDato FiltraLista(const Argumentos& a, bool comunes)
{
    // Order and repeats of the first list are kept: a, a, b against a gives a, a for the common
    // items and b for the rest. The second list serves only as a set of keys.
    const ListaComparable lista(a, 0);
    const QSet<QString> otra = ListaComparable(a, 1).Conjunto();
    QStringList quedan;
    for (int i = 0; i < lista.textos.size(); ++i) {
        if (otra.contains(lista.claves.at(i)) == comunes)
            quedan.append(lista.textos.at(i));
    }
    return UneTextos(quedan);
}

ZCDato ListCommon(const Argumentos& a) { return FiltraLista(a, true); }
ZCDato ListMinus(const Argumentos& a) { return FiltraLista(a, false); }

ZCDato ListJoin(const Argumentos& a)
{
    const QStringList textos = a.Elementos(0);
    const QString separador = a.Texto(1);
    // The last separator stands before the final item alone: with ", " and " y ", the items a, b,
    // c become "a, b y c", and two items use just " y ". Without a third argument the same
    // separator is used throughout.
    const QString ultimo = a.Hay(2) ? a.Texto(2) : separador;
    QString unidos;
    for (int i = 0; i < textos.size(); ++i) {
        if (i > 0)
            Anade(unidos, i == textos.size() - 1 ? ultimo : separador);
        Anade(unidos, textos.at(i));
    }
    return unidos;
}

ZCDato ListSplit(const Argumentos& a)
{
    const QString texto = a.Compuesto(0), separador = a.Compuesto(1);
    // Splitting an empty text would give one empty piece, so it is returned before that.
    if (texto.isEmpty())
        return texto;
    // An empty separator would make split cut between all characters; here the text stays whole as
    // one piece. Empty pieces between two separators are kept by split and passed on.
    QStringList trozos = separador.isEmpty() ? QStringList(texto) : texto.split(separador);
    for (QString& trozo : trozos)
        trozo = trozo.trimmed();
    return UneTextos(trozos);
}

ZCDato Lookup(const Argumentos& a)
{
    // The value is a text, so the keys are compared as texts: "007" is not 7, but 1.5 and "1.50" are both 1.50.
    const ListaComparable claves(a, 1);
    const QString valor = a.Compuesto(0);
    // The first match wins, either by comparable key or by the text as written. The + 1 is there
    // because Elemento counts from 1. When the list of values is shorter than the keys, a match
    // gives an empty text and not the fallback, which is for a value without a match.
    for (int i = 0; i < claves.textos.size(); ++i) {
        if (claves.claves.at(i) == valor || claves.textos.at(i) == valor)
            return Elemento(a.Lista(2), i + 1);
    }
    return a.Hay(3) ? a[3] : ZCDato(QString());
}

ZCDato Tier(const Argumentos& a)
{
    // Limits must ascend, as the walk stops at the first one above the value. With limits 0, 100,
    // 500 a value of 250 passes two and takes the second item; exactly 100 does so too, since a
    // limit belongs to the tier it opens.
    const QList<ZCDato> limites = a.Lista(1);
    int posicion = 0;
    for (int i = 0; i < limites.size(); ++i) {
        // A blank limit is passed over but still counts as a place, so the later limits stay in
        // line with their values.
        if (EsBlanco(limites.at(i)))
            continue;
        // The copy is taken anew for each limit, so that a conversion made for one does not carry
        // over to the next.
        ZCDato valor = a[0];
        if (!ConvierteComo(limites.at(i), valor))
            throw ErrorParametro{0};
        // An empty value stops at the first limit that is not blank and so falls in no tier, while
        // 0 is compared like other numbers.
        const bool vacio = valor.IsEmpty() && !valor.GetNumero();
        if (vacio || valor < limites.at(i))
            break;
        posicion = i + 1;
    }
    return Elemento(a.Lista(2), posicion);
}

} // namespace

// The letters before the colon stand one to an argument, in the order in which the body indexes
// them. The number is smaller than their count where the last ones may be left out, as in
// listJoin, whose body asks Hay(2). Keep both in step with the body. QT_TRANSLATE_NOOP marks a
// text for translation but does not translate it here.
static const FuncionFormula filasListas[] = {
    {"list", 1, "vvvvvv:l", Pura, Cuerpo<List>,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor1, valor2, valor3, valor4, valor5, valor6"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Forma una lista con varios valores")},
    {"listCount", 1, "l:n", Pura, Cuerpo<ListCount>, QT_TRANSLATE_NOOP("ZCCalculador", "lista"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número de elementos")},
    {"listItem", 2, "ln:v", Pura, Cuerpo<ListItem>, QT_TRANSLATE_NOOP("ZCCalculador", "lista, posición"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Elemento que ocupa una posición")},
    {"listFind", 2, "lv:n", Pura, Cuerpo<ListFind>, QT_TRANSLATE_NOOP("ZCCalculador", "lista, valor"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Posición de un valor en la lista")},
    {"listAdd", 2, "lv:l", Pura, Cuerpo<ListAdd>, QT_TRANSLATE_NOOP("ZCCalculador", "lista, valor"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Añade un elemento")},
    {"listSort", 1, "lc:l", Pura, Cuerpo<ListSort>, QT_TRANSLATE_NOOP("ZCCalculador", "lista, descendente"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Ordena la lista")},
    {"listUnion", 1, "ll:l", Pura, Cuerpo<ListUnion>, QT_TRANSLATE_NOOP("ZCCalculador", "lista, otra"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Reúne dos listas sin repetidos")},
    {"listCommon", 2, "ll:l", Pura, Cuerpo<ListCommon>, QT_TRANSLATE_NOOP("ZCCalculador", "lista, otra"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Elementos comunes a dos listas")},
    {"listMinus", 2, "ll:l", Pura, Cuerpo<ListMinus>, QT_TRANSLATE_NOOP("ZCCalculador", "lista, otra"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Quita los elementos de otra lista")},
    {"listJoin", 2, "ltt:t", Pura, Cuerpo<ListJoin>, QT_TRANSLATE_NOOP("ZCCalculador", "lista, separador, último"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Une la lista en un texto")},
    {"listSplit", 2, "tt:l", Pura, Cuerpo<ListSplit>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, separador"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Parte un texto en una lista")},
    {"lookup", 3, "tllv:v", Pura, Cuerpo<Lookup>, QT_TRANSLATE_NOOP("ZCCalculador", "valor, claves, valores, otro"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Traduce una clave a su valor")},
    {"tier", 3, "vll:v", Pura, Cuerpo<Tier>, QT_TRANSLATE_NOOP("ZCCalculador", "valor, límites, valores"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor del tramo en que cae: tarifas, tipos por fecha")},
};

// A const at namespace scope is private to its source file by default; extern makes this one
// visible to the rest of the program.
extern const CarpetaFunciones FuncionesListas = {QT_TRANSLATE_NOOP("ZCCalculador", "Listas"), filasListas};
