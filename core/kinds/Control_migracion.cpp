/*
 * Tells how the properties of a control were stored in earlier versions, so that old values can be
 * brought forward. Each type table gives the type of a value by its position, and versionesControl
 * lists the versions from the oldest on. An entry may add a number that covers just the front of a
 * shared table, a map of positions, or a function for values that need more than a move. These
 * tables describe data already saved, so a change in today's properties calls for a new entry and
 * not for an edit of an old one.
 */
#include "core/kinds/Control.h"
#include "core/kinds/ZCVersionAnterior.h"

// clang-format off
static constexpr EMITipoDeDato _aMapControlVersion0000[] = {
    tdInt8, tdUInt16, tdUInt16, tdUInt16, tdUInt16, tdTextosIdiomas, tdBool, tdFormula, tdFormula, tdFormula, tdInt8,
    tdUInt8, tdFormula, tdTexto, tdColor, tdColor, tdColor, tdColor, tdColor, tdColor, tdBool, tdFont, tdInt8, tdInt8,
    tdBool, tdReferencia, tdInt8, tdInt8, tdInt8, tdFormula, tdFormula, tdInt8, tdInt8, tdBool, tdBool, tdInt8,
    tdUInt32, tdReferencia, tdInt8, tdInt32, tdInt32, tdBool, tdTexto, tdBool, tdInt8, tdBool, tdBool, tdBool, tdBool,
    tdBool, tdInt8, tdIdentificador, tdIdentificador, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal,
    tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal,
    tdReferenciaTotal, tdReferenciaTotal, tdInt8, tdInt8, tdInt8, tdInt8, tdInt8, tdInt8, tdInt8, tdInt8, tdInt8
};
// clang-format on

static void ControlDe0A1(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    // Positions in the layout that follows the oldest one, written as numbers because today's
    // constants may have moved: the later map takes 39 to 40 and 73 to 74. The oldest table ends
    // at 72, so 73 and 80 are new there.
    const int minimo = 39, maximo = 40, menuContextoTexto = 45, tipoMenuContexto = 73, autocompletar = 80;
    nuevos.ValorPropio<bool>(autocompletar) = true;
    const qint8 tipo = viejos.Valor<qint8>(Control_Tipo);
    const bool tieneInterruptor = tipo == ctCajaDeTexto || tipo == ctObjetoDibujo || tipo == ctCajaDeTextoEnriquecido;
    // Three types had a switch for the context menu. Where it was off, the new property is left
    // unset; where it was on, and for types without a switch, it becomes mcPorDefecto.
    if (!tieneInterruptor || viejos.Valor<bool>(menuContextoTexto))
        nuevos.ValorPropio<qint8>(tipoMenuContexto) = mcPorDefecto;
    // The limits were tdInt32 and are now tdDouble, so they are read as int and written as double;
    // the position stays the same.
    nuevos.ValorPropio<double>(minimo) = viejos.Valor<int>(minimo);
    nuevos.ValorPropio<double>(maximo) = viejos.Valor<int>(maximo);
}

// clang-format off
static constexpr EMITipoDeDato _aMapControlVersion0003[] = {
    tdInt8, tdUInt16, tdUInt16, tdUInt16, tdUInt16, tdTextosIdiomas, tdBool, tdFormula, tdFormula, tdFormula, tdInt8,
    tdUInt8, tdFormula, tdTexto, tdColor, tdColor, tdColor, tdColor, tdColor, tdColor, tdBool, tdFont, tdInt8, tdInt8,
    tdBool, tdReferencia, tdInt8, tdInt8, tdInt8, tdFormula, tdFormula, tdInt8, tdInt8, tdBool, tdBool, tdInt8,
    tdUInt32, tdReferencia, tdInt8, tdDouble, tdDouble, tdBool, tdTexto, tdBool, tdInt8, tdBool, tdBool, tdBool,
    tdBool, tdBool, tdInt8, tdIdentificador, tdIdentificador, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal,
    tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal,
    tdReferenciaTotal, tdReferenciaTotal, tdInt8, tdInt8, tdInt8, tdInt8, tdInt8, tdInt8, tdInt8, tdInt8, tdInt8,
    tdInt8, tdReferencia, tdInt8, tdReferencia, tdDouble, tdDouble, tdDouble, tdBool, tdBool, tdInt8, tdFormula,
    tdFormula, tdFormula, tdReferenciaTotal, tdInt8, tdIdentificador
};
// The index is the old position and the value the new one. The identifier at 88, the last, moves
// to 12, and what stood from 12 to 87 goes up by one: 12 to 13, 87 to 88. There must be one entry
// for each of the 89 types in the table above.
static constexpr int _anFromToControlVersion0003[] = {
    0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29, 30, 31,
    32, 33, 34, 35, 36, 37, 38, 39, 40, 41, 42, 43, 44, 45, 46, 47, 48, 49, 50, 51, 52, 53, 54, 55, 56, 57, 58, 59,
    60, 61, 62, 63, 64, 65, 66, 67, 68, 69, 70, 71, 72, 73, 74, 75, 76, 77, 78, 79, 80, 81, 82, 83, 84, 85, 86, 87,
    88, 12
};
// clang-format on

// clang-format off
static constexpr EMITipoDeDato _aMapControlVersion0004[] = {
    tdInt8, tdUInt16, tdUInt16, tdUInt16, tdUInt16, tdTextosIdiomas, tdBool, tdFormula, tdFormula, tdFormula, tdInt8,
    tdUInt8, tdIdentificador, tdFormula, tdTexto, tdColor, tdColor, tdColor, tdColor, tdColor, tdColor, tdBool,
    tdFont, tdInt8, tdInt8, tdBool, tdReferencia, tdInt8, tdInt8, tdInt8, tdFormula, tdFormula, tdInt8, tdInt8,
    tdBool, tdBool, tdInt8, tdUInt32, tdReferencia, tdInt8, tdDouble, tdDouble, tdBool, tdTexto, tdBool, tdInt8,
    tdBool, tdBool, tdBool, tdBool, tdBool, tdInt8, tdIdentificador, tdIdentificador, tdReferenciaTotal,
    tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal,
    tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdReferenciaTotal, tdInt8, tdInt8, tdInt8, tdInt8,
    tdInt8, tdInt8, tdInt8, tdInt8, tdInt8, tdInt8, tdReferencia, tdInt8, tdReferencia, tdDouble, tdDouble, tdDouble,
    tdBool, tdBool, tdInt8, tdFormula, tdFormula, tdFormula, tdReferenciaTotal, tdInt8
};
// clang-format on

constexpr ZCVersionAnterior versionesControl[] = {
    {_aMapControlVersion0000, nullptr, ControlDe0A1},
    {_aMapControlVersion0003, 81},
    {_aMapControlVersion0003, 88},
    {_aMapControlVersion0003, _anFromToControlVersion0003},
    {_aMapControlVersion0004},
};
