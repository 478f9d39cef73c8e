/*
 * Passes a script's wish for a new run on to the run that this object stands for, and executes
 * processes in a run that the caller brings along.
 */
#include "server/ZCZintraRootServerObjectForScript.h"

#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesador.h"

ZCProcesador* ZCZintraRootServerObjectForScript::CrearProcesadorSinOrigen()
{
    return GetProcesador()->CrearProcesadorSinOrigen(nullptr);
}

ZCProcesadorFicha* ZCZintraRootServerObjectForScript::CrearProcesadorFicha(const ZCIdentificadorRef& tabla)
{
    return GetProcesador()->CrearProcesadorFicha(tabla);
}

ZCProcesadorLista* ZCZintraRootServerObjectForScript::CrearProcesadorLista(const ZCIdentificadorRef& tabla)
{
    return GetProcesador()->CrearProcesadorLista(tabla);
}

ZCProcesador* ZCZintraRootServerObjectForScript::EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador* procesador,
                                                                bool& aceptado)
{
    // The type is checked first, so nothing of another kind ever starts. A process that fails
    // leaves aceptado false as well.
    aceptado = objeto->GetTipo() == moProceso && procesador->EjecutarProceso(objeto, nullptr, nullptr);
    // release() hands the output over: from here on the caller owns it.
    return aceptado ? procesador->TomaSalida().release() : nullptr;
}
