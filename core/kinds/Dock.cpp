/*
 * Holds the constant description of a dock: the names for its three choices, the table of its five
 * properties and the ZCMapInfo that gathers them. The choices are stored in one byte and shown by
 * name, while the docked object is a reference and the initial visibility a formula. Two hooks
 * from Dock_reglas.cpp decide which properties are visible and which objects are offered.
 */
#include "core/kinds/Dock.h"

// Indexed by EMIPosicionDock, so the order must stay that of the enumeration.
static constexpr const char* nombresDockPosiciones[] = {
    QT_TRANSLATE_NOOP("MapDockPosiciones", "Arriba"),
    QT_TRANSLATE_NOOP("MapDockPosiciones", "Abajo"),
    QT_TRANSLATE_NOOP("MapDockPosiciones", "Izquierda"),
    QT_TRANSLATE_NOOP("MapDockPosiciones", "Derecha"),
};
constexpr ZCNombresEnum _apszMODockPosiciones("MapDockPosiciones", nombresDockPosiciones);

static constexpr const char* nombresDockModosAparcamiento[] = {
    QT_TRANSLATE_NOOP("MapDockModosAparcamiento", "Incluir"),
    QT_TRANSLATE_NOOP("MapDockModosAparcamiento", "Añadir"),
};
constexpr ZCNombresEnum _apszMODockModosAparcamiento("MapDockModosAparcamiento", nombresDockModosAparcamiento);

static constexpr const char* nombresDockTiposWidget[] = {
    QT_TRANSLATE_NOOP("MapDockTiposWidget", "Dock"),
    QT_TRANSLATE_NOOP("MapDockTiposWidget", "Toolbar"),
};
constexpr ZCNombresEnum _apszMODockTiposWidget("MapDockTiposWidget", nombresDockTiposWidget);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesDock[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición"), tdInt8, moNinguno, teLista, &_apszMODockPosiciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo de aparcar"), tdInt8, moNinguno, teLista, &_apszMODockModosAparcamiento},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de visible inicial"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo ventana"), tdInt8, moNinguno, teLista, &_apszMODockTiposWidget},
};

// The 4 agrees with the four types that Dock_migracion.cpp lists for the earlier layout, which
// lacks Dock_TipoVentana.
static constexpr ZCVersionAnterior versionesDock[] = {{4}};

constexpr ZCMapInfo _MapinfoDock = [] {
    ZCMapInfo i;
    i.kind = moDock;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Dock");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Docks");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "DOCK");
    i.icono = "mo_dock";
    i.magic = 0x0FB1;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    i.PonPropiedades<Dock_NumeroPropiedades>(_aMapPropiedadesDock);
    // Hides the window type unless the docked object is a form.
    i.IsVisible = IsVisiblePropiedadDock;
    i.GetItems = GetItemsPropiedadDock;
    i.PonVersiones(versionesDock);
    return i;
}();
