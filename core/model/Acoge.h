#pragma once

#include <memory>

class ZCContenedorMapObjetos;
class ZCMapObjeto;

/// Takes an object that belongs to nobody into a box or an object, numbered when its identifier is taken; a box files
/// it in its current folder. `posicion` is that in the user's order: -1 and what lies beyond the end are the end. Null,
/// and the object gone, for a kind that does not belong there. The box must be locked for editing.
ZCMapObjeto* Acoge(ZCContenedorMapObjetos*, std::unique_ptr<ZCMapObjeto>, int posicion = -1);
