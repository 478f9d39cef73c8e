/*
 * Lists the earlier layouts of this kind, oldest first, each by the data types of its properties;
 * the second has one more property and a from-to table.
 */
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapIndiceLocalizadorVersion0000[] = {tdIdentificador, tdReferencia};

static constexpr EMITipoDeDato _aMapIndiceLocalizadorVersion0001[] = {tdIdentificador, tdReferencia, tdListaFormulas};
static constexpr int _anFromToIndiceLocalizadorVersion0001[] = {1, 3, 4};

constexpr ZCVersionAnterior versionesIndiceLocalizador[] = {
    {_aMapIndiceLocalizadorVersion0000},
    {_aMapIndiceLocalizadorVersion0001, _anFromToIndiceLocalizadorVersion0001},
};
