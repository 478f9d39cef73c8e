/*
 * Describes the kind moTablaEstatica as constant data: its names, default identifier, icon and
 * style, with moTablaEstaticaItem as the one kind of sub-object that it can hold.
 */
#include "core/kinds/TablaEstatica.h"

static constexpr EMITipoMapObjeto _aTiposSubObjTablaEstatica[] = {moTablaEstaticaItem};

constexpr ZCMapInfo _MapinfoTablaEstatica = [] {
    ZCMapInfo i;
    i.kind = moTablaEstatica;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla estática");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Tablas estáticas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "TABLEST");
    i.icono = "mo_tablaestatica";
    i.magic = 0x13CE;
    i.estilo = etMainObjeto | etCajaDeDatos;
    i.PonSubobjetos(_aTiposSubObjTablaEstatica);
    return i;
}();
