/*
 * Describes one break level of a report to the generic object model: a formula that gives the
 * field to group by and an order. The names of the order come first because the property table
 * takes their address.
 */
#include "core/kinds/AgrupamientoInforme.h"
#include "core/kinds/Comun.h"

// A name is found by the value of the enum, so the positions must match it: 0 is ordAscendente, 1
// is ordDescendente.
static constexpr const char* nombresAgrupamientoInformeOrdenes[] = {
    QT_TRANSLATE_NOOP("MapAgrupamientoInformeOrdenes", "Ascendente"),
    QT_TRANSLATE_NOOP("MapAgrupamientoInformeOrdenes", "Descendente"),
};
constexpr ZCNombresEnum _apszMOAgrupamientoInformeOrdenes("MapAgrupamientoInformeOrdenes",
                                                          nombresAgrupamientoInformeOrdenes);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesAgrupamientoInforme[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdFormula, moNinguno, teCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Orden"), tdInt8, moNinguno, teLista, &_apszMOAgrupamientoInformeOrdenes},
};

constexpr ZCMapInfo _MapinfoAgrupamientoInforme = [] {
    ZCMapInfo i;
    i.kind = moAgrupamientoInforme;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Agrupamiento");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Agrupamientos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "AGRUPAMIENTO");
    i.icono = "mo_agrupamientoinforme";
    i.magic = 0x0F1F;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    i.PonPropiedades<AgrupamientoInforme_NumeroPropiedades>(_aMapPropiedadesAgrupamientoInforme);
    i.IsVisible = IsVisiblePropiedadAgrupamientoInforme;
    // The field is a formula, so its table comes from the shared function for formulas.
    i.GetTabla = GetTablaDeFormulas;
    return i;
}();
