#pragma once

#include "core/kinds/Comun.h"

// What the rows of all kinds of lists say of the properties that they share: the forms for one of their records, the
// choice of a context menu with the menu behind it, and a toolbar with its position behind it.

bool IsVisiblePropiedadLista(int, ZCMapObjeto*);
/// Only a custom context menu stays named.
void PostSetPropiedadLista(int, ZCMapObjeto*);
void GetItemsPropiedadLista(int, ZCMapObjeto*, ZCEnumList&);
void GetErroresLista(const ZCMapObjeto*, ZCMapErrorInfo*);
