#pragma once

#include "core/model/emi.h"

#include <QList>

class ZCMapObjeto;

/// Private objects are offered only where solutions are edited.
bool SeOfreceEnFormulas(const ZCMapObjeto*);
/// Those of a kind that the box of `origen` sees.
QList<const ZCMapObjeto*> ObjetosOfrecidos(const ZCMapObjeto* origen, EMITipoMapObjeto kind);
