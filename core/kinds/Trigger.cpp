#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesTrigger[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdTexto, moNinguno, teCalculada},
};

static constexpr EMITipoMapObjeto _aTiposSubObjTrigger[] = {moInstruccion};

constexpr ZCMapInfo _MapinfoTrigger = [] {
    ZCMapInfo i;
    i.kind = moTrigger;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Trigger");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Triggers");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "TRIGGER");
    i.icono = "mo_trigger";
    i.magic = 0x0FFA;
    i.estilo = etSubObjeto | etCajaDeDatos | etIdentificadorDisabled | etImpedirAltaManual | etSubObjetoVIP;
    i.PonPropiedades(_aMapPropiedadesTrigger);
    i.PonSubobjetos(_aTiposSubObjTrigger);
    return i;
}();
