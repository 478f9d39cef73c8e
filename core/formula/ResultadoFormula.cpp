/*
 * Foretells what a formula gives without computing it, and finds out what it reads. Previsor runs
 * through the compiled steps with kinds of values on its stack; ResultadoCampo and ResultadoRuta
 * tell it about fields, and start it again for numeric computed ones. ReunionDeLeidos gathers the
 * objects that formulas, scripts and functions name, while MiraFormulas looks for a trait in a
 * formula and in the computed fields behind it. Fields can refer to each other in a circle, so
 * these walks carry a record of what they have visited, and enter a field there before they go
 * into its formula.
 */
#include "core/formula/ResultadoFormula.h"

#include "core/formula/Funciones.h"
#include "core/formula/NumerosFormula.h"
#include "core/formula/RutaFormula.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCIdentificadorTotal.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/DesdeCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "core/values/ZCDecimalPartes.h"

#include <QCryptographicHash>
#include <QHash>
#include <QRegularExpression>
#include <QSet>

#include <algorithm>
#include <cstring>
#include <memory>
#include <numeric>

namespace {

using F = FormulaCompilada;
using R = ResultadoFormula;

constexpr R NumeroCon(int decimales) { return {R::numero, decimales}; }

/// A value on the stack; a literal can say to how many decimals something is rounded.
struct ValorPrevisto : OperandoFormula
{
    // Converts implicitly, so that a plain result can be assigned to an entry of the stack; this
    // replaces the whole entry, with its literal and its step.
    ValorPrevisto(const R& r = {}) : OperandoFormula{r} {}
    explicit ValorPrevisto(const ZCDato& dato)
    {
        // Only the address is kept: the formula that owns the literal has to outlive what is
        // foretold from it.
        literal = &dato;
        switch (dato.GetTipo()) {
        case ZCDato::Texto: clase = texto; break;
        case ZCDato::Fecha: tiempo = fecha; break;
        case ZCDato::Hora: tiempo = hora; break;
        case ZCDato::Tiempo: tiempo = momento; break;
        default: break;
        }
        const ZCDecimal* valor = dato.GetNumero();
        if (!valor)
            return;
        clase = numero;
        signos = valor->IsZero() ? cero : *valor < ZCDecimal(0) ? menos : mas;
        // Zeros at the end do not count: 2.50 has one decimal. The upper bound keeps a long
        // literal from being taken for sinFin.
        if (ZCDecimalPartes::EsFinito(*valor))
            decimales = qBound(0, -ZCDecimalPartes::Exponente(SinCerosFinales(*valor)), sinFin - 1);
    }
};
using PilaPrevista = QVector<ValorPrevisto>;

/// The decimals of two numbers together.
int Junta(int a, int b, bool suman)
{
    // An endless fraction outweighs an unknown number of decimals. `suman` is about the decimals
    // and not the values: a product adds them, as 1.25 * 0.5 = 0.625 has 2 + 1, whereas a sum
    // takes the larger count.
    if (a == R::sinFin || b == R::sinFin)
        return R::sinFin;
    if (a == R::sinSaber || b == R::sinSaber)
        return R::sinSaber;
    return suman ? qMin(a + b, R::sinFin - 1) : qMax(a, b);
}

// Plus and minus change places; with both set, both remain.
quint8 Invierte(quint8 signos) { return quint8((signos & R::mas ? R::menos : 0) | (signos & R::menos ? R::mas : 0)); }

quint8 SignosDe(F::Codigo codigo, quint8 a, quint8 b)
{
    switch (codigo) {
    case F::suma: return a | b;
    // Taking away is adding the opposite: plus less plus may be plus or minus, but plus less minus
    // stays plus.
    case F::resta: return a | Invierte(b);
    case F::producto:
    // A right side that may be positive lets the signs of the left through, one that may be
    // negative turns them round, and one that may be both does both.
    case F::cociente: return quint8((b & R::mas ? a : 0) | (b & R::menos ? Invierte(a) : 0));
    default: return R::mas;
    }
}

/// What is one or the other.
ValorPrevisto Cualquiera(const ValorPrevisto& a, const ValorPrevisto& b)
{
    // Starts as unknown and without a literal, and stays so when the classes differ: of a number
    // or a text nothing can be promised.
    ValorPrevisto v;
    v.paso = qMax(a.paso, b.paso);
    if (a.clase != b.clase)
        return v;
    v.clase = a.clase;
    // The larger count covers both: 1.5 or 2.25 has up to 2 decimals.
    v.decimales = a.clase == R::numero ? Junta(a.decimales, b.decimales, false) : 0;
    v.signos = a.signos | b.signos;
    return v;
}

/// How many decimals a division by the number adds; a third has no end.
int DecimalesDeDividir(const ZCDecimal& divisor)
{
    constexpr int masDecimales = 16; // more than a field has
    // The first power of ten that the divisor divides without rest gives the count: for 4 it is
    // 100, so 2, as in 1/4 = 0.25. For 3 there is none, and a zero does not even enter the loop;
    // both end as sinFin.
    for (int n = 0; n < masDecimales && !divisor.IsZero(); ++n)
        if ((PotenciaDeDiez(n) % divisor).IsZero())
            return n;
    return R::sinFin;
}

/// From a day to three years.
bool ParecenDias(const ValorPrevisto& v)
{
    // Only a number written in the formula qualifies, as the size of any other is not known here.
    const ZCDecimal* numero = v.literal ? v.literal->GetNumero() : nullptr;
    return numero && *numero >= ZCDecimal(1) && *numero <= ZCDecimal(1000);
}

/// The left side decides on the type: a text is joined, a date is moved.
R ResultadoOperador(F::Codigo codigo, const R& a, const R& b)
{
    // Relies on the comparison codes standing next to each other in the enumeration.
    if (codigo >= F::igual && codigo <= F::menorIgual)
        return NumeroCon(0);
    // A moment less a day is marked as seconds, so that Anota can notice when it is compared with
    // a number that looks like days.
    if (codigo == F::resta && a.tiempo && b.tiempo)
        return {R::desconocido, 0, a.tiempo == R::momento && b.tiempo == R::fecha ? R::segundos : R::sinTiempo};
    // A date less something unknown may be a date, if that is a number, or a number, if it is a
    // date. So nothing is said about it.
    const bool puedeSerOtraFecha = codigo == F::resta && b.clase == R::desconocido;
    if (a.tiempo == R::segundos || a.tiempo == R::hora || (a.tiempo && puedeSerOtraFecha))
        return {};
    // Returned with its kind of time: a date plus 3 is still a date, and a text plus anything is
    // still a text.
    if (a.clase == R::desconocido || (a.clase == R::texto && codigo == F::suma))
        return a;
    // The worst case; Opera corrects it when the divisor is a literal.
    if (codigo == F::cociente)
        return NumeroCon(R::sinFin);
    if (a.clase != R::numero || b.clase != R::numero)
        return NumeroCon(R::sinSaber);
    return NumeroCon(Junta(a.decimales, b.decimales, codigo == F::producto));
}

R ResultadoFuncion(const FuncionFormula& funcion, const ValorPrevisto* a, int n)
{
    const auto es = [&funcion](const char* nombre) { return !std::strcmp(funcion.nombre, nombre); };
    const auto decimales = [a](int i) { return a[i].clase == R::numero ? a[i].decimales : R::sinSaber; };
    if (es("round") || es("roundEven") || es("cut")) {
        // Decimals that are computed cannot be known beforehand.
        if (n > 1 && !a[1].literal)
            return NumeroCon(R::sinSaber);
        const int pedidos = n > 1 ? qBound(0, a[1].literal->GetValor().toInt32(), R::sinFin - 1) : 0;
        // Rounding adds no decimals: 1.5 rounded to 4 keeps its single one, while an endless
        // fraction gets the 4 asked for.
        return NumeroCon(decimales(0) == R::sinSaber ? pedidos : qMin(pedidos, decimales(0)));
    }
    if (es("floor") || es("ceiling") || es("roundTo"))
        return NumeroCon(n > 1 ? decimales(1) : 0);
    if (es("abs"))
        return NumeroCon(decimales(0));
    if (es("divide"))
        return NumeroCon(R::sinFin);
    // Any of the arguments may be the result, so they are joined one after the other. This needs
    // at least one argument.
    if (es("min") || es("max"))
        return std::accumulate(a + 1, a + n, a[0], Cualquiera);
    // The letter that follows those of the parameters stands for the result.
    switch (funcion.LetraDe(funcion.Maximo() + 1)) {
    case 'n': return NumeroCon(R::sinSaber);
    case 'c': return NumeroCon(0);
    case 't':
    case 'l': return {R::texto};
    case 'd': return {R::desconocido, 0, R::fecha};
    case 'h': return {R::desconocido, 0, R::hora};
    case 'm': return {R::desconocido, 0, R::momento};
    default: return {};
    }
}

/// Follows the steps once, with the kinds of values in place of the values. Jumps only lead forward, so all that
/// arrives at a step is known when it is reached.
class Previsor
{
public:
    Previsor(const F& f, const NombresDeFormula& nombres, QVector<OperacionFormula>* operaciones)
        : m_f(f), m_nombres(nombres), m_operaciones(operaciones)
    {
    }

