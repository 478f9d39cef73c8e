#include "core/kinds/FormularioQML.h"

void GetItemsPropiedadFormularioQML(int, ZCMapObjeto*, ZCEnumList&) {}
EMIOrigenDeDatos GetOrigenFormularioQML(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
EMIOrigenDeDatos GetDestinoFormularioQML(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
