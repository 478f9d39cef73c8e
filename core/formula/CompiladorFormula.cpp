/*
 * Compiles a formula to steps for a stack machine by recursive descent. Compila has Nombres
 * collect the names used, then Formula parses: Expresion takes the operators, ConSigno the signs
 * and Valor the operands, down to fields and calls, each leaving one value on the stack. They
 * share m_pieza, the piece not yet used, and Avanza moves it on. Constant parts are computed at
 * once by taking steps and literals off the ends of their lists together, except across the target
 * of a jump. An error is thrown up to Compila, which stores it in the result.
 */
#include "core/formula/CompiladorFormula.h"

#include "core/formula/ArgumentosFormula.h"
#include "core/formula/Funciones.h"
#include "core/formula/OperadoresFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/values/ZCDecimalPartes.h"

#include <QRegularExpression>

#include <algorithm>

namespace {

// Counts the brackets open at one time, those of calls and indexes included: 200 are accepted, the
// 201st is an error. Each is a recursion through Expresion, so this bounds the use of the C++
// stack.
constexpr int MaximaProfundidad = 200;

/// Weaker operators have lower levels. All associate to the left.
enum ENivel { nivelO, nivelY, nivelCompara, nivelSuma, nivelProducto, nivelSigno };

struct Operador
{
    ENivel nivel;
    FormulaCompilada::Codigo codigo;
};

Operador QueOperador(const QStringRef& signo)
{
    const bool conIgual = signo.size() == 2;
    switch (signo.at(0).unicode()) {
    case '+': return {nivelSuma, FormulaCompilada::suma};
    case '-': return {nivelSuma, FormulaCompilada::resta};
    case '*': return {nivelProducto, FormulaCompilada::producto};
    case '/': return {nivelProducto, FormulaCompilada::cociente};
    case '%': return {nivelProducto, FormulaCompilada::resto};
    case '=': return {nivelCompara, FormulaCompilada::igual};
    case '!': return {nivelCompara, FormulaCompilada::distinto};
    case '>': return {nivelCompara, conIgual ? FormulaCompilada::mayorIgual : FormulaCompilada::mayor};
    case '<': return {nivelCompara, conIgual ? FormulaCompilada::menorIgual : FormulaCompilada::menor};
    case '&': return {nivelY, FormulaCompilada::decideFalso};
    default: return {nivelO, FormulaCompilada::decideCierto};
    }
}

/// n when x is 10^n, written without decimals; 0 for any other number and when n is not from 1 to 19.
int ExponenteDeDiez(const ZCDecimal& x)
{
    using Partes = ZCDecimalPartes;
    if (!Partes::EsFinito(x) || Partes::Exponente(x) != 0 || Partes::Negativo(x))
        return 0;
    // 100 has 3 digits, so n is 2 and Potencia(2) matches; 120 gives n = 2 as well but does not
    // match. 1 gives n = 0, which counts as no power.
    const u128 coeficiente = Partes::Coeficiente(x);
    const int n = Partes::Cifras(coeficiente) - 1;
    return n > 0 && n <= 19 && coeficiente == Partes::Potencia(n) ? n : 0;
}

// The number of a system variable, or -1. A word without the prefix leaves the loop before any
// name is compared.
int BuscaVariableSistema(const QString& palabra)
{
    for (int i = 0; i < 8 && palabra.startsWith(QLatin1String("sys")); ++i) {
        if (palabra == ZCCalculador::GetIDVariableSistema(i))
            return i;
    }
    return -1;
}

} // namespace

const FormulaCompilada* CompiladorFormula::Compila(const QString& texto)
{
    // The caller receives this object also when the formula is wrong, then with its error and
    // without steps.
    auto* f = new FormulaCompilada;
    CompiladorFormula compilador(*f, texto);
    if (ZCFormula::EsJavaScript(texto)) {
        f->tipo = ZCFormula::javaScript;
        f->compacto = texto;
        compilador.CamposDeScript(texto);
        return f;
    }
    // With equal sizes the given text itself is kept, so that both strings share one buffer.
    f->compacto = compilador.m_lexico.GetCompacto().size() == texto.size() ? texto : compilador.m_lexico.GetCompacto();
    // Has to run before Clasifica, which needs the count of pieces. The lists of names filled here
    // are not cleared on an error.
    compilador.Nombres();
    try {
        compilador.Formula();
        compilador.Clasifica();
    } catch (const ErrorFormula& error) {
        f->error = error;
        f->pasos.clear();
        f->literales.clear();
    }
    return f;
}

