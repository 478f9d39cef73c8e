#include "core/kinds/ComboBox.h"

void OnInitComboBox(ZCMapObjeto*) {}
bool IsVisiblePropiedadComboBox(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadComboBox(int, ZCMapObjeto*) {}
void GetTablaPropiedadComboBox(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadComboBox(int, ZCMapObjeto*, ZCEnumList&) {}

ZCMapObjeto* GetMapDibujoIconoVacioComboBox(const ZCMapObjeto*) { return nullptr; }
QSize GetQtSizeIconoComboBox(const ZCMapObjeto*) { return {}; }
void CheckMenupopupComboBox(ZCMapObjeto*) {}
