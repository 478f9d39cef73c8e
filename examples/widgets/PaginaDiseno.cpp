/*
 * Shows rulers that follow a box on a sheet, and below them two splitters that resize in different
 * ways. Hoja moves its box with the mouse and reports the new rectangle to both rulers.
 */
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
    // The rulers are used but not owned, so they have to live as long as the sheet handles the
    // mouse. Marking here makes them show the box before the first movement.
    Hoja(ZCWidgetRegla* arriba, ZCWidgetRegla* izquierda) : m_arriba(arriba), m_izquierda(izquierda)
    {
        setMinimumSize(400, 220);
        // Without tracking, movements would arrive only while a button is pressed.
        setMouseTracking(true);
        Marca();
    }

protected:
    void mouseMoveEvent(QMouseEvent* event) override
    {
        // Only the position changes, not the size. Near an edge the box may reach beyond the
        // sheet.
        m_caja.moveCenter(event->pos());
        Marca();
        update();
    }

    void paintEvent(QPaintEvent*) override
    {
        QPainter painter(this);
        painter.fillRect(rect(), Qt::white);
        QColor color = palette().color(QPalette::Highlight);
        painter.setPen(color);
        // The pen has already copied the opaque colour, so the outline stays solid while the
        // filling is faint, 40 of 255.
        color.setAlpha(40);
        painter.setBrush(color);
        // An outline of one pixel is drawn just beyond the right and bottom of a rectangle; taking
        // one off keeps it inside m_caja.
        painter.drawRect(m_caja.adjusted(0, 0, -1, -1));
        painter.setPen(Qt::black);
        painter.drawText(m_caja, Qt::AlignCenter, QStringLiteral("Nombre del cliente"));
    }

private:
    void Marca()
    {
        // Both rulers get the rectangle in coordinates of the sheet, which fits only while they
        // start at its edges.
        m_arriba->MarcaRect(m_caja);
        m_izquierda->MarcaRect(m_caja);
    }

    ZCWidgetRegla* m_arriba;
    ZCWidgetRegla* m_izquierda;
    QRect m_caja{90, 60, 190, 44};
};

QWidget* Panel(const QString& texto)
{
    auto* label = new QLabel(texto);
    label->setAlignment(Qt::AlignCenter);
    // A label does not paint its background by itself; the fill makes the edges of each panel
    // visible.
    label->setAutoFillBackground(true);
    label->setBackgroundRole(QPalette::Base);
    label->setMinimumHeight(30);
    return label;
}
} // namespace

QWidget* PaginaDiseno()
{
    auto* pagina = new QWidget;
    auto* exterior = new QVBoxLayout(pagina);
    exterior->setContentsMargins(24, 20, 24, 20);
    exterior->setSpacing(10);
    exterior->addWidget(Titulo(QStringLiteral("Reglas")));
    auto* reglas = new QGridLayout;
    // Without gaps the rulers touch the sheet.
    reglas->setSpacing(0);
    auto* arriba = new ZCWidgetRegla(Qt::Horizontal);
    auto* izquierda = new ZCWidgetRegla(Qt::Vertical);
    reglas->addWidget(arriba, 0, 1);
    reglas->addWidget(izquierda, 1, 0);
    reglas->addWidget(new Hoja(arriba, izquierda), 1, 1);
    exterior->addLayout(reglas, 1);

    exterior->addWidget(Titulo(QStringLiteral("Divisores")));
    auto* fila = new QHBoxLayout;
    fila->setSpacing(24);
    const auto columna = [fila](const char* rotulo, QWidget* widget) {
        auto* caja = new QVBoxLayout;
        caja->setSpacing(6);
        caja->addWidget(Leyenda(QString::fromUtf8(rotulo)));
        caja->addWidget(widget);
        fila->addLayout(caja, 1);
    };
    auto* vecinos = new ZCSplitter(Qt::Vertical, ZCSplitter::RedimensionaVecinos);
    for (const char* panel : {"Cabecera", "Detalle", "Pie"})
        vecinos->addWidget(Panel(QString::fromUtf8(panel)));
    columna("Un panel crece a costa de su vecino", vecinos);

    auto* paneles = new ZCSplitter(Qt::Vertical, ZCSplitter::RedimensionaPanel);
    // The panels change only when the handle is let go, not during the drag.
    paneles->setOpaqueResize(false);
    paneles->setChildrenCollapsible(false);
    for (const char* panel : {"Cabecera", "Detalle", "Pie", ""})
        paneles->addWidget(Panel(QString::fromUtf8(panel)));
    // A scroll area leaves the size of its widget alone by default, so it is set here, before the
    // sizes that are fitted into it. They add up to 230 of 260, and QSplitter shares out what the
    // handles leave over.
    paneles->resize(300, 260);
    paneles->setSizes({50, 70, 50, 60});
    // Read back from the splitter, since it may have adjusted the sizes just asked for.
    paneles->SetSizesRegistrados(paneles->sizes());
    auto* area = new QScrollArea;
    area->setWidget(paneles);
    area->setFrameShape(QFrame::NoFrame);
    columna("El conjunto crece con el panel", area);
    exterior->addLayout(fila, 1);
    return pagina;
}
