#pragma once

#include "server/ZCPeticion.h"

// The administration of the server.

void InstalarSolucion(ZCPeticion&);
