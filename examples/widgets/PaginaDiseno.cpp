#include "examples/widgets/Paginas.h"

#include "basegui/display/ZCSplitter.h"
#include "basegui/display/ZCWidgetRegla.h"

#include <QGridLayout>
#include <QLabel>
#include <QMouseEvent>
#include <QPainter>
#include <QScrollArea>

namespace {
/// A sheet with a box that follows the mouse.
class Hoja : public QWidget
{
public:
    Hoja(ZCWidgetRegla* pArriba, ZCWidgetRegla* pIzquierda) : m_pArriba(pArriba), m_pIzquierda(pIzquierda)
    {
        setMinimumSize(400, 220);
        setMouseTracking(true);
        Marca();
    }

protected:
    void mouseMoveEvent(QMouseEvent* pEvent) override
    {
        m_caja.moveCenter(pEvent->pos());
        Marca();
        update();
    }

    void paintEvent(QPaintEvent*) override
    {
        QPainter painter(this);
        painter.fillRect(rect(), Qt::white);
        QColor color = palette().color(QPalette::Highlight);
        painter.setPen(color);
        color.setAlpha(40);
        painter.setBrush(color);
        painter.drawRect(m_caja.adjusted(0, 0, -1, -1));
        painter.setPen(Qt::black);
        painter.drawText(m_caja, Qt::AlignCenter, QStringLiteral("Nombre del cliente"));
    }

private:
    void Marca()
    {
        m_pArriba->MarcaRect(m_caja);
        m_pIzquierda->MarcaRect(m_caja);
    }

    ZCWidgetRegla* m_pArriba;
    ZCWidgetRegla* m_pIzquierda;
    QRect m_caja{90, 60, 190, 44};
};

QWidget* Panel(const QString& szTexto)
{
    auto* pLabel = new QLabel(szTexto);
    pLabel->setAlignment(Qt::AlignCenter);
    pLabel->setAutoFillBackground(true);
    pLabel->setBackgroundRole(QPalette::Base);
    pLabel->setMinimumHeight(30);
    return pLabel;
}
} // namespace

QWidget* PaginaDiseno()
{
    auto* pPagina = new QWidget;
    auto* pExterior = new QVBoxLayout(pPagina);
    pExterior->setContentsMargins(24, 20, 24, 20);
    pExterior->setSpacing(10);
    pExterior->addWidget(Titulo(QStringLiteral("Reglas")));
    auto* pReglas = new QGridLayout;
    pReglas->setSpacing(0);
    auto* pArriba = new ZCWidgetRegla(Qt::Horizontal);
    auto* pIzquierda = new ZCWidgetRegla(Qt::Vertical);
    pReglas->addWidget(pArriba, 0, 1);
    pReglas->addWidget(pIzquierda, 1, 0);
    pReglas->addWidget(new Hoja(pArriba, pIzquierda), 1, 1);
    pExterior->addLayout(pReglas, 1);

    pExterior->addWidget(Titulo(QStringLiteral("Divisores")));
    auto* pFila = new QHBoxLayout;
    pFila->setSpacing(24);
    const auto columna = [pFila](const char* pszLeyenda, QWidget* pWidget) {
        auto* pColumna = new QVBoxLayout;
        pColumna->setSpacing(6);
        pColumna->addWidget(Leyenda(QString::fromUtf8(pszLeyenda)));
        pColumna->addWidget(pWidget);
        pFila->addLayout(pColumna, 1);
    };
    auto* pVecinos = new ZCSplitter(Qt::Vertical, ZCSplitter::RedimensionaVecinos);
    for (const char* pszPanel : {"Cabecera", "Detalle", "Pie"})
        pVecinos->addWidget(Panel(QString::fromUtf8(pszPanel)));
    columna("Un panel crece a costa de su vecino", pVecinos);

    auto* pPaneles = new ZCSplitter(Qt::Vertical, ZCSplitter::RedimensionaPanel);
    pPaneles->setOpaqueResize(false);
    pPaneles->setChildrenCollapsible(false);
    for (const char* pszPanel : {"Cabecera", "Detalle", "Pie", ""})
        pPaneles->addWidget(Panel(QString::fromUtf8(pszPanel)));
    pPaneles->resize(300, 260);
    pPaneles->setSizes({50, 70, 50, 60});
    pPaneles->SetSizesRegistrados(pPaneles->sizes());
    auto* pArea = new QScrollArea;
    pArea->setWidget(pPaneles);
    pArea->setFrameShape(QFrame::NoFrame);
    columna("El conjunto crece con el panel", pArea);
    pExterior->addLayout(pFila, 1);
    return pPagina;
}
