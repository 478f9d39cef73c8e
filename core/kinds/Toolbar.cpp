#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesToolbar[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño del icono"), tdInt8, moNinguno, teLista},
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
    i.PonPropiedades(_aMapPropiedadesToolbar);
    i.PonSubobjetos(_aTiposSubObjToolbar);
    return i;
}();
