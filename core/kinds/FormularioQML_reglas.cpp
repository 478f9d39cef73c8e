#include "core/kinds/FormularioQML.h"

EMIOrigenDeDatos GetOrigenFormularioQML(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
EMIOrigenDeDatos GetDestinoFormularioQML(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
