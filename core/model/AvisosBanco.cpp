/*
 * Creates one notifier at the first call and returns that same pointer ever after.
 */
#include "core/model/AvisosBanco.h"

AvisosBanco* GetAvisosBanco()
{
    static auto* avisos = new AvisosBanco;
    return avisos;
}

#include "moc_AvisosBanco.cpp"
