#include "server/ComandosProcesos.h"

#include "server/ZCServidor.h"

void LeeValor(ZCPeticion& peticion, OrigenProceso& origen)
{
    const bool espera = peticion.comando <= ComRun::RunProcesoLista;
    if (peticion.Parametro(espera ? 2 : 1) == QLatin1String("v"))
        peticion.enlace.ReadResponse(origen.variables);
    if (peticion.comando != ComRun::RunProcesoSinOrigen && peticion.comando != ComRun::RunProcesoSinOrigenAsincrono)
        peticion.enlace.ReadResponse(origen.origen);
}

void RunProceso(ZCPeticion&, const OrigenProceso&) { throw Rechazo{ErrorZatp::errorProceso}; }

void RunFuncionRemota(ZCPeticion& peticion, const QList<ZCDato>&)
{
    quint32 usuario = 0;
    if (const quint16 error = peticion.servidor.usuarios.Entra(peticion.Parametro(2), peticion.Parametro(3), usuario))
        throw Rechazo{error};
    throw Rechazo{ErrorZatp::errorProceso};
}