void CompiladorFormula::Formula()
{
    Avanza();
    // An empty formula is valid and has no steps. Clasifica may not look for a first step then;
    // its count of pieces, 0, keeps it from doing so.
    if (m_pieza.clase == L::fin)
        return;
    Expresion(nivelO);
    // Expresion stops at the first piece that cannot continue it, such as the ")" in 1), so a rest
    // means an error.
    if (m_pieza.clase != L::fin)
        NoEncaja();
    if (m_f.pasos.size() == 1)
        DejaBlanco();
}

/// The names that others ask for. Wrong formulas have them too.
void CompiladorFormula::Nombres()
{
    // A copy runs ahead, so m_lexico is still at the start when Formula begins.
    L lexico = m_lexico;
    for (L::Pieza p = lexico.Siguiente(); p.clase != L::fin; p = lexico.Siguiente()) {
        ++m_piezas;
        if (p.clase == L::campo) {
            const QString ruta = lexico.GetTexto(p).toString();
            // Of #a.b only a is noted, the first part of the path.
            const ZCIdentificadorPrimario id = LeeIdentificadorFormula(ruta.section(QLatin1Char('.'), 0, 0));
            AnadeCampo(id);
        } else if (p.clase == L::variableGlobal) {
            const ZCIdentificadorRef ref = LeeReferenciaFormula(lexico.GetTexto(p).toString());
            if (!ref.IsEmpty())
                m_f.variablesGlobales.append(ref);
        }
    }
}

/// A formula that is one name and nothing else can be written to; its compact text is that name.
void CompiladorFormula::Clasifica()
{
    // Pieces are counted here, not steps: (#a) also compiles to one step, but it is three pieces
    // and no bare name.
    if (m_piezas != 1)
        return;
    switch (m_f.pasos.first().codigo) {
    case F::campo: {
        const F::Ruta& ruta = m_f.rutas.first();
        if (ruta.extension.IsEmpty()) {
            // Campo fills ruta.campo only for a path of one part, so an empty one tells a longer
            // path.
            m_f.tipo = ruta.campo.IsEmpty() ? ZCFormula::ruta : ZCFormula::campo;
            m_f.compacto = QLatin1Char('#') + ruta.texto;
        }
        break;
    }
    case F::variableGlobal: m_f.tipo = ZCFormula::variableGlobal; break;
    case F::palabra:
        if (m_f.palabras.first().sistema < 0) {
            m_f.tipo = ZCFormula::variableLocal;
            m_f.compacto = m_f.palabras.first().id.GetTexto();
        }
        break;
    default: break;
    }
}

// Reads operators of level `nivel` and above; a weaker one is left to the caller. The right side
// is read one level higher, which makes equal levels group to the left: in a-b-c the inner call
// returns at the second minus, giving (a-b)-c, while in a-b*c it takes b*c first. After a product
// the level is nivelSigno, which no operator has, so the right side is a single signed value.
void CompiladorFormula::Expresion(int nivel)
{
    ConSigno();
    while (m_pieza.clase == L::operador) {
        const Operador operador = QueOperador(m_lexico.GetTexto(m_pieza));
        if (operador.nivel < nivel)
            return;
        Avanza();
        if (operador.nivel <= nivelY) {
            // The target is not known yet, so the step gets 0 and Apunta fills it in once the
            // right side is written. The jump lands behind `condicion`, which belongs to the right
            // side alone. The effect -1 is that of the path that does not jump: the left value
            // goes and the right one takes its place.
            const int salto = Paso(operador.codigo, 0, 0, -1);
            Expresion(operador.nivel + 1);
            Paso(F::condicion, 0, 0, 0);
            Apunta(salto);
        } else {
            Expresion(operador.nivel + 1);
            // The last step is now the end of the right operand, so only a bare field on the right
            // is marked, not the one on the left.
            if (operador.codigo == F::suma || operador.nivel == nivelCompara)
                DejaBlanco();
            Opera(operador.codigo);
        }
    }
}

