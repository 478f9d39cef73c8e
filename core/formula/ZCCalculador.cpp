/*
 * Computes formulas by running their compiled steps on a stack of values, and passes scripts to
 * the JavaScript engine. Calcular() goes through Evalua() to Ejecuta(), where fields, variables
 * and functions are read or called; errors are thrown as texts, become false in Evalua() and are
 * told by Avisa(). Verificar() takes the same way in check mode, after Resuelve() has looked up
 * the names in all branches. Evaluations may nest, in one evaluator and across several on a
 * thread, so the limit is counted per thread, while the kept links and the last error belong to
 * the evaluator.
 */
#include "core/formula/ZCCalculador.h"

#include "core/formula/ArgumentosFormula.h"
#include "core/formula/FormulaCompilada.h"
#include "core/formula/Funciones.h"
#include "core/formula/MotorJavaScript.h"
#include "core/formula/OperadoresFormula.h"
#include "core/formula/RutaFormula.h"
#include "core/process/ZCRunVariables.h"
#include "core/records/ZCRegistro.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "core/values/Empaqueta.h"
#include "core/values/Espera.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QScopeGuard>
#include <QScopedValueRollback>
#include <QVarLengthArray>

#include <algorithm>
#include <chrono>
#include <utility>

namespace {

constexpr int MaximasAnidadas = 200;
constexpr quint32 SegundosEntreAvisos = 10;

} // namespace

/// What a thread is computing. Fields that read each other come back here again and again: at the limit all the
/// evaluations inside each other end, or each would go on with its other operand and begin anew.
struct ZCCalculador::Hilo
{
    // Counts across all evaluators of the thread, since a field that is read may be computed by
    // another evaluator.
    int dentro = 0;
    int agotadas = 0; ///< 2: for good
    // Set once the exhaustion has been told, so that the evaluations that fail on the way out stay
    // quiet.
    bool avisadas = false;

    static Hilo& Este()
    {
        static thread_local Hilo hilo;
        return hilo;
    }
    /// Whether one more evaluation has its place inside the others.
    bool Cabe()
    {
        // An outermost evaluation begins with clear marks. Further in, a set mark stays, so
        // whatever is started on the way out is refused too. With 199 inside one more fits; with
        // 200 it does not.
        if (dentro == 0)
            agotadas = avisadas = false;
        else if (dentro >= MaximasAnidadas && !agotadas)
            agotadas = 1;
        return !agotadas;
    }
};

namespace {

// Counts one evaluation for as long as it lives, also when an exception ends it. A copy would
// count down twice, hence none is allowed.
struct Nivel
{
    int& n;
    explicit Nivel(int& n) : n(n) { ++n; }
    Nivel(const Nivel&) = delete;
    Nivel& operator=(const Nivel&) = delete;
    ~Nivel() { --n; }
};

QString ErrorAnidadas() { return ErrorFormula{ErrorFormula::demasiadoAnidadas, QString()}.GetTexto(); }

bool SeCumple(const ZCDato& dato)
{
    // Numbers are tested where they lie; anything else is converted first. Whatever is not zero
    // holds.
    const ZCDecimal* numero = dato.GetNumero();
    return numero ? !numero->IsZero() : !dato.GetValor().IsZero();
}

/// The whole part; -1, which no array has, when it is too large.
int LeeIndice(const ZCDato& dato)
{
    const ZCDecimal valor = dato.GetValor();
    const int indice = valor.toInt32();
    // A 0 is taken as an index only when the value lies between -1 and 1, as 0.5 does. A 0 that
    // comes from a value out of range gives -1 instead.
    return indice != 0 || (valor < 1 && valor > -1) ? indice : -1;
}

/// What a field holds, be it stored or computed.
ZCDato::Tipo TipoDeRuta(const ZCMapObjeto* tabla, const QString& ruta)
{
    // Asked when a field read by name has come back as empty text, to give the empty value its
    // proper type. The name or icon of an item, and a path that leads nowhere, count as text.
    const FinDeRuta fin = ResuelveRuta(tabla, ruta);
    if (!fin.campo || fin.que != FinDeRuta::valor)
        return ZCDato::Texto;
    switch (GetTipoCampo(fin.campo)) {
    case tcNumerico:
    case tcBooleano:
    case tcFormulaNumerica: return ZCDato::Numero;
    case tcFecha:
    case tcFormulaFecha: return ZCDato::Fecha;
    case tcHora: return ZCDato::Hora;
    case tcTiempo:
    case tcFormulaTiempo: return ZCDato::Tiempo;
    default: return ZCDato::Texto;
    }
}

[[noreturn]] void Lanza(ErrorFormula::Clase clase, const QString& nombre)
{
    // The handlers in Ejecuta(), Evalua() and Verificar() catch QString; an exception of an
    // unrelated type would pass them all.
    throw ErrorFormula{clase, nombre}.GetTexto();
}

} // namespace

