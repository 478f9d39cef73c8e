/*
 * Describes the advanced grid kind as constant data: two name tables, the ordered property table,
 * the accepted subobject types and the ZCMapInfo record that gathers them. Visibility, defaults
 * and the adding of subobjects have functions of their own, while property changes, choices,
 * origin, destination and error checks use the functions shared with lists. Rows of the property
 * table are matched to the TitanGrid_ enumerators by position alone.
 */
#include "core/kinds/TitanGrid.h"
#include "core/model/ZCMapObjDeTabla.h"

// Entry 0 is grpEstandar and entry 1 is grpOffice11; a new style goes at the end of both lists.
static constexpr const char* nombresTitanGridGroupRowStyle[] = {
    QT_TRANSLATE_NOOP("MapTitanGridGroupRowStyle", "Estandar"),
    QT_TRANSLATE_NOOP("MapTitanGridGroupRowStyle", "Office 11"),
};
constexpr ZCNombresEnum _apszMOTitanGridGroupRowStyle("MapTitanGridGroupRowStyle", nombresTitanGridGroupRowStyle);

// The line style is handled as a plain int, so this order defines it: 0 Ninguna, 1 Ambas, 2
// Horizontal, 3 Vertical. Reordering would change the lines of grids already stored.
static constexpr const char* nombresTitanGridGridLineStyle[] = {
    QT_TRANSLATE_NOOP("MapTitanGridGridLineStyle", "Ninguna"),
    QT_TRANSLATE_NOOP("MapTitanGridGridLineStyle", "Ambas"),
    QT_TRANSLATE_NOOP("MapTitanGridGridLineStyle", "Horizontal"),
    QT_TRANSLATE_NOOP("MapTitanGridGridLineStyle", "Vertical"),
};
// The extern declaration in TitanGrid.h gives this constexpr object external linkage, so it can be
// used outside this file.
constexpr ZCNombresEnum _apszMOTitanGridGridLineStyle("MapTitanGridGridLineStyle", nombresTitanGridGridLineStyle);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesTitanGrid[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Cabecera de grupos"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Cabecera de columnas"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Auto anchura"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Auto altura"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto de celdas"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fast scroll"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilo de grupos"), tdInt8, moNinguno, teLista, &_apszMOTitanGridGroupRowStyle},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto de grupos"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Pie de rejilla visible"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Pie de grupo visible"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilo lineas de rejilla"), tdInt8, moNinguno, teLista,
     &_apszMOTitanGridGridLineStyle},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Grosor lineas de rejilla"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color lineas de rejilla"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alternar colores lineas de datos"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de alta"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de modificación"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de baja"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Informe por defecto"), tdReferencia, moInforme},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de contexto"), tdInt8, moNinguno, teLista,
     &_apszMOGenericTiposDeMenupopup},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar"), tdReferencia, moToolbar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición de la toolbar"), tdInt8, moNinguno, teLista, &_apszMOGenericPosiciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Timer (Milisegundos)"), tdUInt32},
};

// Columns and bands are both direct children of the grid. A column or band points to its parent
// band by identifier instead of being nested in it, which is why lookups go through the grid.
static constexpr EMITipoMapObjeto _aTiposSubObjTitanGrid[] = {moTitanCol,   moTitanBand, moEventoConnect,
                                                              moEventoSlot, moVariable,  moDrop};

// Evaluated at compile time, like the column's record, so the functions it names need only be
// declared here.
constexpr ZCMapInfo _MapinfoTitanGrid = [] {
    ZCMapInfo i;
    i.kind = moTitanGrid;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Rejilla avanzada");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Rejillas avanzadas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "REJILLAAVANZADA");
    i.icono = "mo_rejillaavanzada";
    i.magic = 0xA82C;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoArrastrableCopiar | eoArrastrableMover | eoSimpleClickDispara | eoVentana;
    // The count is 23, one for each row from TitanGrid_CabeceraGrupos to
    // TitanGrid_TimerMilisegundos.
    i.PonPropiedades<TitanGrid_NumeroPropiedades>(_aMapPropiedadesTitanGrid);
    i.PonSubobjetos(_aTiposSubObjTitanGrid);
    i.OnInit = OnInitTitanGrid;
    i.IsVisible = IsVisiblePropiedadTitanGrid;
    // PostSetPropiedadLista and the other shared functions receive the index of a grid property,
    // so they depend on the grid's own numbering. Check them when the order of the properties
    // changes.
    i.PostSet = PostSetPropiedadLista;
    i.GetItems = GetItemsPropiedadLista;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    i.IsEnableAlta = IsEnableAltaTipoSubObjetoTitanGrid;
    i.GetErrores = GetErroresLista;
    // The size of the array is known here from its extern declaration with bound 1, which must
    // match the definition.
    i.PonVersiones(versionesTitanGrid);
    return i;
}();
