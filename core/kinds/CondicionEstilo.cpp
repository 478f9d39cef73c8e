/*
 * Describes the style condition kind: four stored properties, joined at compile time with labels,
 * flags and two hooks into one constant.
 */
#include "core/kinds/CondicionEstilo.h"
#include "core/kinds/Comun.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesCondicionEstilo[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fórmula de condición"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de texto"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo"), tdColor},
};

constexpr ZCMapInfo _MapinfoCondicionEstilo = [] {
    ZCMapInfo i;
    i.kind = moCondicionEstilo;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de estilo");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Condiciones de estilo");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "CONDESTILO");
    i.icono = "mo_condicionestilo";
    i.magic = 0x1E22;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // The enum in the header gives the count, so table and enum have to grow together and in the
    // same order.
    i.PonPropiedades<CondicionEstilo_NumeroPropiedades>(_aMapPropiedadesCondicionEstilo);
    i.OnInit = OnInitCondicionEstilo;
    // The formula is thus read against the associated table; for the font and the colours the hook
    // returns an empty reference.
    i.GetTabla = GetTablaDeFormulas;
    return i;
}();
