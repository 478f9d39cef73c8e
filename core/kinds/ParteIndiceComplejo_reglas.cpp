#include "core/kinds/ParteIndiceComplejo.h"

bool IsEnablePropiedadParteIndiceComplejo(int, ZCMapObjeto*) { return true; }
bool IsVisiblePropiedadParteIndiceComplejo(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadParteIndiceComplejo(int, ZCMapObjeto*) {}
void GetTablaPropiedadParteIndiceComplejo(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadParteIndiceComplejo(int, ZCMapObjeto*, ZCEnumList&) {}
void AutoCalculaPropiedadParteIndiceComplejo(int, ZCMapObjeto*) {}

bool SetCampoParteIndiceComplejo(ZCMapObjeto*, const ZCFormula&) { return false; }
ZCMapObjeto* GetMapCampoParteIndiceComplejo(const ZCMapObjeto*) { return nullptr; }
EMIConversionParteIndice GetConversionParteIndiceComplejo(const ZCMapObjeto*) { return {}; }
bool EsMultiClaveParteIndiceComplejo(const ZCMapObjeto*) { return false; }
bool IsPorcionFijaDeFormulaParteIndiceComplejo(const ZCMapObjeto*) { return false; }
int GetPorcionFijaDeFormulaParteIndiceComplejo(const ZCMapObjeto*) { return 0; }
int GetLongitudRealParteIndiceComplejo(const ZCMapObjeto*) { return 0; }