ZCCalculador::ZCCalculador(const ZCMapObjeto* principal) : ZCCalculador(principal, nullptr) {}

ZCCalculador::ZCCalculador(const ZCMapObjeto* principal, const ZCMapObjeto* tabla)
    : m_pMOMain(principal), m_pMOTabla(tabla)
{
    for (const int texto : {4, 5, 7})
        m_variablesSistema[texto].SetTexto(QString());
}

ZCCalculador::~ZCCalculador() = default;

void ZCCalculador::Init() { NumeroFunciones(); }

// A reference into the state of this thread: a mark written through it ends the running formulas
// after their current step, and no intenta holds that up.
int& ZCCalculador::Agotadas() { return Hilo::Este().agotadas; }

ZCDato ZCCalculador::Calcular(const ZCFormula& formula)
{
    ZCDato resultado;
    // A formula that this evaluator computes for another one, a formula field, leaves its error to be seen at the end.
    const Fallo anterior = m_evaluaciones > 0 ? m_textoError : Fallo();
    m_textoError = {};
    Hilo& hilo = Hilo::Este();
    // Evalua() may return on a formula that did not compile before Cabe() has cleared the marks.
    // Marks left by an earlier formula would then silence the warning below.
    if (hilo.dentro == 0)
        hilo.agotadas = hilo.avisadas = false;
    const Lectura lectura;
    if (!formula.isEmpty()) {
        const FormulaCompilada& f = formula.GetCompilada();
        bool bien = true;
        if (f.tipo == ZCFormula::javaScript) {
            QString error;
            resultado = CalcularJavaScript(formula, &error);
            bien = error.isEmpty();
            // A name that a script did not find is no error.
            m_textoError = error;
        } else {
            bien = Evalua(f, resultado);
        }
        // A failed formula gives an empty value, never a half-computed one. When the limit was
        // reached, the exchange lets the first evaluation that gets here speak and keeps the ones
        // around it silent.
        if (!bien) {
            resultado = ZCDato();
            // Of what could not be read the session tells.
            if (lectura.Completa() && (!hilo.agotadas || !std::exchange(hilo.avisadas, true)))
                Avisa(f);
        }
    }
    // An error of this formula wins; without one, that of the formula around it comes back.
    if (m_textoError.isEmpty())
        m_textoError = anterior;
    return resultado;
}

/// False after an error, whose text is then the last one.
bool ZCCalculador::Evalua(const FormulaCompilada& f, ZCDato& resultado)
{
    if (f.error) {
        m_textoError = f.error.GetTexto();
        return false;
    }
    // Without steps there is nothing to run: this counts as success and leaves the result as it
    // was.
    if (f.pasos.isEmpty())
        return true;
    Hilo& hilo = Hilo::Este();
    if (!hilo.Cabe()) {
        m_textoError = ErrorAnidadas();
        return false;
    }
    // Cleared for the outermost formula only. What a nested one reads as made up must stay known
    // to the formula around it.
    if (m_evaluaciones == 0)
        m_muestraLeida = false;
    // Two counts: the thread's one is for the limit, the evaluator's one tells whether its links
    // and its error are in use further out.
    const Nivel enHilo(hilo.dentro), aqui(m_evaluaciones);
    try {
        Ejecuta(f, resultado, hilo);
    } catch (const QString&) {
        // Errors thrown as texts end here; callers get false and find the text in m_textoError.
        m_textoError = Fallo::Lanzado();
        return false;
    }
    return true;
}

ZCDato ZCCalculador::CalcularJavaScript(const ZCFormula& formula, QString* error)
{
    Hilo& hilo = Hilo::Este();
    QString texto;
    ZCDato resultado;
    MotorJavaScript& motor = MotorJavaScript::Este();
    // The engine has a limit of its own. Reaching it sets the same mark, so the formulas around
    // the script end as well.
    if (hilo.Cabe() && !motor.Cabe())
        hilo.agotadas = 1;
    if (!hilo.agotadas) {
        const Nivel enHilo(hilo.dentro), aqui(m_evaluaciones);
        resultado = motor.Calcula(*this, formula.GetFormulaJavaScript(), texto);
    }
    // The mark may have been set while the script ran. Its result is then dropped, even if the
    // script itself went on after the error.
    if (hilo.agotadas) {
        resultado = ZCDato();
        texto = ErrorAnidadas();
    }
    if (error)
        *error = texto;
    return resultado;
}

void ZCCalculador::OlvidaScripts() { MotorJavaScript::OlvidaScripts(); }

QObject* ZCCalculador::GetAppForJavaScript() { return GetAppGlobalForJavaScript(); }

/// Where the fields of a formula lie in the records of a layout.
struct ZCCalculador::Enlace
{
    // Negative, so that they cannot be mistaken for a position, which starts at 0.
    enum : qint32 { porNombre = -1, noExiste = -2 };

