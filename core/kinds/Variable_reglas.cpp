#include "core/kinds/Variable.h"

void OnInitVariable(ZCMapObjeto*) {}
bool IsEnablePropiedadVariable(int, ZCMapObjeto*) { return true; }
bool IsVisiblePropiedadVariable(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadVariable(int, ZCMapObjeto*) {}

void GetMimeSourceIcosTipoVariable(EMITipoVariable, QString&, bool) {}
void CalculaRangosMinimoMaximoVariable(const ZCMapObjeto*, double&, double&) {}
void GetRangosMinimoMaximoVariable(const ZCMapObjeto*, double&, double&) {}
