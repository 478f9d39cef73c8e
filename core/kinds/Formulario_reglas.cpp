#include "core/kinds/Formulario.h"

void OnInitFormulario(ZCMapObjeto*) {}
bool IsVisiblePropiedadFormulario(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadFormulario(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadFormulario(int, ZCMapObjeto*, ZCEnumList&) {}
EMIOrigenDeDatos GetOrigenFormulario(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
EMIOrigenDeDatos GetDestinoFormulario(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
bool IsEnableAltaTipoSubObjetoFormulario(const ZCMapObjeto*, EMITipoMapObjeto) { return true; }

void GetIconoFormulario(const ZCMapObjeto*, QIcon&) {}
const ZCImagen* GetImagenFondoFormulario(const ZCMapObjeto*) { return nullptr; }
