/*
 * Describes to the object model one step of a search. Three lists of names and a table of nine
 * properties say how the step is edited and stored, and the map info joins them to the callbacks
 * that show, fill and clear properties according to the index chosen. An older layout is
 * registered as well, so that stored components with fewer properties can be read.
 */
#include "core/kinds/ComponenteBusqueda.h"

// In the order of EMIMezclaComponenteBusqueda, because the stored number picks the name: 0
// «Cruzar», 1 «Añadir», 2 «Quitar».
static constexpr const char* nombresComponenteBusquedaMezclas[] = {
    QT_TRANSLATE_NOOP("MapComponenteBusquedaMezclas", "Cruzar"),
    QT_TRANSLATE_NOOP("MapComponenteBusquedaMezclas", "Añadir"),
    QT_TRANSLATE_NOOP("MapComponenteBusquedaMezclas", "Quitar"),
};
constexpr ZCNombresEnum _apszMOComponenteBusquedaMezclas("MapComponenteBusquedaMezclas",
                                                         nombresComponenteBusquedaMezclas);

// Same rule with EMIModoComponenteBusqueda: 0 is the whole file, 1 the left part of the key and 2
// the range between limits.
static constexpr const char* nombresComponenteBusquedaModos[] = {
    QT_TRANSLATE_NOOP("MapComponenteBusquedaModos", "Todo el fichero"),
    QT_TRANSLATE_NOOP("MapComponenteBusquedaModos", "Parte izquierda clave"),
    QT_TRANSLATE_NOOP("MapComponenteBusquedaModos", "Entre límites"),
};
constexpr ZCNombresEnum _apszMOComponenteBusquedaModos("MapComponenteBusquedaModos", nombresComponenteBusquedaModos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesComponenteBusqueda[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Mezcla"), tdInt8, moNinguno, teLista, &_apszMOComponenteBusquedaMezclas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición activo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Grupo índices"), tdInt8, moNinguno, teLista, &_apszMOGrupoIndice},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice"), tdIdentificador, moIndice},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice complejo"), tdReferencia, moIndiceComplejo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista, &_apszMOComponenteBusquedaModos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Todas las palabras"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Límite inicial"), tdListaFormulas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Límite final"), tdListaFormulas},
};

constexpr ZCMapInfo _MapinfoComponenteBusqueda = [] {
    ZCMapInfo i;
    i.kind = moComponenteBusqueda;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Componente busqueda");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Componentes busqueda");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "COMPBUS");
    i.icono = "mo_generico";
    i.magic = 0x13DD;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // The enum in the header gives the count, nine, and its order has to be that of the rows.
    i.PonPropiedades<ComponenteBusqueda_NumeroPropiedades>(_aMapPropiedadesComponenteBusqueda);
    i.IsVisible = IsVisiblePropiedadComponenteBusqueda;
    i.PostSet = PostSetPropiedadComponenteBusqueda;
    i.GetTabla = GetTablaPropiedadComponenteBusqueda;
    i.GetItems = GetItemsPropiedadComponenteBusqueda;
    i.PonVersiones(versionesComponenteBusqueda);
    // Needed because the simple index is stored as a primary identifier, which has to be looked up
    // in the associated table.
    i.GetObjeto = GetObjetoPropiedadComponenteBusqueda;
    return i;
}();
