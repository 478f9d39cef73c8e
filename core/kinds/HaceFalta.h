#pragma once

class ZCMapObjeto;
enum EMIComandoInstruccion : int;

// What may be empty, and what may not.

/// Whether a formula, a reference or a name in a line must not be empty: without it the object does nothing, or gives 0
/// where people mean something else. For properties that can be seen.
bool HaceFalta(const ZCMapObjeto*, int propiedad);
/// A field or variable with dates or hours, which an empty value clears. False for none.
bool GuardaFecha(const ZCMapObjeto*);
/// Parameter `n`, from 1 to 6: the command asks whether it is there, or does without it what people mean.
bool PuedeFaltarParamInstruccion(EMIComandoInstruccion, int n);
