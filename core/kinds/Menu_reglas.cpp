/*
 * Decides for a menu which properties show and what its icon can be chosen from, and turns the
 * icon's reference into a picture through the drawing functions.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/Menu.h"

bool IsVisiblePropiedadMenu(int i, ZCMapObjeto*) { return i != Menu_Modo; } // no program reads it

void GetItemsPropiedadMenu(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    if (i == Menu_Icono)
        AddObjetosVisibles(o, moDibujo, items, true);
}

// The inner one-argument call picks another overload, so this is no recursion.
void GetIconoMenu(const ZCMapObjeto* o, QIcon& icono) { GetIconoDibujo(GetIconoMenu(o), icono); }
const ZCImagen* GetImagenIconoMenu(const ZCMapObjeto* o) { return GetImagenDibujo(GetIconoMenu(o)); }
