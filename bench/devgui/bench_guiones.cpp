// A key in a script of 10,000 lines, against a bare editor that is set up alike; a search through scripts, against
// unpacking them and QString::indexOf; painting a page of its results, against the same texts in a bare tree.

#include "bench/Banco.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/script/EditorCodigo.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/script/ZCFoundInFilesModel.h"

#include <Qsci/qsciscintilla.h>

#include <QApplication>
#include <QKeyEvent>
#include <QStandardItemModel>
#include <QTreeView>

namespace {

// The length of the script that is typed in; those that are searched have 20,000 lines.
constexpr int lineasDelGuion = 10000;
constexpr int guionesDelBanco = 100;

QByteArray Guion(int lineas)
{
    QByteArray guion;
    for (int i = 0; i < lineas; ++i)
        guion += "var total" + QByteArray::number(i) + " = precio * cantidad + " + QByteArray::number(i % 97) + ";\n";
    return guion;
}

// Made once and shared by the searches and the painting of results. They only read it;
// TeclaEnLaVentana, which changes its script, makes a box of its own.
ZCMapCaja* CajaDelBanco()
{
    static ZCMapCaja* caja = nullptr;
    if (caja)
        return caja;
    caja = GetEstibador()->NewCajaAplicacion();
    for (int i = 0; i < guionesDelBanco; ++i)
        caja->GetBank().NewItemFile(QStringLiteral("g%1.js").arg(i))->SetContenido(Guion(20000));
    QByteArray bytes; // packs them, as a save does
    QDataStream s(&bytes, QIODevice::WriteOnly);
    caja->GetBank().SaveBinary(s);
    return caja;
}

/// Without the list of words, which takes the same in both.
void Teclea(QsciScintilla* editor, benchmark::State& estado)
{
    editor->setAutoCompletionThreshold(-1);
    // Lines count from 0, so this is between "var " and "total5000", in the middle of the script.
    // The letters pile up there and lengthen that one name.
    editor->setCursorPosition(lineasDelGuion / 2, 4);
    for (auto _ : estado) {
        QKeyEvent pulsa(QEvent::KeyPress, Qt::Key_X, Qt::NoModifier, QStringLiteral("x"));
        QCoreApplication::sendEvent(editor, &pulsa);
        QCoreApplication::processEvents();
        // Paints the whole editor at once, so a key costs its insertion, its events and a full
        // repaint.
        editor->grab();
    }
}

void TeclaSola(benchmark::State& estado)
{
    QsciScintilla editor;
    PreparaEditorCodigo(&editor, QStringLiteral("js"));
    PonTextoEditor(&editor, Guion(lineasDelGuion));
    editor.resize(900, 600);
    editor.show();
    Teclea(&editor, estado);
}

void TeclaEnLaVentana(benchmark::State& estado)
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    ZCBankFile* fichero = caja->GetBank().NewItemFile(QStringLiteral("tecleado.js"));
    fichero->SetContenido(Guion(lineasDelGuion));
    // The window comes with its editor prepared and filled, whereas TeclaSola has to do both by
    // hand to be set up alike.
    ZCEditScript ventana(caja, fichero, nullptr);
    ventana.resize(900, 640);
    ventana.show();
    Teclea(ventana.GetEditor(), estado);
}

void BuscaSola(benchmark::State& estado)
{
    const ZCMapCaja* caja = CajaDelBanco();
    // The name on the last line, so that a script is read to its end before the one hit in it: 100
    // in all.
    const QString buscado = QStringLiteral("total19999 ");
    for (auto _ : estado) {
        int hallados = 0;
        for (const ZCBankItem* item : caja->GetBank().GetItems()) {
            // The contents are fetched and decoded in each round, because unpacking is part of
            // what the search is compared with.
            const QString texto = QString::fromUtf8(static_cast<const ZCBankFile*>(item)->GetContenido());
            for (int i = texto.indexOf(buscado); i >= 0; i = texto.indexOf(buscado, i + 1))
                ++hallados;
        }
        // Without a use of the count the compiler would be free to drop the search.
        benchmark::DoNotOptimize(hallados);
    }
}

void BuscaEnGuiones(benchmark::State& estado)
{
    ZCFoundInFilesModel modelo;
    // Handed over once before the loop, so the rounds time the search alone.
    modelo.SetCaja(CajaDelBanco());
    for (auto _ : estado)
        modelo.BuscarEnContenidoFiles(QStringLiteral("total19999 "), Qt::CaseSensitive, false);
}

// The model is filled, and the tree expanded and shown, before the loop, so only painting is
// timed. Uniform heights spare the view from measuring the rows one by one, which matters with
// many results.
void PintaPagina(QAbstractItemModel* modelo, benchmark::State& estado)
{
    QTreeView arbol;
    arbol.setUniformRowHeights(true);
    arbol.setModel(modelo);
    arbol.expandAll();
    arbol.resize(800, 800);
    arbol.show();
    for (auto _ : estado)
        arbol.viewport()->grab();
}

void PintaResultados(benchmark::State& estado)
{
    ZCFoundInFilesModel modelo;
    modelo.SetCaja(CajaDelBanco());
    // A prefix this time: it fits total1999 and total19990 to total19999, which is 11 hits in a
    // script and 1,100 in the box, more than a page can show.
    modelo.BuscarEnContenidoFiles(QStringLiteral("total1999"), Qt::CaseSensitive, false);
    PintaPagina(&modelo, estado);
}

// Copies the texts, icons and fonts of the same results into plain items. Painting them then asks
// nothing of the search model, and the difference from PintaResultados is the cost of its data.
void PintaTextosSolos(benchmark::State& estado)
{
    ZCFoundInFilesModel modelo;
    modelo.SetCaja(CajaDelBanco());
    modelo.BuscarEnContenidoFiles(QStringLiteral("total1999"), Qt::CaseSensitive, false);
    QStandardItemModel textos;
    for (int i = 0; i < modelo.rowCount(); ++i) {
        const QModelIndex padre = modelo.index(i, 0);
        auto* fila = new QStandardItem(padre.data(Qt::DecorationRole).value<QIcon>(), padre.data().toString());
        fila->setFont(padre.data(Qt::FontRole).value<QFont>());
        for (int j = 0; j < modelo.rowCount(padre); ++j) {
            const QModelIndex lugar = modelo.index(j, 0, padre);
            fila->appendRow(
                {new QStandardItem(lugar.data().toString()), new QStandardItem(lugar.sibling(j, 1).data().toString())});
        }
        // The empty item gives the top level its second column. A tree takes its columns from
        // there, and without it the second text of the hits would not be shown.
        textos.appendRow({fila, new QStandardItem});
    }
    PintaPagina(&textos, estado);
}

// The bare version is registered just before the one it is to be compared with, so they stand
// together in the output.
BENCHMARK(TeclaSola)->Unit(benchmark::kMillisecond);
BENCHMARK(TeclaEnLaVentana)->Unit(benchmark::kMillisecond);
BENCHMARK(BuscaSola)->Unit(benchmark::kMillisecond);
BENCHMARK(BuscaEnGuiones)->Unit(benchmark::kMillisecond);
BENCHMARK(PintaTextosSolos)->Unit(benchmark::kMillisecond);
BENCHMARK(PintaResultados)->Unit(benchmark::kMillisecond);

} // namespace

int main(int argc, char** argv) { return EjecutaBancos(argc, argv); }
