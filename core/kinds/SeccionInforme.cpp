/*
 * Describes the report section to the object model: the texts of its types, the table of its
 * properties and the ZCMapInfo that ties them to the rule functions. The information is built at
 * compile time by a lambda that runs once. Its hooks point to the functions declared in
 * SeccionInforme.h, through which the generic object code reaches the behaviour of a section.
 */
#include "core/kinds/SeccionInforme.h"

// Indexed by EMITipoSeccionInforme, so the texts must stand in the order of that enumeration:
// secDetalle is 3 and finds "Detalle".
static constexpr const char* nombresSeccionInformeTipos[] = {
    QT_TRANSLATE_NOOP("MapSeccionInformeTipos", "Cabecera de informe"),
    QT_TRANSLATE_NOOP("MapSeccionInformeTipos", "Cabecera de página"),
    QT_TRANSLATE_NOOP("MapSeccionInformeTipos", "Cabecera de agrupamiento"),
    QT_TRANSLATE_NOOP("MapSeccionInformeTipos", "Detalle"),
    QT_TRANSLATE_NOOP("MapSeccionInformeTipos", "Pie de agrupamiento"),
    QT_TRANSLATE_NOOP("MapSeccionInformeTipos", "Pie de página"),
    QT_TRANSLATE_NOOP("MapSeccionInformeTipos", "Pie de informe"),
};
// The context must be the same as in the marked texts above, or their translations are not found.
constexpr ZCNombresEnum _apszMOSeccionInformeTipos("MapSeccionInformeTipos", nombresSeccionInformeTipos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesSeccionInforme[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de sección"), tdInt8, moNinguno, teLista, &_apszMOSeccionInformeTipos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de visible"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Salto de página"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Puede partirse"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Agrupamiento"), tdIdentificador, moAgrupamientoInforme},
};

// A section holds controls only; groupings belong to the report and are merely named by the
// section.
static constexpr EMITipoMapObjeto _aTiposSubObjSeccionInforme[] = {moControlInforme};

constexpr ZCMapInfo _MapinfoSeccionInforme = [] {
    ZCMapInfo i;
    i.kind = moSeccionInforme;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Sección");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Secciones");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "SECCION");
    i.icono = "mo_seccioninforme";
    i.magic = 0x0FAF;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // The count comes from the enumeration in the header and the rows from the table above. Both
    // have seven entries in the same order, and a new property has to be added to both at the same
    // position.
    i.PonPropiedades<SeccionInforme_NumeroPropiedades>(_aMapPropiedadesSeccionInforme);
    i.PonSubobjetos(_aTiposSubObjSeccionInforme);
    i.OnInit = OnInitSeccionInforme;
    i.IsVisible = IsVisiblePropiedadSeccionInforme;
    i.PostSet = PostSetPropiedadSeccionInforme;
    i.GetTabla = GetTablaPropiedadSeccionInforme;
    i.GetItems = GetItemsPropiedadSeccionInforme;
    // Needed because a grouping is looked up in the report of the section, which the general
    // lookup may not do.
    i.GetObjeto = GetObjetoPropiedadSeccionInforme;
    return i;
}();
