/*
 * Replays on a list the difference between two states of its copy, or takes the later state whole
 * if nothing else has touched it.
 */
#include "core/records/SigueLista.h"

#include "core/records/ZCTabladir.h"

void SigueLista(ZCTabladir& lista, const ZCTabladir& antes, const ZCTabladir& despues)
{
    if (lista == antes) {
        lista = despues;
        return;
    }
    ZCTabladir fuera = antes, nuevas = despues;
    fuera.Quitar(despues);
    nuevas.Quitar(antes);
    lista.Quitar(fuera);
    lista.Anadir(nuevas, false);
}
