// What a property inspector or a check of a whole solution asks for: the objects that each control can open. Two forms
// with 30 controls for each table; the time for one list must not grow with the solution.

#include "bench/Banco.h"
#include "core/kinds/Control.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QGuiApplication>

namespace {

ZCMapCaja* CreaSolucion(int formularios)
{
    ZCMapCaja* datos = GetEstibador()->NewCajaDatos();
    ZCMapCaja* aplicacion = GetEstibador()->NewCajaAplicacion();
    aplicacion->AddCajaHeredada(datos);
    for (int f = 0; f < formularios; ++f) {
        if (f % 2 == 0)
            datos->NewObjeto(moTabla);
        auto* formulario = static_cast<ZCMapObjDeTabla*>(aplicacion->NewObjeto(moFormulario));
        formulario->SetIdTabla(datos->GetSublista(moTabla)->last()->GetFullID());
        for (int c = 0; c < 30; ++c)
            SetComandoControl(formulario->NewObjeto(moControl), cmdSubformularioModal);
    }
    return aplicacion;
}

void ListasDeTodosLosControles(benchmark::State& estado)
{
    const ZCMapCaja* caja = CreaSolucion(int(estado.range(0)));
    int listas = 0;
    int opciones = 0;
    for (auto _ : estado) {
        caja->GetSubcaja(moFormulario)->first()->SetModified(); // the first list after an edit is the dear one
        listas = opciones = 0;
        for (const ZCMapObjeto* formulario : *caja->GetSubcaja(moFormulario))
            for (const ZCMapObjeto* control : *formulario->GetSubcaja(moControl))
                for (int i : {Control_ObjetoComando, Control_Objeto1}) {
                    ZCEnumList items;
                    control->GetItemsPropiedad(i, items);
                    ++listas;
                    opciones += items.textos.size();
                }
    }
    estado.counters["lists"] = listas;
    estado.counters["choices"] = opciones;
    estado.counters["s_per_list"] =
        benchmark::Counter(listas, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
    GetEstibador()->CerrarAllCajas();
}

} // namespace

BENCHMARK(ListasDeTodosLosControles)->Arg(250)->Arg(500)->Arg(1000)->Arg(2000)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv) { return EjecutaBancos<QGuiApplication>(argc, argv); }
