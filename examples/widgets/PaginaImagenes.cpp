#include "examples/widgets/Paginas.h"

#include "basegui/display/ZImageWidget.h"
#include "basegui/drawing/ZCDrawer.h"

#include <QGridLayout>
#include <QPainter>

namespace {
class Figura : public QWidget
{
public:
    explicit Figura(int nFigura) : m_nFigura(nFigura) { setMinimumSize(120, 70); }

protected:
    void paintEvent(QPaintEvent*) override
    {
        QPainter painter(this);
        ZCDrawer::DrawFigura(&painter, m_nFigura, rect(), QColor(42, 110, 187), QColor(42, 110, 187, 50), 3);
    }

private:
    int m_nFigura;
};

class Documento : public QWidget
{
public:
    Documento() { setMinimumSize(300, 110); }

protected:
    void paintEvent(QPaintEvent*) override
    {
        QPainter painter(this);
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
    static const QImage foto = Paisaje(240, 150);
    static const QImage mosaico = Paisaje(60, 40);
    auto* pPagina = new QWidget;
    auto* pExterior = new QVBoxLayout(pPagina);
    pExterior->setContentsMargins(24, 20, 24, 20);
    pExterior->setSpacing(10);
    pExterior->addWidget(Titulo(QStringLiteral("Imágenes")));
    auto* pLayout = new QGridLayout;
    pLayout->setHorizontalSpacing(18);
    int n = 0;
    for (const char* pszAspecto : {"Original centrado", "Estirar / Encoger", "Proporcionar sin ampliar", "Proporcionar",
                                   "Mosaico", "Original"}) {
        auto* pImagen = new ZImageWidget;
        pImagen->setFrameShape(QFrame::StyledPanel);
        pImagen->SetImagen(n == ZCDrawer::Mosaico ? &mosaico : &foto);
        pImagen->SetAspecto(n);
        pImagen->setMinimumSize(200, 150);
        pLayout->addWidget(Leyenda(QString::fromUtf8(pszAspecto)), n / 3 * 2, n % 3);
        pLayout->addWidget(pImagen, n / 3 * 2 + 1, n % 3);
        ++n;
    }
    pExterior->addLayout(pLayout, 1);
    pExterior->addWidget(Titulo(QStringLiteral("Figuras")));
    auto* pFiguras = new QHBoxLayout;
    pFiguras->setSpacing(18);
    for (int i = 0; i < 5; ++i)
        pFiguras->addWidget(new Figura(i));
    pExterior->addLayout(pFiguras);
    pExterior->addWidget(Titulo(QStringLiteral("Textos")));
    pExterior->addWidget(new Documento);
    return pPagina;
}
