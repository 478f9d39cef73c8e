/*
 * Keeps the older stored layouts of a Casillero, oldest first, with a function for each that fills
 * in what cannot be carried over by position. Each function moves the data one version forward.
 * The type arrays describe data already written, so they stay as they are when the current
 * property table changes.
 */
#include "core/kinds/Casillero.h"
#include "core/kinds/ZCVersionAnterior.h"

// clang-format off
static constexpr EMITipoDeDato _aMapCasilleroVersion0000[] = {
    tdReferencia, tdUInt16, tdInt8, tdReferencia, tdInt8, tdReferencia, tdReferencia, tdInt8
};
// clang-format on

static void CasilleroDe0A1(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    // One index serves both sides because the property is at position 1 in both layouts; only its
    // type differs. An old count of 3 becomes the formula "3".
    nuevos.ValorPropio<ZCFormula>(Casillero_ColumnasFilas) =
        ZCFormula(QString::number(viejos.Valor<quint16>(Casillero_ColumnasFilas)));
}

// clang-format off
static constexpr EMITipoDeDato _aMapCasilleroVersion0001[] = {
    tdReferencia, tdFormula, tdInt8, tdReferencia, tdInt8, tdReferencia, tdReferencia, tdInt8, tdReferencia,
    tdReferencia, tdReferencia, tdUInt32, tdInt8
};
// Positions that keep their value map to themselves. The -1 at 8, 9 and 10 leaves out the three
// forms, whose type changed from tdReferencia to tdReferenciaTotal.
static constexpr int _anFromToCasilleroVersion0001[] = {
    0, 1, 2, 3, 4, 5, 6, 7, -1, -1, -1, 11, 12
};
// clang-format on

static void CasilleroDe1A2(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    // Deals with the forms the map leaves out, starting from index 8, the first of the three.
    PonFormularios(viejos, nuevos, Casillero_FormularioAlta);
}

// The position in the array is the version number. Version 0 needs no index map, as its eight
// properties keep their places in version 1.
constexpr ZCVersionAnterior versionesCasillero[] = {
    {_aMapCasilleroVersion0000, nullptr, CasilleroDe0A1},
    {_aMapCasilleroVersion0001, _anFromToCasilleroVersion0001, CasilleroDe1A2},
};
