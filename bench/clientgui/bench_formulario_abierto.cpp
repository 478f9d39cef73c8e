// A form of 300 controls at work on a stored record: opening it against the same bare widgets with the same fonts and
// colours, a keystroke against computing what all its controls show, and what is left when it has been closed.

#include "bench/clientgui/BancoCliente.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Formulario.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Vistas.h"

#include <QApplication>
#include <QKeyEvent>
#include <QLabel>
#include <QLineEdit>

#include <malloc.h>

namespace {

constexpr int controlesAbiertos = 300;
constexpr const char* contenidosAbiertos[] = {"#NAME", "#DIRECCION", "#POBLACION", "#TELEFONO", "#NIF"};

// Both are set in main before the benchmarks run, and AbreGrande uses them without a test.
ClienteRun* clienteAbierto;
ZCMapObjeto* formularioAbierto;

ZCMapObjeto* NuevoFormularioGrande()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* formulario = Nuevo(caja, moFormulario, "GRANDE", "Grande", Busca(caja, moTabla, "CLIENTES"));
    SetAnchoFormulario(formulario, 900);
    SetAltoFormulario(formulario, 1600);
    for (int i = 0; i < controlesAbiertos; ++i) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        // Even positions are fixed texts and odd ones are edits, 150 of each. PulsaTecla relies on
        // position 1 being an edit.
        SetTipoControl(control, i % 2 ? ctEdicionAlfabetica : ctTextoEstatico);
        // Six columns, 145 apart, and rows 30 apart. The last control, 299, falls in column 5 and
        // row 49, at 725, 1470, and ends at 865, 1494, inside the 900 by 1600 of the form.
        SetRectControl(control, {i % 6 * 145, i / 6 * 30, 140, 24});
        SetContenidoControl(control, Formula(contenidosAbiertos[i % std::size(contenidosAbiertos)]));
    }
    return formulario;
}

std::unique_ptr<ZCPVControlFormulario> AbreGrande()
{
    std::unique_ptr<ZCClientFicha> ficha = clienteAbierto->NuevaFicha("CLIENTES");
    // The record is read before the processor takes it over, and the processor gets its object
    // before the form gets the processor, so the form opens with its data at hand.
    ficha->Leer(1);
    auto* procesador = new ZCProcesadorFichaClient(std::move(ficha));
    procesador->InitObjetoMain(formularioAbierto);
    auto formulario = std::make_unique<ZCPVControlFormulario>();
    formulario->InitProcesador(procesador);
    formulario->show();
    // Handles the events of showing, so that they count as part of opening.
    QCoreApplication::processEvents();
    return formulario;
}

void AbreFormulario(benchmark::State& estado)
{
    for (auto _ : estado)
        AbreGrande();
}

void AbreWidgetsSolos(benchmark::State& estado)
{
    // Stays open through the whole run and is made outside the timing: the bare widgets copy their
    // texts, fonts, palettes and places from it.
    const std::unique_ptr<ZCPVControlFormulario> modelo = AbreGrande();
    for (auto _ : estado) {
        QFrame marco;
        marco.setGeometry(modelo->geometry());
        marco.setPalette(modelo->palette());
        for (const ControlDeFormulario& c : modelo->GetControles()) {
            QWidget* widget;
            if (const auto* linea = qobject_cast<QLineEdit*>(c.widget)) {
                // Children of the frame, created before it is shown, so they appear with it and
                // are deleted with it at the end of the iteration.
                widget = new QLineEdit(linea->text(), &marco);
            } else {
                auto* etiqueta = new QLabel(&marco);
                etiqueta->setText(c.mostrado.toString());
                widget = etiqueta;
            }
            widget->setFont(c.widget->font());
            widget->setPalette(c.widget->palette());
            widget->setGeometry(c.widget->geometry());
        }
        marco.show();
        QCoreApplication::processEvents();
    }
}

void CalculaContenidos(benchmark::State& estado)
{
    const std::unique_ptr<ZCPVControlFormulario> formulario = AbreGrande();
    for (auto _ : estado) {
        // One iteration computes the contents of all the controls, which is what a single
        // keystroke in PulsaTecla is set against.
        for (const ControlDeFormulario& c : formulario->GetControles())
            benchmark::DoNotOptimize(formulario->GetResultContenidoControl(c.objeto));
    }
}

void PulsaTecla(benchmark::State& estado)
{
    const std::unique_ptr<ZCPVControlFormulario> formulario = AbreGrande();
    auto* linea = qobject_cast<QLineEdit*>(formulario->GetControles()[1].widget);
    linea->setFocus();
    bool borra = false;
    for (auto _ : estado) {
        // A letter and a backspace by turns, so the text never grows by more than one character
        // however many iterations there are. sendEvent returns once the key has been handled, so
        // that work is inside the time.
        QKeyEvent tecla(QEvent::KeyPress, borra ? Qt::Key_Backspace : Qt::Key_A, Qt::NoModifier, borra ? "" : "a");
        QCoreApplication::sendEvent(linea, &tecla);
        borra = !borra;
    }
    // `borra` is true after an odd number of keys, when the last letter is still there and the
    // form must know of a change. After an even number the text is back as it was, and nothing is
    // asked of it.
    if (!formulario->HaCambiadoFicha() && borra)
        estado.SkipWithError("nothing has been typed");
    formulario->DescartaCambios();
}

void AbreYCierraMilVeces(benchmark::State& estado)
{
    // Some openings first, so that what is allocated once and kept for good is not counted as left
    // behind.
    for (int i = 0; i < 20; ++i)
        AbreGrande();
    for (auto _ : estado) {
        constexpr int veces = 1000;
        const auto antes = mallinfo2().uordblks;
        for (int i = 0; i < veces; ++i)
            AbreGrande();
        // Objects given to deleteLater wait for an event loop; without this they would still be
        // there and count as memory left.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        const auto despues = mallinfo2().uordblks;
        // The figures are unsigned, so they are compared before subtracting: 5000 bytes more after
        // 1000 openings gives 5, and a fall gives 0.
        estado.counters["bytes_left"] = despues > antes ? double(despues - antes) / veces : 0;
    }
}

BENCHMARK(AbreWidgetsSolos)->Unit(benchmark::kMillisecond);
BENCHMARK(AbreFormulario)->Unit(benchmark::kMillisecond);
BENCHMARK(CalculaContenidos)->Unit(benchmark::kMicrosecond);
BENCHMARK(PulsaTecla)->Unit(benchmark::kMicrosecond);
BENCHMARK(AbreYCierraMilVeces)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace

int main(int argc, char** argv)
{
    return EjecutaBancos(argc, argv, [](ClienteRibera&, ClienteRun& entrado) {
        clienteAbierto = &entrado;
        formularioAbierto = NuevoFormularioGrande();
        benchmark::RunSpecifiedBenchmarks();
    });
}
