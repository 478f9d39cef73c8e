#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QSet>

class ZCMapCaja;

/// What a version of a data box keeps otherwise than another one. Whoever works with the old version can neither read
/// nor write these with the new one; everything else in the box may change under him.
struct DatosQueCambian
{
    QSet<ZCIdentificadorPrimario> tablas;  ///< whose stored fields, links or indexes are others, or that only one has
    QSet<ZCIdentificadorPrimario> indices; ///< complex ones
    QSet<ZCIdentificadorPrimario> variables;

    DatosQueCambian(const ZCMapCaja& antes, const ZCMapCaja& ahora);
    bool isEmpty() const { return tablas.isEmpty() && indices.isEmpty() && variables.isEmpty(); }
};
