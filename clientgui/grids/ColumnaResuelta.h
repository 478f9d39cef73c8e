#pragma once

#include "clientgui/session/records/ContenidoResuelto.h"

#include <QVariant>
#include <QVector>

/// What a column object says of its cells, worked out once for all of them.
struct ColumnaResuelta
{
    /// The first whose formula holds for a record gives its cell font and colours.
    struct Estilo
    {
        ZCFormula formula;
        CaminoCampo camino;
        QVariant fuente, color, fondo;
    };

    ColumnaResuelta() = default;
    /// For a column of either grid.
    ColumnaResuelta(const ZCMapObjeto* columna, const ZCMapObjeto* tabla);

    const ZCMapObjeto* objeto = nullptr;
    ContenidoResuelto cuerpo, icono;
    ContenidoResuelto prefijo, sufijo, decimales; ///< of numbers
    int formato = 0;
    int alineamiento = 0;
    Estilo normal;
    QVector<Estilo> estilos;

private:
    void PonEstilos(const ZCMapObjeto* tabla);
};
