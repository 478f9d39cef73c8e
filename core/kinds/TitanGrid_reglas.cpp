#include "core/kinds/TitanGrid.h"

void OnInitTitanGrid(ZCMapObjeto*) {}
bool IsVisiblePropiedadTitanGrid(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadTitanGrid(int, ZCMapObjeto*) {}
void GetItemsPropiedadTitanGrid(int, ZCMapObjeto*, ZCEnumList&) {}
bool IsEnableAltaTipoSubObjetoTitanGrid(const ZCMapObjeto*, EMITipoMapObjeto) { return true; }

int GetNumeroColumnaTitanGrid(const ZCMapObjeto*) { return -1; }
int GetNumeroBandTitanGrid(const ZCMapObjeto*) { return -1; }
void CheckMenupopupTitanGrid(ZCMapObjeto*) {}
void ConvertMapRegillaToTitanGrid(const ZCMapObjeto*, ZCMapObjeto*) {}
