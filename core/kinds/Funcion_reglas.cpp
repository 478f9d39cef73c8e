#include "core/kinds/Funcion.h"

bool IsVisiblePropiedadFuncion(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadFuncion(int, ZCMapObjeto*) {}
void GetItemsPropiedadFuncion(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadFuncion(int, const ZCMapObjeto*) { return nullptr; }

int NumeroParametrosFuncion(const ZCMapObjeto*) { return 0; }
void GetIdVariablesFuncion(const ZCMapObjeto*, QList<ZCIdentificadorPrimario>&) {}
void SetIdVariablesFuncion(ZCMapObjeto*, const QList<ZCIdentificadorPrimario>&) {}
