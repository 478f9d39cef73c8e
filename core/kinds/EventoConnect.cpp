#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesEventoConnect[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Control"), tdControl, moControl},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Señal"), tdInt16, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Acción disparada"), tdReferencia, moAction},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Manejador de evento"), tdIdentificador, moEventoSlot},
};

constexpr ZCMapInfo _MapinfoEventoConnect = [] {
    ZCMapInfo i;
    i.kind = moEventoConnect;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Conexión de evento");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Conexiones de eventos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "EVENTOCONNECT");
    i.icono = "mo_eventoconnect";
    i.magic = 0x0FAE;
    i.version = 2;
    i.estilo = etSubObjeto | etCajaDeObjetos;
    i.PonPropiedades(_aMapPropiedadesEventoConnect);
    return i;
}();
