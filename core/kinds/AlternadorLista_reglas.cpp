#include "core/kinds/AlternadorLista.h"

bool IsVisiblePropiedadAlternadorLista(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadAlternadorLista(int, ZCMapObjeto*) {}
void GetItemsPropiedadAlternadorLista(int, ZCMapObjeto*, ZCEnumList&) {}

void GetIdObjetosAlternadorLista(const ZCMapObjeto*, QList<ZCIdentificadorTotal>&) {}
void GetAllObjetosParaAlternadorLista(const ZCMapObjeto*, EMIOrigenDeDatos, ZCIdentificadorRef&, ZCEnumList&, bool) {}
