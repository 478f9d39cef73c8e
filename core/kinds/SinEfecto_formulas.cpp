/*
 * Looks for formulas that compile but do not do what they seem to say, and returns the first
 * message found, or an empty string. There are two main entries. GetSinEfectoFormula looks for
 * days added as seconds, variables that cannot be seen and surplus values; GetMalEntendida looks
 * for misleading operators and comparisons. Most checks work on the list of operators that
 * GetOperaciones collects, each with what is known of its two sides, and go back to the compiled
 * steps for detail. Operands stand before their operator there, so the step at `o.paso - 1` ends
 * the right side.
 */
#include "core/formula/ArgumentosFormula.h"
#include "core/formula/Funciones.h"
#include "core/formula/ResultadoFormula.h"
#include "core/formula/RutaFormula.h"
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/records/ValorCampo.h"

#include <algorithm>
#include <cstring>

// Formulas that are correct, and mean something else than their maker.

/// A function takes a value for each of its parameters; what is left over is dropped.
static QString GetValoresDeMas(const FormulaCompilada& f)
{
    for (const FormulaCompilada::Paso& paso : f.pasos) {
        const ZCMapObjeto* funcion = paso.codigo == FormulaCompilada::funcionProceso
                                         ? GetEstibador()->GetObjeto(moFuncion, f.referencias.at(paso.i).ref)
                                         : nullptr;
        // A function that is not found is taken to accept all it gets, so it is never reported.
        // With three values for a function of two parameters, 3 > 2 holds and the message points
        // to parameter 3.
        const int toma = funcion ? NumeroParametrosFuncion(funcion) : paso.n;
        if (paso.n > toma)
            return ZCMapObjeto::tr("%1 no toma todos los valores que aquí recibe. Elija en las propiedades de la "
                                   "función, desde «Parámetro %2», las variables para los que faltan")
                .arg(funcion->GetIdentificador().GetTexto(), QString::number(toma + 1));
    }
    return {};
}

/// What stands right of a plus as it is: nobody has made seconds of it.
static bool SeSumaTalCual(const FormulaCompilada& f, const OperacionFormula& o)
{
    // A right side that is computed ends in an operator or a call and gives false, as somebody may
    // have worked out the seconds there. A literal 7 counts as it is; 86400 is above 1000 and
    // passes for seconds.
    const FormulaCompilada::Paso& sumando = f.pasos.at(o.paso - 1);
    const ZCDecimal* numero =
        sumando.codigo == FormulaCompilada::literal ? f.literales.at(sumando.i).GetNumero() : nullptr;
    return (numero && *numero <= ZCDecimal(1000)) ||
           (sumando.codigo == FormulaCompilada::campo && o.derecha.clase == ResultadoFormula::numero) ||
           sumando.codigo == FormulaCompilada::palabra || sumando.codigo == FormulaCompilada::variableGlobal;
}

/// Whole hours, or so many times a minute or an hour. Other numbers may be terms of days.
static bool SonSegundos(const FormulaCompilada& f, int paso)
{
    // Takes 7200, because 7200 % 3600 is zero, but not 90. The number 60 counts only as a factor,
    // as in 5 * 60; alone it may be sixty days.
    const auto son = [&f](int de, bool minuto) {
        const ZCDecimal* numero = de >= 0 && f.pasos.at(de).codigo == FormulaCompilada::literal
                                      ? f.literales.at(f.pasos.at(de).i).GetNumero()
                                      : nullptr;
        return numero &&
               ((minuto && *numero == ZCDecimal(60)) || (*numero >= ZCDecimal(3600) && (*numero % 3600).IsZero()));
    };
    // In a product the right factor ends at `paso - 1`. The left one is at `paso - 2` only if the
    // right one is a single step; otherwise that step belongs to the right factor. `son` refuses a
    // negative index.
    return son(paso, false) ||
           (f.pasos.at(paso).codigo == FormulaCompilada::producto && (son(paso - 1, true) || son(paso - 2, true)));
}

static bool LlamaAFuncion(const FormulaCompilada::Paso& paso, const char* nombre)
{
    // The code has to be tested first: `paso.i` is a function number only in a step of that kind.
    return paso.codigo == FormulaCompilada::funcion && !std::strcmp(Funcion(paso.i).nombre, nombre);
}

