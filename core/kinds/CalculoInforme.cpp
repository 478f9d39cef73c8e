/*
 * Describes the report calculation kind to the object model as constant data. One array lays out
 * the stored properties, another names the modes, and _MapinfoCalculoInforme joins the properties
 * with the functions that answer for items, objects and errors.
 */
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/Comun.h"

// Indexed by EMIModoCalculoInforme: 0 is Acumulado, 1 is Absoluto. The macro only marks the text
// for extraction; the literal stays untranslated here.
static constexpr const char* nombresCalculoInformeModos[] = {
    QT_TRANSLATE_NOOP("MapCalculoInformeModos", "Acumulado"),
    QT_TRANSLATE_NOOP("MapCalculoInformeModos", "Absoluto"),
};
constexpr ZCNombresEnum _apszMOCalculoInformeModos("MapCalculoInformeModos", nombresCalculoInformeModos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesCalculoInforme[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fórmula"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Variable"), tdIdentificador, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Reiniciar en"), tdIdentificador, moAgrupamientoInforme},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista, &_apszMOCalculoInformeModos},
};

constexpr ZCMapInfo _MapinfoCalculoInforme = [] {
    ZCMapInfo i;
    i.kind = moCalculoInforme;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Cálculo");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Cálculos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "CALCULO");
    i.icono = "mo_calculoinforme";
    i.magic = 0x0F2F;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // The enum's count, 4, matches the 4 rows: a new property needs a row and an enumerator at the
    // same position.
    i.PonPropiedades<CalculoInforme_NumeroPropiedades>(_aMapPropiedadesCalculoInforme);
    i.GetTabla = GetTablaDeFormulas;
    i.GetItems = GetItemsPropiedadCalculoInforme;
    i.GetObjeto = GetObjetoPropiedadCalculoInforme;
    i.PuedeFaltar = PuedeFaltarCalculoInforme;
    i.GetErrores = GetErroresCalculoInforme;
    return i;
}();
