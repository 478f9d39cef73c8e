#pragma once

#include "devgui/editors/Edicion.h"

#include <functional>

// What a cell does with a new value: lock test, one undo step, notices, the change. False when it could not be made.

bool CambiaCelda(QUndoStack*, ZCMapObjeto*, EPropiedadComun, ZCView* vista, const std::function<void()>& cambia);
bool CambiaCelda(QUndoStack*, ZCMapObjeto*, int propiedad, ZCView* vista, const std::function<void()>& cambia);
/// Asks for the other boxes that name the object, too. An empty, equal or taken identifier changes nothing.
bool RenombraCelda(QUndoStack*, ZCMapObjeto*, const ZCIdentificadorPrimario&, ZCView* vista);