void CompiladorFormula::ConSigno()
{
    bool negativo = false, alguno = false;
    while (m_pieza.clase == L::operador) {
        const QChar signo = m_lexico.GetSigno(m_pieza);
        if (signo != QLatin1Char('-') && signo != QLatin1Char('+'))
            break;
        negativo ^= signo == QLatin1Char('-');
        alguno |= signo == QLatin1Char('-');
        Avanza();
    }
    Valor();
    // An even number of minus signs still negates twice, so --#a goes through arithmetic while +#a
    // stays the bare field. ---5 negates once and becomes the literal -5. However long the run of
    // signs, it adds two steps at most.
    if (alguno) {
        Niega();
        if (!negativo)
            Niega();
    }
}

void CompiladorFormula::Valor()
{
    const L::Pieza pieza = m_pieza;
    // Taken now, because Avanza replaces the piece that Texto reads.
    const QString texto = Texto();
    switch (pieza.clase) {
    case L::literal:
        Avanza();
        Literal(ZCDato(ZCCalculador::ConvierteSecuenciasDeEscape(texto)));
        return;
    case L::literalAbierto: throw ErrorFormula{ErrorFormula::faltaCerrar, QStringLiteral("\"")};
    case L::abre:
        // Brackets add no step of their own. The matching Sale is in Cierra.
        Entra();
        Avanza();
        Expresion(nivelO);
        Cierra(L::cierra, QStringLiteral("("));
        return;
    case L::campo:
    case L::campoExtension: Campo(pieza.clase == L::campoExtension); return;
    case L::constante:
    case L::variableGlobal: {
        const bool esVariable = pieza.clase == L::variableGlobal;
        if (texto.isEmpty())
            NoEncaja();
        const ZCIdentificadorRef ref = LeeReferenciaFormula(texto);
        if (ref.IsEmpty())
            throw ErrorFormula{esVariable ? ErrorFormula::variableInexistente : ErrorFormula::constanteInexistente,
                               texto};
        m_f.referencias.append({ref, ZCIdentificadorPrimario()});
        // Has to come before Indice, which looks for "[" in the piece behind the name.
        Avanza();
        const int i = m_f.referencias.size() - 1;
        if (esVariable)
            Indice(F::variableGlobal, F::elementoGlobal, i);
        else
            Paso(F::constante, i, 0, 1);
        return;
    }
    case L::llamada: Llamada(); return;
    case L::funcionProceso:
    case L::funcionDll:
    case L::funcionRemota: LlamadaExterna(); return;
    case L::palabra: {
        ZCDecimal numero;
        // Numbers arrive as words too, so this is tried before the word is read as a name.
        if (LeeNumeroFormula(texto, numero)) {
            Avanza();
            Literal(ZCDato(numero));
            return;
        }
        const ZCIdentificadorPrimario id =
            LeeIdentificadorFormula(texto.startsWith(QLatin1Char('@')) ? texto.mid(1) : texto);
        if (id.IsEmpty())
            NoEncaja();
        // The system variable is sought with the text as written, "@" included, so a word with "@"
        // is always a local variable, even when the rest is the name of a system one.
        m_f.palabras.append({id, BuscaVariableSistema(texto), texto});
        Avanza();
        Indice(F::palabra, F::elementoLocal, m_f.palabras.size() - 1);
        return;
    }
    default: break;
    }
    // Nothing that could be a value: either something before it waits for one, or the sign itself is out of place.
    if (m_anterior.isEmpty())
        NoEncaja();
    if (pieza.clase == L::fin && (m_anterior == QLatin1String("(") || m_anterior == QLatin1String("[")))
        throw ErrorFormula{ErrorFormula::faltaCerrar, m_anterior};
    // Other languages have "==", "&&" and "||".
    if (Texto() == m_anterior && m_anterior.size() == 1 && QStringLiteral("=&|").contains(m_anterior))
        throw ErrorFormula{ErrorFormula::signoRepetido, m_anterior};
    throw ErrorFormula{ErrorFormula::faltaOperando, m_anterior};
}

