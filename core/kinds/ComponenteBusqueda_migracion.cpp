#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapComponenteBusquedaVersion0000[] = {
    tdInt8, tdFormula, tdIdentificador, tdInt8, tdFormula, tdListaFormulas, tdListaFormulas};
static constexpr int _anFromToComponenteBusquedaVersion0000[] = {0, 1, 3, 5, 6, 7, 8};

static constexpr ZCVersionAnterior versionesComponenteBusqueda[] = {
    {_aMapComponenteBusquedaVersion0000, _anFromToComponenteBusquedaVersion0000},
};

const EMITipoDeDato* GetInfoVersion_MigracionComponenteBusqueda(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versionesComponenteBusqueda, version, count);
}

bool Do_MigracionComponenteBusqueda(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                                    ZCValoresPropiedades& nuevos)
{
    return Migra(versionesComponenteBusqueda, o, version, viejos, nuevos);
}
