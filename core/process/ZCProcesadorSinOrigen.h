#pragma once

#include "core/process/ZCProcesador.h"

/// Runs what works on neither a record nor a list.
class ZCProcesadorSinOrigen : public ZCProcesador
{
    Q_OBJECT
public:
    ZCProcesadorSinOrigen() : ZCProcesador(odNinguno) {}
    ZCProcesadorSinOrigen(const ZCProcesadorSinOrigen& otro) : ZCProcesador(otro) {}

    bool EsTuTablaOrigen(const ZCIdentificadorRef& tabla) const override { return tabla.IsEmpty(); }
    bool EjecutarInstruccion(const ZCMapObjeto*) override;
};
