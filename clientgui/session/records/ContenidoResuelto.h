#pragma once

#include "clientgui/session/records/CaminoCampo.h"
#include "core/model/ZCFormula.h"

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
