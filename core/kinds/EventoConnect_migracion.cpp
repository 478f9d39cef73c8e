#include "core/kinds/EventoConnect.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapEventoConnectVersion0000[] = {tdIdentificador, tdInt16, tdReferencia,
                                                                  tdIdentificador};

static constexpr EMITipoDeDato _aMapEventoConnectVersion0001[] = {tdIdentificador, tdInt16, tdReferencia,
                                                                  tdIdentificador, tdReferencia};

static void De1A2(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    nuevos.ValorPropio<QString>(EventoConnect_Control) =
        viejos.Valor<ZCIdentificadorPrimario>(EventoConnect_Control).GetTexto();
}

static constexpr ZCVersionAnterior versiones[] = {
    {_aMapEventoConnectVersion0000},
    {_aMapEventoConnectVersion0001, nullptr, De1A2},
};

const EMITipoDeDato* GetInfoVersion_MigracionEventoConnect(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versiones, version, count);
}

bool Do_MigracionEventoConnect(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                               ZCValoresPropiedades& nuevos)
{
    return Migra(versiones, o, version, viejos, nuevos);
}
