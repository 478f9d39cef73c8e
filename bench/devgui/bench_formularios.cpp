// Making a form of 200 controls from its objects, against the same widgets with the same fonts, colours and places set
// by hand, and what its layouts cost on top.

#include "basegui/editors/ZNumberSpinBox.h"
#include "bench/Banco.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"

#include <QApplication>
#include <QCheckBox>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>

#include <memory>

namespace {
// NuevoAMano has to make the same kinds by hand. A type added here without a case there would come
// out as a push button and spoil the comparison.
constexpr EMITipoControl tiposDelBanco[] = {ctTextoEstatico, ctEdicionAlfabetica, ctEdicionNumerica,
                                            ctComboBox,      ctBotonDeCheck,      ctBoton};
constexpr int numeroTipos = int(std::size(tiposDelBanco));

// Four to a row: control 5 is in column 1 of row 1, at (160, 30). Both ways of making the form
// place by this, so their geometry agrees.
QRect Lugar(int i) { return {i % 4 * 160, i / 4 * 30, 150, 24}; }

// The box is shared but the form is new at each call. The library may call a benchmark several
// times to settle its number of iterations, and each such call leaves one more form in the box.
const ZCMapObjeto* FormularioDe(int controles)
{
    static ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    ZCMapObjeto* formulario = caja->NewObjeto(moFormulario);
    SetTipoLayoutFormulario(formulario, tlGrid);
    for (int i = 0; i < controles; ++i) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, tiposDelBanco[i % numeroTipos]);
        SetRectControl(control, Lugar(i));
    }
    return formulario;
}

// The list follows the order of the form's controls. Layouts passes it on, together with the same
// form, to have the layout made.
void MontaControles(const ZCMapObjeto* formulario, QWidget* padre, QList<QWidget*>& widgets)
{
    ZCMapFormularioControles constructor;
    for (const ZCMapObjeto* control : GetSubObjetos(formulario, moControl))
        widgets << constructor.CreaControl(padre, control, true);
}

void DeObjetos(benchmark::State& estado)
{
    const ZCMapObjeto* formulario = FormularioDe(int(estado.range(0)));
    for (auto _ : estado) {
        // Local to the round, so taking the widgets down is timed as well, just as in AMano.
        QWidget padre;
        QList<QWidget*> widgets;
        MontaControles(formulario, &padre, widgets);
    }
}

QWidget* NuevoAMano(int i, QWidget* padre)
{
    switch (tiposDelBanco[i % numeroTipos]) {
    case ctTextoEstatico: return new QLabel(padre);
    case ctEdicionAlfabetica: return new QLineEdit(padre);
    case ctEdicionNumerica: return new ZNumberSpinBox(padre);
    case ctComboBox: return new QComboBox(padre);
    case ctBotonDeCheck: return new QCheckBox(padre);
    default: return new QPushButton(padre);
    }
}

void AMano(benchmark::State& estado)
{
    // Palette and font are fetched once, outside the loop, so the rounds pay for setting them and
    // not for looking them up.
    const QPalette colores = QApplication::palette();
    const QFont fuente = ZCFont().getFont();
    for (auto _ : estado) {
        QWidget padre;
        for (int i = 0; i < estado.range(0); ++i) {
            QWidget* widget = NuevoAMano(i, &padre);
            widget->setFont(fuente);
            // Six roles are changed in a copy, which is set once, so the widget handles one change
            // of palette and not six. Only the active group is touched; the inactive and disabled
            // colours stay as they were.
            QPalette paleta = widget->palette();
            for (QPalette::ColorRole rol : {QPalette::Window, QPalette::WindowText, QPalette::Base, QPalette::Text,
                                            QPalette::Button, QPalette::ButtonText})
                paleta.setColor(QPalette::Active, rol, colores.color(rol));
            widget->setPalette(paleta);
            widget->setGeometry(Lugar(i));
        }
    }
}

/// The layouts alone.
void Layouts(benchmark::State& estado)
{
    const ZCMapObjeto* formulario = FormularioDe(int(estado.range(0)));
    for (auto _ : estado) {
        estado.PauseTiming();
        // On the heap, so that it can be destroyed while the clock is stopped. A local would go at
        // the end of the round, inside the measured time.
        auto padre = std::make_unique<QWidget>();
        QList<QWidget*> widgets;
        MontaControles(formulario, padre.get(), widgets);
        estado.ResumeTiming();
        QMap<ZCIdentificadorPrimario, QLayout*> layouts;
        // The widget takes ownership of the layout, so padre.reset() frees it too.
        padre->setLayout(ZCMapFormularioControles().CreaLayoutMOFormulario(formulario, widgets, layouts));
        estado.PauseTiming();
        padre.reset();
        estado.ResumeTiming();
    }
}

// Compare AMano with DeObjetos at 200. The runs with 400 show how the time grows with the number
// of controls.
BENCHMARK(AMano)->Arg(200)->Unit(benchmark::kMillisecond);
BENCHMARK(DeObjetos)->Arg(200)->Arg(400)->Unit(benchmark::kMillisecond);
BENCHMARK(Layouts)->Arg(200)->Arg(400)->Unit(benchmark::kMillisecond);
} // namespace

int main(int argc, char** argv) { return EjecutaBancos(argc, argv); }