void CompiladorFormula::Campo(bool deExtension)
{
    const QString texto = Texto();
    if (texto.isEmpty())
        NoEncaja();
    const ErrorFormula inexistente{ErrorFormula::campoInexistente, texto};
    if (texto.endsWith(QLatin1Char('.')))
        throw inexistente;
    QStringList partes;
    PartirIDCampo(texto, partes);
    F::Ruta ruta;
    ruta.escrita = texto;
    if (deExtension) {
        ruta.extension = LeeIdentificadorFormula(partes.takeFirst());
        if (ruta.extension.IsEmpty())
            throw inexistente;
    }
    if (partes.isEmpty())
        throw inexistente;
    // Each part is replaced by the text of its identifier and the path is put together again from
    // these, while `escrita` keeps what the user wrote.
    for (QString& parte : partes) {
        const ZCIdentificadorPrimario id = LeeIdentificadorFormula(parte);
        if (id.IsEmpty())
            throw inexistente;
        parte = id.GetTexto();
        if (partes.size() == 1 && !deExtension)
            ruta.campo = id;
    }
    ComponerIDCampo(partes, ruta.texto);
    m_f.rutas.append(ruta);
    const int i = m_f.rutas.size() - 1;
    Avanza();
    if (m_pieza.clase == L::dosPuntos)
        FuncionDeCampo(i);
    else
        Paso(F::campo, i, 0, 1);
}

void CompiladorFormula::FuncionDeCampo(int ruta)
{
    Avanza();
    if (m_pieza.clase != L::llamada) {
        if (m_pieza.clase == L::fin)
            throw ErrorFormula{ErrorFormula::faltaOperando, m_anterior};
        NoEncaja();
    }
    const QString nombre = Texto();
    const int funcion = BuscaFuncionCampo(nombre);
    if (funcion < 0)
        throw ErrorFormula{ErrorFormula::funcionInexistente, nombre};
    const int n = Argumentos();
    // The field before the colon is not counted as an argument: it is not on the stack, and the
    // step finds it by the number of its path.
    if (n != (funcion == fcFormatValue ? 1 : 0))
        throw ErrorFormula{ErrorFormula::numeroDeParametros, nombre};
    m_f.pasos[Paso(F::funcionCampo, ruta, n, 1 - n)].funcionCampo = quint8(funcion);
}

/// After a variable: its value, or that of one element.
void CompiladorFormula::Indice(F::Codigo sinIndice, F::Codigo conIndice, int i)
{
    if (m_pieza.clase != L::abreCorchete) {
        Paso(sinIndice, i, 0, 1);
        return;
    }
    Entra();
    Avanza();
    Expresion(nivelO);
    Cierra(L::cierraCorchete, QStringLiteral("["));
    // The index is on the stack and the element takes its place, so the height stays. The variable
    // itself is never pushed; the step knows it by i.
    Paso(conIndice, i, 0, 0);
}

void CompiladorFormula::Llamada()
{
    const QString nombre = Texto();
    const int numero = BuscaFuncion(nombre);
    if (numero < 0)
        throw ErrorFormula{ErrorFormula::funcionInexistente, nombre};
    const FuncionFormula& fila = Funcion(numero);
    // These need jumps between their arguments, so they cannot go through Argumentos, which writes
    // one after the other.
    if (fila.marca == Perezosa) {
        LlamadaPerezosa(numero);
        return;
    }
    const int n = Argumentos(&fila);
    if (n < fila.minimo || n > fila.Maximo())
        throw ErrorFormula{ErrorFormula::numeroDeParametros, nombre};
    // A pure function without arguments is folded as well, since SonLiterales(0) holds.
    if (fila.marca == Pura && SonLiterales(n))
        Pliega(fila, n);
    else
        Paso(F::funcion, numero, n, 1 - n);
}

void CompiladorFormula::LlamadaExterna()
{
    const L::Clase clase = m_pieza.clase;
    const QString nombre = Texto();
    F::Referencia referencia;
    F::Codigo codigo = F::funcionProceso;
    if (clase == L::funcionRemota) {
        codigo = F::funcionRemota;
        referencia.funcion = LeeIdentificadorFormula(nombre);
    } else if (clase == L::funcionDll) {
        codigo = F::funcionDll;
        // Split at the last point: a.b.c is function c of library a.b.
        const int punto = nombre.lastIndexOf(QLatin1Char('.'));
        referencia.ref = LeeReferenciaFormula(nombre.left(qMax(punto, 0)));
        referencia.funcion = LeeIdentificadorFormula(nombre.mid(punto + 1));
        if (referencia.ref.IsEmpty())
            throw ErrorFormula{ErrorFormula::libreriaInexistente, nombre};
    } else {
        referencia.ref = LeeReferenciaFormula(nombre);
    }
    if (referencia.ref.IsEmpty() && referencia.funcion.IsEmpty())
        throw ErrorFormula{ErrorFormula::funcionInexistente, nombre};
    m_f.referencias.append(referencia);
    // Kept before the arguments are read, as calls and variables among them append references of
    // their own.
    const int i = m_f.referencias.size() - 1;
    const int n = Argumentos();
    if (clase == L::funcionRemota && n < 4)
        throw ErrorFormula{ErrorFormula::numeroDeParametros, nombre};
    Paso(codigo, i, n, 1 - n);
}

