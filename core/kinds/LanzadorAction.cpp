#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesLanzadorAction[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Acción"), tdReferencia, moAction},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú en stock"), tdInt8, moNinguno, teLista},
};

constexpr ZCMapInfo _MapinfoLanzadorAction = [] {
    ZCMapInfo i;
    i.kind = moLanzadorAction;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Lanzador de acción");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Lanzadores de acción");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "LANZADORACCION");
    i.icono = "mo_generico";
    i.magic = 0x1399;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico | etImpedirAltaManual;
    i.PonPropiedades(_aMapPropiedadesLanzadorAction);
    return i;
}();
