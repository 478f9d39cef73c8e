/*
 * Describes the former layout of a stored process, three values that match the types of today's
 * first three properties, and hands it to the common functions that describe and migrate old
 * versions.
 */
#include "core/kinds/Proceso.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapProcesoVersion0000[] = {tdInt8, tdReferencia, tdInt8};

static constexpr ZCVersionAnterior versionesProceso[] = {
    {_aMapProcesoVersion0000},
};

const EMITipoDeDato* GetInfoVersion_MigracionProceso(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versionesProceso, version, count);
}

bool Do_MigracionProceso(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                         ZCValoresPropiedades& nuevos)
{
    return Migra(versionesProceso, o, version, viejos, nuevos);
}
