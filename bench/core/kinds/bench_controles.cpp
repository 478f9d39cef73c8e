// What the form builder asks of every control of a solution, 1,000 forms with 30 controls and one of double that size,
// and what the property inspector asks of the controls of one form there. Both must grow with the solution, not with
// its square.

#include "bench/Banco.h"
#include "core/kinds/Control.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QGuiApplication>

namespace {

// Builds a data box and an application box that inherits from it, with a table for each 20 forms:
// 1,000 forms give 50 tables and 30,000 controls.
void CreaSolucion(int formularios)
{
    ZCMapCaja* datos = GetEstibador()->NewCajaDatos();
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->AddCajaHeredada(datos);
    const ZCMapObjeto* maestra = nullptr;
    // Dealt out by c % 5, so the 30 controls of a form hold six of each type.
    const EMITipoControl tipos[] = {ctEdicionAlfabetica, ctNombreDeCampo, ctEdicionNumerica, ctBoton, ctVistaDeDatos};
    for (int f = 0; f < formularios; ++f) {
        if (f % 20 == 0) { // a master table and one that points to it for each 20 forms
            ZCMapObjeto* tabla = datos->NewObjeto(moTabla);
            CrearCampoCodigo(tabla, gclNo);
            CrearCampoNombre(tabla);
            // The first table has no predecessor to point to. Each later one gets a pointer named
            // MAESTRA to the table before it, the name that the contents of the controls use.
            if (maestra)
                CrearCampoPuntero(tabla, maestra, -1)->SetIdentificadorOnly(ZCIdentificadorPrimario("MAESTRA"), false);
            maestra = tabla;
        }
        auto formulario = static_cast<ZCMapObjDeTabla*>(caja->NewObjeto(moFormulario));
        formulario->SetIdTabla(maestra->GetFullID());
        for (int c = 0; c < 30; ++c) {
            ZCMapObjeto* control = formulario->NewObjeto(moControl);
            SetTipoControl(control, tipos[c % 5]);
            SetContenidoControl(control, ZCFormula(QStringLiteral("#MAESTRA.NAME")));
            SetComandoControl(control, cmdEjecutarProceso);
        }
    }
}

// Calls pregunta for each property of each control in the first `cuantos` forms; -1 takes them
// all, because mid() reads a negative length as "to the end".
template<class F>
void CadaControl(benchmark::State& estado, int cuantos, F pregunta)
{
    CreaSolucion(int(estado.range(0)));
    QList<const ZCMapObjeto*> formularios;
    // Takes the first application box, so no other may be open; closing everything at the end
    // keeps this true for the next run.
    GetEstibador()->GetCajasAplicacion().constFirst()->GetObjetos(moFormulario, formularios);
    formularios = formularios.mid(0, cuantos);
    for (auto _ : estado)
        for (const ZCMapObjeto* formulario : qAsConst(formularios))
            for (const ZCMapObjeto* control : *formulario->GetSublista(moControl))
                for (int i = 0; i < control->GetNumeroPropiedades(); ++i)
                    pregunta(control, i);
    // The items are controls, not properties; the 30 must match the number that CreaSolucion gives
    // each form.
    estado.SetItemsProcessed(estado.iterations() * formularios.size() * 30);
    GetEstibador()->CerrarAllCajas();
}

void PropiedadesVisibles(benchmark::State& estado)
{
    CadaControl(estado, -1, [](const ZCMapObjeto* control, int i) {
        // A hidden property is not asked whether it is enabled, as && stops at the first false.
        benchmark::DoNotOptimize(control->IsVisiblePropiedad(i) && control->IsEnablePropiedad(i));
    });
}

void Opciones(benchmark::State& estado)
{
    CadaControl(estado, 1, [](const ZCMapObjeto* control, int i) {
        if (!control->IsVisiblePropiedad(i))
            return;
        // A new list for each property, so choices do not pile up from one to the next.
        ZCEnumList items;
        control->GetItemsPropiedad(i, items);
        benchmark::DoNotOptimize(items.textos.size());
    });
}

} // namespace

BENCHMARK(PropiedadesVisibles)->Arg(1000)->Arg(2000)->Unit(benchmark::kMillisecond);
BENCHMARK(Opciones)->Arg(1000)->Arg(2000)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv) { return EjecutaBancos<QGuiApplication>(argc, argv); }
