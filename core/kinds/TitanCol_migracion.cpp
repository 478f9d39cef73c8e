#include "core/kinds/TitanCol.h"
#include "core/kinds/ZCVersionAnterior.h"

// clang-format off
static constexpr EMITipoDeDato _aMapTitanColVersion0000[] = {
    tdUInt16, tdInt8, tdInt8, tdInt8, tdFormula, tdReferencia, tdInt8, tdFormula, tdFont, tdColor, tdInt8, tdUInt16,
    tdBool, tdBool, tdInt8, tdInt8, tdInt8, tdIdentificador, tdUInt8, tdUInt8
};
// clang-format on

static void TitanColDe0A1(const ZCValoresPropiedades&, ZCValoresPropiedades& nuevos)
{
    nuevos.ValorPropio<qint16>(TitanCol_NumeroGrupo) = -1;
    nuevos.ValorPropio<bool>(TitanCol_Autocompletar) = true;
}

static constexpr ZCVersionAnterior versionesTitanCol[] = {
    {_aMapTitanColVersion0000, nullptr, TitanColDe0A1},
};

const EMITipoDeDato* GetInfoVersion_MigracionTitanCol(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versionesTitanCol, version, count);
}

bool Do_MigracionTitanCol(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                          ZCValoresPropiedades& nuevos)
{
    return Migra(versionesTitanCol, o, version, viejos, nuevos);
}
