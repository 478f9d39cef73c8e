#include "core/kinds/InsertarEn.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapInsertarEnVersion0000[] = {tdReferenciaTotal, tdFormula};

static constexpr ZCVersionAnterior versiones[] = {
    {_aMapInsertarEnVersion0000},
};

const EMITipoDeDato* GetInfoVersion_MigracionInsertarEn(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versiones, version, count);
}

bool Do_MigracionInsertarEn(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                            ZCValoresPropiedades& nuevos)
{
    return Migra(versiones, o, version, viejos, nuevos);
}