/// A day that the formula says itself, without an hour.
static QDate GetDiaEscrito(const OperandoFormula& o)
{
    QDate dia;
    if (o.literal && o.literal->GetTipo() == ZCDato::Fecha)
        return o.literal->GetFecha();
    // An invalid date means that no day is written, and callers test it with isValid().
    return o.literal && LeeFecha(o.literal->GetTexto(), dia) ? dia : QDate();
}

/// The first moment of a day may be meant, unless it is today, the end of a month, or a day that somebody has given.
static bool QuiereLas0(const FormulaCompilada& f, const OperacionFormula& o)
{
    const FormulaCompilada::Paso& dia = f.pasos.at(o.derecha.paso);
    const QDate escrito = GetDiaEscrito(o.derecha);
    // A written day is decided here alone. "<= 31 January" gives false, since 31 is the last day
    // and the whole of it is probably meant; "<= 15 January" gives true and is left in peace.
    if (escrito.isValid())
        return o.codigo == FormulaCompilada::menorIgual && escrito.day() != escrito.daysInMonth();
    // toDate() is accepted with each operator, other calls and calculations only with <=. Fields
    // and variables are refused because their day was given by somebody, not worked out as a
    // limit.
    return LlamaAFuncion(dia, "toDate") ||
           (o.codigo == FormulaCompilada::menorIgual && dia.codigo != FormulaCompilada::campo &&
            dia.codigo != FormulaCompilada::palabra && dia.codigo != FormulaCompilada::variableGlobal &&
            !LlamaAFuncion(dia, "today") && !LlamaAFuncion(dia, "monthEnd"));
}

/// Joined to a number, a text counts as one: without digits it is lost.
static QString GetTextoPerdido(const FormulaCompilada& f, const OperacionFormula& o)
{
    const FormulaCompilada::Paso& sumando = f.pasos.at(o.paso - 1);
    const QString texto = o.codigo == FormulaCompilada::suma && o.izquierda.clase == ResultadoFormula::numero &&
                                  o.derecha.clase == ResultadoFormula::texto &&
                                  sumando.codigo == FormulaCompilada::literal
                              ? f.literales.at(sumando.i).GetTexto()
                              : QString();
    // One digit is enough to let the text pass: after a number " kg" is reported, "3 kg" is not.
    return std::any_of(texto.begin(), texto.end(), [](QChar c) { return c.isDigit(); }) ? QString() : texto;
}

/// What the formula gives, and its operators.
static OperandoFormula GetOperaciones(const FormulaCompilada& f, const ZCMapObjeto* tabla, const ZCMapObjeto* objeto,
                                      QVector<OperacionFormula>& operaciones)
{
    using R = ResultadoFormula;
    const auto variable = [objeto](const FormulaCompilada::Palabra& palabra) -> R {
        // A variable that is not found is treated like an alphabetic one, so nothing is claimed
        // about its value.
        const ZCMapObjeto* suya = objeto->GetObjetoPrincipal()->GetObjeto(moVariable, palabra.id);
        switch (suya ? GetTipoVariable(suya) : tvAlfabetico) {
        case tvFecha: return {R::desconocido, 0, R::fecha};
        case tvHora: return {R::desconocido, 0, R::hora};
        case tvTiempo: return {R::desconocido, 0, R::momento};
        case tvNumerico: return {R::numero, R::sinSaber};
        default: return {};
        }
    };
    return GetResultado(f, {CamposDeTabla(tabla), variable, {}}, &operaciones);
}

// Makes sense only where the result is kept as a day, so GetSinEfectoFormula asks DaUnDia first.
// With now() + 7 seven seconds are added, and the day mostly stays the same.
QString GetDiasComoSegundos(const FormulaCompilada& f, const ZCMapObjeto* tabla, const ZCMapObjeto* objeto)
{
    QVector<OperacionFormula> operaciones;
    GetOperaciones(f, tabla, objeto, operaciones);
    for (const OperacionFormula& o : qAsConst(operaciones))
        if (o.codigo == FormulaCompilada::suma && o.izquierda.tiempo == ResultadoFormula::momento &&
            o.derecha.tiempo == ResultadoFormula::sinTiempo && SeSumaTalCual(f, o))
            return ZCMapObjeto::tr("A una fecha con hora se le suman segundos, y aquí solo queda el día. Para sumar "
                                   "días ponga la fecha en toDate()");
    return {};
}

