// Drawing on a photograph of 12 megapixels: a press and its dot, against one memcpy of the pixels; filling all of it,
// against QImage::fill; a move of the brush at zoom 16, painted, against the same line and piece of picture.

#include "bench/Banco.h"
#include "devgui/image/ZCImageEditor.h"
#include "devgui/image/ZCImageEditorDeshacer.h"

#include <QApplication>
#include <QMouseEvent>
#include <QPainter>

#include <cstring>

namespace {

// At 4 bytes a pixel this is 48,000,000 bytes. A new picture at each call, so nothing drawn by one
// benchmark is left for the next.
QImage FotoDelBanco()
{
    QImage foto(4000, 3000, QImage::Format_ARGB32);
    foto.fill(qRgb(90, 120, 60));
    return foto;
}

// Qt tells apart the button that caused an event and those held after it. A press has the left one
// in both, a release only as the cause, and a move only as held, which makes the move a drag.
void Raton(QWidget* lienzo, QEvent::Type tipo, const QPoint& donde)
{
    const bool suelta = tipo == QEvent::MouseButtonRelease;
    QMouseEvent evento(tipo, donde, tipo == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton,
                       suelta ? Qt::NoButton : Qt::LeftButton, Qt::NoModifier);
    QCoreApplication::sendEvent(lienzo, &evento);
}

struct EditorDelBanco
{
    explicit EditorDelBanco(int tool)
    {
        editor.SetImagenExterna(&imagen);
        editor.resize(900, 640);
        // Borrowed from the editor and valid only as long as it lives.
        lienzo = editor.GetScrollArea()->GetCanvas();
        lienzo->changeToTool(tool);
        Pulsa(); // the first time makes room for the history
    }
    void Pulsa()
    {
        Raton(lienzo, QEvent::MouseButtonPress, {5, 5});
        Raton(lienzo, QEvent::MouseButtonRelease, {5, 5});
    }

    // Declared before the editor, which is given its address, and so destroyed after it.
    ZCImagen imagen{FotoDelBanco()};
    ZCImageEditor editor;
    ZCImageEditorCanvas* lienzo;
};

void CopiaSola(benchmark::State& estado)
{
    const QImage foto = FotoDelBanco();
    QImage copia = foto.copy();
    for (auto _ : estado) {
        // constBits() reads without detaching, and bits() has nothing to detach, as copy() made an
        // image of its own. So this is one plain copy of 48,000,000 bytes.
        std::memcpy(copia.bits(), foto.constBits(), std::size_t(foto.sizeInBytes()));
        // Makes the compiler treat the written pixels as used, so the copy cannot be left out.
        benchmark::ClobberMemory();
    }
}

void PulsacionYPunto(benchmark::State& estado)
{
    EditorDelBanco banco(ZCImageEditorCanvas::toolLapiz);
    for (auto _ : estado)
        banco.Pulsa();
}

void RellenoSolo(benchmark::State& estado)
{
    QImage foto = FotoDelBanco();
    uint color = 0;
    for (auto _ : estado) {
        // The high byte keeps the colour opaque while the rest changes, so no fill repeats the
        // value already there.
        foto.fill(0xff000000U | ++color);
        benchmark::ClobberMemory();
    }
}

void RellenaLaFoto(benchmark::State& estado)
{
    EditorDelBanco banco(ZCImageEditorCanvas::toolRelleno);
    int color = 0;
    for (auto _ : estado) {
        // Blue goes 1, 2, up to 255 and back to 0, so two fills in a row never have the same
        // colour.
        banco.lienzo->setColorDraw1(QColor(10, 20, ++color % 256));
        banco.Pulsa();
    }
}

// With it, the canvas points 160 and 224 of MuevePincel fall on pixels 10 and 14, the ends of the
// line that LineaSola draws.
constexpr int zoomDelBanco = 16;

void LineaSola(benchmark::State& estado)
{
    QImage foto = FotoDelBanco();
    QImage ventana(900, 640, QImage::Format_ARGB32_Premultiplied);
    int x = 0;
    for (auto _ : estado) {
        const int otra = x == 10 ? 14 : 10;
        QPainter pincel(&foto);
        pincel.setPen(QPen(Qt::black, 5));
        pincel.drawLine(x, 10, otra, 10);
        // The painter has to let go of the picture before it serves as the source of the next
        // drawing.
        pincel.end();
        // Times 16 this is the rectangle at (64, 64) of 256 by 192, the very piece that
        // MuevePincel renders.
        const QRect pixeles(4, 4, 16, 12);
        QPainter(&ventana).drawImage(QRect(pixeles.topLeft() * zoomDelBanco, pixeles.size() * zoomDelBanco), foto,
                                     pixeles);
        x = otra;
    }
}

void MuevePincel(benchmark::State& estado)
{
    EditorDelBanco banco(ZCImageEditorCanvas::toolPincel);
    banco.lienzo->setZoomFactor(zoomDelBanco);
    banco.lienzo->SetPen(QPen(Qt::black, 5));
    QImage ventana(900, 640, QImage::Format_ARGB32_Premultiplied);
    // Press and release stay outside the loop, so the moves all belong to one stroke and its
    // beginning and end are not timed.
    Raton(banco.lienzo, QEvent::MouseButtonPress, {160, 160});
    int x = 160;
    for (auto _ : estado) {
        // Back and forth over the same four pixels, which keeps the line inside the piece that is
        // painted.
        x = x == 160 ? 224 : 160;
        Raton(banco.lienzo, QEvent::MouseMove, {x, 160});
        banco.lienzo->render(&ventana, {64, 64}, QRect(64, 64, 256, 192), QWidget::RenderFlags());
    }
    Raton(banco.lienzo, QEvent::MouseButtonRelease, {x, 160});
}

BENCHMARK(CopiaSola)->Unit(benchmark::kMillisecond);
BENCHMARK(PulsacionYPunto)->Unit(benchmark::kMillisecond);
BENCHMARK(RellenoSolo)->Unit(benchmark::kMillisecond);
BENCHMARK(RellenaLaFoto)->Unit(benchmark::kMillisecond);
// In microseconds, as these two touch a small piece and not the whole photograph.
BENCHMARK(LineaSola)->Unit(benchmark::kMicrosecond);
BENCHMARK(MuevePincel)->Unit(benchmark::kMicrosecond);

} // namespace

int main(int argc, char** argv) { return EjecutaBancos(argc, argv); }
