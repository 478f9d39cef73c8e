/*
 * Finds two slips with variables: a ciFor that does not end, and a text variable used as the
 * number or date that it holds. For the second, the lines that give values to variables are
 * gathered from the whole principal object, and text variables that get such values alone are kept
 * as counters. A formula is then read twice, with the counter as what it holds and as text, and
 * BuscaTrampa looks for the first operation where that matters. The loop check needs only the
 * loop's line and what lies in it.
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

#include <algorithm>
#include <iterator>
#include <utility>

// A variable that a line declares holds text. Where lines give it numbers only, "+" joins their digits, and "<"
// compares them as letters: 11 instead of 2. Dates are compared as letters, too, and the 9th of January comes after the
// 31st of October.

namespace {

using R = ResultadoFormula;

// A number here has unknown decimals. Dates and moments have no known class and are told by
// `tiempo`, so a test of `clase` alone misses them.
constexpr R unNumero{R::numero, R::sinSaber};
constexpr R unaFecha{R::desconocido, 0, R::fecha};
constexpr R unMomento{R::desconocido, 0, R::momento};

bool EsDeTiempo(const R& r) { return r.tiempo == R::fecha || r.tiempo == R::momento; }
bool SonDeUnaClase(const R& a, const R& b)
{
    return (a.clase == R::numero && b.clase == R::numero) || (EsDeTiempo(a) && EsDeTiempo(b));
}

/// Text variables, and what they hold in truth.
using Contadores = QHash<ZCIdentificadorPrimario, R>;

/// What formulas of a line read. The text variables count as what they hold.
class LectorDeLinea
{
public:
    LectorDeLinea(const ZCMapObjeto* linea, const Contadores& contadores) : m_linea(linea), m_contadores(contadores)
    {
        // The order decides: the variable in `m_comoTexto` is text even if it is a counter, a
        // counter is what it holds, and the rest go by their declared type. One that is not found
        // stays unknown.
        m_nombres.variable = [this](const FormulaCompilada::Palabra& palabra) -> R {
            if (palabra.id == m_comoTexto)
                return {R::texto};
            const auto contador = m_contadores.constFind(palabra.id);
            if (contador != m_contadores.constEnd())
                return *contador;
            const ZCMapObjeto* variable = m_linea->GetObjetoPrincipal()->GetObjeto(moVariable, palabra.id);
            switch (variable ? GetTipoVariable(variable) : EMITipoVariable(-1)) {
            case tvAlfabetico: return {R::texto};
            case tvNumerico:
            case tvBooleano: return unNumero;
            case tvFecha: return unaFecha;
            case tvTiempo: return unMomento;
            default: return {};
            }
        };
    }
    // The lambda in `m_nombres` holds `this`, so a copy would go on reading the members of the
    // first reader.
    LectorDeLinea(const LectorDeLinea&) = delete;
    LectorDeLinea& operator=(const LectorDeLinea&) = delete;

    R Lee(const ZCFormula& formula, int parametro, QVector<OperacionFormula>* operaciones = nullptr)
    {
        ZCIdentificadorRef tabla;
        // The fields are set anew for each reading, because the table depends on the parameter
        // that is read.
        m_linea->GetTablaPropiedad(parametro, tabla);
        m_nombres.campo = CamposDeTabla(tabla.IsEmpty() ? nullptr : GetEstibador()->GetObjeto(moTabla, tabla));
        return GetResultado(formula.GetCompilada(), m_nombres, operaciones);
    }

    ZCIdentificadorPrimario m_comoTexto; ///< the one that counts as what it is

private:
    const ZCMapObjeto* m_linea;
    const Contadores& m_contadores;
    NombresDeFormula m_nombres;
};

bool EsSuma(const OperacionFormula& operacion) { return operacion.codigo == FormulaCompilada::suma; }

/// What a line stores in the variable of its parameter `n`.
R GetQueDa(const ZCMapObjeto* linea, int n, const Contadores& contadores)
{
    switch (GetComandoInstruccion(linea)) {
    case ciSetVariableLocal: {
        QVector<OperacionFormula> operaciones;
        // The variable itself is read through `contadores`, so N+1 is a number as long as N counts
        // as one. That lets a counter that adds to itself stay.
        const R da = LectorDeLinea(linea, contadores).Lee(ZCFormula(GetParamInstruccion(linea, 2)), 2, &operaciones);
        // Whoever adds a text to it has meant to join.
        const bool junta = std::any_of(operaciones.cbegin(), operaciones.cend(), [](const OperacionFormula& una) {
            return EsSuma(una) && una.derecha.clase == R::texto;
        });
        return junta ? R() : da;
    }
    case ciPedirDato: {
        // Parameter 3 is the index: 0 a number, 1 unknown, 2 a date. A text that is no number
        // reads as 0, and an index outside the list is unknown.
        constexpr R tipos[] = {unNumero, {}, unaFecha};
        const int tipo = GetParamInstruccion(linea, 3).toInt();
        return n == 2 && tipo >= 0 && tipo < int(std::size(tipos)) ? tipos[tipo] : R();
    }
    case ciGetCampo: {
        const ZCMapObjeto* campo = linea->GetObjetoPropiedad(Instruccion_Parametro1);
        switch (campo ? GetTipoCampo(campo) : tcObjeto) {
        case tcNumerico:
        case tcFormulaNumerica: return unNumero;
        case tcFecha:
        case tcFormulaFecha: return unaFecha;
        case tcTiempo:
        case tcFormulaTiempo: return unMomento;
        default: return {};
        }
    }
    default: return {};
    }
}

/// The lines that give a value to each text variable, with the parameter that names it.
using Dadores = QHash<ZCIdentificadorPrimario, QList<QPair<const ZCMapObjeto*, int>>>;

void BuscaDadores(const ZCMapObjeto* dueno, Dadores& dadores)
{
    for (const EMITipoMapObjeto kind : dueno->GetTiposSubcajas())
        for (const ZCMapObjeto* sub : *dueno->GetSubcaja(kind)) {
            // What lies under a line that is switched off is skipped with it.
            if (kind == moInstruccion && GetDesactivadaInstruccion(sub))
                continue;
            for (int n = 1; kind == moInstruccion && n <= GetNumeroParametrosComandoInstruccion(sub); ++n)
                if (EsParamVariableLocal(sub, n))
                    dadores[ZCIdentificadorPrimario(GetParamInstruccion(sub, n))].append({sub, n});
            BuscaDadores(sub, dadores);
        }
}

/// The text variables to which lines give such values and nothing else. In those lines they count as such themselves.
void AddContadores(const ZCMapObjeto* principal, const Dadores& dadores, const R& como, Contadores& contadores)
{
    // Starts from the guess that each candidate is `como`, and strikes out those that a line
    // disproves. The other way round N=N+1 would stay unknown, since it is a number only if N is
    // one.
    Contadores suyos;
    const ZCSubcaja* variables = principal->GetSubcaja(moVariable);
    for (const ZCMapObjeto* variable : variables ? *variables : ZCSubcaja())
        if (GetTipoVariable(variable) == tvAlfabetico && !GetArrayVariable(variable) &&
            dadores.contains(variable->GetIdentificador()) && !contadores.contains(variable->GetIdentificador()))
            suyos.insert(variable->GetIdentificador(), como);
    // If A gets A+B and B gets a text, B goes out, and then A, in the same round or the next.
    // Another round needs a removal in the last one, so this ends.
    for (bool cambia = true; cambia;) { // one that is none makes text of what is computed with it
        cambia = false;
        const QList<ZCIdentificadorPrimario> ids = suyos.keys();
        for (const ZCIdentificadorPrimario& id : ids)
            for (const auto& dador : dadores.value(id)) {
                const R da = GetQueDa(dador.first, dador.second, suyos);
                // One moment among dates makes it a moment, which later decides the type that the
                // advice names.
                if (da.tiempo == R::momento)
                    suyos[id].tiempo = R::momento;
                if (!SonDeUnaClase(da, como)) {
                    cambia |= suyos.remove(id);
                    // Has to leave here: for a later line `suyos[id]` could put the removed
                    // variable back.
                    break;
                }
            }
    }
    // No key is in both, because the candidates leave out what `contadores` has already.
    contadores.unite(suyos);
}

Contadores GetContadores(const ZCMapObjeto* principal)
{
    Dadores dadores;
    BuscaDadores(principal, dadores);
    Contadores contadores;
    AddContadores(principal, dadores, unNumero, contadores); // first: what only adds to itself counts
    AddContadores(principal, dadores, unaFecha, contadores);
    return contadores;
}

/// Where the variable is taken for what it holds: the first such operation, or none.
const OperacionFormula* BuscaTrampa(const QVector<OperacionFormula>& conTexto, const QVector<OperacionFormula>& debida)
{
    // Both lists come from one formula, so an index means the same operation in both. For N+1 with
    // a counter N, the left side is a number in `debida` and text in `conTexto`, which is the
    // trap; in 1+N it is a number in both and passes. The pointer leads into `debida`, which must
    // outlive it.
    for (int i = 0; i < qMin(conTexto.size(), debida.size()); ++i) {
        const OperacionFormula& operacion = debida.at(i);
        const bool compara = operacion.ComparaOrden();
        const bool junta = EsSuma(operacion) && operacion.izquierda.clase == R::numero;
        if ((compara || junta) && conTexto.at(i).izquierda.clase == R::texto &&
            SonDeUnaClase(operacion.izquierda, operacion.derecha))
            return &operacion;
    }
    return nullptr;
}

/// "N<10" over the loop's variable, and nothing else that could change.
bool SoloCompara(const FormulaCompilada& condicion, const ZCIdentificadorPrimario& variable)
{
    using F = FormulaCompilada;
    // Literals, the loop's variable and the operators from suma to cocienteDiez pass, except igual
    // and distinto; another step makes it false. N<10 is true, and N<M is false because M is
    // another word and might change.
    bool compara = false;
    for (const F::Paso& paso : condicion.pasos) {
        compara |= paso.codigo >= F::mayor && paso.codigo <= F::menorIgual;
        if (paso.codigo == F::palabra
                ? condicion.palabras.at(paso.i).id != variable
                : paso.codigo != F::literal && (paso.codigo < F::suma || paso.codigo > F::cocienteDiez ||
                                                paso.codigo == F::igual || paso.codigo == F::distinto))
            return false;
    }
    return compara && !condicion.palabras.isEmpty();
}

/// Whether the line ends a loop over the variable, or may: it gives that a value, ends the process, or runs something
/// that hands variables back.
bool PuedeAcabarBucle(const ZCMapObjeto* linea, const ZCIdentificadorPrimario& variable)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    if (comando == ciFinalizarProceso || comando == ciAplicacionSalir)
        return true;
    // What a called object does with the variable is not followed: a parameter of such a kind is
    // enough to let the loop pass.
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(linea); ++n) {
        const EMITipoMapObjeto kind = GetTipoMapObjetoParamInstruccion(comando, n);
        if (kind == moProceso || kind == moFormulario || kind == moBusqueda || kind == moLocalizador ||
            kind == moAction || kind == moControl || kind == moEventoSlot ||
            (EsParamVariableLocal(linea, n) && ZCIdentificadorPrimario(GetParamInstruccion(linea, n)) == variable))
            return true;
    }
    return false;
}

} // namespace

void ControlaBucleSinFin(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    constexpr int incremento = 4;
    if (GetComandoInstruccion(linea) != ciFor || !GetParamInstruccion(linea, incremento).trimmed().isEmpty())
        return;
    const ZCIdentificadorPrimario variable(GetParamInstruccion(linea, 1));
    // Both must hold: the condition hangs on the variable alone, and no line inside may change it
    // or leave. N<10 over a body that just shows a message is reported.
    if (SoloCompara(ZCFormula(GetParamInstruccion(linea, 3)).GetCompilada(), variable) &&
        !BuscaLinea(linea, [&](const ZCMapObjeto* dentro) { return PuedeAcabarBucle(dentro, variable); }))
        info->AddErrorPropiedad(incremento,
                                ZCMapObjeto::tr("No acaba nunca, porque %1 no cambia. Escriba aquí cuánto, como 1 o -1")
                                    .arg(variable.GetTexto()));
}

void ControlaContadores(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    Contadores contadores;
    bool buscados = false;
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(linea); ++n) {
        const ZCFormula formula(linea->ResuelveTipoDeDatoPropiedad(n) == tdFormula ? GetParamInstruccion(linea, n)
                                                                                   : QString());
        const QString texto = formula.GetTexto();
        // A trap is a sum or a comparison of order, so a formula without these signs has none.
        // Parameters that are no formula are empty here and leave, too.
        if (!texto.contains(QLatin1Char('+')) && !texto.contains(QLatin1Char('<')) && !texto.contains(QLatin1Char('>')))
            continue;
        // Finding the counters means a walk through the whole principal, so it waits for the first
        // formula that needs them and serves the later ones.
        if (!std::exchange(buscados, true))
            contadores = GetContadores(linea->GetObjetoPrincipal());
        for (const FormulaCompilada::Palabra& palabra : formula.GetCompilada().palabras) {
            if (!contadores.contains(palabra.id))
                continue;
            LectorDeLinea lector(linea, contadores);
            QVector<OperacionFormula> conTexto, debida;
            // This reading must come before `m_comoTexto` is set, since from then on the reader
            // takes the counter for text. Each word gets a new reader for that reason.
            lector.Lee(formula, n, &debida);
            lector.m_comoTexto = palabra.id;
            lector.Lee(formula, n, &conTexto);
            const OperacionFormula* trampa = BuscaTrampa(conTexto, debida);
            if (!trampa)
                continue;
            const QString nombre = palabra.id.GetTexto();
            const R& guarda = contadores[palabra.id];
            QString error =
                guarda.clase == R::numero
                    ? ZCMapObjeto::tr("La variable %1 guarda texto, y aquí se usa como número. Elija «Numérico» en las "
                                      "propiedades de la variable")
                          .arg(nombre)
                    : ZCMapObjeto::tr("La variable %1 guarda texto, y aquí se compara como fecha. Elija «%2» en las "
                                      "propiedades de la variable")
                          .arg(nombre, _apszMOVariableTipos.Texto(guarda.tiempo == R::momento ? tvTiempo : tvFecha));
            // Whoever wrote the sum may have meant to join. N+1 gets the advice ""+N+1; where the
            // formula does not start with N, just ""+N is shown.
            if (EsSuma(*trampa))
                error = ZCMapObjeto::tr("%1, o escriba %2 para juntar las cifras")
                            .arg(error, QLatin1String("\"\"+") + (texto.startsWith(nombre) ? texto : nombre));
            info->AddErrorPropiedad(n, error);
            // One error is enough for a parameter; the next parameter is still looked at.
            break;
        }
    }
}