    OperandoFormula Prevee()
    {
        for (int i = 0; i < m_f.pasos.size(); ++i) {
            // Comes before the step itself, which has to see the stack as all ways to it leave it.
            Llega(i);
            m_paso = i;
            Da(m_f.pasos.at(i));
            // Relies on the order of the codes: those up to `condicion` leave their result on top.
            // Noting the step there lets GetCampoLeido tell later whether a value comes straight
            // from a field.
            if (m_f.pasos.at(i).codigo <= F::condicion) // all others jump
                m_pila.last().paso = i;
        }
        // Jumps may also lead just behind the last step, and what they bring is part of the
        // result.
        Llega(m_f.pasos.size());
        return m_pila.isEmpty() ? ValorPrevisto() : m_pila.last();
    }

private:
    /// Joins what has jumped to the step with what comes from the one before.
    void Llega(int paso)
    {
        const auto salto = m_saltos.constFind(paso);
        if (salto == m_saltos.constEnd())
            return;
        // After a step that does not lead on, the stack at hand belongs to another branch; only
        // what the jumps have brought counts.
        m_pila = m_sigue ? Une(m_pila, *salto) : *salto;
        m_sigue = true;
    }
    static PilaPrevista Une(PilaPrevista a, const PilaPrevista& b)
    {
        // Entries are paired from the bottom of the stack, as far as both reach.
        for (int i = 0; i < qMin(a.size(), b.size()); ++i)
            a[i] = Cualquiera(a.at(i), b.at(i));
        return a;
    }
    void Salta(int paso)
    {
        const auto otro = m_saltos.constFind(paso);
        // Several jumps may have the same target, so a later one is joined with what is waiting
        // there and does not replace it.
        m_saltos.insert(paso, otro == m_saltos.constEnd() ? m_pila : Une(m_pila, *otro));
    }
    void Pon(const ValorPrevisto& v) { m_pila.append(v); }
    void Cambia(int n, const ValorPrevisto& v)
    {
        m_pila.resize(m_pila.size() - n);
        Pon(v);
    }
    R Variable(const ZCIdentificadorRef& ref) const
    {
        // Each of the three questions may be left out by the caller; the answer is then unknown.
        return m_nombres.variableGlobal ? m_nombres.variableGlobal(ref) : R();
    }
    R Variable(const F::Palabra& palabra) const { return m_nombres.variable ? m_nombres.variable(palabra) : R(); }
    R Campo(int ruta) const { return m_nombres.campo ? m_nombres.campo(m_f.rutas.at(ruta)) : R(); }
    R FuncionDeCampo(const F::Paso& paso) const
    {
        switch (paso.funcionCampo) {
        case fcFormatValue: return {R::texto};
        case fcIsEmpty:
        case fcIsModified: return NumeroCon(0);
        case fcOldValue: return Campo(paso.i);
        default: return {};
        }
    }
    void Anota(F::Codigo codigo, const ValorPrevisto& izquierda, const ValorPrevisto& derecha)
    {
        if (!m_operaciones)
            return;
        OperacionFormula operacion{codigo, izquierda, derecha, false, m_paso};
        // For a moment less a day compared with 30 the left side is in seconds and the 30 lies
        // between 1 and 1000, so the operation is marked.
        operacion.segundosComoDias =
            operacion.Compara() && ((izquierda.tiempo == R::segundos && ParecenDias(derecha)) ||
                                    (derecha.tiempo == R::segundos && ParecenDias(izquierda)));
        m_operaciones->append(operacion);
    }
    /// What a function compares its first argument with.
    void AnotaComparaciones(const FuncionFormula& funcion, const ValorPrevisto* a, int n)
    {
        const bool entre = !std::strcmp(funcion.nombre, "between");
        // between(x, a, b) is noted as x >= a and x <= b, and isOneOf(x, a, b) as x = a and x = b.
        // Other functions leave the loop at once.
        for (int i = 1; i < n && (entre || !std::strcmp(funcion.nombre, "isOneOf")); ++i)
            Anota(!entre ? F::igual : i == 1 ? F::mayorIgual : F::menorIgual, a[0], a[i]);
    }
    void Opera(F::Codigo codigo, const ValorPrevisto& derecha)
    {
        // A copy, since the entry is overwritten below while its signs and decimals are still
        // needed.
        const ValorPrevisto izquierda = m_pila.last();
        Anota(codigo, izquierda, derecha);
        m_pila.last() = ResultadoOperador(codigo, izquierda, derecha);
        m_pila.last().signos = SignosDe(codigo, izquierda.signos, derecha.signos);
        const ZCDecimal* divisor = codigo == F::cociente && derecha.literal ? derecha.literal->GetNumero() : nullptr;
        // A number with 2 decimals divided by the literal 4 has 2 + 2 at most; divided by 3 it
        // stays endless.
        if (divisor && izquierda.clase == R::numero)
            m_pila.last().decimales = Junta(izquierda.decimales, DecimalesDeDividir(*divisor), true);
    }

