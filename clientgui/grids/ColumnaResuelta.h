#pragma once

#include "clientgui/session/records/CaminoCampo.h"
#include "core/model/ZCFormula.h"

#include <QStringList>
#include <QVariant>
#include <QVector>

class ZCMapObjeto;

/// A formula whose value a cell shows.
struct ContenidoResuelto
{
    ContenidoResuelto() = default;
    ContenidoResuelto(const ZCFormula&, const ZCMapObjeto* tabla);

    ZCFormula formula;
    CaminoCampo camino;
    QString ruta;     ///< to a field; empty when the formula is more than that
    int especial = 0; ///< the name (1) or the icon (2) of the item of a static table to which `campo` points
    const ZCMapObjeto* campo = nullptr; // after `especial`, which is found out with it
};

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
    /// Of either grid.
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