    const FormulaCompilada* f;
    ZCDisenoTabla::Puntero diseno;
    QVarLengthArray<qint32, 8> campos; ///< for each path: its position, or how else it is answered

    Enlace(const FormulaCompilada& formula, const ZCDisenoTabla::Puntero& d) : f(&formula), diseno(d)
    {
        // Holds the formula for as long as this link points to it, so its address can serve
        // Enlaza() as a key. The destructor gives it back, so a copy would give it back twice.
        f->Toma();
        for (const FormulaCompilada::Ruta& ruta : f->rutas)
            campos.append(ruta.campo.IsEmpty() ? qint32(porNombre) : Posicion(*d, ruta.campo));
    }
    Enlace(const Enlace&) = delete;
    Enlace& operator=(const Enlace&) = delete;
    ~Enlace() { f->Suelta(); }

    /// Numbers, the bulk of what is computed with, are unpacked where they lie.
    void Lee(const ZCRegistro& registro, int i, ZCDato& valor) const
    {
        const ZCDisenoTabla::Campo& campo = diseno->GetCampo(i);
        // An empty value of this type keeps its type, instead of being read like a stored one.
        if (campo.tipo == tcTiempo && registro.IsEmpty(i)) {
            valor.ResetTo(ZCDato::Tiempo);
            return;
        }
        if (campo.tipo != tcNumerico) {
            registro.GetCampo(i, valor);
            return;
        }
        DesempaquetaNumero(valor.HazNumero(), registro.GetBytes(i, campo), campo.longitud, campo.decimales,
                           campo.signo);
    }

    /// Only what the record holds itself: formulas, contents and computed links are answered by name.
    static qint32 Posicion(const ZCDisenoTabla& diseno, const ZCIdentificadorPrimario& id)
    {
        const int i = diseno.PosicionCampo(id);
        if (i < 0)
            return noExiste;
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        // The comparisons rest on the order of the enumerations: a new field or link type put
        // before these limits would be read straight from the record.
        return campo.tipo <= tcBooleano && campo.longitud > 0 && campo.enlace <= cpIndirectoReal ? i
                                                                                                 : qint32(porNombre);
    }
};

/// Null without a record. The links of the last formulas are kept, as long as the records have the same layout.
const ZCCalculador::Enlace* ZCCalculador::Enlaza(const FormulaCompilada& f)
{
    constexpr std::size_t MaximosEnlaces = 16;
    const ZCRegistro* registro = GetRegistro();
    if (!registro)
        return nullptr;
    const ZCDisenoTabla::Puntero& diseno = registro->GetPunteroDiseno();
    // Both must match: the same formula over records of another layout has its fields at other
    // positions.
    const auto hallado = std::find_if(m_enlaces.begin(), m_enlaces.end(), [&](const std::unique_ptr<Enlace>& enlace) {
        return enlace->f == &f && enlace->diseno == diseno;
    });
    if (hallado != m_enlaces.end()) {
        // Brings the link to the front and keeps the order of the others, so the least recently
        // used ones stand last and are cut first. The vector moves pointers; the links that
        // formulas further out hold stay where they are.
        std::rotate(m_enlaces.begin(), hallado, hallado + 1);
    } else {
        // The formulas around this one are still using theirs.
        if (m_evaluaciones == 1 && m_enlaces.size() >= MaximosEnlaces)
            m_enlaces.resize(MaximosEnlaces - 1);
        // An outermost formula has cut a full list to 15 before this, which makes 16 again. Nested
        // ones cut nothing, so the list may grow beyond 16 until an outermost formula adds a link.
        m_enlaces.insert(m_enlaces.begin(), std::make_unique<Enlace>(f, diseno));
    }
    return m_enlaces.front().get();
}

