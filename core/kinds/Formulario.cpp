/*
 * Describes the form kind to the object model as one compile-time record. A table gives type,
 * editor and choices of each property, a list gives the kinds of object a form can hold, and the
 * function pointers lead to the rules that the object calls for starting values, visibility,
 * choices and data source. The names of the layout types are defined here too, since the property
 * table points at them.
 */
#include "core/kinds/Formulario.h"

// Same order as EMITipoLayout, from tlNinguno at 0 to tlGrid at 3; a new layout type needs an
// entry at the same position here and in the icons.
static constexpr const char* nombresTiposLayout[] = {
    QT_TRANSLATE_NOOP("MapTiposLayout", "Ninguno"),
    QT_TRANSLATE_NOOP("MapTiposLayout", "Horizontal"),
    QT_TRANSLATE_NOOP("MapTiposLayout", "Vertical"),
    QT_TRANSLATE_NOOP("MapTiposLayout", "Grid"),
};
// Runs parallel to the names; the empty first entry keeps the icons of the other three in step.
static constexpr const char* iconosTiposLayout[] = {"", "tc_layouthorizontal", "tc_layoutvertical", "tc_layoutgrid"};
// Not static, because the header declares it extern for its inline functions. It has to come
// before the property table, which takes its address.
constexpr ZCNombresEnum _apszMOTiposLayout("MapTiposLayout", nombresTiposLayout, iconosTiposLayout);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesFormulario[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Siempre cuadro de diálogo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Especial para búsquedas"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de activo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Título opcional"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Centrar"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dibujo de fondo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Aspecto de dibujo"), tdInt8, moNinguno, teLista, &_apszMOGenericAspectosDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Timer (Milisegundos)"), tdUInt32},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de layout"), tdInt8, moNinguno, teLista, &_apszMOTiposLayout},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento horizontal"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesHorizontales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento vertical"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesVerticales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Espaciado"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen izquierdo"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen derecho"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen superior"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen inferior"), tdInt8},
};

// Controls are in this list because a form holds them, though IsEnableAltaTipoSubObjetoFormulario
// answers false for adding one.
static constexpr EMITipoMapObjeto _aTiposSubObjFormulario[] = {moControl,  moEventoConnect, moEventoSlot,
                                                               moVariable, moInsertarEn,    moFichaExtension};

constexpr ZCMapInfo _MapinfoFormulario = [] {
    ZCMapInfo i;
    i.kind = moFormulario;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Formularios");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "FORMULARIO");
    i.icono = "mo_formulario";
    i.magic = 0x0C12;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etPermiteTablaVacia | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoPuntoDeInsercion | eoBloqueoDuro | eoVentana;
    // The enum in the header supplies the count, 20, and its order must be that of the table rows.
    i.PonPropiedades<Formulario_NumeroPropiedades>(_aMapPropiedadesFormulario);
    i.PonSubobjetos(_aTiposSubObjFormulario);
    i.OnInit = OnInitFormulario;
    i.IsVisible = IsVisiblePropiedadFormulario;
    // This callback and those for OnInit, visibility, items, source and destination get the form
    // itself; GetTablaDeFormulas is the one here that does not belong to forms alone.
    i.GetTabla = GetTablaDeFormulas;
    i.GetItems = GetItemsPropiedadFormulario;
    i.GetOrigen = GetOrigenFormulario;
    i.GetDestino = GetDestinoFormulario;
    i.IsEnableAlta = IsEnableAltaTipoSubObjetoFormulario;
    i.SigueSenda = SigueSendaFormulario;
    return i;
}();
