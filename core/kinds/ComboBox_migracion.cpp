/*
 * Converts combo views stored in the older layout, whose three forms were plain references.
 */
#include "core/kinds/ComboBox.h"
#include "core/kinds/ZCVersionAnterior.h"

// clang-format off
static constexpr EMITipoDeDato _aMapComboBoxVersion0000[] = {
    tdFormula, tdReferencia, tdFormula, tdFont, tdColor, tdReferencia, tdReferencia, tdReferencia, tdInt8,
    tdReferencia, tdReferencia, tdInt8, tdUInt32
};
// Position is the old index, value the new one; the -1 at 5, 6 and 7 leaves the forms to
// ComboBoxDe0A1.
static constexpr int _anFromToComboBoxVersion0000[] = {
    0, 1, 2, 3, 4, -1, -1, -1, 8, 9, 10, 11, 12
};
// clang-format on

static void ComboBoxDe0A1(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    PonFormularios(viejos, nuevos, ComboBox_FormularioAlta);
}

constexpr ZCVersionAnterior versionesComboBox[] = {
    {_aMapComboBoxVersion0000, _anFromToComboBoxVersion0000, ComboBoxDe0A1},
};