void ZCCalculador::Ejecuta(const FormulaCompilada& f, ZCDato& resultado, const Hilo& hilo)
{
    using F = FormulaCompilada;
    // What an intenta step leaves behind: the step at which to go on after an error, and the top
    // of the stack to return to.
    struct Guarda
    {
        int paso;
        ZCDato* cima;
    };

    // Null for a formula without paths and when there is no record; fields are then asked by name.
    const Enlace* const enlace = f.rutas.isEmpty() ? nullptr : Enlaza(f);
    // The extra place is the one below the first value, so that each push can simply move up
    // before it writes.
    QVarLengthArray<ZCDato, 12> pila(f.alturaPila + 1);
    QVarLengthArray<Guarda, 4> guardas;
    ZCDato* cima = pila.data(); // below the first value
    const F::Paso* const pasos = f.pasos.constData();
    const int total = f.pasos.size();
    int i = 0;
    // What a hook answers in check mode without a record is made up.
    const auto lee = [this] { m_muestraLeida = m_muestraLeida || (m_bComprobacion && !GetRegistro()); };
    for (;;) {
        try {
            while (i < total) {
                // The index moves on before the step runs, so the handler finds the failed step at
                // i - 1. A step that jumps must therefore set i last, after everything that may
                // throw.
                const F::Paso& paso = pasos[i++];
                switch (paso.codigo) {
                case F::literal: {
                    // The stack gets a copy, because later steps change its values in place.
                    const ZCDato& valor = f.literales.at(paso.i);
                    if (const ZCDecimal* numero = valor.GetNumero())
                        (++cima)->SetValor(*numero);
                    else
                        *++cima = valor;
                    break;
                }
                case F::campo: {
                    const F::Ruta& ruta = f.rutas.at(paso.i);
                    // Three answers are possible: a position in the record, noExiste, or
                    // porNombre, which goes through the GetCampo() hook.
                    const qint32 campo = enlace ? enlace->campos[paso.i] : qint32(Enlace::porNombre);
                    // What ran before may have put another record in place.
                    const ZCRegistro* registro = campo >= 0 ? GetRegistro() : nullptr;
                    // A position is good for one layout only. If the record now has another, the
                    // field is asked by name.
                    if (registro && registro->GetPunteroDiseno() == enlace->diseno)
                        enlace->Lee(*registro, campo, *++cima);
                    else if (campo == Enlace::noExiste)
                        throwErrorCampoInexistente(ruta.texto);
                    else {
                        *++cima =
                            ruta.extension.IsEmpty() ? GetCampo(ruta.texto) : GetCampo(ruta.extension, ruta.texto);
                        // Unless the step has n set, an empty text takes the type of its field, so
                        // that an empty date field is an empty date to the operators and functions
                        // that follow.
                        if (!paso.n && cima->GetTipo() == ZCDato::Texto && cima->IsEmpty())
                            cima->ResetTo(TipoDeRuta(GetMapTabla(ruta.extension), ruta.texto));
                        lee();
                    }
                    break;
                }
                case F::palabra: LeePalabra(f, paso.i, *++cima); break;
                // The index on top of the stack is replaced by the element.
                case F::elementoLocal: LeeElemento(f, paso.i, *cima); break;
                case F::variableGlobal:
                    *++cima = GetVariableGlobal(f.referencias.at(paso.i).ref);
                    lee();
                    break;
                // In check mode the index may be made up, so the element 0 is asked for.
                case F::elementoGlobal:
                    *cima = GetVariableGlobal(f.referencias.at(paso.i).ref, m_bComprobacion ? 0 : LeeIndice(*cima));
                    lee();
                    break;
                case F::constante: LeeConstante(f.referencias.at(paso.i).ref, *++cima); break;

                case F::funcion: {
                    const FuncionFormula& funcion = Funcion(paso.i);
                    // The result goes where the first argument stood: with arguments in places 4
                    // to 6 the top falls from 6 to 4. Without arguments this is the next free
                    // place, and the top rises by one.
                    ZCDato* const argumentos = cima - paso.n + 1;
                    // Kept apart from the stack, because the arguments must last until the call is
                    // over.
                    ZCDato valor;
                    // A function marked Externa runs only where reading files is allowed. In check
                    // mode it does not run at all: its value stays empty and counts as made up.
                    if (funcion.marca != Externa)
                        LlamaFuncion(funcion, *this, argumentos, paso.n, valor);
                    else if (m_bComprobacion)
                        m_muestraLeida = true;
                    else if (m_bLeeFicheros)
                        LlamaFuncion(funcion, *this, argumentos, paso.n, valor);
                    else
                        throw tr("Error: %1 no puede leer ficheros aquí").arg(QLatin1String(funcion.nombre));
                    cima = argumentos;
                    *cima = std::move(valor);
                    break;
                }
                case F::funcionCampo: {
                    ZCDato valor;
                    FuncionDeCampo(f, paso.i, paso.funcionCampo, cima, valor);
                    if (paso.funcionCampo <= fcCalcDynamicFormula)
                        lee();
                    // With three arguments the top moves down by two; with none it moves up by
                    // one. The new top then takes the result.
                    cima -= int(paso.n) - 1;
                    *cima = std::move(valor);
                    break;
                }
                case F::funcionProceso:
                case F::funcionDll:
                case F::funcionRemota: {
                    ZCDato valor;
                    LlamaExterna(f, i - 1, cima - paso.n + 1, valor);
                    cima -= int(paso.n) - 1;
                    *cima = std::move(valor);
                    break;
                }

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
                    // The right operand is off the stack but still in its place, so the reference
                    // holds until the next push.
                    const ZCDato& derecha = *cima--;
                    const ZCDecimal* b = derecha.GetNumero();
                    // Two numbers are added, subtracted, multiplied or divided right here.
                    // Comparisons, the remainder and other types go to OperaFormula(). The test
                    // needs the four codes up to cociente to stand before the others.
                    if (!b || !cima->GetNumero() || paso.codigo > F::cociente) {
                        OperaFormula(paso.codigo, *cima, derecha);
                        break;
                    }
                    ZCDecimal& a = cima->HazNumero();
                    if (paso.codigo == F::suma)
                        a = a + *b;
                    else if (paso.codigo == F::resta)
                        a = a - *b;
                    else if (paso.codigo == F::producto)
                        a = a * *b;
                    else
                        a = a / *b;
                    break;
                }
                case F::cocienteDiez:
                    // Values of other types stay as they are.
                    if (cima->GetTipo() == ZCDato::Numero || cima->GetTipo() == ZCDato::Texto)
                        cima->SetValor(DivideEntreDiez(cima->GetValor(), paso.i));
                    break;
                case F::negacion: cima->SetValor(-cima->GetValor()); break;
                case F::condicion: cima->SetValor(SeCumple(*cima) ? 1 : 0); break;

                case F::salta: i = paso.i; break;
                case F::saltaSiFalso:
                    // The condition leaves the stack on both ways, so each branch starts at the
                    // same height.
                    if (!SeCumple(*cima--))
                        i = paso.i;
                    break;
                case F::decideFalso:
                case F::decideCierto: {
                    const bool decide = paso.codigo == F::decideCierto;
                    // For "0 & x" the left side decides: 0 stays as the result and the jump passes
                    // over x. For "1 & x" the left side is dropped and x is computed.
                    if (SeCumple(*cima) == decide) {
                        cima->SetValor(decide ? 1 : 0);
                        i = paso.i;
                    } else {
                        --cima;
                    }
                    break;
                }
                case F::saltaSiLleno:
                    // A filled value stays as the result and the jump leaves the alternatives out;
                    // an empty one makes room for the next.
                    if (cima->IsEmpty())
                        --cima;
                    else
                        i = paso.i;
                    break;
                case F::eligeOtro:
                    // The choice stays on the stack while it is compared with each number in turn.
                    // For 2 the first test jumps on, the second drops it and enters its branch.
                    // What cannot be converted becomes 0 at the first test.
                    if (paso.n == 1 && !ConvierteArgumento('n', *cima))
                        cima->SetValor(0);
                    // Needs the number that the test with n 1 has left, so that test must come
                    // first.
                    if (*cima->GetNumero() == ZCDecimal(int(paso.n)))
                        --cima;
                    else
                        i = paso.i;
                    break;
                case F::sinEleccion: throw TextoErrorParametro(Funcion(paso.i), 0);
                case F::intenta: guardas.append({paso.i, cima}); break;
                // The attempt went well: its guard goes and the jump passes over what was meant
                // for an error.
                case F::intentado:
                    guardas.removeLast();
                    i = paso.i;
                    break;
                case F::finito:
                    if (!ConvierteArgumento('v', *cima))
                        throw TextoErrorParametro(Funcion(paso.i), paso.n);
                    break;
                }
                // A field or a process may have computed formulas in its turn.
                if (hilo.agotadas)
                    throw ErrorAnidadas();
            }
            // The value on top is the result. A number is written into the caller's value,
            // anything else is moved there.
            if (const ZCDecimal* numero = cima->GetNumero())
                resultado.SetValor(*numero);
            else
                resultado = std::move(*cima);
            return;
        } catch (const QString& error) {
            // Exhaustion passes every guard. Otherwise each intenta on the way out would start its
            // other operand and the work would begin anew.
            if (hilo.agotadas)
                throw;
            if (!guardas.isEmpty()) {
                // Goes on at the other operand with the stack as it was. The guard is removed
                // first, so an error in that operand reaches the next guard outwards. The text is
                // cleared because the error has been dealt with.
                i = guardas.last().paso;
                cima = guardas.last().cima;
                guardas.removeLast();
                m_textoError = {};
                continue;
            }
            // In check mode a made-up value is not to blame the formula: a tax number of "NIF" is none.
            const F::Codigo codigo = pasos[i - 1].codigo;
            // Unknown names are still reported, because the steps that read them are not in this
            // list. The excused formula ends as a success with an empty value.
            if (m_bComprobacion && m_muestraLeida &&
                (codigo == F::funcion || codigo == F::sinEleccion || codigo == F::finito)) {
                resultado = ZCDato();
                return;
            }
            // The hooks know only the path in capitals and without its extension.
            if (codigo == F::campo || codigo == F::funcionCampo) {
                const F::Ruta& ruta = f.rutas.at(pasos[i - 1].i);
                // The error is known by its text alone, so both sides must be built the same way.
                // Another error of the same step is passed on unchanged.
                if (error == ErrorFormula{ErrorFormula::campoInexistente, ruta.texto}.GetTexto())
                    throwErrorCampoInexistente(ruta.escrita);
            }
            throw;
        }
    }
}

