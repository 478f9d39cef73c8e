/*
 * Describes how stored TitanGrid objects of the previous layout become current ones. A list of the
 * old types, a table of target positions and a function for the values that need more than a move
 * are joined in one entry.
 */
#include "core/kinds/TitanGrid.h"
#include "core/kinds/ZCVersionAnterior.h"

// clang-format off
static constexpr EMITipoDeDato _aMapTitanGridVersion0000[] = {
    tdBool, tdBool, tdBool, tdBool, tdUInt16, tdBool, tdInt8, tdUInt16, tdBool, tdBool, tdInt8, tdUInt16, tdColor,
    tdBool, tdReferencia, tdReferencia, tdReferencia, tdReferencia, tdInt8, tdReferencia, tdReferencia, tdInt8,
    tdUInt32
};
// Runs parallel to the 23 types above. Entries 14 to 16, three references, are -1 and have no
// target of their own; the others keep their index.
static constexpr int _anFromToTitanGridVersion0000[] = {
    0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, -1, -1, -1, 17, 18, 19, 20, 21, 22
};
// clang-format on

static void TitanGridDe0A1(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    PonFormularios(viejos, nuevos, TitanGrid_FormularioAlta);
}

constexpr ZCVersionAnterior versionesTitanGrid[] = {
    {_aMapTitanGridVersion0000, _anFromToTitanGridVersion0000, TitanGridDe0A1},
};
