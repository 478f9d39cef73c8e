/*
 * Converts search components stored with seven properties to the present nine.
 */
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapComponenteBusquedaVersion0000[] = {
    tdInt8, tdFormula, tdIdentificador, tdInt8, tdFormula, tdListaFormulas, tdListaFormulas};
// The simple index goes from 2 to 3; nothing is copied to 2 and 4.
static constexpr int _anFromToComponenteBusquedaVersion0000[] = {0, 1, 3, 5, 6, 7, 8};

constexpr ZCVersionAnterior versionesComponenteBusqueda[] = {
    {_aMapComponenteBusquedaVersion0000, _anFromToComponenteBusquedaVersion0000},
};