/// From the name of a function to behind its ")"; the number of arguments.
int CompiladorFormula::Argumentos(const FuncionFormula* funcion)
{
    const auto argumento = [&](int n) {
        Argumento();
        // The first test keeps LetraDe within the parameters of the function; surplus arguments
        // are read all the same and Llamada then reports their number.
        if (funcion && n < funcion->Maximo() && funcion->LetraDe(n) == 't')
            DejaBlanco();
    };
    const QString abierto = Texto() + QLatin1Char('(');
    Avanza();
    if (m_pieza.clase != L::abre)
        throw ErrorFormula{ErrorFormula::simboloDesconocido, m_anterior};
    Entra();
    Avanza();
    // Puts the name before the bracket, so that a missing operand right behind it is reported with
    // the function and not with a bare "(".
    m_anterior = abierto;
    int n = 0;
    if (m_pieza.clase != L::cierra) {
        argumento(0);
        // Each comma brings one more argument, written or not: f() has 0, f(,) has 2.
        for (n = 1; m_pieza.clase == L::coma; ++n) {
            Avanza();
            argumento(n);
        }
    }
    Cierra(L::cierra, abierto);
    // A step stores the count in 16 bits, so a larger one would be cut short.
    if (n > 0xFFFF)
        throw ErrorFormula{ErrorFormula::numeroDeParametros, abierto.chopped(1)};
    return n;
}

/// Nothing between two commas is an argument too: the empty value.
void CompiladorFormula::Argumento()
{
    // The end of the text passes here as an empty value; Cierra then reports the bracket that is
    // still open.
    if (m_pieza.clase == L::coma || m_pieza.clase == L::cierra || m_pieza.clase == L::fin)
        Literal(ZCDato(QString()));
    else
        Expresion(nivelO);
}

/// The four functions that compute only the arguments that they need.
void CompiladorFormula::LlamadaPerezosa(int numero)
{
    const FuncionFormula& fila = Funcion(numero);
    const QLatin1String nombre(fila.nombre);
    const bool esIf = nombre == QLatin1String("if"), esChoose = nombre == QLatin1String("choose"),
               esIfEmpty = nombre == QLatin1String("ifEmpty");
    const QString abierto = nombre + QLatin1Char('(');
    QVector<int> salidas;
    // `siguiente` is the jump that still needs the start of the next branch, or -1; `salidas` are
    // the jumps to the end of the call. For if(c,a,b) the steps are c, saltaSiFalso, a, salta, b:
    // the first jump is pointed at b when the second comma is met, the other behind b once the
    // bracket is closed.
    int siguiente = -1, n = 0;

    Avanza();
    Entra();
    Avanza();
    m_anterior = abierto;
    const int altura = m_altura;
    if (!esIf && !esChoose && !esIfEmpty)
        siguiente = Paso(F::intenta, 0, 0, 0);
    if (m_pieza.clase != L::cierra) {
        for (;; Avanza()) {
            Argumento();
            Finito(numero, n++);
            if (m_pieza.clase != L::coma)
                break;
            // Before the next argument: the value just computed decides, or the way out.
            if (esIf && n == 1) {
                siguiente = Paso(F::saltaSiFalso, 0, 0, -1);
            } else if (esIfEmpty) {
                salidas.append(Paso(F::saltaSiLleno, 0, 0, -1));
            } else if (esChoose && n == 1) {
                siguiente = Paso(F::eligeOtro, 0, 1, -1);
            } else if (siguiente >= 0) {
                const F::Codigo salida = esIf || esChoose ? F::salta : F::intentado;
                salidas.append(Paso(salida, 0, 0, 0));
                Apunta(siguiente);
                // Only one branch runs, so the next starts from the height before the call and not
                // on top of the last one.
                m_altura = altura;
                siguiente = -1;
                if (esChoose) {
                    // A choice that did not match leaves the selector on the stack for the next
                    // test. In choose(k,a,b) the test before a carries 1 and the one before b
                    // carries 2.
                    ++m_altura;
                    siguiente = Paso(F::eligeOtro, 0, n, -1);
                }
            }
        }
    }
    Cierra(L::cierra, abierto);
    if (n < fila.minimo || n > fila.Maximo())
        throw ErrorFormula{ErrorFormula::numeroDeParametros, nombre};
    if (esChoose) {
        // The last branch has to jump over sinEleccion, which is reached only when the last test
        // fails too.
        salidas.append(Paso(F::salta, 0, 0, 0));
        Apunta(siguiente);
        Paso(F::sinEleccion, numero, 0, 0);
    }
    for (const int salida : qAsConst(salidas))
        Apunta(salida);
    // Whatever the path, the call leaves exactly one value.
    m_altura = altura + 1;
}

