#include "core/kinds/Intercomunicador.h"

bool IsVisiblePropiedadIntercomunicador(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadIntercomunicador(int, ZCMapObjeto*) {}
void GetItemsPropiedadIntercomunicador(int, ZCMapObjeto*, ZCEnumList&) {}
void AutoCalculaPropiedadIntercomunicador(int, ZCMapObjeto*) {}
ZCMapObjeto* GetObjetoPropiedadIntercomunicador(int, const ZCMapObjeto*) { return nullptr; }

EMITipoIntercomunicador GetTipoIntercomunicador(const ZCMapObjeto*) { return comNinguno; }
ZCIdentificadorPrimario GetIDIntercomunicador(EMITipoIntercomunicador) { return {}; }
void SetIDIntercomunicador(ZCMapObjeto*, EMITipoIntercomunicador) {}
QString GetDescripcionTipoIntercomunicador(EMITipoIntercomunicador) { return {}; }
int NumeroParametrosIntercomunicador(const ZCMapObjeto*) { return 0; }
void GetIdVariablesIntercomunicador(const ZCMapObjeto*, QList<ZCIdentificadorPrimario>&) {}
void SetIdVariablesIntercomunicador(ZCMapObjeto*, const QList<ZCIdentificadorPrimario>&) {}
