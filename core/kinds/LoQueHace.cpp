/*
 * Judges a process or handler by its instruction lines: each question becomes a search with
 * BuscaLinea for a line that settles it, and what is wanted is often that no such line exists.
 * CambiaFichas and SoloEntrega also follow calls into other processes, and carry a set of those
 * already visited through the recursion so that it ends. Both give the cautious answer for a
 * process with a nonzero language, without looking at its lines. SoloCarga, SoloComprueba and
 * SeAnadeDetras look at the lines of one object and follow no calls.
 */
#include "core/kinds/LoQueHace.h"

#include "core/formula/FormulaCompilada.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/ZCInstruInfo.h"

#include <algorithm>

using Vistos = QSet<const ZCMapObjeto*>;

static bool CambiaFichas(const ZCMapObjeto* objeto, Vistos& vistos)
{
    // Null gives false, and of the objects that are not processes only a moTuboLista counts as
    // changing records. A process met again gives false too: its lines are already being judged
    // further up, so a cycle such as A calls B calls A ends here without hiding what A does
    // itself.
    if (!objeto || objeto->GetTipo() != moProceso || vistos.contains(objeto))
        return objeto && objeto->GetTipo() == moTuboLista;
    vistos.insert(objeto);
    // A nonzero language settles it before any line is searched. Otherwise one line is enough: a
    // transaction, an instruction of the scripts group, or a call whose target changes records in
    // its turn.
    return GetLenguajeProceso(objeto) != 0 || BuscaLinea(objeto, [&vistos](const ZCMapObjeto* linea) {
               const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
               return TransaccionaInstruccion(comando) || GetGrupoInstrucciones(comando) == giScripts ||
                      (comando == ciEjecutarProceso &&
                       CambiaFichas(GetObjetoPropiedadInstruccion(Instruccion_Parametro1, linea), vistos));
           });
}

bool CambiaFichas(const ZCMapObjeto* objeto)
{
    // Each question starts with an empty set, because a visited process answers with a neutral
    // value and not with its real result.
    Vistos vistos;
    return CambiaFichas(objeto, vistos);
}

static bool LlamaAFunciones(const ZCMapObjeto* linea)
{
    // Parameters count from 1. Only those of formula type are compiled and asked whether they run
    // others; a text that merely looks like a call in another parameter is passed over.
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(comando); ++n)
        if (GetTipoDeDatoParamInstruccion(comando, n) == tdFormula &&
            ZCFormula(GetParamInstruccion(linea, n)).GetCompilada().EjecutaOtras())
            return true;
    return false;
}

/// Whether a command leaves everything as it is, and shows nothing.
static bool SoloLee(EMIComandoInstruccion comando)
{
    // These two pass before the group is looked at, so their group does not matter.
    if (comando == ciBusqueda || comando == ciGetCampo)
        return true;
    // These exclusions have to stand before the switch: a command named here would otherwise pass
    // whenever its group is one of those listed below.
    if (TransaccionaInstruccion(comando) || EsSoloDeClientes(comando) || comando == ciModificarVariableGlobal)
        return false;
    switch (GetGrupoInstrucciones(comando)) {
    case giControlesDeFlujo:
    case giBusquedas:
    case giFichas:
    case giListas:
    case giFichasSeleccionadas:
    case giVariables:
    case giSalidaRetornos: return true;
    default: return false;
    }
}

/// Whether nothing remains of a process but what it hands over. In doubt something does.
static bool SoloEntrega(const ZCMapObjeto* dueno, Vistos& vistos)
{
    // Here the neutral answer is true, the opposite of CambiaFichas, because the caller looks for
    // a line that spoils the result. If A calls B and B calls A, the inner A passes, and the other
    // lines of both decide.
    if (vistos.contains(dueno))
        return true;
    vistos.insert(dueno);
    if (dueno->GetTipo() == moProceso && GetLenguajeProceso(dueno) != 0)
        return false;
    // The search is for an offending line. A call offends when its target cannot be found or does
    // more than hand over; another command offends unless SoloLee accepts it. Formulas that run
    // others offend on either kind of line.
    return !BuscaLinea(dueno, [&vistos](const ZCMapObjeto* linea) {
        const bool llama = GetComandoInstruccion(linea) == ciEjecutarProceso;
        const ZCMapObjeto* llamado = llama ? GetObjetoPropiedadInstruccion(Instruccion_Parametro1, linea) : nullptr;
        return LlamaAFunciones(linea) ||
               !(llama ? llamado && SoloEntrega(llamado, vistos) : SoloLee(GetComandoInstruccion(linea)));
    });
}

