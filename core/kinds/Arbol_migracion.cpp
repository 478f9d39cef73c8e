/*
 * Brings trees stored in the first layout to the present one, in which the three forms changed
 * from tdReferencia to tdReferenciaTotal.
 */
#include "core/kinds/Arbol.h"
#include "core/kinds/ZCVersionAnterior.h"

// clang-format off
static constexpr EMITipoDeDato _aMapArbolVersion0000[] = {
    tdBool, tdBool, tdBool, tdBool, tdReferencia, tdReferencia, tdReferencia, tdReferencia, tdInt8, tdReferencia,
    tdReferencia, tdInt8
};
// Properties keep their index except 4, 5 and 6, the three forms. Their type changed, so -1 leaves
// them out of the plain copy and ArbolDe0A1 fills them.
static constexpr int _anFromToArbolVersion0000[] = {
    0, 1, 2, 3, -1, -1, -1, 7, 8, 9, 10, 11
};
// clang-format on

static void ArbolDe0A1(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    // Starts at index 4, the first of the three forms.
    PonFormularios(viejos, nuevos, Arbol_FormularioAlta);
}

// Takes its external linkage from the declaration in Arbol.h, as a constexpr array would otherwise
// be local to this file.
constexpr ZCVersionAnterior versionesArbol[] = {
    {_aMapArbolVersion0000, _anFromToArbolVersion0000, ArbolDe0A1},
};