bool ZCCalculador::Verificar(const ZCFormula& formula, QString& error)
{
    m_textoError = {};
    if (formula.isEmpty())
        return true;
    const FormulaCompilada& f = formula.GetCompilada();
    // Check mode ends on every way out, also when an exception leaves this method.
    const QScopedValueRollback<bool> comprobacion(m_bComprobacion, true);
    // Leaves no mark of a reached limit on the thread when this was the outermost work.
    const auto alFinal = qScopeGuard([] {
        Hilo& hilo = Hilo::Este();
        if (hilo.dentro == 0)
            hilo.agotadas = hilo.avisadas = false;
    });
    ZCDato resultado;
    try {
        if (f.tipo == ZCFormula::javaScript) {
            // A script is checked for its syntax and not run.
            m_textoError = MotorJavaScript::Este().ErrorDeSintaxis(formula.GetFormulaJavaScript());
            if (m_textoError.isEmpty())
                return true;
        } else {
            // Resolving comes first, since running alone would not meet a wrong name in a branch
            // that is jumped over. A formula that did not compile goes straight to Evalua(), which
            // gives its error.
            if (!f.error)
                Resuelve(f);
            if (Evalua(f, resultado))
                return true;
        }
    } catch (const QString& texto) {
        m_textoError = texto;
    }
    // Written on failure only; after a success the caller's text is as it was.
    error = m_textoError;
    return false;
}