    void Da(const F::Paso& paso)
    {
        switch (paso.codigo) {
        case F::literal: Pon(ValorPrevisto(m_f.literales.at(paso.i))); break;
        case F::campo: Pon(Campo(paso.i)); break;
        case F::palabra: Pon(Variable(m_f.palabras.at(paso.i))); break;
        case F::variableGlobal: Pon(Variable(m_f.referencias.at(paso.i).ref)); break;
        case F::constante: Pon(R()); break;
        // An element takes the place of what lies on top, so that the depth of the stack does not
        // change.
        case F::elementoLocal: m_pila.last() = Variable(m_f.palabras.at(paso.i)); break;
        case F::elementoGlobal: m_pila.last() = Variable(m_f.referencias.at(paso.i).ref); break;

        case F::funcion: {
            // Points into the stack itself, and so holds only until Cambia takes the arguments
            // away.
            const ValorPrevisto* argumentos = m_pila.constData() + m_pila.size() - paso.n;
            AnotaComparaciones(Funcion(paso.i), argumentos, paso.n);
            Cambia(paso.n, ResultadoFuncion(Funcion(paso.i), argumentos, paso.n));
            break;
        }
        case F::funcionCampo: Cambia(paso.n, FuncionDeCampo(paso)); break;
        case F::funcionProceso:
        case F::funcionDll:
        case F::funcionRemota: Cambia(paso.n, R()); break;

        case F::suma:
        case F::resta:
        case F::producto:
        case F::cociente:
        case F::resto:
        case F::igual:
        case F::distinto:
        case F::mayor:
        case F::menor:
        case F::mayorIgual:
        case F::menorIgual: {
            // The right side was put last and has to come off first.
            const ValorPrevisto derecha = m_pila.takeLast();
            Opera(paso.codigo, derecha);
            break;
        }
        case F::cocienteDiez: {
            const R dividendo = m_pila.last();
            Opera(F::cociente, NumeroCon(0));
            // The power of ten is known from the step: 2 decimals divided by 10^3 make 5. Opera
            // has seen no literal and has left the count as endless.
            if (dividendo.clase == R::numero)
                m_pila.last().decimales = Junta(dividendo.decimales, paso.i, true);
            break;
        }
        case F::negacion:
            // A number keeps its decimals but is no longer the literal that stands in the formula;
            // anything else is turned into a number.
            if (m_pila.last().clase == R::numero)
                m_pila.last().literal = nullptr;
            else
                m_pila.last() = NumeroCon(R::sinSaber);
            m_pila.last().signos = Invierte(m_pila.last().signos);
            break;
        case F::condicion: { // the right side of the last "&" or "|"
            // Taken from the end, so that an operator inside another one meets its own left side.
            const auto izquierda = m_decididos.takeLast();
            Anota(izquierda.first, izquierda.second, m_pila.last());
            m_pila.last() = NumeroCon(0);
            break;
        }

        case F::salta:
        case F::intentado:
            Salta(paso.i);
            m_sigue = false;
            break;
        case F::saltaSiFalso:
            // The condition goes before the jump, so that neither way finds it on the stack.
            m_pila.removeLast();
            Salta(paso.i);
            break;
        case F::decideFalso:
        case F::decideCierto:
            // The left side is kept for `condicion`. The jump takes a plain 0 or 1 along as the
            // result, while the way that goes on loses it, because the right side will be put in
            // its place.
            m_decididos.append({paso.codigo, m_pila.last()});
            m_pila.last() = NumeroCon(0);
            Salta(paso.i);
            m_pila.removeLast();
            break;
        case F::saltaSiLleno:
        case F::eligeOtro:
            // The value travels with the jump only; the next step starts without it.
            Salta(paso.i);
            m_pila.removeLast();
            break;
        // Both ways stay open, with the same stack: going on, or landing at the target.
        case F::intenta: Salta(paso.i); break;
        case F::sinEleccion: m_sigue = false; break;
        case F::finito: break;
        }
    }

