#include "core/process/ZCCalculadorRun.h"

#include "core/connectors/ZCGestorDllRun.h"
#include "core/protocol/RemotoRun.h"
#include "core/values/ZCIdentificadorPrimario.h"

bool ZCCalculadorRun::RunFuncionDll(const ZCIdentificadorRef& libreria, const ZCIdentificadorPrimario& funcion,
                                    const ZCDato* argumentos, int n, ZCDato& valor)
{
    ZCDllRun* enlace = GetGestorRunDll()->GetDllRun(libreria);
    return enlace && enlace->RunFuncion(funcion, argumentos, n, valor);
}

bool ZCCalculadorRun::RunFuncionRemota(const QList<ZCDato>& donde, const ZCIdentificadorPrimario& funcion,
                                       const QList<ZCDato>& argumentos, ZCDato& valor)
{
    unsigned short error = 0;
    return RemotoRunFuncionRemota(donde.at(0).GetTexto(), ZCIdentificadorPrimario(donde.at(1).GetTexto()), funcion,
                                  donde.at(2).GetTexto(), donde.at(3).GetTexto(), argumentos, valor, error, nullptr);
}

#include "moc_ZCCalculadorRun.cpp"
