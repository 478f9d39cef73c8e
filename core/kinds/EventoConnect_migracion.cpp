/*
 * Describes the two earlier layouts of a stored connection and converts the second, whose control
 * was a primary identifier, to the present one, where it is text.
 */
#include "core/kinds/EventoConnect.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapEventoConnectVersion0000[] = {tdIdentificador, tdInt16, tdReferencia,
                                                                  tdIdentificador};

// Same as the layout before it, plus a fifth value that today's properties no longer have.
static constexpr EMITipoDeDato _aMapEventoConnectVersion0001[] = {tdIdentificador, tdInt16, tdReferencia,
                                                                  tdIdentificador, tdReferencia};

static void EventoConnectDe1A2(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    // Both sides use the same index but different types, so the old value must be read as an
    // identifier and written as QString.
    nuevos.ValorPropio<QString>(EventoConnect_Control) =
        viejos.Valor<ZCIdentificadorPrimario>(EventoConnect_Control).GetTexto();
}

constexpr ZCVersionAnterior versionesEventoConnect[] = {
    {_aMapEventoConnectVersion0000},
    {_aMapEventoConnectVersion0001, nullptr, EventoConnectDe1A2},
};
