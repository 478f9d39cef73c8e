#include "basegui/display/ZCPaginadorToolbar.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZNumberSpinBox.h"

#include <QLabel>

ZCPaginadorToolbar::ZCPaginadorToolbar(quint32 nPaginas, QWidget* pParent, quint32 nActual, quint32 nBotones)
    : QToolBar(pParent), m_nTotal(nPaginas), m_nActual(nActual)
{
    m_pPrimera = addAction(ZCIconos::Get(ZCIconos::Primero), tr("Primera página"), this, [this] { VeA(1); });
    m_pAnterior =
        addAction(ZCIconos::Get(ZCIconos::Izquierda), tr("Página anterior"), this, [this] { VeA(m_nActual - 1); });
    m_pNumero = new ZNumberSpinBox;
    m_pNumero->setDecimals(0);
    m_pNumero->setButtonSymbols(QAbstractSpinBox::NoButtons);
    m_pNumero->setKeyboardTracking(false);
    m_pNumero->setToolTip(tr("Página"));
    QAction* pNumero = addWidget(m_pNumero);
    m_pTotal = new QLabel;
    m_pTotal->setContentsMargins(4, 0, 4, 0);
    QAction* pTotal = addWidget(m_pTotal);
    m_pSiguiente =
        addAction(ZCIconos::Get(ZCIconos::Derecha), tr("Página siguiente"), this, [this] { VeA(m_nActual + 1); });
    m_pUltima = addAction(ZCIconos::Get(ZCIconos::Ultimo), tr("Última página"), this, [this] { VeA(m_nTotal); });

    m_pPrimera->setVisible(nBotones & Primera);
    m_pAnterior->setVisible(nBotones & Anterior);
    pNumero->setVisible(nBotones & Numero);
    pTotal->setVisible(nBotones & Total);
    m_pSiguiente->setVisible(nBotones & Siguiente);
    m_pUltima->setVisible(nBotones & Ultima);
    connect(m_pNumero, &QAbstractSpinBox::editingFinished, this, [this] {
        if (m_pNumero->isEmpty())
            Actualiza();
        else
            VeA(quint32(m_pNumero->value()));
    });
    Actualiza();
}

void ZCPaginadorToolbar::SetPaginaActual(quint32 nPagina)
{
    m_nActual = qBound<quint32>(1, nPagina, qMax<quint32>(1, m_nTotal));
    Actualiza();
}

void ZCPaginadorToolbar::SetTotalPaginas(quint32 nPaginas)
{
    m_nTotal = nPaginas;
    SetPaginaActual(m_nActual);
}

void ZCPaginadorToolbar::VeA(quint32 nPagina)
{
    const quint32 nAntes = m_nActual;
    SetPaginaActual(nPagina);
    if (m_nActual != nAntes)
        emit numPaginaChanged(m_nActual);
}

void ZCPaginadorToolbar::Actualiza()
{
    m_pNumero->setRange(m_nTotal > 0 ? 1 : 0, m_nTotal);
    m_pNumero->setValue(m_nTotal > 0 ? m_nActual : 0);
    m_pNumero->setEnabled(m_nTotal > 1);
    m_pTotal->setText(tr("de %1").arg(locale().toString(m_nTotal)));
    m_pPrimera->setEnabled(m_nTotal > 0 && m_nActual > 1);
    m_pAnterior->setEnabled(m_nTotal > 0 && m_nActual > 1);
    m_pSiguiente->setEnabled(m_nActual < m_nTotal);
    m_pUltima->setEnabled(m_nActual < m_nTotal);
}
