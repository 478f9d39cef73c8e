/*
 * Brings the stored values of older columns up to the present properties. The table describes
 * three former layouts that share one type map, and its first entry also names a function that
 * fills in values by hand.
 */
#include "core/kinds/Columna.h"
#include "core/kinds/Enumeraciones.h"
#include "core/kinds/ZCVersionAnterior.h"

static void ColumnaDe0A1(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    nuevos.ValorPropio<qint8>(Columna_TipoMenuContexto) = mpPorDefecto;
    // A column that had an edit menu gets mecIzquierda, as mecNinguno would hide the menu
    // property.
    if (!viejos.Valor<ZCIdentificadorRef>(Columna_MenuEdicionCuerpo).IsEmpty())
        nuevos.ValorPropio<qint8>(Columna_TipoMenuEdicion) = mecIzquierda;
    // The same start value that OnInitColumna gives to new columns.
    nuevos.ValorPropio<bool>(Columna_Autocompletar) = true;
}

// clang-format off
static constexpr EMITipoDeDato _aMapColumnaVersion0002[] = {
    tdUInt16, tdInt8, tdBool, tdFormula, tdFormula, tdFont, tdColor, tdInt8, tdInt8, tdFormula, tdFormula, tdFont,
    tdColor, tdInt8, tdInt8, tdBool, tdBool, tdBool, tdFormula, tdInt8, tdReferencia, tdBool, tdInt8, tdFormula,
    tdFont, tdInt8, tdInt8, tdBool, tdInt8, tdInt32, tdTextosIdiomas, tdIdentificador, tdDouble, tdDouble, tdBool,
    tdTexto, tdInt8, tdReferencia, tdInt8, tdDouble, tdInt8, tdFormula, tdFormula, tdFormula, tdBool, tdInt8,
    tdReferenciaTotal, tdReferencia, tdIdentificador, tdFormula, tdFormula
};
// clang-format on

constexpr ZCVersionAnterior versionesColumna[] = {
    {_aMapColumnaVersion0002, 30, nullptr, ColumnaDe0A1},
    {_aMapColumnaVersion0002, 47},
    {_aMapColumnaVersion0002},
};
