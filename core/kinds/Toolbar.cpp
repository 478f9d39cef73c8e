/*
 * Describes the toolbar kind to the object model: its two properties, the texts of their choices,
 * the children it accepts and its visibility rule. The description is built at compile time, so
 * the rule is stored as a function and runs later, when an object asks for it.
 */
#include "core/kinds/Toolbar.h"

// Texts are found by the value of EMIEstiloToolbar, so both orders must agree: tbrIcono is 2 and
// gives the third text, "Icono".
static constexpr const char* nombresToolbarEstilos[] = {
    QT_TRANSLATE_NOOP("MapToolbarEstilos", "Icono y texto debajo"),
    QT_TRANSLATE_NOOP("MapToolbarEstilos", "Icono y texto al lado"),
    QT_TRANSLATE_NOOP("MapToolbarEstilos", "Icono"),
    QT_TRANSLATE_NOOP("MapToolbarEstilos", "Texto"),
};
constexpr ZCNombresEnum _apszMOToolbarEstilos("MapToolbarEstilos", nombresToolbarEstilos);

// Same rule with EMISizeIconoToolbar: tbiMediano is 1 and gives "Mediano".
static constexpr const char* nombresToolbarSizeIconos[] = {
    QT_TRANSLATE_NOOP("MapToolbarSizeIconos", "Pequeño"),
    QT_TRANSLATE_NOOP("MapToolbarSizeIconos", "Mediano"),
    QT_TRANSLATE_NOOP("MapToolbarSizeIconos", "Grande"),
};
constexpr ZCNombresEnum _apszMOToolbarSizeIconos("MapToolbarSizeIconos", nombresToolbarSizeIconos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesToolbar[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista, &_apszMOToolbarEstilos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño del icono"), tdInt8, moNinguno, teLista, &_apszMOToolbarSizeIconos},
};

static constexpr EMITipoMapObjeto _aTiposSubObjToolbar[] = {moLanzadorAction};

constexpr ZCMapInfo _MapinfoToolbar = [] {
    ZCMapInfo i;
    i.kind = moToolbar;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbars");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "TOOLBAR");
    i.icono = "mo_toolbar";
    i.magic = 0x17B6;
    i.estilo = etMainObjeto | etCajaDeObjetos;
    // The count comes from the enum in the header, which must keep one index for each row of the
    // table.
    i.PonPropiedades<Toolbar_NumeroPropiedades>(_aMapPropiedadesToolbar);
    i.PonSubobjetos(_aTiposSubObjToolbar);
    i.IsVisible = IsVisiblePropiedadToolbar;
    return i;
}();