/// Every name, also those in branches that would not run.
void ZCCalculador::Resuelve(const FormulaCompilada& f)
{
    using F = FormulaCompilada;
    for (const F::Ruta& ruta : f.rutas) {
        // Looks the path up in the tables and needs no record. The error names the path as the
        // user wrote it.
        if (!ResuelveRuta(GetMapTabla(ruta.extension), ruta.texto).campo)
            throwErrorCampoInexistente(ruta.escrita);
    }
    for (const F::Palabra& palabra : f.palabras) {
        // A word is known when it is a local variable or has a system number, the same two sources
        // that LeePalabra() uses.
        if (!VariablesDe(palabra.id) && palabra.sistema < 0)
            Lanza(ErrorFormula::simboloDesconocido, palabra.texto);
    }
    ZCDato valor;
    // Takes the steps one after another and follows no jump. This needs check mode: element reads
    // then use index 0 whatever valor holds, and LlamaExterna() returns before it touches the null
    // arguments.
    for (int i = 0; i < f.pasos.size(); ++i) {
        switch (f.pasos.at(i).codigo) {
        case F::elementoLocal: LeeElemento(f, f.pasos.at(i).i, valor); break;
        case F::variableGlobal: GetVariableGlobal(f.referencias.at(f.pasos.at(i).i).ref); break;
        case F::elementoGlobal: GetVariableGlobal(f.referencias.at(f.pasos.at(i).i).ref, 0); break;
        case F::constante: LeeConstante(f.referencias.at(f.pasos.at(i).i).ref, valor); break;
        case F::funcionProceso:
        case F::funcionDll: LlamaExterna(f, i, nullptr, valor); break;
        default: break;
        }
    }
}

Fallo ZCCalculador::GetErrorDe(const ZCFormula& formula, const ZCMapObjeto* objeto) const
{
    QString texto = m_textoError;
    // What is said to a server has a password in it.
    if (!formula.GetTexto().contains(QLatin1String("rfc:"), Qt::CaseInsensitive))
        texto += QLatin1Char('\n') + formula.GetTexto();
    QString descriptor;
    objeto->GetFullDescriptor(descriptor);
    // The code and dicho are carried over, since the longer text alone would lose them. The object
    // must not be null.
    return {texto + QLatin1Char('\n') + descriptor, m_textoError.codigo, m_textoError.dicho};
}

/// The same error of one formula is told once in a while: a grid computes it for every cell.
void ZCCalculador::Avisa(const FormulaCompilada& f) const
{
    if (m_callaErrores)
        return;
    QString mensaje = m_textoError;
    // In check mode each error is told, without the wait and without the object.
    if (!m_bComprobacion) {
        const auto ahora = std::chrono::steady_clock::now().time_since_epoch();
        // The 10 seconds added keep a stored time of 0 from counting as recent even when the clock
        // has just started.
        const auto segundos =
            quint32(std::chrono::duration_cast<std::chrono::seconds>(ahora).count()) + SegundosEntreAvisos;
        // Message and time share one number so that they change together: the hash in the upper 32
        // bits, the seconds in the lower. The hash is taken before the object is added, so the
        // same error in another object counts as the same.
        const quint64 aviso = quint64(qHash(mensaje)) << 32 | segundos;
        quint64 anterior = f.ultimoAviso.load();
        // Told at 100, the same message is silent at 105 and told again at 110. A silent one does
        // not renew the time, so a steady error comes back every 10 seconds. A different message
        // passes at once.
        if (anterior >> 32 == aviso >> 32 && segundos - quint32(anterior) < SegundosEntreAvisos)
            return;
        if (!f.ultimoAviso.compare_exchange_strong(anterior, aviso))
            return; // another thread tells it
        // The object in work is named if there is one, else the main object.
        if (const ZCMapObjeto* objeto = m_objetoActual ? m_objetoActual : m_pMOMain) {
            QString descriptor;
            objeto->GetFullDescriptor(descriptor);
            mensaje += QLatin1Char('\n') + descriptor;
        }
    }
    SendMensajeErrorFormula({mensaje, m_textoError.codigo, m_textoError.dicho});
}