/// No function takes an infinity; what is known to be none needs no step.
void CompiladorFormula::Finito(int funcion, int parametro)
{
    const F::Codigo codigo = m_f.pasos.last().codigo;
    if (codigo == F::funcion)
        return;
    // A literal is tested here and now, as it may be the result of folded arithmetic. The test
    // works on a copy because the conversion may change the value.
    if (codigo == F::literal) {
        ZCDato valor = m_f.literales.last();
        if (ConvierteArgumento('v', valor))
            return;
    }
    Paso(F::finito, funcion, parametro, 0);
}

void CompiladorFormula::Cierra(L::Clase clase, const QString& abierto)
{
    if (m_pieza.clase == L::fin)
        throw ErrorFormula{ErrorFormula::faltaCerrar, abierto};
    if (m_pieza.clase != clase)
        NoEncaja();
    // Closes the level that Entra opened. When an error is thrown the count no longer matters,
    // since the compiler is dropped with it.
    Sale();
    Avanza();
}

/// The present piece as a message may show it.
QString CompiladorFormula::Muestra() const
{
    // Avanza keeps this text as m_anterior, and Valor compares that with signs, so signs have to
    // come back as written. A literal shows only its quote.
    switch (m_pieza.clase) {
    case L::fin: return QString();
    case L::literal:
    case L::literalAbierto: return QStringLiteral("\"");
    case L::campo: return QLatin1Char('#') + Texto();
    case L::campoExtension: return QLatin1String("##") + Texto();
    case L::variableGlobal: return QLatin1Char('$') + Texto();
    case L::constante: return QLatin1Char('~') + Texto();
    case L::funcionProceso: return QLatin1String("fun:") + Texto();
    case L::funcionDll: return QLatin1String("dll:") + Texto();
    case L::funcionRemota: return QLatin1String("rfc:") + Texto();
    default: return Texto();
    }
}

void CompiladorFormula::NoEncaja() const { throw ErrorFormula{ErrorFormula::simboloDesconocido, Muestra()}; }

void CompiladorFormula::Entra()
{
    if (++m_profundidad > MaximaProfundidad)
        throw ErrorFormula{ErrorFormula::demasiadoAnidadas, QString()};
}

// Returns the index of the step, by which a jump is pointed later. alturaPila is the greatest
// height met and is not lowered when folding removes steps, so it may be more than the steps need,
// never less.
int CompiladorFormula::Paso(F::Codigo codigo, int i, int n, int efecto)
{
    m_f.pasos.append({codigo, 0, quint16(n), i});
    m_altura += efecto;
    m_f.alturaPila = qMax(m_f.alturaPila, m_altura);
    return m_f.pasos.size() - 1;
}

void CompiladorFormula::Literal(const ZCDato& dato)
{
    // Literals and their steps are added and removed together at the ends of both lists, so the
    // last n literal steps belong to the last n literals. All folding relies on this.
    m_f.literales.append(dato);
    Paso(F::literal, m_f.literales.size() - 1, 0, 1);
}

/// Whether the last n steps put literals on the stack and nothing jumps between them.
bool CompiladorFormula::SonLiterales(int n) const
{
    // In if(#a,1,2)+3 the literals 2 and 3 are neighbours, but the way out of the 1 lands between
    // them. Folding them to 5 would remove that target. Here the 7 steps less 2 give 5, which is
    // below the barrier at 6, so the sum stays a step.
    const int total = m_f.pasos.size();
    return total - n >= m_barrera && std::all_of(m_f.pasos.end() - n, m_f.pasos.end(),
                                                 [](const F::Paso& paso) { return paso.codigo == F::literal; });
}

