/*
 * Gives every caller the same sender of rename notices, made at the first call and never deleted.
 */
#include "core/store/AvisosRenombre.h"

AvisosRenombre* GetAvisosRenombre()
{
    static auto* avisos = new AvisosRenombre;
    return avisos;
}

#include "moc_AvisosRenombre.cpp"
