#include "core/formula/FormulaCompilada.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapErrorInfo.h"

#include <algorithm>

// A variable keeps its value from one record of a walk to the next. Where it gathers something of each record's plurals
// and goes into a field of that record, all but the first get what others have left.

namespace {

bool EsRecorridoDeLista(const ZCMapObjeto* linea)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    return comando >= ciRecorrerListaEliminandoFichas && comando <= ciRecorrerListaSoloLectura;
}

/// The innermost walk around a line; null when there is none.
const ZCMapObjeto* GetRecorridoDe(const ZCMapObjeto* linea)
{
    do
        linea = linea->GetObjetoPadre();
    while (linea && linea->GetTipo() == moInstruccion && !EsRecorridoDeLista(linea));
    return linea && linea->GetTipo() == moInstruccion ? linea : nullptr;
}

/// Whether a line stands in a walk over the plurals of the record that another walk is at.
bool RecorrePluralesDe(const ZCMapObjeto* linea, const ZCMapObjeto* recorrido)
{
    const ZCMapObjeto* suyo = GetRecorridoDe(linea);
    if (!suyo || suyo == recorrido)
        return false;
    const ZCMapObjeto* carga = suyo->GetObjetoPadre();
    while (carga && carga->GetTipo() == moInstruccion && GetComandoInstruccion(carga) != ciCargarHistorico)
        carga = carga->GetObjetoPadre();
    return carga && carga->GetTipo() == moInstruccion && GetRecorridoDe(carga) == recorrido;
}

bool LeeVariableLocal(const ZCMapObjeto* linea, const ZCIdentificadorPrimario& variable)
{
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(linea); ++n) {
        if (EsParamVariableLocal(linea, n))
            continue;
        const auto& palabras = ZCFormula(GetParamInstruccion(linea, n)).GetCompilada().palabras;
        if (std::any_of(palabras.cbegin(), palabras.cend(), [&](const auto& p) { return p.id == variable; }))
            return true;
    }
    return false;
}

/// How the variable gets its values.
struct ValoresJuntados
{
    bool siguen = false;   ///< from the one before
    bool empiezan = false; ///< anew
};

/// Whether all lines below that have to do with the variable gather it from the plurals, or store it in the walk.
bool SoloSeJunta(const ZCMapObjeto* bajo, const ZCIdentificadorPrimario& variable, const ZCMapObjeto* recorrido,
                 ValoresJuntados& valores)
{
    const ZCSublista lineas = GetSubObjetos(bajo, moInstruccion);
    return std::all_of(lineas.begin(), lineas.end(), [&](const ZCMapObjeto* linea) {
        if (GetDesactivadaInstruccion(linea))
            return true;
        bool suya = false;
        for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(linea); ++n)
            suya = suya || (EsParamVariableLocal(linea, n) &&
                            ZCIdentificadorPrimario(GetParamInstruccion(linea, n)) == variable);
        if (suya) {
            (LeeVariableLocal(linea, variable) ? valores.siguen : valores.empiezan) = true;
            if (GetComandoInstruccion(linea) != ciSetVariableLocal || !RecorrePluralesDe(linea, recorrido))
                return false;
        } else if (LeeVariableLocal(linea, variable) &&
                   (GetComandoInstruccion(linea) != ciModificarCampo || GetRecorridoDe(linea) != recorrido)) {
            return false;
        }
        return SoloSeJunta(linea, variable, recorrido, valores);
    });
}

} // namespace

void ControlaArrastre(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* recorrido = GetComandoInstruccion(linea) == ciModificarCampo ? GetRecorridoDe(linea) : nullptr;
    const ZCMapObjeto* proceso = recorrido ? GetProcesoInstruccion(const_cast<ZCMapObjeto*>(linea)) : nullptr;
    if (!proceso)
        return;
    for (const auto& palabra : ZCFormula(GetParamInstruccion(linea, 2)).GetCompilada().palabras) {
        ValoresJuntados valores;
        // Where there are both, the first of the plurals may empty it.
        if (SoloSeJunta(proceso, palabra.id, recorrido, valores) && valores.siguen != valores.empiezan) {
            info->AddErrorPropiedad(
                Instruccion_Parametro2,
                TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto",
                                             "La variable %1 llega con lo que dejó la ficha anterior. Vacíela con "
                                             "«Set» antes de «Cargar plurales»; si ha de seguir sumando, antes del "
                                             "recorrido"))
                    .arg(palabra.id.GetTexto()));
            return;
        }
    }
}
