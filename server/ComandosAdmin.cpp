#include "server/ComandosAdmin.h"

#include "server/ZCServidor.h"

void InstalarSolucion(ZCPeticion& peticion)
{
    const QString solucion = peticion.Parametro(0);
    ZCServidor& servidor = peticion.servidor;
    servidor.cajas.GetSitio(solucion);
    if (!(servidor.usuarios.PermisosSolucion(peticion.sesion->usuario, solucion) & ZUserGroup::SolutionFlagInstall))
        throw Rechazo{ErrorZatp::errorNoAutorizado};
    servidor.instancias.Instala(solucion);
    peticion.Responde(servidor.instancias.GetDatos(), servidor.instancias.GetApps());
}
