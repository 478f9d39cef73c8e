/*
 * Overrides, for the client, how the script root creates procesadores and runs objects; it adds no
 * state and inherits the base constructors, so it is built just like the base.
 */
#pragma once

#include "core/script/ZCZintraRootObjectForScript.h"

/// The run that a script in the client sees.
class ZCZintraRootClientObjectForScript : public ZCZintraRootObjectForScript
{
    Q_OBJECT
public:
    using ZCZintraRootObjectForScript::ZCZintraRootObjectForScript;

    ZCProcesador* CrearProcesadorSinOrigen() override;
    ZCProcesadorFicha* CrearProcesadorFicha(const ZCIdentificadorRef& tabla) override;
    ZCProcesadorLista* CrearProcesadorLista(const ZCIdentificadorRef& tabla) override;
    ZCProcesador* EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador* procesador, bool& aceptado) override;
};
