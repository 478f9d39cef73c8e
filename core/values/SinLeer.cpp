#include "core/values/SinLeer.h"

static thread_local unsigned int sinLeer = 0;
static thread_local unsigned short motivoSinLeer = 0;

unsigned int GetSinLeer() { return sinLeer; }
unsigned short GetMotivoSinLeer() { return motivoSinLeer; }

void AnotaSinLeer(unsigned short codigo)
{
    ++sinLeer;
    motivoSinLeer = codigo;
}
