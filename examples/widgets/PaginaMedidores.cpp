/*
 * Builds the page of gauges, thermometers, clocks and hand controls, in three bands with stretch
 * 3, 3 and 1. Crea sets up the gauges and thermometers alike, whatever their class. The controls
 * in the last band are linked in one direction: slider to wheel, wheel to dial, dial to progress
 * bar.
 */
#include "examples/widgets/Paginas.h"

#include "basegui/display/ZClockWidget.h"
#include "basegui/display/ZDial.h"
#include "basegui/display/ZGaugeWidget.h"
#include "basegui/display/ZProgressBar.h"
#include "basegui/display/ZSlider.h"
#include "basegui/display/ZThermometerWidget.h"
#include "basegui/display/ZThumbWheel.h"

#include <QGridLayout>
#include <QHBoxLayout>

namespace {
// Works with any widget that offers these setters, without a common base class. The range goes in
// before the thresholds and the value, and the minimum size is taken last so that the hint can
// reflect all that was set.
template<typename Medidor>
Medidor* Crea(const char* titulo, double minimo, double maximo, double nominal, double critico, double valor)
{
    auto* medidor = new Medidor;
    medidor->setMaximum(maximo);
    medidor->setMinimum(minimo);
    medidor->setNominal(nominal);
    medidor->setCritico(critico);
    medidor->setValue(valor);
    medidor->setTitulo(QString::fromUtf8(titulo));
    medidor->setMinimumSize(medidor->sizeHint());
    return medidor;
}
} // namespace

QWidget* PaginaMedidores()
{
    auto* pagina = new QWidget;
    auto* layout = new QVBoxLayout(pagina);
    layout->setContentsMargins(24, 20, 24, 20);
    layout->setSpacing(14);
    layout->addWidget(Titulo(QStringLiteral("Medidores, relojes y mandos")));

    auto* medidores = new QHBoxLayout;
    medidores->setSpacing(18);
    medidores->addWidget(Crea<ZGaugeWidget>("Presión (bar)", 0, 16, 10, 13, 7.4));
    medidores->addWidget(Crea<ZGaugeWidget>("Ventas", 0, 250000, 0, 0, 183500));
    // The value 94 lies above the critical 90, while the pressure gauge at 7.4 stays below both of
    // its thresholds.
    medidores->addWidget(Crea<ZGaugeWidget>("Carga", 0, 100, 70, 90, 94));
    auto* desactivado = Crea<ZGaugeWidget>("Desactivado", 0, 100, 0, 0, 35);
    desactivado->setEnabled(false);
    medidores->addWidget(desactivado);
    layout->addLayout(medidores, 3);

    auto* fila = new QHBoxLayout;
    fila->setSpacing(18);
    fila->addWidget(Crea<ZThermometerWidget>("Cámara 1", -30, 20, 0, 8, -18));
    fila->addWidget(Crea<ZThermometerWidget>("Caldera", 0, 120, 80, 100, 91));
    auto* local = new ZClockWidget;
    local->setMinimumSize(local->sizeHint());
    fila->addWidget(local);
    auto* utc = new ZClockWidget;
    utc->setUTC(-5);
    utc->SetColorBase(QColor(38, 70, 101));
    utc->SetColorTexto(Qt::white);
    utc->setMinimumSize(utc->sizeHint());
    fila->addWidget(utc);
    layout->addLayout(fila, 3);

    auto* mandos = new QGridLayout;
    mandos->setHorizontalSpacing(22);
    int numeroColumna = 0;
    // Puts a caption in row 0 and its control in row 1. The column is captured by reference and
    // advances after the second use, so the order of the calls is the order on screen.
    const auto mando = [&](const char* rotulo, QWidget* widget) {
        mandos->addWidget(Leyenda(QString::fromUtf8(rotulo)), 0, numeroColumna);
        mandos->addWidget(widget, 1, numeroColumna++);
    };
    auto* dial = new ZDial;
    dial->setValue(64);
    mando("Dial", dial);
    auto* rueda = new ZThumbWheel;
    rueda->setOrientation(Qt::Horizontal);
    rueda->setValue(40);
    mando("Rueda", rueda);
    auto* deslizador = new ZSlider;
    deslizador->setOrientation(Qt::Horizontal);
    deslizador->setValue(30);
    mando("Deslizador", deslizador);
    auto* progreso = new ZProgressBar;
    progreso->setValue(64);
    mando("Progreso", progreso);
    // Columns 2 and 3, the slider and the progress bar, take the spare width.
    mandos->setColumnStretch(2, 1);
    mandos->setColumnStretch(3, 1);
    // Connected after the initial values are set, so the controls keep their own starting
    // positions. A later move of the slider passes through the wheel and the dial to the bar,
    // whereas turning the dial changes the bar alone.
    QObject::connect(dial, &QDial::valueChanged, progreso, &QProgressBar::setValue);
    QObject::connect(rueda, &ZThumbWheel::valueChanged, dial, &QDial::setValue);
    QObject::connect(deslizador, &QSlider::valueChanged, rueda, &ZThumbWheel::setValue);
    layout->addLayout(mandos, 1);
    return pagina;
}