    const F& m_f;
    const NombresDeFormula& m_nombres;
    QVector<OperacionFormula>* const m_operaciones;
    PilaPrevista m_pila;
    QHash<int, PilaPrevista> m_saltos; ///< what jumps bring to a step
    // Operator and left side of each "&" or "|" that still waits for its right side, the innermost
    // last.
    QVector<QPair<F::Codigo, ValorPrevisto>> m_decididos;
    int m_paso = 0;
    bool m_sigue = true; ///< whether the step before leads to this one
};

/// What is known of the fields that have been asked for. One that is being looked into counts as unknown.
using CamposVistos = QHash<const ZCMapObjeto*, R>;

// Declared first because it and ResultadoCampo call each other.
R ResultadoRuta(const ZCMapObjeto* tabla, const F::Ruta& ruta, CamposVistos& vistos);

R ResultadoCampo(const ZCMapObjeto* campo, CamposVistos& vistos)
{
    const EMITipoCampo tipo = GetTipoCampo(campo);
    if (EsCampoAlfabetico(tipo) || tipo == tcFormulaAlfabetica)
        return {R::texto};
    if (tipo == tcNumerico)
        return NumeroCon(GetDecimalesCampo(campo));
    if (tipo == tcBooleano)
        return NumeroCon(0);
    if (tipo == tcFecha || tipo == tcFormulaFecha)
        return {R::desconocido, 0, R::fecha};
    if (tipo == tcHora)
        return {R::desconocido, 0, R::hora};
    if (tipo == tcTiempo || tipo == tcFormulaTiempo)
        return {R::desconocido, 0, R::momento};
    // Only numeric computed fields need a look at their formula; the other types handled above
    // speak for themselves.
    if (tipo != tcFormulaNumerica)
        return {};
    const auto visto = vistos.constFind(campo);
    if (visto != vistos.constEnd())
        return *visto;
    // Entered as unknown before its formula is looked into. If A reads B and B reads A, the second
    // question about A finds this entry and the walk ends.
    vistos.insert(campo, {});
    // The paths in its formula start at the field's own table, which need not be the one that was
    // asked about.
    const ZCMapObjeto* suTabla = GetTablaDelSubObjeto(campo);
    R r = GetResultado(GetFormulaCampo(campo).GetCompilada(),
                       {[&](const F::Ruta& otra) { return ResultadoRuta(suTabla, otra, vistos); }, {}, {}});
    if (r.clase == R::texto) // the field makes a number of it
        r = NumeroCon(R::sinSaber);
    vistos.insert(campo, r);
    return r;
}

R ResultadoRuta(const ZCMapObjeto* tabla, const F::Ruta& ruta, CamposVistos& vistos)
{
    const FinDeRuta fin = ruta.extension.IsEmpty() ? ResuelveRuta(tabla, ruta.texto) : FinDeRuta();
    if (!fin.campo)
        return {};
    // A path that ends at something other than the field's value, such as the name of an item,
    // gives a text.
    return fin.que == FinDeRuta::valor ? ResultadoCampo(fin.campo, vistos) : R{R::texto};
}

/// Calls `mira` with a formula over records of the table, then with those of the computed fields that it reads, until
/// one answers true.
template<class Mira>
bool MiraFormulas(const ZCMapObjeto* tabla, const F& f, Mira mira, QSet<const ZCMapObjeto*>& vistos)
{
    if (mira(f))
        return true;
    for (const F::Ruta& ruta : f.rutas) {
        // A path without a field of its own leads to another record; its formula is not followed.
        const ZCMapObjeto* campo = ruta.campo.IsEmpty() ? nullptr : ResuelveRuta(tabla, ruta.texto).campo;
        if (!campo || !EsCampoFormula(GetTipoCampo(campo)) || vistos.contains(campo))
            continue;
        // Marked before going deeper, which ends circles and has each computed field looked at
        // once.
        vistos.insert(campo);
        if (MiraFormulas(tabla, GetFormulaCampo(campo).GetCompilada(), mira, vistos))
            return true;
    }
    return false;
}

const ZCMapCaja* GetCajaDe(const ZCMapObjeto* objeto) { return objeto ? objeto->GetCaja() : nullptr; }

// A short text that changes with the content, in place of the content itself.
QString Resumen(const QByteArray& bytes)
{
    return QString::fromLatin1(QCryptographicHash::hash(bytes, QCryptographicHash::Sha1).toHex());
}

/// What a process runs that is a script; nothing for any other.
QByteArray GetScriptDe(const ZCMapObjeto* proceso, const BuscaCaja& cajas)
{
    if (proceso->GetTipo() != moProceso || !GetLenguajeProceso(proceso))
        return {};
    // One line that includes the script file of the process is enough: GetScriptEntero puts in its
    // text.
    const QByteArray incluye = "#include \"" + GetPathFileScriptProceso(proceso).toUtf8() + "\"\n";
    return GetScriptEntero(incluye, GetCajaDe(proceso), cajas);
}

/// Gathers what formulas read.
class ReunionDeLeidos
{
public:
    /// With `hondo` also what computed fields read in their turn.
    explicit ReunionDeLeidos(bool hondo) : m_hondo(hondo) {}

