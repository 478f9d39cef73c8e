#include "basegui/app/ZCSimpleWizard.h"

#include <QStackedWidget>

ZCSimpleWizard::ZCSimpleWizard(QWidget* parent) : ZCBaseWizard(parent) {}

void ZCSimpleWizard::setNumPages(int paginas)
{
    m_nPaginas = paginas;
    if (!m_aPaginas.isEmpty())
        ActualizaBotones(m_aPaginas.size() > 1, m_aPaginas.size() >= m_nPaginas);
}

QWidget* ZCSimpleWizard::createPage(int) { return nullptr; }

void ZCSimpleWizard::showEvent(QShowEvent* event)
{
    if (m_aPaginas.isEmpty())
        Avanza();
    ZCBaseWizard::showEvent(event);
}

void ZCSimpleWizard::Avanza()
{
    QWidget* pagina = createPage(m_aPaginas.size());
    if (!pagina)
        return;
    m_aPaginas.append(pagina);
    ActualizaBotones(m_aPaginas.size() > 1, m_aPaginas.size() >= m_nPaginas);
    MuestraPagina(pagina);
}

void ZCSimpleWizard::backButtonClicked()
{
    if (m_aPaginas.size() < 2)
        return;
    QWidget* pagina = m_aPaginas.takeLast();
    setButtonEnabled(true);
    ActualizaBotones(m_aPaginas.size() > 1, false);
    MuestraPagina(m_aPaginas.last());
    m_pPila->removeWidget(pagina);
    pagina->deleteLater();
}

void ZCSimpleWizard::nextButtonClicked()
{
    if (m_aPaginas.size() >= m_nPaginas)
        accept();
    else
        Avanza();
}