bool SoloEntrega(const ZCMapObjeto* proceso)
{
    Vistos vistos;
    return SoloEntrega(proceso, vistos);
}

bool SoloCarga(const ZCMapObjeto* proceso)
{
    // The switch lists what is allowed and refuses the rest, so a new command counts as doing more
    // until it is added here. Calls to other processes are not listed, which is why no set of
    // visited ones is needed.
    return !BuscaLinea(proceso, [](const ZCMapObjeto* linea) {
        switch (GetComandoInstruccion(linea)) {
        case ciLibre:
        case ciRem:
        case ciIf:
        case ciElseIf:
        case ciElse:
        case ciSetVariableLocal:
        case ciCargarLista:
        case ciCargarListaIndiceComplejo:
        case ciCargarMaestros:
        case ciCargarHistorico:
        case ciFiltrarLista:
        case ciOrdenarLista:
        case ciInvertirLista:
        case ciCortarLista:
        case ciAddFichaSalida:
        case ciAddListaSalida: break;
        default: return true;
        }
        // Scripts and libraries only compute there.
        for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(linea); ++n)
            if (GetParamInstruccion(linea, n).contains(QLatin1String("fun:"), Qt::CaseInsensitive))
                return true;
        return false;
    });
}

bool SoloComprueba(const ZCMapObjeto* manejador, bool acepta)
{
    // Set by the search below as a side effect, so it may be compared with `acepta` only after
    // BuscaLinea has run; the order of the && terms sees to that. A handler that only shows a
    // message passes with `acepta` false and fails with true.
    bool suyo = false;
    const auto haceMas = [&suyo](const ZCMapObjeto* linea) {
        const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
        suyo |= comando == ciInterfazAceptar;
        return comando != ciInterfazAceptar && comando != ciLibre && comando != ciRem && comando != ciMensaje &&
               comando != ciInterfazSetFocus && comando != ciSetRetornoProcesoNo && comando != ciFinalizarProceso &&
               !EsCondicionInstruccion(comando);
    };
    return GetLenguajeScript(manejador) == 0 && !BuscaLinea(manejador, haceMas) && suyo == acepta;
}

/// Whether a condition reads nothing but this variable.
static bool SoloDecide(const ZCFormula& condicion, const ZCIdentificadorPrimario& variable)
{
    // A condition without words, such as a constant, passes as well, since nothing it reads can
    // differ from the variable. Paths, references, function steps or a nonzero language refuse it.
    const FormulaCompilada& suya = condicion.GetCompilada();
    return condicion.AnalizaTipoLenguaje() == 0 && suya.rutas.isEmpty() && suya.referencias.isEmpty() &&
           std::all_of(suya.palabras.cbegin(), suya.palabras.cend(),
                       [&variable](const FormulaCompilada::Palabra& palabra) { return palabra.id == variable; }) &&
           std::none_of(suya.pasos.cbegin(), suya.pasos.cend(),
                        [](const FormulaCompilada::Paso& paso) { return paso.codigo == FormulaCompilada::funcion; });
}

bool SeAnadeDetras(const ZCMapObjeto* pedida, const QString& nombre, const QString& respuesta,
                   QSet<ZCIdentificadorPrimario>& cambia)
{
    // The line may be nested in other instructions; the climb ends at the first object that is not
    // one, and its lines are searched from the start.
    const ZCMapObjeto* proceso = pedida;
    while (proceso->GetTipo() == moInstruccion)
        proceso = proceso->GetObjetoPadre();
    const ZCIdentificadorPrimario variable(respuesta);
    // `detras` turns true at the requested line and `decide` at the first later condition that
    // reads more than the variable; neither goes back. Say the request is followed by an If on
    // `respuesta`, a field change and the addition of `nombre`: the field goes into `cambia` and
    // the answer is true. Had the If read a field, no later addition would count.
    bool detras = false, decide = false;
    return !nombre.isEmpty() && BuscaLinea(proceso, [&](const ZCMapObjeto* linea) {
        const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
        if (detras && (comando == ciIf || comando == ciElseIf))
            decide = decide || !SoloDecide(ZCFormula(GetParamInstruccion(linea, 1)), variable);
        if (detras && comando == ciModificarCampo)
            cambia.insert(ZCIdentificadorPrimario(GetParamInstruccion(linea, 1)));
        // Updated after the two checks above, so that the requested line itself is neither taken
        // for a condition nor for a field change.
        detras = detras || linea == pedida;
        return detras && !decide && comando == ciAltaFicha && GetParamInstruccion(linea, 1) == nombre;
    });
}
