#pragma once

class ZCMapObjeto;
class ZCProcesadorFicha;
class ZCRegistro;

/// Runs a trigger of a table on a record, wherever that is stored. False when it refuses the change: `MotivoDeRegla`
/// has the reason. One that runs behind the change cannot refuse: what it leaves out is in the log.
bool EjecutaTrigger(ZCProcesadorFicha&, const ZCMapObjeto* trigger, ZCRegistro*);
