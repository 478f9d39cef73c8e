#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesDock[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo de aparcar"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de visible inicial"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo ventana"), tdInt8, moNinguno, teLista},
};

constexpr ZCMapInfo _MapinfoDock = [] {
    ZCMapInfo i;
    i.kind = moDock;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Dock");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Docks");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "DOCK");
    i.icono = "mo_dock";
    i.magic = 0x0FB1;
    i.version = 1;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    i.PonPropiedades(_aMapPropiedadesDock);
    return i;
}();
