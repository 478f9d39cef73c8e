// Opening a form of 300 controls in its designer, against making, filling and painting the same bare widgets; and an
// arrow key held on 50 selected controls, against moving 50 of these widgets.

#include "bench/Banco.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/designers/ZCMapFormularioEditView.h"
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"

#include <QApplication>
#include <QKeyEvent>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>

#include <memory>

namespace {
// At six to a row these make 50 rows of 30 pixels, 1,500 in all, which the form's height of 1,600
// holds.
constexpr int controlesDelBanco = 300;
// Counted from control 100, so controls 100 to 149 are the ones moved and controlesDelBanco may
// not fall below 150.
constexpr int elegidosDelBanco = 50;
constexpr EMITipoControl tiposDelBanco[] = {ctTextoEstatico, ctEdicionAlfabetica, ctEdicionNumerica,
                                            ctComboBox,      ctBotonDeCheck,      ctBoton};

// Made at the first call and shared from then on, so the designer and the bare widgets are built
// from the same objects. Callers outside a timed loop keep the making of it out of the figures.
ZCMapObjeto* FormularioDelBanco()
{
    static ZCMapObjeto* formulario = nullptr;
    if (formulario)
        return formulario;
    formulario = GetEstibador()->NewCajaAplicacion()->NewObjeto(moFormulario);
    SetAnchoFormulario(formulario, 1000);
    SetAltoFormulario(formulario, 1600);
    for (int i = 0; i < controlesDelBanco; ++i) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, tiposDelBanco[i % int(std::size(tiposDelBanco))]);
        // Control 7 lands in column 1 of row 1, at (160, 30). The last, 299, is at (800, 1470) and
        // ends at (950, 1494), inside the form. As there are also six types, a column holds
        // controls of one type.
        SetRectControl(control, i % 6 * 160, i / 6 * 30, 150, 24);
        // The content is a formula, so the text carries its own quotes to be a literal: control 7
        // gets "Control 7" with the quotes in it.
        SetContenidoControl(control, ZCFormula(QStringLiteral("\"Control %1\"").arg(i)));
    }
    return formulario;
}

/// The same widgets with the same attributes and texts, and nothing else.
void MontaSolos(QWidget* padre, QList<QWidget*>& widgets)
{
    ZCMapFormularioControles constructor;
    for (const ZCMapObjeto* control : GetSubObjetos(FormularioDelBanco(), moControl)) {
        QWidget* widget = constructor.CreaControl(padre, control, true);
        // Set by name, since the widgets are of different classes. Where a class declares no such
        // property, Qt merely stores the value as a dynamic one. The text is the identifier, so no
        // formula is worked out here.
        widget->setProperty("text", control->GetIdentificador().GetTexto());
        widgets << widget;
    }
}

void AbreDisenador(benchmark::State& estado)
{
    ZCMapObjeto* formulario = FormularioDelBanco();
    for (auto _ : estado) {
        auto vista = std::make_unique<ZCMapFormularioEditView>(formulario);
        vista->resize(1200, 1700);
        vista->show();
        // grab() lays out and paints at once, without waiting for the event loop, so the painting
        // falls inside the measured time.
        vista->GetFormulario()->grab();
        estado.PauseTiming(); // closing it is not opening it
        vista.reset();
        estado.ResumeTiming();
    }
}

void WidgetsSolos(benchmark::State& estado)
{
    for (auto _ : estado) {
        auto ventana = std::make_unique<QWidget>();
        // A child of the window, so ventana.reset() takes it along while the clock is stopped.
        auto* lienzo = new QWidget(ventana.get());
        lienzo->resize(1000, 1600);
        ventana->resize(1200, 1700);
        QList<QWidget*> widgets;
        MontaSolos(lienzo, widgets);
        ventana->show();
        lienzo->grab();
        estado.PauseTiming();
        ventana.reset();
        estado.ResumeTiming();
    }
}

