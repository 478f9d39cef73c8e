#include "core/kinds/MultiVista.h"

bool IsVisiblePropiedadMultiVista(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadMultiVista(int, ZCMapObjeto*) {}
void GetItemsPropiedadMultiVista(int, ZCMapObjeto*, ZCEnumList&) {}

void GetIdObjetosMultiVista(const ZCMapObjeto*, QList<ZCIdentificadorTotal>&) {}
void GetIdProcesosMultiVista(const ZCMapObjeto*, QList<ZCIdentificadorRef>&) {}
void GetAllObjetosParaMultiVista(const ZCMapObjeto*, EMIOrigenDeDatos, ZCIdentificadorRef&, ZCEnumList&, bool) {}
