#include "core/kinds/EventoConnect.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapEventoConnectVersion0000[] = {tdIdentificador, tdInt16, tdReferencia,
                                                                  tdIdentificador};

static constexpr EMITipoDeDato _aMapEventoConnectVersion0001[] = {tdIdentificador, tdInt16, tdReferencia,
                                                                  tdIdentificador, tdReferencia};

static void EventoConnectDe1A2(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    nuevos.ValorPropio<QString>(EventoConnect_Control) =
        viejos.Valor<ZCIdentificadorPrimario>(EventoConnect_Control).GetTexto();
}

static constexpr ZCVersionAnterior versionesEventoConnect[] = {
    {_aMapEventoConnectVersion0000},
    {_aMapEventoConnectVersion0001, nullptr, EventoConnectDe1A2},
};

const EMITipoDeDato* GetInfoVersion_MigracionEventoConnect(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versionesEventoConnect, version, count);
}

bool Do_MigracionEventoConnect(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                               ZCValoresPropiedades& nuevos)
{
    return Migra(versionesEventoConnect, o, version, viejos, nuevos);
}
