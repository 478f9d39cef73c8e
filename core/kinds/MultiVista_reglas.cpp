#include "core/kinds/MultiVista.h"

bool IsVisiblePropiedadMultiVista(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadMultiVista(int, ZCMapObjeto*) {}
void GetItemsPropiedadMultiVista(int, ZCMapObjeto*, ZCEnumList&) {}

void GetIdObjetosMultiVista(const ZCMapObjeto* o, QList<ZCIdentificadorTotal>& objetos)
{
    objetos.clear();
    for (int n = 0; n < 5; ++n)
        objetos.append(GetIdObjetoMultiVista(o, n));
}
void GetIdProcesosMultiVista(const ZCMapObjeto*, QList<ZCIdentificadorRef>&) {}
void GetAllObjetosParaMultiVista(const ZCMapObjeto*, EMIOrigenDeDatos, ZCIdentificadorRef&, ZCEnumList&, bool) {}
