/*
 * Lets insertions stored in an earlier layout be read and converted, by passing the list of old
 * layouts to the shared migration helpers.
 */
#include "core/kinds/InsertarEn.h"
#include "core/kinds/ZCVersionAnterior.h"

// The types stand in their stored order and match the first two properties of today's table.
static constexpr EMITipoDeDato _aMapInsertarEnVersion0000[] = {tdReferenciaTotal, tdFormula};

static constexpr ZCVersionAnterior versionesInsertarEn[] = {
    {_aMapInsertarEnVersion0000},
};

const EMITipoDeDato* GetInfoVersion_MigracionInsertarEn(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versionesInsertarEn, version, count);
}

bool Do_MigracionInsertarEn(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                            ZCValoresPropiedades& nuevos)
{
    return Migra(versionesInsertarEn, o, version, viejos, nuevos);
}
