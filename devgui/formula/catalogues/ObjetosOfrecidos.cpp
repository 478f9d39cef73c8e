/*
 * Takes the objects of a kind that are visible from an origin and drops the private ones unless
 * edit mode is on; remove_if keeps the rest in order.
 */
#include "devgui/formula/catalogues/ObjetosOfrecidos.h"

#include "core/kinds/Comun.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

bool SeOfreceEnFormulas(const ZCMapObjeto* o) { return !o->TieneEstilo(eoPrivado) || GetEstibador()->GetModoEdicion(); }

QList<const ZCMapObjeto*> ObjetosOfrecidos(const ZCMapObjeto* origen, EMITipoMapObjeto kind)
{
    QList<const ZCMapObjeto*> objetos = GetObjetosVisibles(origen, kind);
    objetos.erase(
        std::remove_if(objetos.begin(), objetos.end(), [](const ZCMapObjeto* o) { return !SeOfreceEnFormulas(o); }),
        objetos.end());
    return objetos;
}
