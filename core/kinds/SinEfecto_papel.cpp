/*
 * Recognises habits from paper or spreadsheets in a formula and returns one translated piece of
 * advice, or an empty string. It works in two passes. The first cuts the compact text into pieces
 * and tries the checks of loEscrito at each position; the second tries those of loOperado on each
 * operation, with its operands and their types. The first check that fits ends the search, so the
 * order of rows and of passes decides which advice is given. Checks of the second pass can still
 * go back to the written pieces, since a compiled number no longer shows its zeros.
 */
#include "core/formula/ArgumentosFormula.h"
#include "core/formula/Funciones.h"
#include "core/formula/LexicoFormula.h"
#include "core/formula/ResultadoFormula.h"
#include "core/formula/RutaFormula.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/TablaEstructura.h"

#include <algorithm>
#include <cstring>

// Dates, numbers and comparisons as people write them on paper or in a spreadsheet. Here most of them are correct, too,
// and mean something else. Each table has a row for a mistake: how it looks, and what to write instead.

namespace {

using F = FormulaCompilada;
using L = LexicoFormula;
using R = ResultadoFormula;

// As it is written. Compiled, 01/02/2027 is a number like any other; and what cannot be compiled has no steps.

struct Pieza
{
    // The default class is that of the end, so a piece that does not exist looks like the end of
    // the formula.
    L::Clase clase = L::fin;
    QString texto;

    // The class is tested first, because at(0) needs a character and a default piece has none. One
    // character is compared, so a longer operator counts by its first sign.
    bool EsOperador(const char* cuales) const
    {
        return clase == L::operador && std::strchr(cuales, texto.at(0).toLatin1());
    }
    // Plain digits without point or sign, so 1.5 is a number for EsNumero but does not pass here.
    bool SonCifras() const
    {
        return clase == L::palabra &&
               std::all_of(texto.begin(), texto.end(), [](QChar c) { return c >= '0' && c <= '9'; });
    }
    bool EsNumero() const
    {
        ZCDecimal numero;
        return clase == L::palabra && LeeNumeroFormula(texto, numero);
    }
};

// The formula as a list of pieces, without the closing one. It keeps a reference to the compiled
// formula, which must outlive it.
struct FormulaEscrita
{
    const F& f;
    QVector<Pieza> piezas;