    void Reune(const ZCMapObjeto* tabla, const F& f)
    {
        // The text of the script is searched together with what it includes; the steps and paths
        // below are gone through in any case.
        if (f.tipo == ZCFormula::javaScript)
            ReuneDeScript(tabla, GetScriptEntero(f.compacto.toUtf8(), GetCajaDe(tabla), {}));
        for (const F::Paso& paso : f.pasos) {
            if (paso.codigo == F::constante)
                Anade(BuscaLeido(tabla, moConstante, f.referencias.at(paso.i).ref));
            else if (paso.codigo == F::funcionProceso)
                ReuneDeLineas(BuscaLeido(tabla, moFuncion, f.referencias.at(paso.i).ref));
        }
        // Gathers all the fields that a path passes, not just its last one, since each of them is
        // read on the way.
        QVector<const ZCMapObjeto*> campos;
        const auto pasa = [&campos](int, const ZCMapObjeto*, const ZCMapObjeto* campo) {
            if (campo)
                campos.append(campo);
        };
        for (const F::Ruta& ruta : f.rutas) {
            const FinDeRuta fin = RecorreRuta(tabla, ruta.texto.split(QLatin1Char('.')), pasa);
            // The name of an item comes from its static table, which is therefore read as well.
            if (fin.que == FinDeRuta::nombreItem)
                Anade(BuscaLeido(tabla, moTablaEstatica, GetIDTablaEstaticaEnlazada(fin.campo)));
        }
        for (const ZCMapObjeto* campo : qAsConst(campos)) {
            if (m_vistos.contains(campo))
                continue;
            // Before the recursion, so that fields which read each other do not call it for ever.
            m_vistos.insert(campo);
            leidos.append(campo);
            if (m_hondo && EsCampoFormula(GetTipoCampo(campo)))
                Reune(GetTablaDelSubObjeto(campo), GetFormulaCampo(campo).GetCompilada());
        }
    }

