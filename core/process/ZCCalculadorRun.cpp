#include "core/process/ZCCalculadorRun.h"

#include "core/connectors/ZCGestorDllRun.h"
#include "core/model/ZCMapObjeto.h"
#include "core/protocol/RemotoRun.h"

bool ZCCalculadorRun::RunFuncionDll(const ZCMapObjeto* funcion, const QList<ZCDato>& argumentos, ZCDato& valor)
{
    ZCDllRun* libreria = GetGestorRunDll()->GetDllRun(funcion->GetObjetoPadre()->GetFullID());
    if (libreria)
        valor = libreria->RunFuncion(funcion->GetIdentificador(), argumentos);
    return libreria;
}

bool ZCCalculadorRun::RunFuncionRemota(const QList<ZCDato>& donde, const ZCIdentificadorPrimario& funcion,
                                       const QList<ZCDato>& argumentos, ZCDato& valor)
{
    unsigned short error = 0;
    return RemotoRunFuncionRemota(donde.at(0).GetTexto(), ZCIdentificadorPrimario(donde.at(1).GetTexto()), funcion,
                                  donde.at(2).GetTexto(), donde.at(3).GetTexto(), argumentos, valor, error, nullptr);
}

#include "moc_ZCCalculadorRun.cpp"
