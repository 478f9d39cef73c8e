/*
 * Describes the menu kind to the object model: a display mode and an icon as properties, launchers
 * as its only contents, and the functions that decide what is shown and offered.
 */
#include "core/kinds/Menu.h"

// Indexed by EMIEstiloMenu: 0 is icon and text, 1 the icon, 2 the text.
static constexpr const char* nombresMenuEstilos[] = {
    QT_TRANSLATE_NOOP("MapMenuEstilos", "Icono y texto"),
    QT_TRANSLATE_NOOP("MapMenuEstilos", "Icono"),
    QT_TRANSLATE_NOOP("MapMenuEstilos", "Texto"),
};
// Menu.h declares it extern, which gives this constant external linkage.
constexpr ZCNombresEnum _apszMOMenuEstilos("MapMenuEstilos", nombresMenuEstilos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesMenu[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista, &_apszMOMenuEstilos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdReferencia, moDibujo},
};

static constexpr EMITipoMapObjeto _aTiposSubObjMenu[] = {moLanzadorAction};

constexpr ZCMapInfo _MapinfoMenu = [] {
    ZCMapInfo i;
    i.kind = moMenu;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Menús");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "MENU");
    i.icono = "mo_menu";
    i.magic = 0x0FD7;
    i.estilo = etMainObjeto | etCajaDeObjetos;
    i.PonPropiedades<Menu_NumeroPropiedades>(_aMapPropiedadesMenu);
    i.PonSubobjetos(_aTiposSubObjMenu);
    i.IsVisible = IsVisiblePropiedadMenu;
    i.GetItems = GetItemsPropiedadMenu;
    return i;
}();
