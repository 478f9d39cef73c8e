#include "core/kinds/ParteIndice.h"

bool IsEnablePropiedadParteIndice(int, ZCMapObjeto*) { return true; }
bool IsVisiblePropiedadParteIndice(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadParteIndice(int, ZCMapObjeto*) {}
void GetTablaPropiedadParteIndice(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadParteIndice(int, ZCMapObjeto*, ZCEnumList&) {}
void AutoCalculaPropiedadParteIndice(int, ZCMapObjeto*) {}
ZCMapObjeto* GetObjetoPropiedadParteIndice(int, const ZCMapObjeto*) { return nullptr; }

bool SetCampoParte(ZCMapObjeto*, const ZCIdentificadorPrimario&) { return false; }
ZCMapObjeto* GetMapCampoParte(const ZCMapObjeto*) { return nullptr; }
EMIConversionParteIndice GetConversionParteIndice(const ZCMapObjeto*) { return {}; }
bool EsMultiClaveParteIndice(const ZCMapObjeto*) { return false; }
bool IsPorcionFijaDeFormulaParte(const ZCMapObjeto*) { return false; }
int GetPorcionFijaDeFormulaParte(const ZCMapObjeto*) { return 0; }
int GetLongitudRealParte(const ZCMapObjeto*) { return 0; }
int GetLongitudMaxParte(const ZCMapObjeto*) { return 0; }
