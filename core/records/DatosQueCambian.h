#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QMap>
#include <QSet>

class ZCMapCaja;

/// What the next version of a loaded data box keeps otherwise. Whoever works with the loaded one can neither read nor
/// write these rightly with the new one; everything else in the box may change under him.
struct DatosQueCambian
{
    /// Whose stored fields, links or indexes are others, that only one version has, whose totals are made of something
    /// else, or whose records give it.
    QSet<ZCIdentificadorPrimario> tablas;
    QSet<ZCIdentificadorPrimario> indices; ///< complex ones
    QSet<ZCIdentificadorPrimario> variables;

    /// All that a box keeps.
    static DatosQueCambian Todos(const ZCMapCaja&);
    bool isEmpty() const { return tablas.isEmpty() && indices.isEmpty() && variables.isEmpty(); }
};

/// By the identifier of the loaded data box; without those in which all stays. It may be another one than those that
/// get a new version, as each may add up or sort by what another one computes.
QMap<QString, DatosQueCambian> GetDatosQueCambian(const QMap<QString, const ZCMapCaja*>& siguientes);