/// The store that holds a local variable; null when the main object declares none of that name. A processor lends its
/// own, else the evaluator makes one.
ZCRunVariables* ZCCalculador::VariablesDe(const ZCIdentificadorPrimario& id)
{
    // A store of its own is made only when a declared variable is first asked for, so formulas
    // without local variables cost none.
    if (!m_variables && !m_variablesPropias) {
        const ZCSubcaja* declaradas = m_pMOMain ? m_pMOMain->GetVariablesLocales() : nullptr;
        if (!declaradas || !declaradas->contains(id))
            return nullptr;
        m_variablesPropias = std::make_unique<ZCRunVariables>(m_pMOMain);
    }
    // A lent store goes before the evaluator's own, even if that has been made already.
    ZCRunVariables* variables = m_variables ? m_variables : m_variablesPropias.get();
    return variables->EsVariable(id) ? variables : nullptr;
}

void ZCCalculador::LeePalabra(const FormulaCompilada& f, int n, ZCDato& valor)
{
    const FormulaCompilada::Palabra& palabra = f.palabras.at(n);
    // In check mode the values of variables are not real ones, so an error that follows from them
    // is excused in Ejecuta().
    m_muestraLeida = true;
    // The lent store is tried directly first; VariablesDe() would look the name up once more.
    if (m_variables && m_variables->LeeDato(palabra.id, valor))
        return;
    if (ZCRunVariables* variables = VariablesDe(palabra.id)) {
        QList<ZCDato> elementos;
        // A variable without a single value is an array, which is given as one text of all its
        // elements. A local variable hides a system one of the same name.
        if (!variables->LeeDato(palabra.id, valor) && variables->LeeArray(palabra.id, elementos))
            valor.SetTexto(UneLista(elementos));
    } else if (palabra.sistema >= 0) {
        valor = GetVariableSistema(palabra.sistema);
    } else {
        Lanza(ErrorFormula::simboloDesconocido, palabra.texto);
    }
}

void ZCCalculador::LeeElemento(const FormulaCompilada& f, int n, ZCDato& valor)
{
    const FormulaCompilada::Palabra& palabra = f.palabras.at(n);
    // The index comes in through valor, which later takes the element, so it must be read first.
    const int indice = m_bComprobacion ? 0 : LeeIndice(valor);
    ZCRunVariables* variables = VariablesDe(palabra.id);
    if (!variables)
        Lanza(ErrorFormula::simboloDesconocido, palabra.texto);
    m_muestraLeida = true;
    // An index that the array does not have, such as the -1 of LeeIndice(), ends in this error,
    // which shows name and index.
    if (!variables->LeeDato(palabra.id, indice, valor))
        throwErrorVariableInexistente(QStringLiteral("%1[%2]").arg(palabra.id.GetTexto()).arg(indice));
}

void ZCCalculador::LeeConstante(const ZCIdentificadorRef& ref, ZCDato& valor)
{
    const ZCMapObjeto* constante = GetEstibador()->GetObjeto(moConstante, ref);
    if (!constante)
        Lanza(ErrorFormula::constanteInexistente, ref.GetTexto());
    // The value is the constant's current name, a text even when it looks like a number.
    valor.SetTexto(constante->GetNombres().GetCurrentString(true));
}

