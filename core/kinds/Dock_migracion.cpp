/*
 * Lets docks stored in an earlier layout be read, by handing the old list of types to
 * GetInfoVersion and Migra.
 */
#include "core/kinds/Dock.h"
#include "core/kinds/ZCVersionAnterior.h"

// The first four properties of the present layout, before Dock_TipoVentana. This records old data,
// so it must not follow later changes to the enumeration.
static constexpr EMITipoDeDato _aMapDockVersion0000[] = {tdReferenciaTotal, tdInt8, tdInt8, tdFormula};

static constexpr ZCVersionAnterior versionesDock[] = {
    {_aMapDockVersion0000},
};

const EMITipoDeDato* GetInfoVersion_MigracionDock(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versionesDock, version, count);
}

bool Do_MigracionDock(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    return Migra(versionesDock, o, version, viejos, nuevos);
}
