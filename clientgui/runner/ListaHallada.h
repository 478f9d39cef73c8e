#pragma once

#include "core/model/ZCIdentificadorTotal.h"
#include "core/records/ZCTabladir.h"

#include <QList>

class ZCPVControl;
class ZCProcesadorLista;

// The list of a view that a chain of objects has found for it, and finds again when others have changed what is stored.

/// That of a view; null for one without a list.
const ZCProcesadorLista* GetLista(ZCPVControl*);
bool SeBuscaSinPreguntar(const QList<ZCIdentificadorTotal>& objetos);
/// What is found by now, with a record that belongs there no longer where it was found before.
ZCTabladir ConLaQueQueda(const ZCTabladir& ahora, const ZCTabladir& calculada, zdir queda);
/// Shows what is found by now, unless people have removed what belongs there. `hallada`: what was found before.
void RenuevaHallada(ZCPVControl&, ZCTabladir& hallada, const ZCTabladir& ahora);
