#pragma once

class ZCMapObjeto;
class ZCProcesadorFicha;
class ZCRegistro;

/// Runs a trigger of a table on a record, wherever that is stored. False when it refuses the change, before or behind
/// it: `MotivoDeRegla` has the reason.
bool EjecutaTrigger(ZCProcesadorFicha&, const ZCMapObjeto* trigger, ZCRegistro*);
