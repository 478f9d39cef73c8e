#include "core/kinds/BlocFormularios.h"

void OnInitBlocFormularios(ZCMapObjeto*) {}
bool IsVisiblePropiedadBlocFormularios(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadBlocFormularios(int, ZCMapObjeto*) {}
void GetItemsPropiedadBlocFormularios(int, ZCMapObjeto*, ZCEnumList&) {}

void CheckMenupopupBlocFormularios(ZCMapObjeto*) {}
