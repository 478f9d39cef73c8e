#pragma once

#include "core/script/ZCZintraRootObjectForScript.h"

/// The run that a script on the server sees. Nobody is there to be asked: of the objects of a project it runs processes
/// only.
class ZCZintraRootServerObjectForScript : public ZCZintraRootObjectForScript
{
public:
    using ZCZintraRootObjectForScript::ZCZintraRootObjectForScript;

    ZCProcesador* CrearProcesadorSinOrigen() override;
    ZCProcesadorFicha* CrearProcesadorFicha(const ZCIdentificadorRef& tabla) override;
    ZCProcesadorLista* CrearProcesadorLista(const ZCIdentificadorRef& tabla) override;
    ZCProcesador* EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador* procesador, bool& aceptado) override;
};
