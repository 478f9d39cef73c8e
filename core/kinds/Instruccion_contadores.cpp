/*
 * Puts an error on a line whose formula adds or compares, as if it were a number, a variable
 * declared as text. ControlaContadores looks for "+", "<" or ">" in the line's formulas and, at
 * the first hit, has GetContadores work out which text variables of the main object get nothing
 * but numbers. LectorDeLinea then evaluates the formula twice, with those variables as text and as
 * numbers, and the two lists of operations are compared pair by pair. An operation whose left side
 * is text in one reading, while both sides are numbers in the other, is reported.
 */
#include "core/formula/ResultadoFormula.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/store/ZCMapEstibador.h"

#include <QHash>
#include <QSet>

#include <algorithm>
#include <utility>

// A variable that a line declares holds text. Where lines give it numbers only, "+" joins their digits, and "<"
// compares them as letters: 11 instead of 2.

namespace {

using Contadores = QSet<ZCIdentificadorPrimario>;
using R = ResultadoFormula;

/// What formulas of a line read. Of the variables, `contadores` are text or numbers, as the caller wants to know.
class LectorDeLinea
{
public:
    // The set is kept by reference, so it has to outlive the reader. GetContadores shrinks it
    // between one reader and the next, and each new reader works with what is left.
    LectorDeLinea(const ZCMapObjeto* linea, const Contadores& contadores, R::Clase sonDeClase)
        : m_linea(linea), m_contadores(contadores), m_sonDeClase(sonDeClase)
    {
        m_nombres.variable = [this](const FormulaCompilada::Palabra& palabra) -> R {
            // This test has to come before the declared type: the counters are declared
            // tvAlfabetico, and would read as text below whatever class the caller asked for.
            if (m_contadores.contains(palabra.id))
                return {m_sonDeClase, R::sinSaber};
            const ZCMapObjeto* variable = m_linea->GetObjetoPrincipal()->GetObjeto(moVariable, palabra.id);
            if (!variable)
                return {};
            const EMITipoVariable tipo = GetTipoVariable(variable);
            return tipo == tvAlfabetico                       ? R{R::texto}
                   : tipo == tvNumerico || tipo == tvBooleano ? R{R::numero, R::sinSaber}
                                                              : R{};
        };
    }
    // The lambda in m_nombres holds `this`, so a copy would go on asking the object it was copied
    // from.
    LectorDeLinea(const LectorDeLinea&) = delete;
    LectorDeLinea& operator=(const LectorDeLinea&) = delete;

    R Lee(const ZCFormula& formula, int parametro, QVector<OperacionFormula>* operaciones = nullptr)
    {
        // The table depends on the parameter, so the field names are set anew in each call. A
        // parameter without a table passes null.
        ZCIdentificadorRef tabla;
        m_linea->GetTablaPropiedad(parametro, tabla);
        m_nombres.campo = CamposDeTabla(tabla.IsEmpty() ? nullptr : GetEstibador()->GetObjeto(moTabla, tabla));
        return GetResultado(formula.GetCompilada(), m_nombres, operaciones);
    }

private:
    const ZCMapObjeto* m_linea;
    const Contadores& m_contadores;
    R::Clase m_sonDeClase;
    NombresDeFormula m_nombres;
};

bool EsSuma(const OperacionFormula& operacion) { return operacion.codigo == FormulaCompilada::suma; }

/// What a line stores in the variable of its parameter `n`.
R::Clase GetClaseQueDa(const ZCMapObjeto* linea, int n, const Contadores& contadores)
{
    switch (GetComandoInstruccion(linea)) {
    case ciSetVariableLocal: {
        QVector<OperacionFormula> operaciones;
        // Counters read as numbers here, so that N = N + 1 does not rule out N through its own
        // declared type.
        const R::Clase clase = LectorDeLinea(linea, contadores, R::numero)
                                   .Lee(ZCFormula(GetParamInstruccion(linea, 2)), 2, &operaciones)
                                   .clase;
        // Whoever adds a text to it has meant to join.
        const bool junta = std::any_of(operaciones.cbegin(), operaciones.cend(), [](const OperacionFormula& una) {
            return EsSuma(una) && una.derecha.clase == R::texto;
        });
        return junta ? R::desconocido : clase;
    }
    // toInt() gives 0 for an empty parameter as well, so a line where no data type was chosen
    // counts as one that asks for a number.
    case ciPedirDato: return n == 2 && GetParamInstruccion(linea, 3).toInt() == 0 ? R::numero : R::desconocido;
    case ciGetCampo: {
        const ZCMapObjeto* campo = linea->GetObjetoPropiedad(Instruccion_Parametro1);
        // A field that cannot be found is treated like an object field, so the result is
        // `desconocido` and the variable is no counter.
        const EMITipoCampo tipo = campo ? GetTipoCampo(campo) : tcObjeto;
        return tipo == tcNumerico || tipo == tcFormulaNumerica ? R::numero : R::desconocido;
    }
    default: return R::desconocido;
    }
}

/// The lines that give a value to each text variable, with the parameter that names it.
using Dadores = QHash<ZCIdentificadorPrimario, QList<QPair<const ZCMapObjeto*, int>>>;

void BuscaDadores(const ZCMapObjeto* dueno, Dadores& dadores)
{
    for (const EMITipoMapObjeto kind : dueno->GetTiposSubcajas())
        for (const ZCMapObjeto* sub : *dueno->GetSubcaja(kind)) {
            // The recursion is skipped too, so the lines inside a disabled one give nothing
            // either.
            if (kind == moInstruccion && GetDesactivadaInstruccion(sub))
                continue;
            for (int n = 1; kind == moInstruccion && n <= GetNumeroParametrosComandoInstruccion(sub); ++n)
                if (EsParamVariableLocal(sub, n))
                    dadores[ZCIdentificadorPrimario(GetParamInstruccion(sub, n))].append({sub, n});
            BuscaDadores(sub, dadores);
        }
}

/// The text variables to which lines give numbers and nothing else. In those lines they count as numbers themselves.
Contadores GetContadores(const ZCMapObjeto* principal)
{
    Dadores dadores;
    BuscaDadores(principal, dadores);
    Contadores contadores;
    const ZCSubcaja* variables = principal->GetSubcaja(moVariable);
    for (const ZCMapObjeto* variable : variables ? *variables : ZCSubcaja())
        if (GetTipoVariable(variable) == tvAlfabetico && !GetArrayVariable(variable) &&
            dadores.contains(variable->GetIdentificador()))
            contadores.insert(variable->GetIdentificador());
    // Starts from all candidates and takes out those that fail, until a pass removes none; the set
    // can only shrink, so the loop ends. If B is given a text and A = B + 1, B goes first, and A
    // follows at the latest in the next pass, when B reads as text.
    for (bool cambia = true; cambia;) { // one that is no counter makes text of what is computed with it
        cambia = false;
        // The loop runs over a snapshot because `contadores` loses entries meanwhile. Lines tested
        // later in the same pass already see the smaller set.
        const Contadores antes = contadores;
        for (const ZCIdentificadorPrimario& id : antes) {
            const auto& suyos = dadores[id];
            if (std::any_of(suyos.cbegin(), suyos.cend(), [&](const auto& dador) {
                    return GetClaseQueDa(dador.first, dador.second, contadores) != R::numero;
                }))
                cambia |= contadores.remove(id);
        }
    }
    return contadores;
}

} // namespace

