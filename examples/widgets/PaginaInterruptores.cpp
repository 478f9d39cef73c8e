#include "examples/widgets/Paginas.h"

#include "basegui/display/ZCSvgButton.h"
#include "basegui/display/ZCSvgDialGauge.h"
#include "basegui/display/ZCSvgSlideSwitch.h"
#include "basegui/display/ZCSvgToggleSwitch.h"
#include "basegui/display/ZSlider.h"

#include <QGridLayout>

namespace {
QByteArray Boton(const char* pszColor, int nHunde)
{
    return QByteArray("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 120 48'><rect x='1' y='4' width='118' "
                      "height='43' rx='10' fill='black' fill-opacity='0.25'/>"
                      "<rect x='1' y='") +
           QByteArray::number(1 + nHunde) + "' width='118' height='43' rx='10' fill='" + pszColor + "'/><path d='M48 " +
           QByteArray::number(14 + nHunde) + "L74 " + QByteArray::number(23 + nHunde) + "L48 " +
           QByteArray::number(32 + nHunde) + "Z' fill='white'/></svg>";
}

QByteArray Palanca(bool bArriba)
{
    return QByteArray("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 60 90'><rect x='2' y='2' width='56' "
                      "height='86' rx='9' fill='#dfe3e8' stroke='#8b949e' stroke-width='2'/>"
                      "<rect x='14' y='14' width='32' height='62' rx='5' fill='#59636e'/><rect x='16' y='") +
           (bArriba ? "16" : "46") + "' width='28' height='28' rx='4' fill='" + (bArriba ? "#46b06e" : "#c9cfd6") +
           "'/></svg>";
}

QByteArray Fondo(const char* pszColor)
{
    return QByteArray("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 110 44'><rect x='1' y='1' width='108' "
                      "height='42' rx='8' fill='") +
           pszColor + "'/></svg>";
}

const char* const g_pszMando = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 50 44'><rect x='4' y='4' "
                               "width='42' height='36' rx='6' fill='white'/>"
                               "<path d='M20 14V30M25 14V30M30 14V30' stroke='#9aa4af' stroke-width='2'/></svg>";
const char* const g_pszEsfera =
    "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 200 120'><path d='M10 110A90 90 0 0 1 190 110Z' "
    "fill='#1f2b38'/>"
    "<path d='M28 110A72 72 0 0 1 172 110' fill='none' stroke='#5f7388' stroke-width='5'/>"
    "<path d='M151 59A72 72 0 0 1 172 110' fill='none' stroke='#d9534f' stroke-width='5'/></svg>";
const char* const g_pszAguja = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 200 120'><path d='M97 110L100 "
                               "34L103 110Z' fill='#f0ad4e'/></svg>";
const char* const g_pszEje = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 200 120'><circle cx='100' cy='108' "
                             "r='9' fill='#dfe3e8'/></svg>";
} // namespace

QWidget* PaginaInterruptores()
{
    auto* pPagina = new QWidget;
    auto* pExterior = new QVBoxLayout(pPagina);
    pExterior->setContentsMargins(24, 20, 24, 20);
    pExterior->addWidget(Titulo(QStringLiteral("Controles con dibujos propios")));
    pExterior->addSpacing(8);
    auto* pLayout = new QGridLayout;
    pLayout->setHorizontalSpacing(36);
    pLayout->setVerticalSpacing(18);
    int nColumna = 1;
    for (const char* pszEstado : {"Apagado", "Encendido", "Desactivado", "Sin dibujos"})
        pLayout->addWidget(Leyenda(QString::fromUtf8(pszEstado)), 0, nColumna++);

    const auto fila = [pLayout](const char* pszNombre, const std::function<QAbstractButton*(bool)>& crea) {
        const int nFila = pLayout->rowCount();
        pLayout->addWidget(Leyenda(QString::fromUtf8(pszNombre)), nFila, 0);
        for (int i = 0; i < 4; ++i) {
            QAbstractButton* pBoton = crea(i < 3);
            pBoton->setChecked(i == 1 || i == 3);
            pBoton->setEnabled(i != 2);
            pLayout->addWidget(pBoton, nFila, i + 1, Qt::AlignLeft | Qt::AlignVCenter);
        }
    };
    fila("Botón", [](bool bSvg) {
        auto* pBoton = new ZCSvgButton;
        pBoton->setText(QStringLiteral("Botón"));
        if (bSvg)
            pBoton->SetSvg(Boton("#2f7fc1", 0), Boton("#3b93da", 0), Boton("#286da6", 2));
        return pBoton;
    });
    fila("Interruptor", [](bool bSvg) {
        auto* pBoton = new ZCSvgToggleSwitch;
        if (bSvg)
            pBoton->SetSvg(Palanca(false), Palanca(true));
        return pBoton;
    });
    fila("Corredera", [](bool bSvg) {
        auto* pBoton = new ZCSvgSlideSwitch;
        if (bSvg)
            pBoton->SetSvg(Fondo("#9aa4af"), Fondo("#46b06e"), g_pszMando, g_pszMando);
        return pBoton;
    });

    const int nFila = pLayout->rowCount();
    pLayout->addWidget(Leyenda(QStringLiteral("Indicador")), nFila, 0);
    auto* pDeslizador = new ZSlider;
    pDeslizador->setOrientation(Qt::Horizontal);
    for (int i = 0; i < 4; ++i) {
        auto* pIndicador = new ZCSvgDialGauge;
        if (i < 3) {
            pIndicador->SetSvg(g_pszEsfera, g_pszAguja, g_pszEje, QByteArray());
            pIndicador->setOrigen(100, 110);
            pIndicador->setAnguloInicio(-90);
            pIndicador->setAnguloFin(90);
        }
        pIndicador->setValor(i == 0 ? 0 : 72);
        pIndicador->setEnabled(i != 2);
        pIndicador->setMinimumSize(i < 3 ? QSize(150, 90) : QSize(110, 110));
        if (i != 0)
            QObject::connect(pDeslizador, &QSlider::valueChanged, pIndicador, &ZCSvgDialGauge::setValor);
        pLayout->addWidget(pIndicador, nFila, i + 1, Qt::AlignLeft | Qt::AlignVCenter);
    }
    pDeslizador->setValue(72);
    pLayout->addWidget(pDeslizador, nFila + 1, 1, 1, 2);
    pExterior->addLayout(pLayout);
    pExterior->addStretch();
    return pPagina;
}
