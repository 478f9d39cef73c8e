#pragma once

#include "core/values/Lectura.h"

// The notes of the calling thread as numbers, for who compares them: `Lectura` does so by itself.

unsigned int GetSinLeer();
unsigned short GetMotivoSinLeer();
void AnotaSinLeer(unsigned short codigo);
unsigned int GetSinContestar();
