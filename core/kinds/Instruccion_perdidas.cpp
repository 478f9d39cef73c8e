#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/ZCInstruInfo.h"

#include <algorithm>

// "Alta de ficha" stores the record and then runs its block: a field that is changed there is not stored.

namespace {

bool CambiaCampo(EMIComandoInstruccion comando)
{
    return comando == ciModificarCampo || comando == ciModificarCampoOnly;
}

/// Whether the line, or one in its block, is such a one.
template<class F>
bool HayDentro(const ZCMapObjeto* linea, F es)
{
    const ZCSublista dentro = GetSubObjetos(linea, moInstruccion);
    return !GetDesactivadaInstruccion(linea) &&
           (es(linea) ||
            std::any_of(dentro.begin(), dentro.end(), [&](const ZCMapObjeto* suya) { return HayDentro(suya, es); }));
}

/// The same of those that come after the line, up to the end of the block of `hasta`.
template<class F>
bool HayDetras(const ZCMapObjeto* linea, const ZCMapObjeto* hasta, F es)
{
    for (; linea != hasta && linea->GetTipo() == moInstruccion; linea = linea->GetObjetoPadre()) {
        const ZCSublista hermanas = GetSubObjetos(linea->GetObjetoPadre(), moInstruccion);
        if (std::any_of(std::find(hermanas.begin(), hermanas.end(), linea) + 1, hermanas.end(),
                        [&](const ZCMapObjeto* otra) { return HayDentro(otra, es); }))
            return true;
    }
    return false;
}

/// Whether a line may read the record on which its block works, or hand it on.
bool PuedeLeerla(const ZCMapObjeto* linea)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    if (CambiaCampo(comando))
        return false;
    const EINGruposInstrucciones grupo = GetGrupoInstrucciones(comando);
    if (grupo != giControlesDeFlujo && grupo != giVariables && grupo != giDialogos)
        return true;
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(comando); ++n)
        if (GetParamInstruccion(linea, n).contains(QLatin1Char('#')))
            return true;
    return false;
}

bool NombraLaFicha(const ZCMapObjeto* linea, const QString& ficha)
{
    switch (GetComandoInstruccion(linea)) {
    case ciAltaFicha:
    case ciProcesarFichaMemoria:
    case ciAddFichaToLista: return GetParamInstruccion(linea, 1) == ficha;
    default: return false;
    }
}

bool EsCondicion(EMIComandoInstruccion comando) { return comando == ciIf || comando == ciElse || comando == ciElseIf; }

} // namespace

void ControlaCambioPerdido(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    if (!CambiaCampo(GetComandoInstruccion(linea)))
        return;
    const ZCMapObjeto* alta = linea->GetObjetoPadre();
    while (alta->GetTipo() == moInstruccion && EsCondicion(GetComandoInstruccion(alta)))
        alta = alta->GetObjetoPadre();
    if (alta->GetTipo() != moInstruccion || GetComandoInstruccion(alta) != ciAltaFicha)
        return;
    const QString& ficha = GetParamInstruccion(alta, 1);
    const ZCMapObjeto* creadora =
        BuscaInstruccionesPrevias({ciCrearNuevaFichaMemoria, ciCrearCopiaFichaMemoria}, alta, 1, ficha, nullptr);
    if (!creadora || HayDetras(linea, alta, PuedeLeerla) ||
        HayDetras(alta, nullptr, [&ficha](const ZCMapObjeto* otra) { return NombraLaFicha(otra, ficha); }))
        return;
    // The record is another one each time, unless a loop stores it again.
    for (const ZCMapObjeto* bloque = alta->GetObjetoPadre(); bloque != creadora->GetObjetoPadre();
         bloque = bloque->GetObjetoPadre())
        if (bloque->GetTipo() != moInstruccion || !EsCondicion(GetComandoInstruccion(bloque)))
            return;
    AddError(info, Instruccion_Comando,
             QT_TRANSLATE_NOOP("ZCMapObjeto", "Este cambio se pierde: «Alta de ficha» ya ha guardado la ficha. Haga el "
                                              "cambio antes, en el bloque de «Crear nueva ficha en memoria»"));
}
