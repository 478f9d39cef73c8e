/*
 * Describes the SVG control kind to the object model: its type, sixteen references to SVG images,
 * and the numbers for origin, range and angles. The type decides how many of the images count and
 * whether the numbers are shown, which is why the descriptor carries a visibility hook beside the
 * one that lists the choices.
 */
#include "core/kinds/Svgcontrol.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesSvgcontrol[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de control"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 1"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 2"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 3"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 4"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 5"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 6"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 7"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 8"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 9"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 10"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 11"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 12"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 13"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 14"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 15"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG 16"), tdReferencia, moSvg},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Origen x"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Origen y"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Mínimo"), tdInt32},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Máximo"), tdInt32},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Angulo inicio"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Angulo final"), tdDouble},
};

constexpr ZCMapInfo _MapinfoSvgcontrol = [] {
    ZCMapInfo i;
    i.kind = moSvgcontrol;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Control Svg");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Controles Svg");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "SVGCONTROL");
    i.icono = "mo_controlsvg";
    i.magic = 0x0C18;
    i.estilo = etMainObjeto | etCajaDeObjetos;
    // The images take positions 1 to 16 of the table and the numbers 17 to 22, after the type at
    // 0. The rules test these ranges, so a property put in between would shift what they mean.
    i.PonPropiedades<Svgcontrol_NumeroPropiedades>(_aMapPropiedadesSvgcontrol);
    // Properties that the current type does not use are hidden, but their stored values are not
    // cleared by this.
    i.IsVisible = IsVisiblePropiedadSvgcontrol;
    // The type is marked as a list but has no table of names in its entry, so its choices come
    // from this hook.
    i.GetItems = GetItemsPropiedadSvgcontrol;
    return i;
}();