void CompiladorFormula::Opera(F::Codigo codigo)
{
    // 2*3 becomes the one literal 6, written over the 2, whose step remains valid. A text with a
    // number is left for the run. In x*2*3 nothing is folded, because x*2 is already a step when
    // the 3 arrives.
    if (SonLiterales(2)) {
        ZCDato& a = m_f.literales[m_f.literales.size() - 2];
        const ZCDato& b = m_f.literales.last();
        const bool textos = a.GetTipo() == ZCDato::Texto && b.GetTipo() == ZCDato::Texto && codigo == F::suma;
        if (textos || (a.GetNumero() && b.GetNumero())) {
            OperaFormula(codigo, a, b);
            m_f.literales.removeLast();
            m_f.pasos.removeLast();
            --m_altura;
            return;
        }
    }
    // x/100 loses its literal, and the step of that literal becomes cocienteDiez with 2 in i.
    const ZCDecimal* divisor = codigo == F::cociente && SonLiterales(1) ? m_f.literales.last().GetNumero() : nullptr;
    if (const int n = divisor ? ExponenteDeDiez(*divisor) : 0) {
        m_f.literales.removeLast();
        m_f.pasos.last() = {F::cocienteDiez, 0, 0, n};
        --m_altura;
        return;
    }
    Paso(codigo, 0, 0, -1);
}

/// Where the value just read is wanted as a text, or the value before it says as what.
void CompiladorFormula::DejaBlanco()
{
    if (m_f.pasos.last().codigo == F::campo)
        m_f.pasos.last().n = 1;
}

void CompiladorFormula::Niega()
{
    // A negative number thus stays a literal and can be folded further.
    if (SonLiterales(1) && m_f.literales.last().GetNumero())
        m_f.literales.last().SetValor(-*m_f.literales.last().GetNumero());
    else
        Paso(F::negacion, 0, 0, 0);
}

/// Calls a pure function now. One that fails stays a call, and so does one whose result is too long to keep.
void CompiladorFormula::Pliega(const FuncionFormula& fila, int n)
{
    constexpr int MaximoTexto = 1000;
    ZCDato resultado;
    bool hecha = false;
    try {
        // A copy, so that the literals are still intact for the ordinary call if this one fails.
        QVector<ZCDato> argumentos = m_f.literales.mid(m_f.literales.size() - n);
        // No object stands behind this calculator, which is why only functions marked Pura may
        // come here.
        ZCCalculador calculador(static_cast<const ZCMapObjeto*>(nullptr));
        LlamaFuncion(fila, calculador, argumentos.data(), n, resultado);
        hecha = resultado.GetTipo() != ZCDato::Texto || resultado.GetTexto().size() <= MaximoTexto;
    } catch (const QString&) {
    }
    if (!hecha) {
        Paso(F::funcion, BuscaFuncion(QString::fromLatin1(fila.nombre)), n, 1 - n);
        return;
    }
    // The arguments leave both lists and the height before Literal puts the one result in their
    // place.
    m_f.literales.resize(m_f.literales.size() - n);
    m_f.pasos.resize(m_f.pasos.size() - n);
    m_altura -= n;
    Literal(resultado);
}

void CompiladorFormula::AnadeCampo(const ZCIdentificadorPrimario& id)
{
    if (id.IsEmpty() || m_campos.contains(id))
        return;
    // The set answers whether a name is known; the list keeps the order of first appearance.
    m_campos.insert(id);
    m_f.campos.append(id);
}

/// The fields that a script reads by a literal name.
void CompiladorFormula::CamposDeScript(const QString& texto)
{
    // One group catches names in double quotes, the other those in single quotes, both only up to
    // the first point: theRegister.fieldToText('a.b') gives a.
    static const QRegularExpression lectura(QStringLiteral(
        "\\btheRegister\\s*\\.\\s*(?:(?:field|oldField)To\\w+|isField(?:Empty|Modified)|calcDynamicFormula)\\s*\\(\\s*"
        "(?:\"([^\".]+)[^\"]*\"|'([^'.]+)[^']*')"));
    for (auto i = lectura.globalMatch(texto); i.hasNext();) {
        const QRegularExpressionMatch hallado = i.next();
        // Just one of the two groups takes part in a match, and the last captured index is that
        // one.
        const ZCIdentificadorPrimario id(hallado.captured(hallado.lastCapturedIndex()));
        AnadeCampo(id);
    }
}