    /// A function of the solution, or a process that one runs, with all that its lines name.
    void ReuneDeLineas(const ZCMapObjeto* funcion)
    {
        // Functions can call each other in a circle; one that has been seen is not gone through
        // again.
        if (!funcion || m_vistos.contains(funcion))
            return;
        m_vistos.insert(funcion);
        leidos.append(funcion);
        ReuneDeScript(funcion, GetScriptDe(funcion, {}));
        QList<ZCIdentificadorTotal> usados;
        funcion->GetObjetosQueUsas(usados);
        for (const ZCIdentificadorTotal& usado : qAsConst(usados)) {
            const EMITipoMapObjeto kind = usado.GetTipo();
            // Functions and processes are followed into their own lines, whereas constants and
            // static tables are just noted.
            if (kind == moFuncion || kind == moProceso)
                ReuneDeLineas(BuscaLeido(funcion, kind, usado));
            else if (kind == moConstante || kind == moTablaEstatica)
                Anade(BuscaLeido(funcion, kind, usado));
        }
    }

    QVector<const ZCMapObjeto*> leidos;

private:
    // Takes null for something that was not found. It does not look into m_vistos, so a constant
    // read in two places is listed twice.
    void Anade(const ZCMapObjeto* leido)
    {
        if (leido)
            leidos.append(leido);
    }

    /// What a script asks the program and its record for.
    void ReuneDeScript(const ZCMapObjeto* tabla, const QByteArray& script)
    {
        // Finds calls whose first argument is a text in quotes, single or double. A name that the
        // script puts together itself is not seen.
        static const QRegularExpression pregunta(QStringLiteral(
            "\\bthe(App|Register)\\s*\\.\\s*(\\w+)\\s*\\(\\s*(?:\"((?:[^\"\\\\]|\\\\.)+)\"|'((?:[^'\\\\]|\\\\.)+)')"));
        const DesdeCaja desde(GetCajaDe(tabla));
        for (auto i = pregunta.globalMatch(QString::fromUtf8(script)); i.hasNext();) {
            const QRegularExpressionMatch esta = i.next();
            // The argument is in the third or the fourth group, depending on the quotes; the last
            // one captured is the right one.
            const QString funcion = esta.captured(2), que = esta.captured(esta.lastCapturedIndex());
            const EMITipoMapObjeto kind = funcion == QLatin1String("constant")               ? moConstante
                                          : funcion.startsWith(QLatin1String("staticTable")) ? moTablaEstatica
                                                                                             : moNinguno;
            ZCIdentificadorRef ref;
            if (esta.captured(1) == QLatin1String("Register")) { // a path, or a formula
                const bool formula = funcion == QLatin1String("calcDynamicFormula");
                // A path becomes a formula by the sign in front: TOTAL is read as #TOTAL. The
                // argument of calcDynamicFormula is a formula already.
                Reune(tabla, ZCFormula(formula ? que : QLatin1Char('#') + que).GetCompilada());
            } else if (kind != moNinguno && (GetEstibador()->ConvertStringToIdRef(que, ref) || ref.SetID(que))) {
                Anade(BuscaLeido(tabla, kind, ref));
            }
        }
    }

    const bool m_hondo;
    QSet<const ZCMapObjeto*> m_vistos;
};

/// Whether one of its lines looks for records.
bool CargaFichas(const ZCMapObjeto* funcion)
{
    return BuscaLinea(funcion, [](const ZCMapObjeto* linea) {
        return GetComandoInstruccion(linea) == ciCargarLista ||
               GetComandoInstruccion(linea) == ciCargarListaIndiceComplejo;
    });
}

bool LeeReloj(const FuncionFormula& funcion, int n)
{
    const auto es = [&funcion](const char* nombre) { return !std::strcmp(funcion.nombre, nombre); };
    // A random number counts too: it also changes while nothing in the record does.
    return es("today") || es("now") || es("random") ||
           (n < 2 && (es("age") || es("ageText") || es("nextAnniversary"))); // on the day that is not given
}

/// From a moment or day to an earlier one. Of two hours the second is that of the next day.
bool CuentaHaciaAtras(const ZCMapObjeto* tabla, const F& f)
{
    const auto esHora = [tabla](const F::Ruta& ruta) {
        const ZCMapObjeto* campo = ResuelveRuta(tabla, ruta.texto).campo;
        return campo && GetTipoCampo(campo) == tcHora;
    };
    return std::any_of(f.pasos.cbegin(), f.pasos.cend(), [&](const F::Paso& paso) {
        // Must be called only after the code has been checked: in other steps `i` is no index of a
        // function.
        const auto es = [&paso](const char* nombre) { return !std::strcmp(Funcion(paso.i).nombre, nombre); };
        return paso.codigo == F::funcion &&
               (es("monthsBetween") || es("workdays") || es("commercialDays") ||
                (es("minutesBetween") && std::none_of(f.rutas.cbegin(), f.rutas.cend(), esHora)));
    });
}

} // namespace