/// Whether a formula of the object gives a day, or fills a variable that keeps nothing else. Stored fields are asked
/// what they keep.
static bool DaUnDia(const ZCMapObjeto* objeto)
{
    // Stays null for other objects and other commands, and the answer is then no.
    const ZCMapObjeto* variable = nullptr;
    if (objeto->GetTipo() == moCampo)
        return GetTipoCampo(objeto) == tcFormulaFecha;
    if (objeto->GetTipo() == moCalculoInforme)
        variable = objeto->GetObjetoPropiedad(CalculoInforme_Variable);
    else if (objeto->GetTipo() == moInstruccion && (GetComandoInstruccion(objeto) == ciSetVariableLocal ||
                                                    GetComandoInstruccion(objeto) == ciModificarVariableGlobal))
        variable = objeto->GetObjetoPropiedad(Instruccion_Parametro1);
    return variable && GetTipoVariable(variable) == tvFecha;
}

/// What operators make of texts, dates and hours. Next to a moment a date is the first moment of its day, and an hour
/// is that of today.
static QString GetMalOperado(const FormulaCompilada& f, const QVector<OperacionFormula>& operaciones)
{
    using R = ResultadoFormula;
    const auto esAhora = [](const FormulaCompilada::Paso& paso) { return LlamaAFuncion(paso, "now"); };
    // The first operator with a fault decides, and within one operator the order of the tests
    // does. The tests up to `segundosComoDias` are for all operators, those after it only for
    // comparisons with a moment on the left.
    for (const OperacionFormula& o : operaciones) {
        const QString perdido = GetTextoPerdido(f, o);
        if (!perdido.isEmpty())
            return ZCMapObjeto::tr("Delante de este + hay un número, y \"%1\" se pierde. Ponga el número en toText()")
                .arg(perdido);
        // The minus takes days, so an amount that looks like seconds is the sign of a mistake:
        // now() - 3600 would go back 3600 days. Small numbers such as 7 are left alone.
        if (o.codigo == FormulaCompilada::resta && o.izquierda.tiempo == R::momento && SonSegundos(f, o.paso - 1))
            return ZCMapObjeto::tr("A una fecha con hora se le suman segundos, pero se le restan días. Para ir hacia "
                                   "atrás use addTime() con horas o minutos negativos");
        if (o.segundosComoDias)
            return ZCMapObjeto::tr("Una fecha con hora menos una fecha da segundos, y aquí se compara con días. Ponga "
                                   "la primera en toDate(), o cuente los minutos con minutesBetween()");
        if (o.izquierda.tiempo != R::momento || !o.Compara())
            continue;
        // With these three the hours of the day matter: 5 March 10:00 is not <= 5 March, which
        // stands for 0:00. With < and >= the first moment is the right limit, and they are not
        // reported.
        const bool excluyeSuDia = o.codigo == FormulaCompilada::igual || o.codigo == FormulaCompilada::distinto ||
                                  o.codigo == FormulaCompilada::menorIgual;
        if ((o.derecha.tiempo == R::fecha || GetDiaEscrito(o.derecha).isValid()) && excluyeSuDia && !QuiereLas0(f, o))
            return ZCMapObjeto::tr("Una fecha con hora se compara aquí con las 0:00 de un día, y el resto de ese día "
                                   "queda fuera. Ponga la primera en toDate()");
        // A now() anywhere in the formula shows that the present day is meant, and the comparison
        // is accepted.
        if (o.derecha.tiempo == R::hora && std::none_of(f.pasos.begin(), f.pasos.end(), esAhora))
            return ZCMapObjeto::tr("Una fecha con hora se compara aquí con esa hora de hoy, y mañana dará otra cosa. "
                                   "Ponga la primera en toTime()");
    }
    return {};
}

