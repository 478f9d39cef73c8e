#pragma once

#include "core/values/ZCDato.h"

class QWidget;
class ZCFicha;
class ZCFormula;
class ZCMapObjeto;
class ZCProcesador;
class ZCProcesadorLista;

// Formulas of `objeto`, for whoever finds, sends or changes something with them: an empty value would stand for
// everything, or for 0. The error of one that fails is thrown as a text, and told by nobody else.

ZCDato CalculaOFalla(ZCProcesador&, const ZCFormula&, const ZCMapObjeto* objeto);
/// `ZCFicha::CopiaContenido`. What could not be read is not empty.
bool CopiaOFalla(ZCFicha& origen, const ZCFormula&, ZCFicha& destino, int campo);
/// Before a run chooses, sorts or divides records: it goes by what they hold now. A function in a formula runs for
/// every row of a list, and does not ask the server each time.
void TomaParaElegir(ZCProcesadorLista&);
/// False when the user has given up.
bool FiltraOFalla(ZCProcesadorLista&, const ZCFormula&, const ZCMapObjeto* objeto, bool dialogo, QWidget* padre);
