/*
 * Builds at compile time the descriptor of a part of a complex index: its property rows, its names
 * and style, and the hooks that carry its rules. Four of the six hooks are those of a simple part
 * and find each property by the simple part's index, so both kinds must keep the same layout.
 */
#include "core/kinds/ParteIndiceComplejo.h"

// Neither enum sets explicit values, so an equal last index, 7, means equally many properties
// before it. Two properties swapped in one enum alone would still pass, so change both orders
// together.
static_assert(int(ParteIndiceComplejo_Signo) == int(ParteIndice_Signo), "both kinds of parts share their hooks");

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesParteIndiceComplejo[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista, &_apszMOParteModos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdFormula, moCampo, teCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fórmula"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud"), tdUInt16, moNinguno, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Conversión"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Decimales"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Signo"), tdBool},
};

constexpr ZCMapInfo _MapinfoParteIndiceComplejo = [] {
    ZCMapInfo i;
    i.kind = moParteIndiceComplejo;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Parte índice complejo");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Partes índice complejo");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "PARTEINDCOM");
    i.icono = "mo_parteindicecomplejo";
    i.magic = 0x13BF;
    i.estilo = etSubObjeto | etCajaDeDatos | etOrdenFisico;
    i.PonPropiedades<ParteIndiceComplejo_NumeroPropiedades>(_aMapPropiedadesParteIndiceComplejo);
    i.IsEnable = IsEnablePropiedadParteIndice;
    i.IsVisible = IsVisiblePropiedadParteIndice;
    i.PostSet = PostSetPropiedadParteIndice;
    // These two are its own because "Campo" holds a formula on the primary table here, not the
    // name of a field.
    i.GetTabla = GetTablaPropiedadParteIndiceComplejo;
    i.GetItems = GetItemsPropiedadParteIndiceComplejo;
    i.AutoCalcula = AutoCalculaPropiedadParteIndice;
    return i;
}();
