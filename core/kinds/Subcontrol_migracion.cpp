/*
 * Gives the property types of the two older subcontrol layouts and passes them, with the version
 * asked for, to the migration functions shared with other kinds.
 */
#include "core/kinds/Subcontrol.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapSubcontrolVersion0000[] = {tdReferencia, tdReferencia, tdFormula};

static constexpr EMITipoDeDato _aMapSubcontrolVersion0001[] = {tdReferencia, tdReferencia, tdFormula, tdIdentificador};

// The lists run from the shorter layout to the longer one, which adds an identifier in fourth
// place, where the extension sheet stands today.
static constexpr ZCVersionAnterior versionesSubcontrol[] = {
    {_aMapSubcontrolVersion0000},
    {_aMapSubcontrolVersion0001},
};

const EMITipoDeDato* GetInfoVersion_MigracionSubcontrol(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versionesSubcontrol, version, count);
}

bool Do_MigracionSubcontrol(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                            ZCValoresPropiedades& nuevos)
{
    return Migra(versionesSubcontrol, o, version, viejos, nuevos);
}
