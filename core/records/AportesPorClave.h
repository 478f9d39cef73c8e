#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QVector>

class ZCMapObjeto;

/// How records of another table add to one of this table that they name by its code, or by a key of its own, such as a
/// number plate.
struct AportePorClave
{
    const ZCMapObjeto* actualizacion; ///< of the other table
    ZCIdentificadorPrimario indice;   ///< of this one, with the keys; none for the code
};

/// From all loaded tables. Looked for once, as a layout is, and forgotten when any table changes. Any thread.
QVector<AportePorClave> GetAportesPorClave(const ZCMapObjeto* tabla);
/// Records of other tables add up in that field, or, with `asignan`, write into it.
bool EsTotal(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo, bool asignan = false);