const ZCMapObjeto* BuscaLeido(const ZCMapObjeto* tabla, EMITipoMapObjeto kind, const ZCIdentificadorRef& ref)
{
    QString idCaja;
    ZCIdentificadorPrimario id;
    ref.Partir(idCaja, id);
    const ZCMapCaja* caja = tabla ? tabla->GetCaja() : nullptr;
    // The table's own box is asked directly, without a search for it; anything else, or a call
    // without a table, goes through the Estibador.
    return caja && caja->GetIdentificador() == idCaja ? caja->GetObjeto(kind, id)
                                                      : GetEstibador()->GetObjeto(kind, ref);
}

OperandoFormula GetResultado(const FormulaCompilada& f, const NombresDeFormula& nombres,
                             QVector<OperacionFormula>* operaciones)
{
    return Previsor(f, nombres, operaciones).Prevee();
}

const ZCMapObjeto* GetCampoLeido(const FormulaCompilada& f, const ZCMapObjeto* tabla, const OperandoFormula& o)
{
    // The step tells where the result was made: for #A it is the field itself, for #A + 1 the sum,
    // which is no field.
    if (o.paso < 0 || f.pasos.at(o.paso).codigo != F::campo)
        return nullptr;
    const F::Ruta& ruta = f.rutas.at(f.pasos.at(o.paso).i);
    const FinDeRuta fin = ruta.extension.IsEmpty() ? ResuelveRuta(tabla, ruta.texto) : FinDeRuta();
    return fin.que == FinDeRuta::valor ? fin.campo : nullptr;
}

ResultadoFormula GetResultadoCampo(const ZCMapObjeto* campo)
{
    CamposVistos vistos;
    return ResultadoCampo(campo, vistos);
}

std::function<ResultadoFormula(const FormulaCompilada::Ruta&)> CamposDeTabla(const ZCMapObjeto* tabla)
{
    // The memory is shared by all copies of the function and lasts as long as they do, so a field
    // is worked out once. The table must live as long, and later changes to a computed field that
    // has been asked for are not noticed.
    return [tabla, vistos = std::make_shared<CamposVistos>()](const FormulaCompilada::Ruta& ruta) {
        return ResultadoRuta(tabla, ruta, *vistos);
    };
}

QVector<const ZCMapObjeto*> GetLeidos(const ZCMapObjeto* tabla, const FormulaCompilada& formula)
{
    // Goes into computed fields as well, unlike GetLeidosDirectos.
    ReunionDeLeidos reunion(true);
    reunion.Reune(tabla, formula);
    return reunion.leidos;
}

QVector<const ZCMapObjeto*> GetLeidosDirectos(const ZCMapObjeto* tabla, const FormulaCompilada& formula)
{
    ReunionDeLeidos reunion(false);
    reunion.Reune(tabla, formula);
    return reunion.leidos;
}

QStringList GetTextoIncluido(const ZCMapObjeto* tabla, const FormulaCompilada& formula, const BuscaCaja& cajas)
{
    // Without an include the text of the formula says it all, and there is nothing to add.
    if (formula.tipo != ZCFormula::javaScript || !formula.compacto.contains(QLatin1String("#include")))
        return {};
    return {Resumen(GetScriptEntero(formula.compacto.toUtf8(), GetCajaDe(tabla), cajas))};
}

QStringList GetTextoLeido(const ZCMapObjeto* leido, const BuscaCaja& cajas)
{
    QStringList textos;
    QList<const ZCMapObjeto*> items;
    switch (leido->GetTipo()) {
    case moCampo:
        // The type goes in as a letter, so that the texts also differ when the same formula gets
        // another type. Fields that are not computed add nothing.
        if (EsCampoFormula(GetTipoCampo(leido)))
            textos << GetFormulaCampo(leido).GetTexto() << QStringLiteral("tipo ") + QChar('a' + GetTipoCampo(leido))
                   << GetTextoIncluido(leido, GetFormulaCampo(leido).GetCompilada(), cajas);
        break;
    case moConstante: textos += leido->GetNombres().GetCurrentString(true); break;
    case moTablaEstatica:
        leido->GetObjetos(moTablaEstaticaItem, items);
        // Identifier and name together, so that a renamed item shows as well as a new one.
        for (const ZCMapObjeto* item : qAsConst(items))
            textos += item->GetIdentificador().GetTexto() + QLatin1Char(' ') + item->GetNombre();
        break;
    case moFuncion:
    case moProceso: {
        QByteArray lineas;
        QDataStream s(&lineas, QIODevice::WriteOnly);
        // With a fixed version of the stream the same lines give the same bytes, whatever Qt would
        // use by default.
        s.setVersion(VersionFlujo);
        // The qualified call runs the container's own method, even where a derived class overrides
        // it.
        leido->ZCContenedorMapObjetos::SaveBinary(s);
        textos += Resumen(lineas + GetScriptDe(leido, cajas));
        break;
    }
    default: break;
    }
    return textos;
}

