#pragma once

#include <QtGlobal>

/// The machine's physical memory in bytes.
struct tagMEMINFO
{
    quint64 libre = 0; ///< what programs can still have, caches of the system included
    quint64 ocupada = 0;
    quint64 total = 0;
};

/// False, and the record zero, when the system does not tell.
bool GetMemInfo(tagMEMINFO& info);

/// Whole percentages of the total; -1 when the system does not tell.
int GetPorcentajeMemoriaDisponible();
int GetPorcentajeMemoriaOcupada();
int CalculaPorcentajeMemoriaDisponible(const tagMEMINFO& info);
int CalculaPorcentajeMemoriaOcupada(const tagMEMINFO& info);

/// Bytes; -1 when the system does not tell.
qint64 GetSizeMemoriaLibre();
qint64 GetSizeMemoriaOcupada();
/// Read once and kept.
qint64 GetSizeMemoriaTotal();
