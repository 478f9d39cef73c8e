/*
 * Describes the SVG image kind to the object model, as a main object whose single property is the
 * text of the image.
 */
#include "core/kinds/Svg.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesSvg[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Imagen"), tdTexto},
};

constexpr ZCMapInfo _MapinfoSvg = [] {
    ZCMapInfo i;
    i.kind = moSvg;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Imagen Svg");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Imagenes Svg");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "SVG");
    i.icono = "mo_imagensvg";
    i.magic = 0x250F;
    i.estilo = etMainObjeto | etCajaDeObjetos;
    i.PonPropiedades<Svg_NumeroPropiedades>(_aMapPropiedadesSvg);
    // Both hooks answer no for the image text, so the property is neither shown nor open to
    // editing.
    i.IsEnable = IsEnablePropiedadSvg;
    i.IsVisible = IsVisiblePropiedadSvg;
    return i;
}();
