#pragma once

#include "core/model/emi.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QList>

class QWidget;
class ZCMapCaja;
class ZCMapObjeto;

// What programs call: a wizard, and then what it was asked for.

/// The wizard for a new table, form or grid, then the object: one undo step of the main window, announced. `tabla` is
/// proposed, with `fija` for good. The box files it in its current folder. `otros` gets what else was made with it in
/// the box. Null when it was cancelled, the box does not hold that kind, or cannot be edited, which is told.
ZCMapObjeto* NuevoConAsistente(EMITipoMapObjeto, ZCMapCaja*, QWidget* parent, const ZCIdentificadorRef& tabla = {},
                               bool fija = false, QList<ZCMapObjeto*>* otros = nullptr);
