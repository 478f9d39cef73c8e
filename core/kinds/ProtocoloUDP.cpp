/*
 * Builds at compile time the descriptor of a UDP protocol. Its one property is the formula of the
 * listening port, and it registers neither kinds of children nor hooks, so no rules of its own are
 * attached here.
 */
#include "core/kinds/ProtocoloUDP.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesProtocoloUDP[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fórmula puerto de escucha"), tdFormula},
};

constexpr ZCMapInfo _MapinfoProtocoloUDP = [] {
    ZCMapInfo i;
    i.kind = moProtocoloUDP;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Protocolo UDP/IP");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Protocolos UDP/IP");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "UDP");
    i.icono = "mo_udp";
    i.magic = 0x17A2;
    i.estilo = etMainObjeto | etCajaDeObjetos | etImpedirAltaManual;
    i.PonPropiedades<ProtocoloUDP_NumeroPropiedades>(_aMapPropiedadesProtocoloUDP);
    return i;
}();