QStringList GetFormulasLeidas(const ZCMapObjeto* tabla, const FormulaCompilada& formula)
{
    // First what the formula itself includes, then the texts of everything it reads, down through
    // the computed fields.
    QStringList formulas = GetTextoIncluido(tabla, formula);
    for (const ZCMapObjeto* leido : GetLeidos(tabla, formula))
        formulas += GetTextoLeido(leido);
    return formulas;
}

LecturaAjena BuscaLecturaAjena(const ZCMapObjeto* tabla, const FormulaCompilada& formula, int clases)
{
    LecturaAjena lectura;
    const auto mira = [&](const F& f) {
        // Notes a find only if its class has been asked for. Otherwise it answers false and the
        // search goes on to the next candidate.
        const auto es = [&](LecturaAjena::Clase clase, const QString& nombre) {
            if (clases & clase)
                lectura = {clase, nombre};
            return (clases & clase) != 0;
        };
        static const QRegularExpression global(
            QStringLiteral("\\btheApp\\s*\\.\\s*(?:isG|g)lobalVar\\w*\\s*\\(\\s*[\"']([^\"']+)"));
        const QRegularExpressionMatch deScript =
            f.tipo == ZCFormula::javaScript ? global.match(f.compacto) : QRegularExpressionMatch();
        if (deScript.hasMatch() && es(LecturaAjena::variable, deScript.captured(1)))
            return true;
        for (const F::Ruta& ruta : f.rutas) {
            const FinDeRuta fin = ResuelveRuta(tabla, ruta.texto);
            // No field of its own, and yet the path ends at a value: it belongs to another record.
            if (ruta.campo.IsEmpty() && fin.campo && fin.que == FinDeRuta::valor &&
                es(LecturaAjena::otraFicha, ruta.escrita))
                return true;
        }
        return std::any_of(f.pasos.cbegin(), f.pasos.cend(), [&](const F::Paso& paso) {
            switch (paso.codigo) {
            case F::funcion:
                return LeeReloj(Funcion(paso.i), paso.n) &&
                       es(LecturaAjena::reloj, QString::fromLatin1(Funcion(paso.i).nombre) + QLatin1String("()"));
            case F::variableGlobal:
            case F::elementoGlobal: return es(LecturaAjena::variable, f.referencias.at(paso.i).ref.ObtenerIDLegible());
            case F::funcionProceso:
            case F::funcionDll:
            case F::funcionRemota: {
                const F::Referencia& referencia = f.referencias.at(paso.i);
                const QString nombre =
                    (referencia.funcion.IsEmpty() ? referencia.ref.ObtenerIDLegible() : referencia.funcion.GetTexto()) +
                    QLatin1String("()");
                ReunionDeLeidos hace(false);
                // Only functions of the solution have lines to look into. For the other two
                // nothing is gathered, and they can only count as `funcion`.
                if (paso.codigo == F::funcionProceso)
                    hace.ReuneDeLineas(BuscaLeido(tabla, moFuncion, referencia.ref));
                // Loading records is tried first, being the more precise answer; if it has not
                // been asked for, the same call can still be reported as a function.
                return (std::any_of(hace.leidos.cbegin(), hace.leidos.cend(), CargaFichas) &&
                        es(LecturaAjena::carga, nombre)) ||
                       es(LecturaAjena::funcion, nombre);
            }
            default: return false;
            }
        });
    };
    QSet<const ZCMapObjeto*> vistos;
    MiraFormulas(tabla, formula, mira, vistos);
    return lectura;
}

bool PuedeSerNegativa(const ZCMapObjeto* tabla, const FormulaCompilada& formula)
{
    // Looks at the means and not at the values: 10 - 3 answers true like any other subtraction.
    const auto mira = [tabla](const F& f) {
        return std::any_of(f.pasos.cbegin(), f.pasos.cend(),
                           [](const F::Paso& paso) { return paso.codigo == F::resta || paso.codigo == F::negacion; }) ||
               CuentaHaciaAtras(tabla, f) ||
               std::any_of(f.literales.cbegin(), f.literales.cend(),
                           [](const ZCDato& dato) { return dato.GetNumero() && *dato.GetNumero() < ZCDecimal(0); }) ||
               std::any_of(f.rutas.cbegin(), f.rutas.cend(), [tabla](const F::Ruta& ruta) {
                   const ZCMapObjeto* campo = ResuelveRuta(tabla, ruta.texto).campo;
                   // Of the fields that are read, a plain numeric one counts if it admits a sign;
                   // computed ones are judged by their own formulas, through MiraFormulas.
                   return campo && GetTipoCampo(campo) == tcNumerico && GetSignoCampo(campo);
               });
    };
    QSet<const ZCMapObjeto*> vistos;
    return MiraFormulas(tabla, formula, mira, vistos);
}
