/*
 * Builds the page that compares controls drawn from SVG with the same controls left without any.
 * Small functions assemble the SVG text for each state, and the page passes it to buttons,
 * switches and gauges laid out in a grid. Columns stand for the states named in the header row and
 * rows for the kind of control. A slider under the gauges drives three of the four through
 * signals.
 */
#include "examples/widgets/Paginas.h"

#include "basegui/display/ZCSvgButton.h"
#include "basegui/display/ZCSvgDialGauge.h"
#include "basegui/display/ZCSvgSlideSwitch.h"
#include "basegui/display/ZCSvgToggleSwitch.h"
#include "basegui/display/ZSlider.h"

#include <QGridLayout>

namespace {
// The dark rectangle at y 4 stays put while the body and its arrow move down by hunde units. With
// 0 the body starts at y 1 and leaves 3 units of shadow below it; with 2 it starts at y 3 and
// leaves 1, which makes the button look pressed.
QByteArray Boton(const char* relleno, int hunde)
{
    return QByteArray("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 120 48'><rect x='1' y='4' width='118' "
                      "height='43' rx='10' fill='black' fill-opacity='0.25'/>"
                      "<rect x='1' y='") +
           QByteArray::number(1 + hunde) + "' width='118' height='43' rx='10' fill='" + relleno + "'/><path d='M48 " +
           QByteArray::number(14 + hunde) + "L74 " + QByteArray::number(23 + hunde) + "L48 " +
           QByteArray::number(32 + hunde) + "Z' fill='white'/></svg>";
}

// The knob is 28 units high inside a slot that runs from y 14 to 76. It sits at 16 or at 46, so it
// keeps 2 units of margin at either end; the colour changes along with the position.
QByteArray Palanca(bool enAlto)
{
    return QByteArray("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 60 90'><rect x='2' y='2' width='56' "
                      "height='86' rx='9' fill='#dfe3e8' stroke='#8b949e' stroke-width='2'/>"
                      "<rect x='14' y='14' width='32' height='62' rx='5' fill='#59636e'/><rect x='16' y='") +
           (enAlto ? "16" : "46") + "' width='28' height='28' rx='4' fill='" + (enAlto ? "#46b06e" : "#c9cfd6") +
           "'/></svg>";
}

// The colour goes unescaped into a single-quoted attribute, so it must not contain a single quote.
QByteArray Fondo(const char* relleno)
{
    return QByteArray("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 110 44'><rect x='1' y='1' width='108' "
                      "height='42' rx='8' fill='") +
           relleno + "'/></svg>";
}

const char* const g_mando = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 50 44'><rect x='4' y='4' "
                            "width='42' height='36' rx='6' fill='white'/>"
                            "<path d='M20 14V30M25 14V30M30 14V30' stroke='#9aa4af' stroke-width='2'/></svg>";
// The half circle is centred on (100, 110), the point the page later sets as the origin. The red
// arc starts at (151, 59), 45 degrees above the right end, so it covers the last quarter of the
// half turn.
const char* const g_esfera =
    "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 200 120'><path d='M10 110A90 90 0 0 1 190 110Z' "
    "fill='#1f2b38'/>"
    "<path d='M28 110A72 72 0 0 1 172 110' fill='none' stroke='#5f7388' stroke-width='5'/>"
    "<path d='M151 59A72 72 0 0 1 172 110' fill='none' stroke='#d9534f' stroke-width='5'/></svg>";
// Drawn upright with its base on y 110, so that turning it about (100, 110) sweeps the tip along
// the dial. It shares the viewBox of the dial and the hub, which keeps the three drawings aligned.
const char* const g_aguja = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 200 120'><path d='M97 110L100 "
                            "34L103 110Z' fill='#f0ad4e'/></svg>";
const char* const g_eje = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 200 120'><circle cx='100' cy='108' "
                          "r='9' fill='#dfe3e8'/></svg>";
} // namespace