/// What a field is compared with may be written as people say it, and not as the field keeps it.
static QString GetMalComparado(const ZCMapObjeto* campo, const ZCDato& valor, bool iguala)
{
    const ZCDecimal* numero = valor.GetNumero();
    // An hour field compared with 8 would be compared with eight seconds, so time(8,0) is
    // proposed. For 24 it is time(23,59), the last minute of the day. Zero is midnight either way
    // and passes.
    if (GetTipoCampo(campo) == tcHora && numero && *numero >= ZCDecimal(1) && *numero <= ZCDecimal(24))
        return ZCMapObjeto::tr("Las horas cuentan en segundos. Escriba %1 en lugar de %2")
            .arg(*numero < ZCDecimal(24) ? QStringLiteral("time(%1,0)").arg(numero->toInt32())
                                         : QStringLiteral("time(23,59)"),
                 valor.GetTexto());
    // Catches words that mean yes but have the numeric value zero: the comparison would then match
    // the records that say no. Order comparisons are left out, as they are for names below.
    if (iguala && GetTipoCampo(campo) == tcBooleano && !numero && EsCierto(valor) && valor.GetValor().IsZero())
        return ZCMapObjeto::tr("%1 vale 1 o 0, y aquí una palabra cuenta como 0. Escriba 1 en lugar de \"%2\"")
            .arg(campo->GetIdentificador().GetTexto(), valor.GetTexto());
    return iguala ? GetNombrePorCodigo(campo, valor) : QString();
}

// The literal may stand on either side, so the sides are swapped when it is on the left. Operators
// without a literal, or whose other side is not a field that can be found, are skipped.
static QString GetMalComparado(const FormulaCompilada& f, const ZCMapObjeto* tabla,
                               const QVector<OperacionFormula>& operaciones)
{
    for (const OperacionFormula& o : operaciones) {
        const OperandoFormula &campo = o.izquierda.literal ? o.derecha : o.izquierda,
                              &valor = o.izquierda.literal ? o.izquierda : o.derecha;
        const ZCMapObjeto* leido = o.Compara() && valor.literal ? GetCampoLeido(f, tabla, campo) : nullptr;
        const QString error = leido ? GetMalComparado(leido, *valor.literal, !o.ComparaOrden()) : QString();
        if (!error.isEmpty())
            return error;
    }
    return {};
}

// GetMalEntendida drops the table for such objects, so their fields are not judged by it.
bool LeeLoDeAntes(const ZCMapObjeto* objeto) { return objeto->GetTipo() == moTraspasoCampo; }

QString GetMalEntendida(const ZCFormula& formula, const ZCMapObjeto* tabla, const ZCMapObjeto* objeto,
                        const ZCMapObjeto* recibe)
{
    const FormulaCompilada& f = formula.GetCompilada();
    if (f.tipo == ZCFormula::javaScript)
        return {};
    if (LeeLoDeAntes(objeto))
        tabla = nullptr;
    QVector<OperacionFormula> operaciones;
    const OperandoFormula da = GetOperaciones(f, tabla, objeto, operaciones);
    // Both checks run before the loop starts; the order in the list only decides which message
    // wins.
    for (const QString& error : {GetMalOperado(f, operaciones), GetMalComparado(f, tabla, operaciones)})
        if (!error.isEmpty())
            return error;
    // Storing the result is added as if the field were compared with it, so that GetComoEnPapel
    // can judge both alike. Its step number is one past the last step, which keeps `o.paso - 1` on
    // the end of the formula. It has to come after the two checks above, or they would take it for
    // a comparison that somebody wrote.
    if (recibe)
        operaciones.append({FormulaCompilada::mayorIgual, {GetResultadoCampo(recibe)}, da, false, f.pasos.size()});
    return GetComoEnPapel(f, tabla, operaciones, recibe);
}

QString GetSinEfectoFormula(const ZCFormula& formula, const ZCMapObjeto* tabla, const ZCMapObjeto* objeto,
                            ZCMapErrorInfo* info)
{
    const FormulaCompilada& f = formula.GetCompilada();
    // All three are worked out before the first is looked at. GetVariableQueNoVe therefore gets
    // `info` even when the days already have a message, and moving it into the loop would change
    // that.
    for (const QString& error : {DaUnDia(objeto) ? GetDiasComoSegundos(f, tabla, objeto) : QString(),
                                 GetVariableQueNoVe(f, objeto, info), GetValoresDeMas(f)})
        if (!error.isEmpty())
            return error;
    return {};
}
