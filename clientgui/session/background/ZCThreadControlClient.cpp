#include "clientgui/session/background/ZCThreadControlClient.h"

#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"

void ZCThreadControlClient::Trabaja()
{
    // In passes, of which one begins every second.
    constexpr int cadaRaiz = 12, cadaDatos = 22, cadaAplicacion = 122, cadaMemoria = 12;
    constexpr int msPaso = 1000, memoriaEscasa = 88, memoriaJusta = 70;
    ZCGestorSucursalesRun* gestor = GetGestorSucursalesRun();
    int paso = 0;
    do {
        ++paso;
        if (paso % cadaRaiz == 0 && gestor->RunControlRefrescoSucursalRaiz())
            emit refrescoCache();
        if (paso % cadaDatos == 0 && gestor->RunControlRefrescoSucursalesDatos(true))
            emit refrescoCache();
        else if (DiarioTransaccion::HaySilencio())
            emit refrescoCache();
        if (paso % cadaAplicacion == 0)
            gestor->RunControlRefrescoSucursalesApp();
        gestor->CierraSocketsAllSucursales();
        gestor->LiberarCache(memoriaEscasa);
        if (paso % cadaMemoria == 0)
            gestor->LiberarCache(memoriaJusta);
        gestor->LiberarCache();
    } while (Duerme(msPaso));
}

#include "moc_ZCThreadControlClient.cpp"
