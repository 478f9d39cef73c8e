#include "core/kinds/Proceso.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapProcesoVersion0000[] = {tdInt8, tdReferencia, tdInt8};

static constexpr ZCVersionAnterior versiones[] = {
    {_aMapProcesoVersion0000},
};

const EMITipoDeDato* GetInfoVersion_MigracionProceso(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versiones, version, count);
}

bool Do_MigracionProceso(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                         ZCValoresPropiedades& nuevos)
{
    return Migra(versiones, o, version, viejos, nuevos);
}
