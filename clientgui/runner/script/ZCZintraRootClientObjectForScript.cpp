/*
 * Answers a script's requests for new procesadores, and for running objects, through the
 * procesador that the script itself runs on. The creating methods pass straight on to its methods
 * of the same name.
 */
#include "clientgui/runner/script/ZCZintraRootClientObjectForScript.h"

#include "clientgui/runner/LanzarObjeto.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"

ZCProcesador* ZCZintraRootClientObjectForScript::CrearProcesadorSinOrigen()
{
    return GetProcesador()->CrearProcesadorSinOrigen(m_objetoScript);
}

ZCProcesadorFicha* ZCZintraRootClientObjectForScript::CrearProcesadorFicha(const ZCIdentificadorRef& tabla)
{
    return GetProcesador()->CrearProcesadorFicha(tabla);
}

ZCProcesadorLista* ZCZintraRootClientObjectForScript::CrearProcesadorLista(const ZCIdentificadorRef& tabla)
{
    return GetProcesador()->CrearProcesadorLista(tabla);
}

ZCProcesador* ZCZintraRootClientObjectForScript::EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador* procesador,
                                                                bool& aceptado)
{
    // The leading :: picks the free function; without it the method would call itself. The parent
    // widget is taken from the main procesador, not from the script's own.
    return ::EjecutarObjeto(objeto, procesador, aceptado, GetProcesador()->GetProcesadorPrincipal()->m_pParentWidget);
}

#include "moc_ZCZintraRootClientObjectForScript.cpp"
