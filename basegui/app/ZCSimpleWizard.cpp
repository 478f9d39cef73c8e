#include "basegui/app/ZCSimpleWizard.h"

#include <QStackedWidget>

ZCSimpleWizard::ZCSimpleWizard(QWidget* pParent) : ZCBaseWizard(pParent) {}

void ZCSimpleWizard::setNumPages(int nPaginas)
{
    m_nPaginas = nPaginas;
    if (!m_aPaginas.isEmpty())
        ActualizaBotones(m_aPaginas.size() > 1, m_aPaginas.size() >= m_nPaginas);
}

QWidget* ZCSimpleWizard::createPage(int) { return nullptr; }

void ZCSimpleWizard::showEvent(QShowEvent* pEvent)
{
    if (m_aPaginas.isEmpty())
        Avanza();
    ZCBaseWizard::showEvent(pEvent);
}

void ZCSimpleWizard::Avanza()
{
    QWidget* pPagina = createPage(m_aPaginas.size());
    if (!pPagina)
        return;
    m_aPaginas.append(pPagina);
    ActualizaBotones(m_aPaginas.size() > 1, m_aPaginas.size() >= m_nPaginas);
    MuestraPagina(pPagina);
}

void ZCSimpleWizard::backButtonClicked()
{
    if (m_aPaginas.size() < 2)
        return;
    QWidget* pPagina = m_aPaginas.takeLast();
    setButtonEnabled(true);
    ActualizaBotones(m_aPaginas.size() > 1, false);
    MuestraPagina(m_aPaginas.last());
    m_pPila->removeWidget(pPagina);
    pPagina->deleteLater();
}

void ZCSimpleWizard::nextButtonClicked()
{
    if (m_aPaginas.size() >= m_nPaginas)
        accept();
    else
        Avanza();
}
