/*
 * Converts stored QML lists step by step from two earlier layouts. Each step pairs the old types
 * with a map from old to new index, plus a function where copying isn't enough.
 */
#include "core/kinds/PVCListaQML.h"
#include "core/kinds/ZCVersionAnterior.h"

// clang-format off
static constexpr EMITipoDeDato _aMapPVCListaQMLVersion0000[] = {
    tdInt8, tdFormula, tdFormula, tdReferencia, tdReferencia, tdReferencia, tdInt8, tdReferencia, tdReferencia,
    tdInt8, tdUInt32
};
// Old index 0 goes to 1 and old 10 to 11, because the script was put in front. No old value feeds
// the new index 0.
static constexpr int _anFromToPVCListaQMLVersion0000[] = {
    1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11
};
// clang-format on

// clang-format off
static constexpr EMITipoDeDato _aMapPVCListaQMLVersion0001[] = {
    tdScript, tdInt8, tdFormula, tdFormula, tdReferencia, tdReferencia, tdReferencia, tdInt8, tdReferencia,
    tdReferencia, tdInt8, tdUInt32
};
// -1 marks the three forms, which are not copied because their type changed from tdReferencia to
// tdReferenciaTotal.
static constexpr int _anFromToPVCListaQMLVersion0001[] = {
    0, 1, 2, 3, -1, -1, -1, 7, 8, 9, 10, 11
};
// clang-format on

static void PVCListaQMLDe1A2(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    // Index 4 is the first form in both layouts. If a property were inserted before it, this
    // constant would move while the old layout would not.
    PonFormularios(viejos, nuevos, PVCListaQML_FormularioAlta);
}

// Oldest first: the targets of the first map fit the types of the second layout, not those of the
// present one.
constexpr ZCVersionAnterior versionesPVCListaQML[] = {
    {_aMapPVCListaQMLVersion0000, _anFromToPVCListaQMLVersion0000},
    {_aMapPVCListaQMLVersion0001, _anFromToPVCListaQMLVersion0001, PVCListaQMLDe1A2},
};
