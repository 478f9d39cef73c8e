#include "core/process/Ejecutores.h"

#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"

// Lists that an instruction loads for its block.

namespace {

/// The values from a parameter on, up to the first empty one.
QList<ZCDato> Valores(const ZCPaso& paso, int desde)
{
    QList<ZCDato> valores;
    for (int n = desde; n <= 6 && !paso.vacio(n); ++n)
        valores.append(paso.valor(n));
    return valores;
}

void CargarLista(ZCPaso& paso)
{
    paso.ejecutaBloqueEnHijo(paso.procesador.CargarLista(paso.ref(1), paso.id(2), Valores(paso, 3)));
}

void CargarListaIndiceComplejo(ZCPaso& paso)
{
    paso.ejecutaBloqueEnHijo(paso.procesador.CargarListaIndiceComplejo(paso.ref(1), Valores(paso, 2)));
}

void CargarMaestros(ZCPaso& paso) { paso.ejecutaBloqueEnHijo(paso.lista().CargarMaestros(paso.id(1), false)); }

void CargarHistoricoFicha(ZCPaso& paso) { paso.ejecutaBloqueEnHijo(paso.ficha().CargarHistorico(paso.id(1), true)); }

void CargarHistoricoLista(ZCPaso& paso)
{
    paso.ejecutaBloqueEnHijo(paso.lista().CargarHistoricoTodos(paso.id(1), true, false));
}

} // namespace

QVector<FilaEjecutor> EjecutoresCargar()
{
    return {{ejBasico, ciCargarLista, CargarLista},
            {ejBasico, ciCargarListaIndiceComplejo, CargarListaIndiceComplejo},
            {ejLista, ciCargarMaestros, CargarMaestros},
            {ejFicha, ciCargarHistorico, CargarHistoricoFicha},
            {ejLista, ciCargarHistorico, CargarHistoricoLista}};
}