    explicit FormulaEscrita(const F& f) : f(f)
    {
        L lexico(f.compacto);
        for (L::Pieza p = lexico.Siguiente(); p.clase != L::fin; p = lexico.Siguiente())
            piezas.append({p.clase, lexico.GetTexto(p).toString()});
    }
    // value() gives a default piece outside the list, also for -1. The checks rely on this to look
    // four pieces ahead or one behind without testing the bounds.
    Pieza operator[](int i) const { return piezas.value(i); }
};

/// 31/12/2027 or 2027/02/01. Numbers that are only divided or subtracted have no year behind, and no zeros in front:
/// 2000/12/30 is what somebody earns in a day.
bool EsFecha(const QStringList& partes)
{
    // Needs three parts. What is not a whole number becomes 0 and fails the ranges below, so words
    // with points in them are no dates.
    const int primero = partes.at(0).toInt(), mes = partes.at(1).toInt(), ultimo = partes.at(2).toInt();
    const auto esDia = [](int n) { return n >= 1 && n <= 31; };
    const auto esAno = [](int n) { return n >= 1900 && n <= 2100; };
    const bool conCeros =
        std::any_of(partes.begin(), partes.end(), [](const QString& n) { return n.startsWith(QLatin1Char('0')); });
    // A year of two digits counts when some part has a leading zero: 01/02/27 is a date, while
    // 10/5/20 remains a division.
    const bool acabaEnAno = esAno(ultimo) || (conCeros && partes.at(2).size() == 2);
    // The month is in the middle. 31/12/2027 passes by its first half; 2027/02/01 needs the
    // second, where the zeros tell it from a division such as 2000/12/30.
    return mes >= 1 && mes <= 12 && ((esDia(primero) && acabaEnAno) || (esAno(primero) && esDia(ultimo) && conCeros));
}

bool EsFechaSinComillas(const FormulaEscrita& e, int i)
{
    const Pieza a = e[i], signo = e[i + 1], b = e[i + 2], c = e[i + 4];
    // With points the whole date is one piece, as in 31.12.2027. A last group of three digits is
    // left to TieneMillares.
    if (a.clase == L::palabra && a.texto.count(QLatin1Char('.')) == 2 && !a.EsNumero()) {
        const QStringList partes = a.texto.split(QLatin1Char('.'));
        return partes.at(2).size() != 3 && EsFecha(partes);
    }
    // With / or - the date takes five pieces, and both signs must be the same: 31/12-2027 is not
    // taken for a date.
    return signo.EsOperador("/-") && e[i + 3].texto == signo.texto && a.SonCifras() && b.SonCifras() && c.SonCifras() &&
           EsFecha({a.texto, b.texto, c.texto});
}

bool EsHoraSinComillas(const FormulaEscrita& e, int i)
{
    return e[i].SonCifras() && e[i + 1].clase == L::dosPuntos && e[i + 2].SonCifras();
}

// Needs at least three groups, as in 1.000.000. A single point, as in 5.000, makes a valid decimal
// number, and TienePuntoDeMillar judges that one by the field beside it. "000" is named apart
// because toUInt() gives 0 for it, as it does for text.
bool TieneMillares(const FormulaEscrita& e, int i)
{
    const QStringList grupos = e[i].texto.split(QLatin1Char('.'));
    return e[i].clase == L::palabra && grupos.size() > 2 &&
           std::all_of(grupos.begin(), grupos.end(), [](const QString& n) { return n.toUInt() || n == "000"; });
}

/// The comma has no place there, or makes one value too many for a function.
bool EsDecimalConComa(const FormulaEscrita& e, int i)
{
    const ErrorFormula& error = e.f.error;
    // A comma is normal between parameters, so the compiler must have complained first. In
    // round(#TOTAL*1,21,2) the comma makes three values of two; the * before the 1 shows that 1,21
    // was meant as one number.
    const bool sobra = (error.clase == ErrorFormula::simboloDesconocido && error.nombre == QLatin1String(",")) ||
                       (error.clase == ErrorFormula::numeroDeParametros && e[i - 1].EsOperador("*/"));
    return sobra && e[i].EsNumero() && e[i + 1].clase == L::coma && e[i + 2].SonCifras();
}

// A remainder needs a value after the sign, as in #A%#B. In #TOTAL*21% the formula ends there, and
// an operator, a closing bracket or a comma tells the same.
bool EsPorcentaje(const FormulaEscrita& e, int i)
{
    const L::Clase detras = e[i + 1].clase;
    return e[i].EsOperador("%") &&
           (detras == L::operador || detras == L::cierra || detras == L::coma || detras == L::fin);
}

// The texts are marked for translation in the context ZCMapObjeto, because GetComoEnPapel looks
// them up with ZCMapObjeto::tr. A new row has to use the same context.
const struct
{
    bool (*es)(const FormulaEscrita&, int);
    const char* di;
} loEscrito[] = {
    {EsFechaSinComillas, QT_TRANSLATE_NOOP("ZCMapObjeto", "Aquí hay una fecha sin comillas, que se calcula como una "
                                                          "cuenta. Escríbala entre comillas, como \"31/12/2027\"")},
    {EsHoraSinComillas, QT_TRANSLATE_NOOP("ZCMapObjeto", "Escriba las horas entre comillas, como \"8:30\"")},
    {TieneMillares, QT_TRANSLATE_NOOP("ZCMapObjeto", "Escriba los números sin puntos de millares, como 1000000")},
    {EsDecimalConComa, QT_TRANSLATE_NOOP("ZCMapObjeto", "Escriba los decimales con un punto, como 1.21")},
    {EsPorcentaje, QT_TRANSLATE_NOOP("ZCMapObjeto", "% da aquí el resto de una división. Para un porcentaje divida "
                                                    "entre 100, como en #TOTAL*21/100")},
};

// What operators make of it.

struct FormulaOperada
{
    // GetComoEnPapel fills this struct with a braced list, so the order of the fields matters.
    const FormulaEscrita& escrita;
    const F& f;
    const ZCMapObjeto* tabla;
    const ZCMapObjeto* recibe;
    QVector<OperacionFormula> operaciones;

