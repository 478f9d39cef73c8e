/*
 * Keeps a row of sums in line with the columns of a table. Changes of the table's headers, its
 * scroll bar and the model lead to Alinea, which takes over widths, order and offset. With a
 * vertical header the footer has one more section in front, so column i is section i +
 * m_conCabeceraVertical, where the bool counts as 0 or 1. New sums alone need no alignment and are
 * painted through a timer.
 */
#include "clientgui/grids/PieDeRejilla.h"

#include "clientgui/grids/ZCRejillaModel_Pie.h"
#include "core/kinds/Rejilla.h"

#include <QEvent>
#include <QScrollBar>
#include <QTableView>

PieDeRejilla::PieDeRejilla(QTableView* tabla, ZCModel* modelo, const ZCMapObjeto* rejilla, QWidget* padre)
    : ZCFootView(Qt::Horizontal, padre), m_tabla(tabla), m_rejilla(rejilla),
      m_conCabeceraVertical(IsVisibleCabeceraVertical(rejilla))
{
    setAccessibleName(tr("Totales"));
    // Qt raises a section to the minimum width, and under a narrow column that would push all
    // later sums aside.
    setMinimumSectionSize(0);
    setModel(new ZCRejillaModel_Pie(modelo, m_conCabeceraVertical, this));
    setSectionResizeMode(QHeaderView::Fixed);
    setFrameStyle(tabla->frameStyle());
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
    QPalette colores = palette();
    for (QPalette::ColorRole rol : {QPalette::Window, QPalette::Button})
        colores.setColor(rol, GetColorFondoPieRejilla(rejilla).getColor());
    setPalette(colores);

    m_actualiza.setSingleShot(true);
    m_actualiza.setInterval(50);
    connect(&m_actualiza, &QTimer::timeout, this, [this] { viewport()->update(); });
    // A hidden column has the width 0.
    const QHeaderView* cabecera = tabla->horizontalHeader();
    connect(cabecera, &QHeaderView::sectionResized, this, &PieDeRejilla::Alinea);
    connect(cabecera, &QHeaderView::sectionMoved, this, &PieDeRejilla::Alinea);
    connect(cabecera, &QHeaderView::geometriesChanged, this, &PieDeRejilla::Alinea);
    connect(modelo, &QAbstractItemModel::modelReset, this, &PieDeRejilla::Alinea);
    connect(tabla->horizontalScrollBar(), &QScrollBar::valueChanged, this, &PieDeRejilla::Alinea);
    tabla->verticalHeader()->installEventFilter(this);
    // The signals tell only of later changes; the present state is fetched here.
    Alinea();
}

QSize PieDeRejilla::sizeHint() const
{
    // A line of text as high as the titles.
    const int alto = GetAltoPieRejilla(m_rejilla);
    // A height above 0 from the grid wins. Otherwise a font of 16 with a margin of 4 gives 16 + 8
    // + 6 = 30.
    return {ZCFootView::sizeHint().width(),
            alto > 0 ? alto : fontMetrics().height() + 2 * style()->pixelMetric(QStyle::PM_HeaderMargin) + 6};
}

QString PieDeRejilla::ValorAccesible() const
{
    QStringList sumas;
    // Goes by the model's order, not the one people have dragged the columns into.
    for (int i = 0; i < m_tabla->model()->columnCount(); ++i) {
        const QString suma = model()->headerData(i + m_conCabeceraVertical, Qt::Horizontal).toString();
        if (!suma.isEmpty() && !m_tabla->isColumnHidden(i))
            sumas << m_tabla->model()->headerData(i, Qt::Horizontal).toString() + ": " + suma;
    }
    return sumas.join(QStringLiteral(", "));
}

void PieDeRejilla::Actualiza()
{
    // A running timer is not started again, or steady calls would put the painting off for ever:
    // calls at 0, 10 and 40 ms are painted once, at about 50.
    if (!m_actualiza.isActive())
        m_actualiza.start();
}

void PieDeRejilla::Alinea()
{
    const QHeaderView* cabecera = m_tabla->horizontalHeader();
    if (m_conCabeceraVertical)
        resizeSection(0, m_tabla->verticalHeader()->width());
    for (int i = 0; i < cabecera->count(); ++i) {
        const int seccion = i + m_conCabeceraVertical;
        if (seccion >= count())
            break;
        resizeSection(seccion, cabecera->sectionSize(i));
        // Places are visual ones, shifted like the sections: with a vertical header, a column
        // dragged to place 1 of the table belongs at place 2 here.
        if (visualIndex(seccion) != cabecera->visualIndex(i) + m_conCabeceraVertical)
            moveSection(visualIndex(seccion), cabecera->visualIndex(i) + m_conCabeceraVertical);
    }
    setOffset(cabecera->offset());
    viewport()->update();
}

bool PieDeRejilla::eventFilter(QObject* objeto, QEvent* evento)
{
    // The event is only watched, and goes on to the header.
    if (evento->type() == QEvent::Resize && objeto == m_tabla->verticalHeader())
        Alinea();
    return ZCFootView::eventFilter(objeto, evento);
}

#include "moc_PieDeRejilla.cpp"