QWidget* PaginaInterruptores()
{
    auto* pagina = new QWidget;
    auto* exterior = new QVBoxLayout(pagina);
    exterior->setContentsMargins(24, 20, 24, 20);
    exterior->addWidget(Titulo(QStringLiteral("Controles con dibujos propios")));
    exterior->addSpacing(8);
    auto* layout = new QGridLayout;
    layout->setHorizontalSpacing(36);
    layout->setVerticalSpacing(18);
    // Column 0 is left free for the name of each row.
    int numeroColumna = 1;
    for (const char* estado : {"Apagado", "Encendido", "Desactivado", "Sin dibujos"})
        layout->addWidget(Leyenda(QString::fromUtf8(estado)), 0, numeroColumna++);

    // Adds one row with four copies of a control. The factory gets true for the first three and
    // false for the last, which stays without SVG; copies 1 and 3 are checked and copy 2 is
    // disabled.
    const auto fila = [layout](const char* nombre, const std::function<QAbstractButton*(bool)>& crea) {
        // Read before anything is added, since the first widget placed in the new row raises the
        // count.
        const int numeroFila = layout->rowCount();
        layout->addWidget(Leyenda(QString::fromUtf8(nombre)), numeroFila, 0);
        for (int i = 0; i < 4; ++i) {
            QAbstractButton* pulsador = crea(i < 3);
            pulsador->setChecked(i == 1 || i == 3);
            pulsador->setEnabled(i != 2);
            layout->addWidget(pulsador, numeroFila, i + 1, Qt::AlignLeft | Qt::AlignVCenter);
        }
    };
    fila("Botón", [](bool svg) {
        auto* pulsador = new ZCSvgButton;
        pulsador->setText(QStringLiteral("Botón"));
        if (svg)
            pulsador->SetSvg(Boton("#2f7fc1", 0), Boton("#3b93da", 0), Boton("#286da6", 2));
        return pulsador;
    });
    fila("Interruptor", [](bool svg) {
        auto* pulsador = new ZCSvgToggleSwitch;
        if (svg)
            pulsador->SetSvg(Palanca(false), Palanca(true));
        return pulsador;
    });
    fila("Corredera", [](bool svg) {
        auto* pulsador = new ZCSvgSlideSwitch;
        if (svg)
            pulsador->SetSvg(Fondo("#9aa4af"), Fondo("#46b06e"), g_mando, g_mando);
        return pulsador;
    });

    const int numeroFila = layout->rowCount();
    layout->addWidget(Leyenda(QStringLiteral("Indicador")), numeroFila, 0);
    auto* deslizador = new ZSlider;
    deslizador->setOrientation(Qt::Horizontal);
    for (int i = 0; i < 4; ++i) {
        auto* indicador = new ZCSvgDialGauge;
        if (i < 3) {
            indicador->SetSvg(g_esfera, g_aguja, g_eje, QByteArray());
            // The pivot is given in viewBox units, and the half turn from -90 to 90 matches the
            // half circle of the dial.
            indicador->setOrigen(100, 110);
            indicador->setAnguloInicio(-90);
            indicador->setAnguloFin(90);
        }
        indicador->setValor(i == 0 ? 0 : 72);
        indicador->setEnabled(i != 2);
        // 150 by 90 keeps the 5 to 3 proportion of the 200 by 120 viewBox; the gauge without
        // drawings gets a square.
        indicador->setMinimumSize(i < 3 ? QSize(150, 90) : QSize(110, 110));
        // The first gauge stays at 0 to show the off state. The disabled one is connected too,
        // because being disabled does not stop a widget from receiving signals.
        if (i != 0)
            QObject::connect(deslizador, &QSlider::valueChanged, indicador, &ZCSvgDialGauge::setValor);
        layout->addWidget(indicador, numeroFila, i + 1, Qt::AlignLeft | Qt::AlignVCenter);
    }
    deslizador->setValue(72);
    layout->addWidget(deslizador, numeroFila + 1, 1, 1, 2);
    exterior->addLayout(layout);
    exterior->addStretch();
    return pagina;
}