    const ZCMapObjeto* GetCampo(const OperandoFormula& o) const
    {
        // An operand with a negative step was not read by the formula; the field that receives the
        // result stands for it.
        return o.paso < 0 ? recibe : GetCampoLeido(f, tabla, o);
    }
    /// Whether the number stands so in the formula, and has not been computed when that was read.
    template<class Es>
    bool EstaEscrito(const OperandoFormula& o, Es es) const
    {
        const ZCDecimal* numero = o.literal ? o.literal->GetNumero() : nullptr;
        // The search goes by value, over all pieces of the formula: the literal 8001 finds the
        // piece 08001, and es then judges the zeros that the literal has lost.
        return numero && std::any_of(escrita.piezas.begin(), escrita.piezas.end(), [&](const Pieza& pieza) {
                   ZCDecimal suyo;
                   return pieza.clase == L::palabra && es(pieza.texto) && LeeNumeroFormula(pieza.texto, suyo) &&
                          suyo == *numero;
               });
    }
    /// The operator that gives the value; else none of them.
    OperacionFormula GetCuenta(const OperandoFormula& o) const
    {
        const auto cuenta = std::find_if(operaciones.begin(), operaciones.end(), [&](const OperacionFormula& una) {
            // Functions such as between also yield comparisons, under the step of the function.
            // Comparing the codes leaves those out, so that what is found is an operator really
            // written there.
            return una.paso == o.paso && f.pasos.at(o.paso).codigo == una.codigo;
        });
        return cuenta == operaciones.end() ? OperacionFormula{F::literal, {}, {}} : *cuenta;
    }
    bool EsDeFuncion(int paso, std::initializer_list<const char*> nombres) const
    {
        // A step outside the formula is simply no function, which lets RedondeaConComa ask about a
        // step further on.
        return paso >= 0 && paso < f.pasos.size() && f.pasos.at(paso).codigo == F::funcion &&
               std::any_of(nombres.begin(), nombres.end(), [&](const char* nombre) {
                   return !std::strcmp(Funcion(f.pasos.at(paso).i).nombre, nombre);
               });
    }
};

/// The text that is written there. An empty one asks on purpose whether there is anything.
QString GetEscrito(const OperandoFormula& o)
{
    // A result that is not empty proves that there is a literal. NoEsFecha and NoEsHora depend on
    // that when they use o.derecha.literal afterwards.
    return o.literal && o.literal->GetTipo() == ZCDato::Texto ? o.literal->GetTexto() : QString();
}
// A number inside quotes. Callers test for an empty text themselves before they ask.
bool EsNumeroEscrito(const OperandoFormula& o)
{
    ZCDecimal numero;
    return LeeNumero(GetEscrito(o), numero);
}
bool EsFechaEscrita(const OperandoFormula& o)
{
    QDate fecha;
    return LeeFecha(GetEscrito(o), fecha);
}
/// A number that is written there, and lies between two others.
bool EsNumeroEntre(const OperandoFormula& o, int desde, int hasta)
{
    const ZCDecimal* numero = o.literal ? o.literal->GetNumero() : nullptr;
    return numero && *numero >= ZCDecimal(desde) && *numero <= ZCDecimal(hasta);
}
// The two values a comparison can give. Two ranges of one number each keep 0.5 out, which a range
// from 0 to 1 would let in.
bool EsSiONo(const OperandoFormula& o) { return EsNumeroEntre(o, 0, 0) || EsNumeroEntre(o, 1, 1); }
bool EsDia(const R& r) { return r.tiempo == R::fecha || r.tiempo == R::momento; }
bool SumaOResta(const OperacionFormula& o) { return o.codigo == F::suma || o.codigo == F::resta; }

/// Functions make a date of 20271231.
bool ComparaFechaConNumero(const FormulaOperada& c, const OperacionFormula& o)
{
    // Comparing with an empty literal asks whether the date is filled in, and is no mistake.
    const bool preguntaSiHay = o.derecha.literal && o.derecha.literal->IsEmpty();
    return o.Compara() && EsDia(o.izquierda) && o.derecha.clase == R::numero && !preguntaSiHay &&
           !c.EsDeFuncion(o.paso, {"between", "isOneOf"});
}

bool NoEsFecha(const FormulaOperada&, const OperacionFormula& o)
{
    return o.Compara() && EsDia(o.izquierda) && !GetEscrito(o.derecha).isEmpty() &&
           !(o.izquierda.tiempo == R::fecha ? o.derecha.literal->GetFecha().isValid()
                                            : o.derecha.literal->GetTiempo().isValid());
}

bool NoEsHora(const FormulaOperada&, const OperacionFormula& o)
{
    return o.Compara() && o.izquierda.tiempo == R::hora && !GetEscrito(o.derecha).isEmpty() &&
           !o.derecha.literal->GetHora().isValid();
}

bool ComparaLetraALetra(const FormulaOperada&, const OperacionFormula& o)
{
    // The left side decides how both are compared. As text, "1/2/2028" comes before "31/12/2027",
    // because 1 comes before 3. Equality is not looked at here.
    return o.ComparaOrden() && !GetEscrito(o.izquierda).isEmpty() && (EsDia(o.derecha) || o.derecha.tiempo == R::hora);
}

bool CuentaConFechaEscrita(const FormulaOperada&, const OperacionFormula& o)
{
    // A date in quotes is still a text to the operator. Adding or subtracting a number needs it on
    // the left; a difference between two dates may have it on either side, and exists for
    // subtraction alone.
    return (SumaOResta(o) && EsFechaEscrita(o.izquierda) && o.derecha.clase == R::numero) ||
           (o.codigo == F::resta &&
            ((EsFechaEscrita(o.izquierda) && EsDia(o.derecha)) || (EsDia(o.izquierda) && EsFechaEscrita(o.derecha))));
}

bool SumaTextoAFecha(const FormulaOperada&, const OperacionFormula& o)
{
    // A text that reads as a number, as in #FECHA+"30", passes. A written date after a minus sign
    // belongs to CuentaConFechaEscrita, whose row comes first.
    return SumaOResta(o) && (EsDia(o.izquierda) || o.izquierda.tiempo == R::hora) && !GetEscrito(o.derecha).isEmpty() &&
           !EsNumeroEscrito(o.derecha);
}

bool SumaPocosSegundos(const FormulaOperada&, const OperacionFormula& o)
{
    // From 1 to 59 the number looks like minutes or hours. Larger ones, such as 3600, are taken as
    // seconds on purpose.
    return SumaOResta(o) && o.izquierda.tiempo == R::hora && EsNumeroEntre(o.derecha, 1, 59);
}

bool ComparaSegundosConHoras(const FormulaOperada& c, const OperacionFormula& o)
{
    // In #SALIDA-#ENTRADA>8 the left operand is the result of the subtraction, and GetCuenta
    // brings back its two times. The difference is in seconds, so eight hours are 28800, and a
    // limit from 1 to 24 can hardly be meant that way.
    const OperacionFormula resta = c.GetCuenta(o.izquierda);
    const R::Tiempo tiempo = resta.izquierda.tiempo;
    return o.ComparaOrden() && EsNumeroEntre(o.derecha, 1, 24) && resta.codigo == F::resta &&
           (tiempo == R::hora || tiempo == R::momento) && resta.derecha.tiempo == tiempo;
}

/// With three decimals, where the field has fewer.
bool TienePuntoDeMillar(const FormulaOperada& c, const OperacionFormula& o)
{
    // #TOTAL>5.000 on a field with two decimals compares with 5. The value alone does not show
    // this, so the written piece must have three digits after the point. A field with three
    // decimals or more may well be compared with 5.000.
    return o.Compara() && o.izquierda.clase == R::numero && o.izquierda.decimales >= 0 && o.izquierda.decimales < 3 &&
           EsNumeroEntre(o.derecha, 1, 1000) && c.EstaEscrito(o.derecha, [](const QString& numero) {
               return numero.section(QLatin1Char('.'), 1).size() == 3;
           });
}

bool PierdeSusCeros(const FormulaOperada& c, const OperacionFormula& o)
{
    // #CP=08001 compares with 8001, and the text "08001" is never equal to that. A lone 0 and
    // decimals such as 0.5 lose nothing and pass.
    return o.Compara() && o.izquierda.clase == R::texto && c.EstaEscrito(o.derecha, [](const QString& numero) {
        return numero.size() > 1 && numero.startsWith(QLatin1Char('0')) && !numero.contains(QLatin1Char('.'));
    });
}

/// A text next to a number counts as one, up to its first sign that is not of a number.
bool HaceFaltaNumero(const FormulaOperada& c, const OperacionFormula& o)
{
    // The sum is left out because + also joins texts.
    const bool calcula = o.codigo == F::producto || o.codigo == F::cociente || o.codigo == F::resta;
    const bool delante = calcula && o.izquierda.clase == R::texto; // a comparison goes by its left side
    // In a calculation the text may be on either side; in a comparison it has to be on the right.
    // If both are texts, numero is not of the class of numbers and the check fails.
    const OperandoFormula &texto = delante ? o.izquierda : o.derecha, &numero = delante ? o.derecha : o.izquierda;
    const ZCMapObjeto* campo = c.GetCampo(numero);
    const bool siONo = campo && GetTipoCampo(campo) == tcBooleano; // "no" is 0
    return (calcula || o.Compara()) && numero.clase == R::numero && !siONo && !GetEscrito(texto).isEmpty() &&
           !EsNumeroEscrito(texto);
}

/// round(#TOTAL*0,21): nobody multiplies by 0, or wants that many decimals.
bool RedondeaConComa(const FormulaOperada& c, const OperacionFormula& o)
{
    // In postfix order round(#TOTAL*0,21) is field, 0, product, 21, round: the product is step 2,
    // the decimals step 3 and the function step 4. Finding the function at paso + 2 also proves
    // that paso + 1 exists.
    if (o.codigo != F::producto || !EsSiONo(o.derecha) || !c.EsDeFuncion(o.paso + 2, {"round", "cut"}))
        return false;
    const F::Paso& decimales = c.f.pasos.at(o.paso + 1);
    // After *0 a literal number of decimals is enough. After *1 it must exceed 4, since
    // round(#TOTAL*1,2) can be meant as it stands.
    return decimales.codigo == F::literal &&
           (EsNumeroEntre(o.derecha, 0, 0) || c.f.literales.at(decimales.i).GetValor() > ZCDecimal(4));
}

bool EsCampoConComillas(const FormulaOperada& c, const OperacionFormula& o)
{
    const auto es = [&c](const QString& texto) {
        // The path must lead to a field of the table, so a text that merely begins with # passes.
        return texto.startsWith(QLatin1Char('#')) && ResuelveRuta(c.tabla, texto.mid(1)).campo;
    };
    // A sum may join such a text to another, and is let through.
    return o.codigo != F::suma && (es(GetEscrito(o.izquierda)) || es(GetEscrito(o.derecha)));
}

/// A text that no code of the linked table can be. Codes may be put in order, days are not meant as one.
bool ComparaEnlaceConNombre(const FormulaOperada& c, const OperacionFormula& o)
{
    const QString texto = o.Compara() ? GetEscrito(o.derecha) : QString();
    const ZCMapObjeto* campo = texto.isEmpty() ? nullptr : c.GetCampo(o.izquierda);
    const EMITipoCampoPuntero enlace = campo ? GetTipoCampoPuntero(campo) : cpNinguno;
    // This relies on the order of the enumeration: the kinds of link that use no code must stay
    // together between these two.
    if (enlace >= cpSingularPorPosicion && enlace <= cpHermanoContiguo)
        return true; // the record is found without a code
    // Links to static tables are left to GetNombrePorCodigo, which knows the names of their items.
    // An order comparison passes unless the text is a date.
    if (enlace == cpNinguno || enlace == cpEstatica || (o.ComparaOrden() && !EsFechaEscrita(o.derecha)))
        return false;
    // A numeric code cannot equal a text that is no number. For a text code the length decides:
    // with five characters of room "Talleres" cannot be one, but "Ana" could, and passes.
    return o.izquierda.clase == R::numero
               ? !EsNumeroEscrito(o.derecha)
               : o.izquierda.clase == R::texto && texto.size() > GetLongitudCampoEnMemoria(campo);
}

bool ComparaConMayusculas(const FormulaOperada& c, const OperacionFormula& o)
{
    const QString texto = o.codigo == F::igual || o.codigo == F::distinto ? GetEscrito(o.derecha) : QString();
    // upper(#CIUDAD)="Madrid" can never be true, while "MADRID" can. An empty text is the same in
    // both cases and passes.
    return (c.EsDeFuncion(o.izquierda.paso, {"upper"}) && texto != texto.toUpper()) ||
           (c.EsDeFuncion(o.izquierda.paso, {"lower"}) && texto != texto.toLower());
}

bool ComparaDosVeces(const FormulaOperada& c, const OperacionFormula& o)
{
    // 18<=#EDAD<=65 is worked out from the left. For 70 the first part gives 1, and 1<=65 holds,
    // so the upper limit has no effect.
    return o.ComparaOrden() && c.GetCuenta(o.izquierda).ComparaOrden();
}

bool UneConY(const FormulaOperada&, const OperacionFormula& o)
{
    // With a written text on the left the right side may be anything. With a field or a computed
    // text there, the right side must be a text too, as in #NAME&#CIUDAD.
    return o.codigo == F::decideFalso && o.izquierda.clase == R::texto &&
           (o.derecha.clase == R::texto || !GetEscrito(o.izquierda).isEmpty());
}

bool EsMediaComparacion(const FormulaOperada&, const OperacionFormula& o)
{
    // In #MES=4|5 the right side is the bare 5. The literals 0 and 1 pass, as they are what a
    // whole comparison gives.
    return (o.codigo == F::decideFalso || o.codigo == F::decideCierto) &&
           (!GetEscrito(o.derecha).isEmpty() || (o.derecha.literal && !EsSiONo(o.derecha)));
}

/// The same field of the same record with two texts or numbers: it always differs from one of them, and never is both.
bool ComparaCampoConDos(const FormulaOperada& c, const OperacionFormula& o, F::Codigo decide, F::Codigo compara)
{
    if (o.codigo != decide)
        return false;
    // The path as written identifies the field. It is empty for an operand that reads none, so two
    // computed values are not taken for the same field.
    const auto ruta = [&c](const OperandoFormula& leido) {
        return GetCampoLeido(c.f, c.tabla, leido) ? c.f.rutas.at(c.f.pasos.at(leido.paso).i).texto : QString();
    };
    const OperacionFormula a = c.GetCuenta(o.izquierda), b = c.GetCuenta(o.derecha);
    // Both literals must be on the right and differ: #MES=4&#MES=4 can be true and passes. In a
    // longer chain the innermost pair is an operation of its own and is found there.
    return a.codigo == compara && b.codigo == compara && !ruta(a.izquierda).isEmpty() &&
           ruta(a.izquierda) == ruta(b.izquierda) && a.derecha.literal && b.derecha.literal &&
           *a.derecha.literal != *b.derecha.literal;
}
bool SiempreSeCumple(const FormulaOperada& c, const OperacionFormula& o)
{
    return ComparaCampoConDos(c, o, F::decideCierto, F::distinto);
}
bool NuncaSeCumple(const FormulaOperada& c, const OperacionFormula& o)
{
    return ComparaCampoConDos(c, o, F::decideFalso, F::igual);
}

/// isOneOf(#CIUDAD,"Madrid, Sevilla")
bool JuntaOpciones(const FormulaOperada& c, const OperacionFormula& o)
{
    const QString texto =
        c.EsDeFuncion(o.paso, {"isOneOf"}) && c.f.pasos.at(o.paso).n == 2 ? GetEscrito(o.derecha) : QString();
    return texto.contains(QLatin1Char(',')) || texto.contains(QLatin1Char(';'));
}

// One operation can fit several rows, and the first one wins. A numeric link compared with a name
// fits both ComparaEnlaceConNombre and HaceFaltaNumero; the first stands higher because following
// the link helps more than removing the quotes. Put a narrow check above a broader one.
const struct
{
    bool (*es)(const FormulaOperada&, const OperacionFormula&);
    const char* di;
} loOperado[] = {
    {EsCampoConComillas, QT_TRANSLATE_NOOP("ZCMapObjeto", "Un campo entre comillas es solo un texto. Escríbalo sin "
                                                          "ellas")},
    {ComparaFechaConNumero,
     QT_TRANSLATE_NOOP("ZCMapObjeto", "Aquí hace falta una fecha, y no un número. Escríbala entre comillas, como "
                                      "\"31/12/2027\", o compare year() o month() de la otra")},
    {NoEsFecha, QT_TRANSLATE_NOOP("ZCMapObjeto", "Esa fecha no existe, o no se escribe así. Escríbala como "
                                                 "\"31/12/2027\". El día de hoy es today()")},
    {NoEsHora, QT_TRANSLATE_NOOP("ZCMapObjeto", "Esa hora no existe, o no se escribe así. Escríbala como \"8:30\"")},
    {ComparaLetraALetra,
     QT_TRANSLATE_NOOP("ZCMapObjeto", "Con un texto delante se compara letra a letra. Ponga delante "
                                      "la fecha o la hora, y detrás el texto")},
    {CuentaConFechaEscrita, QT_TRANSLATE_NOOP("ZCMapObjeto", "Para contar días desde una fecha escrita póngala en "
                                                             "toDate(), como en toDate(\"31/12/2027\")+30")},
    {SumaTextoAFecha,
     QT_TRANSLATE_NOOP("ZCMapObjeto", "Delante hay una fecha o una hora, y el texto se pierde. Los meses se suman con "
                                      "addMonths(), y las horas con addTime(). Para unir textos empiece por \"\"+")},
    {SumaPocosSegundos,
     QT_TRANSLATE_NOOP("ZCMapObjeto", "A una hora se le suman segundos. Para minutos u horas use addTime()")},
    {ComparaSegundosConHoras, QT_TRANSLATE_NOOP("ZCMapObjeto", "Una hora menos otra da segundos. Use minutesBetween(), "
                                                               "que da minutos")},
    {TienePuntoDeMillar, QT_TRANSLATE_NOOP("ZCMapObjeto", "El punto separa los decimales: 5.000 es 5. Escriba los "
                                                          "millares sin él, como 5000")},
    {PierdeSusCeros, QT_TRANSLATE_NOOP("ZCMapObjeto", "Aquí hace falta un texto, y un número pierde los ceros de "
                                                      "delante. Escríbalo entre comillas, como \"08001\"")},
    {ComparaEnlaceConNombre, QT_TRANSLATE_NOOP("ZCMapObjeto", "Un enlace guarda el código de su ficha. Siga hasta lo "
                                                              "que quiere comparar, como en #CLIENTE.NAME")},
    {HaceFaltaNumero, QT_TRANSLATE_NOOP("ZCMapObjeto", "Aquí hace falta un número. Escríbalo sin comillas, y los "
                                                       "decimales con un punto, como 1.21")},
    {RedondeaConComa, QT_TRANSLATE_NOOP("ZCMapObjeto", "La coma separa los valores de una función. Escriba los "
                                                       "decimales con un punto, como 1.21")},
    {ComparaConMayusculas, QT_TRANSLATE_NOOP("ZCMapObjeto", "upper() da mayúsculas y lower() minúsculas, y así nunca "
                                                            "es igual. Para no distinguirlas use sameText()")},
    {ComparaDosVeces, QT_TRANSLATE_NOOP("ZCMapObjeto", "Lo que da una comparación es 1 o 0. Escriba dos enteras, como "
                                                       "en 18<=#EDAD&#EDAD<=65, o use between()")},
    {UneConY, QT_TRANSLATE_NOOP("ZCMapObjeto", "Los textos se unen con +. & pregunta si se cumplen dos condiciones")},
    {EsMediaComparacion, QT_TRANSLATE_NOOP("ZCMapObjeto", "A cada lado de & y de | va una comparación entera, como en "
                                                          "#MES=4|#MES=5. También puede usar isOneOf()")},
    {SiempreSeCumple, QT_TRANSLATE_NOOP("ZCMapObjeto", "Esto se cumple siempre: el campo es distinto de uno o del "
                                                       "otro. Ponga & en lugar de |")},
    {NuncaSeCumple, QT_TRANSLATE_NOOP("ZCMapObjeto", "Esto no se cumple nunca: el campo no puede ser igual a los dos. "
                                                     "Ponga | en lugar de &")},
    {JuntaOpciones, QT_TRANSLATE_NOOP("ZCMapObjeto", "Escriba cada valor entre sus comillas, como en "
                                                     "isOneOf(#CIUDAD,\"Madrid\",\"Sevilla\")")},
};

} // namespace

// The written pieces come first because they are there even when the formula did not compile and
// has no operations. The caller passes the operations already worked out, and recibe for operands
// that no step reads.
QString GetComoEnPapel(const FormulaCompilada& f, const ZCMapObjeto* tabla,
                       const QVector<OperacionFormula>& operaciones, const ZCMapObjeto* recibe)
{
    const FormulaEscrita escrita(f);
    for (int i = 0; i < escrita.piezas.size(); ++i)
        for (const auto& error : loEscrito)
            if (error.es(escrita, i))
                return ZCMapObjeto::tr(error.di);
    const FormulaOperada operada{escrita, f, tabla, recibe, operaciones};
    // The operations are the outer loop, so the first operation with a mistake gives the advice,
    // even if a later one fits a higher row.
    for (const OperacionFormula& operacion : operaciones)
        for (const auto& error : loOperado)
            if (error.es(operada, operacion))
                return ZCMapObjeto::tr(error.di);
    return {};
}
