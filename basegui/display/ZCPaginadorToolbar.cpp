/*
 * Keeps a current page within a total and shows both in a tool bar. The buttons and the number
 * field go through VeA(), which clamps the page, refreshes the controls and emits the signal if
 * the page really changed. Calls from a program use the setters, which do the same without the
 * signal. Actualiza() is the one place that carries the state over to the controls.
 */
#include "basegui/display/ZCPaginadorToolbar.h"

#include "basegui/app/ZCAccesible.h"
#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZNumberSpinBox.h"

#include <QLabel>

ZCPaginadorToolbar::ZCPaginadorToolbar(quint32 paginas, QWidget* parent, quint32 actual, quint32 botones)
    : QToolBar(parent), m_total(paginas), m_actual(actual)
{
    m_primera = addAction(ZCIconos::Get(ZCIconos::Primero), tr("Primera página"), this, [this] { VeA(1); });
    m_anterior =
        addAction(ZCIconos::Get(ZCIconos::Izquierda), tr("Página anterior"), this, [this] { VeA(m_actual - 1); });
    m_numero = new ZNumberSpinBox;
    m_numero->setDecimals(0);
    m_numero->setButtonSymbols(QAbstractSpinBox::NoButtons);
    m_numero->setKeyboardTracking(false);
    NombraSinTexto(m_numero, tr("Página"));
    // In a tool bar the action that addWidget() returns shows or hides the widget, so it is kept
    // for setVisible() below.
    QAction* numero = addWidget(m_numero);
    m_textoTotal = new QLabel;
    m_textoTotal->setContentsMargins(4, 0, 4, 0);
    QAction* total = addWidget(m_textoTotal);
    m_siguiente =
        addAction(ZCIconos::Get(ZCIconos::Derecha), tr("Página siguiente"), this, [this] { VeA(m_actual + 1); });
    m_ultima = addAction(ZCIconos::Get(ZCIconos::Ultimo), tr("Última página"), this, [this] { VeA(m_total); });

    m_primera->setVisible(botones & Primera);
    m_anterior->setVisible(botones & Anterior);
    numero->setVisible(botones & Numero);
    total->setVisible(botones & Total);
    m_siguiente->setVisible(botones & Siguiente);
    m_ultima->setVisible(botones & Ultima);
    // The number is clamped while still a double, since converting one that quint32 cannot hold is
    // undefined. Of 20 pages, 500 leads to 20 and -3 to 1. A null number puts the current page
    // back in the field.
    connect(m_numero, &QAbstractSpinBox::editingFinished, this, [this] {
        // Beyond the last page it goes to that.
        const ZCNumeroTexto escrita = ZCNumeroTexto::DeEscrito(m_numero->cleanText(), m_numero->locale());
        if (escrita.EsNulo())
            Actualiza();
        else
            VeA(quint32(qBound(1.0, escrita.GetDouble(), qMax(1.0, double(m_total)))));
    });
    Actualiza();
}

void ZCPaginadorToolbar::SetPaginaActual(quint32 pagina)
{
    // Without pages the upper limit is still 1, so the bounds never cross and the current page
    // stays at 1.
    m_actual = qBound<quint32>(1, pagina, qMax<quint32>(1, m_total));
    Actualiza();
}

void ZCPaginadorToolbar::SetTotalPaginas(quint32 paginas)
{
    m_total = paginas;
    // Clamps the page again: on page 9, a total lowered to 5 leads to page 5, with no signal.
    SetPaginaActual(m_actual);
}

void ZCPaginadorToolbar::VeA(quint32 pagina)
{
    const quint32 antes = m_actual;
    SetPaginaActual(pagina);
    // Compared after clamping. The field also finishes editing when it loses the focus, and then
    // an unchanged page must not be reported.
    if (m_actual != antes)
        emit numPaginaChanged(m_actual);
}

void ZCPaginadorToolbar::Actualiza()
{
    // The range goes before the value, because a spin box holds its value inside the range it has
    // at that moment. Without pages both are 0.
    m_numero->setRange(m_total > 0 ? 1 : 0, m_total);
    m_numero->setValue(m_total > 0 ? m_actual : 0);
    m_numero->setEnabled(m_total > 1);
    m_textoTotal->setText(tr("de %1").arg(locale().toString(m_total)));
    m_primera->setEnabled(m_total > 0 && m_actual > 1);
    m_anterior->setEnabled(m_total > 0 && m_actual > 1);
    m_siguiente->setEnabled(m_actual < m_total);
    m_ultima->setEnabled(m_actual < m_total);
}
