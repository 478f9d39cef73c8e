#include "core/kinds/CondicionEstilo.h"

void OnInitCondicionEstilo(ZCMapObjeto*) {}
void GetTablaPropiedadCondicionEstilo(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
