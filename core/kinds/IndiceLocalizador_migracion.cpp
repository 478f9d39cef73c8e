#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapIndiceLocalizadorVersion0000[] = {tdIdentificador, tdReferencia};

static constexpr EMITipoDeDato _aMapIndiceLocalizadorVersion0001[] = {tdIdentificador, tdReferencia, tdListaFormulas};
static constexpr int _anFromToIndiceLocalizadorVersion0001[] = {1, 3, 4};

static constexpr ZCVersionAnterior versionesIndiceLocalizador[] = {
    {_aMapIndiceLocalizadorVersion0000},
    {_aMapIndiceLocalizadorVersion0001, _anFromToIndiceLocalizadorVersion0001},
};

const EMITipoDeDato* GetInfoVersion_MigracionIndiceLocalizador(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versionesIndiceLocalizador, version, count);
}

bool Do_MigracionIndiceLocalizador(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                                   ZCValoresPropiedades& nuevos)
{
    return Migra(versionesIndiceLocalizador, o, version, viejos, nuevos);
}
