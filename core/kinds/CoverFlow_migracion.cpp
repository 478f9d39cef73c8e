#include "core/kinds/CoverFlow.h"
#include "core/kinds/ZCVersionAnterior.h"

// clang-format off
static constexpr EMITipoDeDato _aMapCoverFlowVersion0000[] = {
    tdInt8, tdReferencia, tdIdentificador, tdUInt16, tdUInt16, tdFormula, tdFont, tdColor, tdReferencia, tdReferencia,
    tdReferencia, tdInt8, tdReferencia, tdReferencia, tdInt8, tdUInt32, tdUInt32
};
static constexpr int _anFromToCoverFlowVersion0000[] = {
    0, 1, 2, 3, 4, 5, 6, 7, -1, -1, -1, 11, 12, 13, 14, 15, 16
};
// clang-format on

static void CoverFlowDe0A1(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    PonFormularios(viejos, nuevos, CoverFlow_FormularioAlta);
}

constexpr ZCVersionAnterior versionesCoverFlow[] = {
    {_aMapCoverFlowVersion0000, _anFromToCoverFlowVersion0000, CoverFlowDe0A1},
};
