#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

class ZCFicha;
class ZCListProModel;

// What the combo box and the list box over the records of a linked table have in common.

/// The row of the record's master, after the first time of a list of all masters in the order of the field; -1 for
/// none.
int PonMaestros(ZCListProModel&, ZCFicha& ficha, const ZCIdentificadorPrimario& enlace,
                const ZCIdentificadorPrimario& visible);
/// Links the record to the one in a row; -1 clears the link.
void EligeMaestro(const ZCListProModel&, ZCFicha& ficha, const ZCIdentificadorPrimario& enlace, int fila);
