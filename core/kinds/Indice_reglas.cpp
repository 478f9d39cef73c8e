#include "core/kinds/Indice.h"

void OnInitIndice(ZCMapObjeto*) {}
bool IsVisiblePropiedadIndice(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadIndice(int, ZCMapObjeto*) {}
void GetTablaPropiedadIndice(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadIndice(int, ZCMapObjeto*, ZCEnumList&) {}
void AutoCalculaPropiedadIndice(int, ZCMapObjeto*) {}

int GetLongitudClaveIndice(const ZCMapObjeto*) { return 0; }
int GetParteLongitudClaveIndice(const ZCMapObjeto*, int) { return 0; }
int SumaLongitudPartesIndiceMultiplesClaves(const ZCMapObjeto*, int) { return 0; }
int PartesRealesParaBuscarIndice(const ZCMapObjeto*) { return 0; }
void GetMimeSourceIcosIndice(const ZCMapObjeto*, QString&) {}
