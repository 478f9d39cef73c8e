/*
 * Sets out six calendars in a grid, each under a caption that names its state: with and without a
 * date, with weeks, with a background, with limits, and disabled.
 */
#include "examples/widgets/Paginas.h"

#include "basegui/display/ZCCalendar.h"

#include <QGridLayout>

QWidget* PaginaCalendario()
{
    auto* pagina = new QWidget;
    auto* exterior = new QVBoxLayout(pagina);
    exterior->setContentsMargins(24, 20, 24, 20);
    exterior->addWidget(Titulo(QStringLiteral("Calendarios")));
    exterior->addSpacing(8);
    auto* layout = new QGridLayout;
    layout->setHorizontalSpacing(24);
    layout->setVerticalSpacing(6);
    // Each row of calendars takes two rows of the grid, the caption above and the calendar below.
    // Row 1 thus lands in grid rows 2 and 3.
    const auto pon = [layout](int numeroFila, int numeroColumna, const char* rotulo, ZCCalendar* calendario) {
        layout->addWidget(Leyenda(QString::fromUtf8(rotulo)), 2 * numeroFila, numeroColumna);
        layout->addWidget(calendario, 2 * numeroFila + 1, numeroColumna, Qt::AlignLeft | Qt::AlignTop);
    };
    // A fixed date, so the pictures do not change from day to day.
    const QDate fecha(2026, 3, 14);
    pon(0, 0, "Con una fecha", new ZCCalendar(nullptr, fecha, false));
    pon(0, 1, "Sin fecha", new ZCCalendar(nullptr, QDate(), false));
    auto* semanas = new ZCCalendar(nullptr, fecha, true);
    pon(0, 2, "Con semanas", semanas);
    auto* fondo = new ZCCalendar(nullptr, fecha, false);
    fondo->SetImagenFondo(QPixmap::fromImage(Paisaje(400, 300)), 1);
    pon(1, 0, "Con imagen de fondo", fondo);
    auto* domingo = new ZCCalendar(nullptr, fecha, false);
    domingo->setDomingoFirst(true);
    domingo->setRango(QDate(2026, 3, 5), QDate(2026, 3, 25));
    pon(1, 1, "Desde el domingo, con límites", domingo);
    auto* desactivado = new ZCCalendar(nullptr, fecha, false);
    desactivado->setEnabled(false);
    pon(1, 2, "Desactivado", desactivado);
    // Column 3 is empty and takes the spare width, which keeps the calendars together on the left.
    layout->setColumnStretch(3, 1);
    exterior->addLayout(layout);
    exterior->addStretch();
    return pagina;
}
