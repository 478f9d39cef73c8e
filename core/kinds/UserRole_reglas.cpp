#include "core/kinds/UserRole.h"

void GetTablaPropiedadUserRole(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
