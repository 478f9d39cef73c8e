/*
 * Builds the gallery page for pictures, shapes and text, stacked in three sections: a grid with
 * one picture per aspect, a row of Figura widgets and one Documento. The two small widgets keep no
 * drawing of their own and paint again through ZCDrawer on each paint event. Loop counters double
 * as drawing codes, so their order decides what is shown.
 */
#include "examples/widgets/Paginas.h"

#include "basegui/display/ZImageWidget.h"
#include "basegui/drawing/ZCDrawer.h"

#include <QGridLayout>
#include <QPainter>

namespace {
class Figura : public QWidget
{
public:
    explicit Figura(int figura) : m_figura(figura) { setMinimumSize(120, 70); }

protected:
    void paintEvent(QPaintEvent*) override
    {
        QPainter painter(this);
        ZCDrawer::DrawFigura(&painter, m_figura, rect(), QColor(42, 110, 187), QColor(42, 110, 187, 50), 3);
    }

private:
    int m_figura;
};

class Documento : public QWidget
{
public:
    Documento() { setMinimumSize(300, 110); }

protected:
    void paintEvent(QPaintEvent*) override
    {
        QPainter painter(this);
        // The two halves leave a gap of 24 pixels: at a width of 300 the left one covers x 0 to
        // 137, and the copy moved by 162 covers 162 to 299.
        const QRect mitad(0, 0, width() / 2 - 12, height());
        ZCDrawer::DrawText(
            &painter,
            QStringLiteral(
                "Texto justificado que ocupa varias líneas de su rectángulo sin salirse nunca de él, aunque sobre."),
            mitad, Qt::AlignJustify | Qt::TextWordWrap);
        ZCDrawer::DrawTextDocument(&painter,
                                   QStringLiteral("<b>Texto enriquecido</b> con <i>estilos</i>, <font "
                                                  "color='#d9534f'>colores</font> y<ul><li>viñetas</li></ul>"),
                                   mitad.translated(width() / 2 + 12, 0));
    }
};
} // namespace

QWidget* PaginaImagenes()
{
    // Static because the widgets are handed the address of these images, which must outlive this
    // call; later calls reuse them.
    static const QImage foto = Paisaje(240, 150);
    static const QImage mosaico = Paisaje(60, 40);
    auto* pagina = new QWidget;
    auto* exterior = new QVBoxLayout(pagina);
    exterior->setContentsMargins(24, 20, 24, 20);
    exterior->setSpacing(10);
    exterior->addWidget(Titulo(QStringLiteral("Imágenes")));
    auto* layout = new QGridLayout;
    layout->setHorizontalSpacing(18);
    // Serves as both aspect code and grid position, so the captions must stay in the order of the
    // aspect values.
    int n = 0;
    for (const char* aspecto : {"Original centrado", "Estirar / Encoger", "Proporcionar sin ampliar", "Proporcionar",
                                "Mosaico", "Original"}) {
        auto* imagen = new ZImageWidget;
        imagen->setFrameShape(QFrame::StyledPanel);
        imagen->SetImagen(n == ZCDrawer::Mosaico ? &mosaico : &foto);
        imagen->SetAspecto(n);
        imagen->setMinimumSize(200, 150);
        // Captions take rows 0 and 2 and pictures rows 1 and 3: n = 4 puts its caption at row 2,
        // column 1, and its picture right below.
        layout->addWidget(Leyenda(QString::fromUtf8(aspecto)), n / 3 * 2, n % 3);
        layout->addWidget(imagen, n / 3 * 2 + 1, n % 3);
        ++n;
    }
    exterior->addLayout(layout, 1);
    exterior->addWidget(Titulo(QStringLiteral("Figuras")));
    auto* figuras = new QHBoxLayout;
    figuras->setSpacing(18);
    for (int i = 0; i < 5; ++i)
        figuras->addWidget(new Figura(i));
    exterior->addLayout(figuras);
    exterior->addWidget(Titulo(QStringLiteral("Textos")));
    exterior->addWidget(new Documento);
    return pagina;
}
