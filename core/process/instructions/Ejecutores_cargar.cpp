#include "core/process/Ejecutores.h"

#include "core/process/CompruebaLeido.h"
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

/// What could not be read is not nothing: a run that lacks it ends before the block begins.
template<class F>
void ConLoCargado(ZCPaso& paso, F carga)
{
    std::unique_ptr<ZCProcesador> cargado(carga());
    CompruebaLeido();
    paso.ejecutaBloqueEnHijo(cargado.release());
}

void CargarLista(ZCPaso& paso)
{
    ConLoCargado(paso, [&] { return paso.procesador.CargarLista(paso.ref(1), paso.id(2), Valores(paso, 3)); });
}

void CargarListaIndiceComplejo(ZCPaso& paso)
{
    ConLoCargado(paso, [&] { return paso.procesador.CargarListaIndiceComplejo(paso.ref(1), Valores(paso, 2)); });
}

void CargarMaestros(ZCPaso& paso)
{
    ConLoCargado(paso, [&] { return paso.lista().CargarMaestros(paso.id(1), false); });
}

void CargarHistoricoFicha(ZCPaso& paso)
{
    ConLoCargado(paso, [&] { return paso.ficha().CargarHistorico(paso.id(1), true); });
}

void CargarHistoricoLista(ZCPaso& paso)
{
    ConLoCargado(paso, [&] { return paso.lista().CargarHistoricoTodos(paso.id(1), true, false); });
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
