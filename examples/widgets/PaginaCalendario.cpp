#include "examples/widgets/Paginas.h"

#include "basegui/display/ZCCalendar.h"

#include <QGridLayout>

QWidget* PaginaCalendario()
{
    auto* pPagina = new QWidget;
    auto* pExterior = new QVBoxLayout(pPagina);
    pExterior->setContentsMargins(24, 20, 24, 20);
    pExterior->addWidget(Titulo(QStringLiteral("Calendarios")));
    pExterior->addSpacing(8);
    auto* pLayout = new QGridLayout;
    pLayout->setHorizontalSpacing(24);
    pLayout->setVerticalSpacing(6);
    const auto pon = [pLayout](int nFila, int nColumna, const char* pszLeyenda, ZCCalendar* pCalendario) {
        pLayout->addWidget(Leyenda(QString::fromUtf8(pszLeyenda)), 2 * nFila, nColumna);
        pLayout->addWidget(pCalendario, 2 * nFila + 1, nColumna, Qt::AlignLeft | Qt::AlignTop);
    };
    const QDate fecha(2026, 3, 14);
    pon(0, 0, "Con una fecha", new ZCCalendar(nullptr, fecha, false));
    pon(0, 1, "Sin fecha", new ZCCalendar(nullptr, QDate(), false));
    auto* pSemanas = new ZCCalendar(nullptr, fecha, true);
    pon(0, 2, "Con semanas", pSemanas);
    auto* pFondo = new ZCCalendar(nullptr, fecha, false);
    pFondo->SetImagenFondo(QPixmap::fromImage(Paisaje(400, 300)), 1);
    pon(1, 0, "Con imagen de fondo", pFondo);
    auto* pDomingo = new ZCCalendar(nullptr, fecha, false);
    pDomingo->setDomingoFirst(true);
    pDomingo->setRango(QDate(2026, 3, 5), QDate(2026, 3, 25));
    pon(1, 1, "Desde el domingo, con límites", pDomingo);
    auto* pDesactivado = new ZCCalendar(nullptr, fecha, false);
    pDesactivado->setEnabled(false);
    pon(1, 2, "Desactivado", pDesactivado);
    pLayout->setColumnStretch(3, 1);
    pExterior->addLayout(pLayout);
    pExterior->addStretch();
    return pPagina;
}
