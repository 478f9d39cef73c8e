/*
 * Builds at compile time the descriptor of a TCP protocol, whose one property is the formula of
 * its listening port. It may contain intercommunicators and variables.
 */
#include "core/kinds/ProtocoloTCP.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesProtocoloTCP[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fórmula puerto de escucha"), tdFormula},
};

static constexpr EMITipoMapObjeto _aTiposSubObjProtocoloTCP[] = {moIntercomunicador, moVariable};

constexpr ZCMapInfo _MapinfoProtocoloTCP = [] {
    ZCMapInfo i;
    i.kind = moProtocoloTCP;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Protocolo TCP/IP");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Protocolos TCP/IP");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "TCP");
    i.icono = "mo_tcp";
    i.magic = 0x1798;
    i.estilo = etMainObjeto | etCajaDeObjetos;
    i.PonPropiedades<ProtocoloTCP_NumeroPropiedades>(_aMapPropiedadesProtocoloTCP);
    i.PonSubobjetos(_aTiposSubObjProtocoloTCP);
    // Gives a new protocol its two intercommunicators, server and client, from the start.
    i.OnInit = OnInitProtocoloTCP;
    return i;
}();
