/*
 * Holds the layouts that stored grids had in earlier versions and the steps that bring them
 * forward. A layout pairs the old types by position with a second table giving the new position of
 * each value; a function then supplies what copying alone cannot.
 */
#include "core/kinds/Rejilla.h"
#include "core/kinds/ZCVersionAnterior.h"

// clang-format off
static constexpr EMITipoDeDato _aMapRejillaVersion0000[] = {
    tdReferencia, tdReferencia, tdReferencia, tdReferencia, tdInt8, tdReferencia, tdBool, tdInt8, tdBool, tdUInt16,
    tdColor, tdColor, tdColor, tdUInt16, tdColor, tdColor, tdBool, tdColor, tdBool, tdUInt16, tdColor, tdReferencia,
    tdInt8
};
// Old position to new position. The forms change type from tdReferencia to tdReferenciaTotal, so
// they are marked -1 here and left to RejillaDe0A1.
static constexpr int _anFromToRejillaVersion0000[] = {
    -1, -1, -1, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22
};
// clang-format on

static void RejillaDe0A1(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    // Names the first of the three consecutive form properties, which must stay together.
    PonFormularios(viejos, nuevos, Rejilla_FormularioAlta);
}

// clang-format off
static constexpr EMITipoDeDato _aMapRejillaVersion0001[] = {
    tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdReferencia, tdInt8, tdReferencia, tdBool, tdInt8,
    tdBool, tdUInt16, tdColor, tdColor, tdColor, tdUInt16, tdColor, tdColor, tdBool, tdColor, tdBool, tdUInt16,
    tdColor, tdReferencia, tdInt8
};
// From old position 8 on everything moves up by one, which leaves room for
// Rejilla_CabeceraVerticalOnOff at 8: the old 8 becomes Rejilla_Editable at 9.
static constexpr int _anFromToRejillaVersion0001[] = {
    0, 1, 2, 3, 4, 5, 6, 7, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23
};
// clang-format on

static void RejillaDe2A3(const ZCValoresPropiedades&, ZCValoresPropiedades& nuevos)
{
    // Drops the stored header height on purpose; the old values are not even looked at.
    nuevos.ValorPropio<quint16>(Rejilla_AltoCabecera) = 0;
}

// Ordered from the oldest version on, so new entries go at the end.
constexpr ZCVersionAnterior versionesRejilla[] = {
    {_aMapRejillaVersion0000, _anFromToRejillaVersion0000, RejillaDe0A1},
    {_aMapRejillaVersion0001, _anFromToRejillaVersion0001},
    {25, RejillaDe2A3},
};
