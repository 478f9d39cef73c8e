/*
 * Converts list views stored in the earlier layout, whose three forms were plain references.
 */
#include "core/kinds/ListView.h"
#include "core/kinds/ZCVersionAnterior.h"

// clang-format off
static constexpr EMITipoDeDato _aMapListViewVersion0000[] = {
    tdInt8, tdFormula, tdReferencia, tdFormula, tdFont, tdColor, tdUInt16, tdBool, tdReferencia, tdReferencia,
    tdReferencia, tdInt8, tdReferencia, tdReferencia, tdInt8, tdUInt32
};
// Entries 8 to 10 are -1 because those forms changed type and cannot be copied directly;
// ListViewDe0A1 fills them instead.
static constexpr int _anFromToListViewVersion0000[] = {
    0, 1, 2, 3, 4, 5, 6, 7, -1, -1, -1, 11, 12, 13, 14, 15
};
// clang-format on

static void ListViewDe0A1(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    PonFormularios(viejos, nuevos, ListView_FormularioAlta);
}

constexpr ZCVersionAnterior versionesListView[] = {
    {_aMapListViewVersion0000, _anFromToListViewVersion0000, ListViewDe0A1},
};
