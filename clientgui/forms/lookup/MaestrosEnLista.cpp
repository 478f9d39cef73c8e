#include "clientgui/forms/lookup/MaestrosEnLista.h"

#include "clientgui/forms/lookup/ZCListProModel.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/TablaEstructura.h"

/// In the order of the field, which has an index in most tables.
static ZCTabladir TodosLosMaestros(ZCProcesadorListaClient& lista, const ZCIdentificadorPrimario& visible)
{
    ZCClientFicha* ficha = lista.GetClientFicha();
    ZCTabladir todos;
    if (const ZCMapObjeto* indice = GetIndiceDelCampo(ficha->GetTabla(), visible)) {
        ficha->BusTdParte(indice->GetIdentificador(), QByteArray(), todos);
        return todos;
    }
    ficha->GetSucursal()->BusAll(ficha->GetIDTabla(), todos);
    lista.SetTabladir(todos);
    lista.Ordenar(visible.GetTexto(), false, nullptr);
    return lista.GetTabladir();
}

int PonMaestros(ZCListProModel& modelo, ZCFicha& ficha, const ZCIdentificadorPrimario& enlace,
                const ZCIdentificadorPrimario& visible)
{
    const auto* maestro = qobject_cast<ZCClientFicha*>(ficha.GetFichaMaestro(enlace));
    if (!maestro || !maestro->GetRegistro())
        return -1;
    if (!modelo.GetProcesador()) {
        auto lista =
            std::make_unique<ZCProcesadorListaClient>(new ZCClientFicha(maestro->GetSucursal(), maestro->GetIDTabla()));
        lista->SetTabladir(TodosLosMaestros(*lista, visible));
        modelo.Init(std::move(lista), visible);
    }
    const ZCFicha* elegido = ficha.TicarMaestro(enlace);
    const zdir dir = elegido ? elegido->GetRegistro()->GetDir() : 0;
    // One that has been added since.
    if (dir && modelo.GetFila(dir) < 0)
        modelo.SetTabladir(TodosLosMaestros(*modelo.GetProcesador(), visible));
    return modelo.GetFila(dir);
}

void EligeMaestro(const ZCListProModel& modelo, ZCFicha& ficha, const ZCIdentificadorPrimario& enlace, int fila)
{
    auto* maestro = qobject_cast<ZCClientFicha*>(ficha.GetFichaMaestro(enlace));
    const int i = ficha.GetRegistro()->GetDiseno().PosicionCampo(enlace);
    const zdir dir = modelo.GetDir(fila);
    if (!maestro || i < 0 || maestro->GetDir() == dir)
        return;
    ZCClientFicha otro(maestro->GetSucursal(), maestro->GetIDTabla());
    ficha.SetMaestro(i, dir && otro.Leer(dir) ? &otro : nullptr);
}
