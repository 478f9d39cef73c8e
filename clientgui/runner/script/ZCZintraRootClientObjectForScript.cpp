#include "clientgui/runner/script/ZCZintraRootClientObjectForScript.h"

#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"

ZCProcesador* ZCZintraRootClientObjectForScript::CrearProcesadorSinOrigen()
{
    return GetProcesador()->CrearProcesadorSinOrigen(m_pMOScript);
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
    aceptado = objeto->GetTipo() == moProceso && procesador->EjecutarProceso(objeto, nullptr, nullptr);
    return aceptado ? procesador->TomaSalida().release() : nullptr;
}

#include "moc_ZCZintraRootClientObjectForScript.cpp"
