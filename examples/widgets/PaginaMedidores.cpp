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
template<typename Medidor>
Medidor* Crea(const char* pszTitulo, double dMinimo, double dMaximo, double dNominal, double dCritico, double dValor)
{
    auto* pMedidor = new Medidor;
    pMedidor->setMaximum(dMaximo);
    pMedidor->setMinimum(dMinimo);
    pMedidor->setNominal(dNominal);
    pMedidor->setCritico(dCritico);
    pMedidor->setValue(dValor);
    pMedidor->setTitulo(QString::fromUtf8(pszTitulo));
    pMedidor->setMinimumSize(pMedidor->sizeHint());
    return pMedidor;
}
} // namespace

QWidget* PaginaMedidores()
{
    auto* pPagina = new QWidget;
    auto* pLayout = new QVBoxLayout(pPagina);
    pLayout->setContentsMargins(24, 20, 24, 20);
    pLayout->setSpacing(14);
    pLayout->addWidget(Titulo(QStringLiteral("Medidores, relojes y mandos")));

    auto* pMedidores = new QHBoxLayout;
    pMedidores->setSpacing(18);
    pMedidores->addWidget(Crea<ZGaugeWidget>("Presión (bar)", 0, 16, 10, 13, 7.4));
    pMedidores->addWidget(Crea<ZGaugeWidget>("Ventas", 0, 250000, 0, 0, 183500));
    pMedidores->addWidget(Crea<ZGaugeWidget>("Carga", 0, 100, 70, 90, 94));
    auto* pDesactivado = Crea<ZGaugeWidget>("Desactivado", 0, 100, 0, 0, 35);
    pDesactivado->setEnabled(false);
    pMedidores->addWidget(pDesactivado);
    pLayout->addLayout(pMedidores, 3);

    auto* pFila = new QHBoxLayout;
    pFila->setSpacing(18);
    pFila->addWidget(Crea<ZThermometerWidget>("Cámara 1", -30, 20, 0, 8, -18));
    pFila->addWidget(Crea<ZThermometerWidget>("Caldera", 0, 120, 80, 100, 91));
    auto* pLocal = new ZClockWidget;
    pLocal->setMinimumSize(pLocal->sizeHint());
    pFila->addWidget(pLocal);
    auto* pUtc = new ZClockWidget;
    pUtc->setUTC(-5);
    pUtc->SetColorBase(QColor(38, 70, 101));
    pUtc->SetColorTexto(Qt::white);
    pUtc->setMinimumSize(pUtc->sizeHint());
    pFila->addWidget(pUtc);
    pLayout->addLayout(pFila, 3);

    auto* pMandos = new QGridLayout;
    pMandos->setHorizontalSpacing(22);
    int nColumna = 0;
    const auto mando = [&](const char* pszLeyenda, QWidget* pWidget) {
        pMandos->addWidget(Leyenda(QString::fromUtf8(pszLeyenda)), 0, nColumna);
        pMandos->addWidget(pWidget, 1, nColumna++);
    };
    auto* pDial = new ZDial;
    pDial->setValue(64);
    mando("Dial", pDial);
    auto* pRueda = new ZThumbWheel;
    pRueda->setOrientation(Qt::Horizontal);
    pRueda->setValue(40);
    mando("Rueda", pRueda);
    auto* pDeslizador = new ZSlider;
    pDeslizador->setOrientation(Qt::Horizontal);
    pDeslizador->setValue(30);
    mando("Deslizador", pDeslizador);
    auto* pProgreso = new ZProgressBar;
    pProgreso->setValue(64);
    mando("Progreso", pProgreso);
    pMandos->setColumnStretch(2, 1);
    pMandos->setColumnStretch(3, 1);
    QObject::connect(pDial, &QDial::valueChanged, pProgreso, &QProgressBar::setValue);
    QObject::connect(pRueda, &ZThumbWheel::valueChanged, pDial, &QDial::setValue);
    QObject::connect(pDeslizador, &QSlider::valueChanged, pRueda, &ZThumbWheel::setValue);
    pLayout->addLayout(pMandos, 1);
    return pPagina;
}
