/*
 * Describes the list view kind to the object model: sixteen properties, the kinds it may contain,
 * its rules and its earlier stored layout. Most of the rules are shared with other kinds of lists.
 * Those do not know the indices used here; they recognise a property by its type, its kind or its
 * table of names, and find its partner in the neighbouring row. The order of the table therefore
 * matters to them as well as to stored objects.
 */
#include "core/kinds/ListView.h"
#include "core/model/ZCMapObjDeTabla.h"

// The position is the stored view mode: 0 for the list, 1 for icons.
static constexpr const char* nombresListViewModes[] = {
    QT_TRANSLATE_NOOP("MapListViewModes", "Lista"),
    QT_TRANSLATE_NOOP("MapListViewModes", "Iconos"),
};
constexpr ZCNombresEnum _apszMOListViewModes("MapListViewModes", nombresListViewModes);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesListView[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo vista"), tdInt8, moNinguno, teLista, &_apszMOListViewModes},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdFormula, moNinguno, teCampoObjeto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono nulo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de texto"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Espaciado"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Wrapping"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario alta"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario modificación"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario baja"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de contexto"), tdInt8, moNinguno, teLista,
     &_apszMOGenericTiposDeMenupopup},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar"), tdReferencia, moToolbar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición de la toolbar"), tdInt8, moNinguno, teLista, &_apszMOGenericPosiciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Timer (Milisegundos)"), tdUInt32},
};

static constexpr EMITipoMapObjeto _aTiposSubObjListView[] = {moEventoConnect, moEventoSlot, moVariable, moDrop};

constexpr ZCMapInfo _MapinfoListView = [] {
    ZCMapInfo i;
    i.kind = moListView;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "ListView");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "ListViews");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "LISTVIEW");
    i.icono = "mo_listview";
    i.magic = 0x0FE6;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoArrastrableCopiar | eoArrastrableMover | eoSimpleClickDispara | eoVentana;
    // The enum supplies the expected number of rows, 16. Rows that work in pairs must stay
    // adjacent: the menu right after its type, and the toolbar position right after the toolbar.
    i.PonPropiedades<ListView_NumeroPropiedades>(_aMapPropiedadesListView);
    i.PonSubobjetos(_aTiposSubObjListView);
    i.OnInit = OnInitListView;
    i.IsVisible = IsVisiblePropiedadLista;
    // Clears the named context menu when its type is no longer the custom one.
    i.PostSet = PostSetPropiedadLista;
    i.GetTabla = GetTablaDeFormulas;
    i.GetItems = GetItemsPropiedadLista;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    // The shared check takes the third property of type tdReferenciaTotal as the form for
    // deletion, so the three forms must stay in the order add, change, delete.
    i.GetErrores = GetErroresLista;
    // Objects stored in the former layout are converted through this list, which must be extended
    // when the property table changes its types or order.
    i.PonVersiones(versionesListView);
    return i;
}();
