/*
 * Lets complex indexes stored with an earlier property layout be read and converted, by handing
 * one table of old layouts to the general migration functions.
 */
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ZCVersionAnterior.h"

// Types of the first five properties, from the search table to the number of keys, in stored
// order. It describes data already written, so it must not follow later changes to the properties.
static constexpr EMITipoDeDato _aMapIndiceComplejoVersion0000[] = {tdReferencia, tdInt8, tdFormula, tdListaTextos,
                                                                   tdUInt8};

static constexpr ZCVersionAnterior versionesIndiceComplejo[] = {
    {_aMapIndiceComplejoVersion0000},
};

const EMITipoDeDato* GetInfoVersion_MigracionIndiceComplejo(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versionesIndiceComplejo, version, count);
}

bool Do_MigracionIndiceComplejo(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                                ZCValoresPropiedades& nuevos)
{
    return Migra(versionesIndiceComplejo, o, version, viejos, nuevos);
}