/// Calls what the project, a library or a server computes. In check mode it only finds it.
void ZCCalculador::LlamaExterna(const FormulaCompilada& f, int n, const ZCDato* argumentos, ZCDato& valor)
{
    const FormulaCompilada::Paso& paso = f.pasos.at(n);
    const FormulaCompilada::Referencia& referencia = f.referencias.at(paso.i);
    if (paso.codigo == FormulaCompilada::funcionDll) {
        // Success returns here. After a failure, and in check mode, the lines below look for the
        // reason: an unknown function, a wrong number of arguments, then the library itself.
        if (!m_bComprobacion && RunFuncionDll(referencia.ref, referencia.funcion, argumentos, paso.n, valor))
            return;
        // The project says what is wrong with the call.
        const ZCMapObjeto* libreria = GetEstibador()->GetObjeto(moDll, referencia.ref);
        const ZCMapObjeto* funcion = libreria ? libreria->GetObjeto(moDllFuncion, referencia.funcion) : nullptr;
        const QString nombre = referencia.ref.GetTexto() + QLatin1Char('.') + referencia.funcion.GetTexto();
        if (libreria && !funcion)
            Lanza(ErrorFormula::funcionInexistente, nombre);
        if (funcion && funcion->GetNumeroObjetos(moDllFuncionParam) != paso.n)
            Lanza(ErrorFormula::numeroDeParametros, nombre);
        // A call that fits its declaration but could not run is reported as a missing library too.
        // In check mode it passes and returns further down.
        if (!libreria || !m_bComprobacion)
            Lanza(ErrorFormula::libreriaInexistente, referencia.ref.GetTexto());
    }
    const ZCMapObjeto* funcion = nullptr;
    if (paso.codigo == FormulaCompilada::funcionProceso) {
        funcion = GetEstibador()->GetObjeto(moFuncion, referencia.ref);
        if (!funcion)
            Lanza(ErrorFormula::funcionInexistente, referencia.ref.GetTexto());
    }
    // Must stand before the arguments are copied, because Resuelve() passes null for them.
    if (m_bComprobacion) {
        m_muestraLeida = true;
        return;
    }
    QList<ZCDato> lista;
    for (int i = 0; i < paso.n; ++i)
        lista.append(argumentos[i]);
    if (paso.codigo == FormulaCompilada::funcionProceso) {
        valor = RunMapFuncion(funcion, lista);
    } else {
        constexpr int numeroDonde = 4; // server, box, user and password come before what the function is given
        // Of six arguments the first four say where to call and the last two go to the function.
        // The error tells a time limit apart from a plain lack of an answer.
        if (!RunFuncionRemota(lista.mid(0, numeroDonde), referencia.funcion, lista.mid(numeroDonde), valor))
            Lanza(HayPlazoDeEspera() ? ErrorFormula::sinRespuestaATiempo : ErrorFormula::sinRespuesta,
                  referencia.funcion.GetTexto());
    }
}

ZCDato ZCCalculador::RunMapFuncion(const ZCMapObjeto* funcion, QList<ZCDato>&)
{
    // This evaluator runs no functions of the solution. Lanza() does not return, so no value is
    // needed.
    Lanza(ErrorFormula::funcionInexistente, funcion->GetFullID().GetTexto());
}

bool ZCCalculador::RunFuncionDll(const ZCIdentificadorRef&, const ZCIdentificadorPrimario&, const ZCDato*, int, ZCDato&)
{
    // False makes LlamaExterna() look for the error to report.
    return false;
}
bool ZCCalculador::RunFuncionRemota(const QList<ZCDato>&, const ZCIdentificadorPrimario&, const QList<ZCDato>&, ZCDato&)
{
    return false;
}

QString ZCCalculador::GetIPServidor() const { return QString(); }
QString ZCCalculador::GetIPCliente() const { return QString(); }

const ZCDato* ZCCalculador::GetVariableLocal(const ZCIdentificadorPrimario& id)
{
    const ZCRunVariables* variables = VariablesDe(id);
    // Points into the store; null for an unknown name.
    return variables ? variables->GetDato(id) : nullptr;
}

const ZCDato& ZCCalculador::GetVariableSistema(int n) const
{
    static const ZCDato vacia;
    // A number out of range reads as one shared empty value, so the reference stays valid;
    // SetVariableSistema() ignores such a number.
    return n >= 0 && n < 8 ? m_variablesSistema[n] : vacia;
}

void ZCCalculador::SetVariableSistema(int n, const ZCDato& valor)
{
    if (n >= 0 && n < 8)
        m_variablesSistema[n] = valor;
}

void ZCCalculador::throwErrorCampoInexistente(const QString& campo)
{
    // Kept as well as thrown, so the text is there even when the exception does not get as far as
    // Evalua().
    m_textoError = ErrorFormula{ErrorFormula::campoInexistente, campo}.GetTexto();
    throw m_textoError;
}

void ZCCalculador::throwErrorVariableInexistente(const QString& variable)
{
    m_textoError = ErrorFormula{ErrorFormula::variableInexistente, variable}.GetTexto();
    throw m_textoError;
}

void SendMensajeErrorFormula(const Fallo& fallo)
{
    // An error with dicho set goes to the debug output alone.
    const int paraTodos = fallo.dicho ? 0 : ZCGestorMensajes::SalidaErrores;
    GetGestorMensajes()->Send(paraTodos | ZCGestorMensajes::SalidaDebugErrores, fallo, ZCCalculador::tr("Fórmula"),
                              ZCGestorMensajes::Aviso);
}
