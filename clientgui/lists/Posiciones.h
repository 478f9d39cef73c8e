#pragma once

#include "core/records/ZCTabladir.h"

/// Where a list has the records that the other holds, too, in one walk: looking for each of them takes seconds when
/// somebody has marked some ten thousand.
inline QVector<int> GetPosiciones(const ZCTabladir& lista, const ZCTabladir& otra)
{
    QVector<int> posiciones;
    for (unsigned int i = 0; i < lista.count(); ++i)
        if (otra.Contiene(lista.at(i)))
            posiciones.append(int(i));
    return posiciones;
}
