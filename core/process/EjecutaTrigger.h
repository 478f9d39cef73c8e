#pragma once

class ZCMapObjeto;
class ZCProcesadorFicha;
class ZCRegistro;

enum class FinDeTrigger {
    Acepta,
    Niega,     ///< the change, before it is done
    DejaMedias ///< the same, as it could not write all that the rule wants: what it has written has to go, too
};
/// Runs a trigger of a table on a record, wherever that is stored. Why it refuses stands in `MotivoDeRegla` then. One
/// that runs behind the change cannot refuse: what it leaves out is in the log.
FinDeTrigger EjecutaTrigger(ZCProcesadorFicha&, const ZCMapObjeto* trigger, ZCRegistro*);
