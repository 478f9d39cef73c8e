#include "core/kinds/IndiceComplejo.h"

void OnInitIndiceComplejo(ZCMapObjeto*) {}
bool IsEnablePropiedadIndiceComplejo(int, ZCMapObjeto*) { return true; }
bool IsVisiblePropiedadIndiceComplejo(int, ZCMapObjeto*) { return true; }
bool PreSetPropiedadIndiceComplejo(int, ZCMapObjeto*, void*) { return true; }
void GetTablaPropiedadIndiceComplejo(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadIndiceComplejo(int, ZCMapObjeto*, ZCEnumList&) {}
void AutoCalculaPropiedadIndiceComplejo(int, ZCMapObjeto*) {}

int GetLongitudClaveIndiceComplejo(const ZCMapObjeto*) { return 0; }
int GetParteLongitudClaveIndiceComplejo(const ZCMapObjeto*, int) { return 0; }
int SumaLongitudPartesIndiceComplejoMultiplesClaves(const ZCMapObjeto*, int) { return 0; }
int PartesRealesParaBuscarIndiceComplejo(const ZCMapObjeto*) { return 0; }
bool EsEstadisticoIndiceComplejo(const ZCMapObjeto*) { return false; }
ZCMapObjeto* GetCampoResolucionDirIndiceComplejo(const ZCMapObjeto*) { return nullptr; }
void GetAllTablasMaestras(const ZCMapObjeto*, QList<ZCIdentificadorRef>&) {}