/// The leader of those that are selected.
QWidget* SeleccionaDelBanco(const ZCMapFormularioEditView& vista)
{
    ZCTrackerContenedor* tracker = vista.GetTracker();
    // The last argument is true for control 100 alone, the first to be selected.
    for (int i = 0; i < elegidosDelBanco; ++i)
        tracker->SeleccionaMapControl(GetControl(FormularioDelBanco(), i + 100), false, i == 0);
    // Both arrow benchmarks send their keys to this widget. It comes from the view's own tracker,
    // so the view must outlive its use.
    return tracker->GetGestor()->GetTrackerLider();
}

void Flecha(benchmark::State& estado)
{
    ZCMapFormularioEditView vista(FormularioDelBanco());
    vista.resize(1200, 1700);
    vista.show();
    QWidget* lider = SeleccionaDelBanco(vista);
    // A key that is held is one step, whose beginning and end are not what has to be fast; it turns before the edge.
    constexpr int largo = 300;
    int vez = 0;
    for (auto _ : estado) {
        // Presses 0 to 299 go down, 300 to 599 up, 600 to 899 down again.
        const int tecla = vez / largo % 2 ? Qt::Key_Up : Qt::Key_Down;
        // The last argument marks auto-repeat: false for presses 0, 300, 600 and so on, where a
        // new direction starts, and true for those between, as with a key that stays down.
        QKeyEvent pulsa(QEvent::KeyPress, tecla, Qt::NoModifier, QString(), vez % largo > 0);
        QApplication::sendEvent(lider, &pulsa);
        // Repaints that were only posted run here, so they count as part of the press.
        QApplication::processEvents();
        ++vez;
    }
    QKeyEvent suelta(QEvent::KeyRelease, Qt::Key_Down, Qt::NoModifier);
    QApplication::sendEvent(lider, &suelta);
}

/// With the step that can be undone.
void FlechaYPaso(benchmark::State& estado)
{
    ZCMapFormularioEditView vista(FormularioDelBanco());
    vista.resize(1200, 1700);
    vista.show();
    QWidget* lider = SeleccionaDelBanco(vista);
    int tecla = Qt::Key_Right;
    for (auto _ : estado) {
        // Unlike in Flecha, the release is inside the loop, so whatever is done at the end of a
        // step is paid for in each round.
        QKeyEvent pulsa(QEvent::KeyPress, tecla, Qt::NoModifier);
        QKeyEvent suelta(QEvent::KeyRelease, tecla, Qt::NoModifier);
        QApplication::sendEvent(lider, &pulsa);
        QApplication::sendEvent(lider, &suelta);
        QApplication::processEvents();
        // Right and left take turns, so the selection goes back and forth instead of drifting off
        // the form.
        tecla = tecla == Qt::Key_Right ? Qt::Key_Left : Qt::Key_Right;
    }
}

void MueveSolos(benchmark::State& estado)
{
    QWidget ventana;
    // Declared after its parent, so it is destroyed first and leaves the parent's list of
    // children. The other way round, the parent would delete an object that lives on the stack.
    QWidget lienzo(&ventana);
    lienzo.resize(1000, 1600);
    ventana.resize(1200, 1700);
    QList<QWidget*> widgets;
    MontaSolos(&lienzo, widgets);
    ventana.show();
    int paso = 1;
    for (auto _ : estado) {
        for (int i = 0; i < elegidosDelBanco; ++i)
            widgets.at(i + 100)->move(widgets.at(i + 100)->pos() + QPoint(paso, 0));
        QApplication::processEvents();
        // The step goes 1, -1, 1: each round really changes the positions, and after two rounds
        // the widgets are where they began.
        paso = -paso;
    }
}

// Benchmarks run in the order of registration, so those that only open and paint come before the
// ones that send arrow keys to controls of the shared form.
BENCHMARK(WidgetsSolos)->Unit(benchmark::kMillisecond);
BENCHMARK(AbreDisenador)->Unit(benchmark::kMillisecond);
BENCHMARK(MueveSolos)->Unit(benchmark::kMillisecond);
BENCHMARK(Flecha)->Unit(benchmark::kMillisecond);
BENCHMARK(FlechaYPaso)->Unit(benchmark::kMillisecond);
} // namespace

int main(int argc, char** argv) { return EjecutaBancos(argc, argv); }
