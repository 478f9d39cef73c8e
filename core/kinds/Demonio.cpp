#include "core/kinds/Demonio.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesDemonio[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Milisegundos espera"), tdUInt32},
};

static constexpr EMITipoMapObjeto _aTiposSubObjDemonio[] = {moInstruccion, moVariable};

constexpr ZCMapInfo _MapinfoDemonio = [] {
    ZCMapInfo i;
    i.kind = moDemonio;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Demonio");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Demonios");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "DEMONIO");
    i.icono = "mo_demonio";
    i.magic = 0x177A;
    i.estilo = etMainObjeto | etCajaDeObjetos | etImpedirAltaManual;
    i.PonPropiedades<Demonio_NumeroPropiedades>(_aMapPropiedadesDemonio);
    i.PonSubobjetos(_aTiposSubObjDemonio);
    return i;
}();