void ControlaContadores(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    Contadores contadores;
    bool buscados = false;
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(linea); ++n) {
        // A parameter of another type becomes an empty formula, which the operator test below
        // discards.
        const ZCFormula formula(linea->ResuelveTipoDeDatoPropiedad(n) == tdFormula ? GetParamInstruccion(linea, n)
                                                                                   : QString());
        const QString texto = formula.GetTexto();
        if (!texto.contains(QLatin1Char('+')) && !texto.contains(QLatin1Char('<')) && !texto.contains(QLatin1Char('>')))
            continue;
        // Searching the whole main object is costly, so it waits for a formula with an operator
        // and is done once, however many parameters the line has.
        if (!std::exchange(buscados, true))
            contadores = GetContadores(linea->GetObjetoPrincipal());
        const auto& palabras = formula.GetCompilada().palabras;
        const auto suyo = std::find_if(palabras.begin(), palabras.end(),
                                       [&](const auto& palabra) { return contadores.contains(palabra.id); });
        if (suyo == palabras.end())
            continue;
        QVector<OperacionFormula> conTexto, conNumeros;
        LectorDeLinea(linea, contadores, R::texto).Lee(formula, n, &conTexto);
        LectorDeLinea(linea, contadores, R::numero).Lee(formula, n, &conNumeros);
        // Both readings come from the same compiled formula, so index i is the same operation in
        // both lists; qMin keeps the access in range should their lengths differ.
        for (int i = 0; i < qMin(conTexto.size(), conNumeros.size()); ++i) {
            const OperacionFormula& operacion = conNumeros.at(i);
            const bool compara = operacion.codigo >= FormulaCompilada::mayor;
            // For a counter N, N + 1 has text on the left in the first reading and two numbers in
            // the second, so it is reported. 1 + N has a number on the left in both and passes, as
            // does N plus a real text, whose right side is never a number.
            if ((!EsSuma(operacion) && !compara) || conTexto.at(i).izquierda.clase != R::texto ||
                operacion.izquierda.clase != R::numero || operacion.derecha.clase != R::numero)
                continue;
            const QString nombre = suyo->id.GetTexto();
            QString error = TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "La variable %1 guarda texto, y aquí se usa "
                                                                        "como número. Elija «Numérico» en las "
                                                                        "propiedades de la variable"))
                                .arg(nombre);
            // The suggestion puts an empty text in front to make the joining explicit: N+1 becomes
            // ""+N+1, while (N+1), which does not start with the name, gets just ""+N.
            if (EsSuma(operacion))
                error = TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1, o escriba %2 para juntar las cifras"))
                            .arg(error, QLatin1String("\"\"+") + (texto.startsWith(nombre) ? texto : nombre));
            info->AddErrorPropiedad(n, error);
            break;
        }
    }
}
