// What it costs to write in a long formula, and to open the dialog in which formulas are written, in a solution with
// 2,000 constants.

#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCMainWindow.h"
#include "basegui/editors/ZCTextEdit.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/formula/ZCEditFormulaZ7.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QApplication>
#include <QComboBox>
#include <QHBoxLayout>
#include <QKeyEvent>
#include <QStatusBar>
#include <QToolBar>

#include <benchmark/benchmark.h>

// The constants and the form share one box, made at the first call and kept. When all the
// benchmarks run, that call is made by TeclaEnFormula before its loop, so AbreFormulas finds the
// box ready.
static ZCMapObjeto* Formulario()
{
    static ZCMapObjeto* formulario = nullptr;
    if (!formulario) {
        ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
        for (int i = 0; i < 2000; ++i)
            caja->NewObjeto(moConstante);
        formulario = caja->NewObjeto(moFormulario);
    }
    return formulario;
}

// Both editors go through the same text, cursor position and keys, so the figures differ only by
// what the formula editor and its dialog add.
static void Teclea(benchmark::State& estado, QTextEdit& editor)
{
    QString formula;
    // The piece has 47 characters, so the loop stops after 426 of them, at 20,022.
    while (formula.size() < 20000)
        formula += QStringLiteral("abs(#CLIENTE.SALDO*2)+~TASA@ventas.app+\"texto\"+");
    editor.setPlainText(formula);
    editor.moveCursor(QTextCursor::End);
    for (auto _ : estado) {
        // A QTextEdit inserts the text that the event carries, not its key code, so the "1" has to
        // be given as well.
        QKeyEvent tecla(QEvent::KeyPress, Qt::Key_1, Qt::NoModifier, QStringLiteral("1"));
        QApplication::sendEvent(&editor, &tecla);
        QApplication::processEvents();
    }
}

static void TeclaEnFormula(benchmark::State& estado)
{
    ZCEditorFormulasDlg dialogo;
    dialogo.SetOrigen(Formulario(), nullptr);
    dialogo.show();
    // findChild returns null when it finds nothing, so this relies on the dialog having made its
    // editor by now.
    Teclea(estado, *dialogo.findChild<ZCEditFormulaZ7*>());
}
// A fixed count, the same as for TeclaSola: the text grows by one character a round, and so both
// runs go from 20,022 to 20,122.
BENCHMARK(TeclaEnFormula)->Unit(benchmark::kMillisecond)->Iterations(100);

static void TeclaSola(benchmark::State& estado)
{
    QTextEdit editor;
    editor.resize(700, 220);
    editor.show();
    Teclea(estado, editor);
}
BENCHMARK(TeclaSola)->Unit(benchmark::kMillisecond)->Iterations(100);

static void AbreFormulas(benchmark::State& estado)
{
    for (auto _ : estado) {
        ZCEditorFormulasDlg dialogo;
        dialogo.SetOrigen(Formulario(), nullptr);
        dialogo.show();
        // Painting is forced here, without the event loop. The dialog is then destroyed at the end
        // of the round, which counts too, as it does in AbreWidgetsDeFormulas.
        benchmark::DoNotOptimize(dialogo.grab());
    }
}
BENCHMARK(AbreFormulas)->Unit(benchmark::kMillisecond);

/// What is seen of it.
static void AbreWidgetsDeFormulas(benchmark::State& estado)
{
    // The whole window is put together in the constructor, so that a round of the loop pays for
    // all of it.
    struct Dialogo : ZCDialog
    {
        Dialogo() : ZCDialog(QStringLiteral("Fórmulas"), nullptr, QStringLiteral("BenchFormulas"))
        {
            auto* barra = new QToolBar(this);
            auto* lenguajes = new QComboBox(this);
            lenguajes->addItems({QStringLiteral("Zintra"), QStringLiteral("JavaScript")});
            barra->addWidget(lenguajes);
            for (int i = 0; i < 15; ++i) {
                auto* accion = new ZCAction(
                    GetGestorRecursos()->GetIcono(ZCGestorRecursos::EIdIcono(ZCGestorRecursos::tf_fncestandar + i % 9)),
                    QStringLiteral("Acción"), this);
                // Qt numbers its function keys in sequence, so these are F16 to F30 and no two
                // actions share a shortcut.
                accion->SetShortcut(QKeySequence(Qt::Key_F16 + i), Qt::WindowShortcut, true);
                barra->addAction(accion);
            }
            AseguraMainLayout()->addWidget(barra);
            AseguraMainLayout()->addWidget(new ZCTextEdit(this));
            AddBotonesAceptarCancelar();
            // Placed before the buttons, and with a stretch of 99 it takes the spare width of
            // their row.
            m_pLayoutBotones->insertWidget(0, new QStatusBar(this), 99);
            resize(720, 320);
            LoadSettings();
        }
    };
    for (auto _ : estado) {
        Dialogo dialogo;
        dialogo.show();
        benchmark::DoNotOptimize(dialogo.grab());
    }
}
BENCHMARK(AbreWidgetsDeFormulas)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv)
{
    // No widget can exist before the application object, and being declared first it is destroyed
    // last, after the window. It removes the options it knows from argc and argv, and the
    // benchmark library reads what is left.
    const QApplication app(argc, argv);
    ZCMainWindow ventana(QStringLiteral("bench_formulas"));
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
