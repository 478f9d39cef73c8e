#include "basegui/app/ZCComplexWizard.h"

#include "basegui/app/ZCWizardPage.h"

#include <QStackedWidget>
#include <QTimer>

ZCComplexWizard::ZCComplexWizard(QWidget* pParent, const QString& szTitulo, const QString& szTextoHeader)
    : ZCBaseWizard(pParent, szTitulo, szTextoHeader)
{
}

ZCWizardPage* ZCComplexWizard::PaginaActual() const
{
    return m_aPaginas.isEmpty() ? nullptr : static_cast<ZCWizardPage*>(m_aPaginas.last());
}

void ZCComplexWizard::setFirstPage(ZCWizardPage* pPagina)
{
    // All pages count for the size of the window, so that it keeps it.
    const auto aPaginas = findChildren<ZCWizardPage*>(QString(), Qt::FindDirectChildrenOnly);
    for (ZCWizardPage* pOtra : aPaginas)
        m_pPila->addWidget(pOtra);
    m_aPaginas = {pPagina};
    ActivaPagina(pPagina);
}

void ZCComplexWizard::ActivaPagina(ZCWizardPage* pPagina)
{
    connect(pPagina, &ZCWizardPage::completeStateChanged, this, &ZCComplexWizard::ActualizaCompleta,
            Qt::UniqueConnection);
    ActualizaBotones(m_aPaginas.size() > 1, pPagina->isLastPage());
    pPagina->resetPage();
    pPagina->onActivatedPage();
    MuestraPagina(pPagina);
    ActualizaCompleta();
    QTimer::singleShot(0, pPagina, [this, pPagina] {
        if (PaginaActual() == pPagina)
            pPagina->onPostActivatedPage();
    });
}

void ZCComplexWizard::ActualizaCompleta()
{
    if (ZCWizardPage* pPagina = PaginaActual())
        setButtonEnabled(pPagina->isComplete());
}

void ZCComplexWizard::backButtonClicked()
{
    if (m_aPaginas.size() < 2)
        return;
    m_aPaginas.removeLast();
    ActivaPagina(PaginaActual());
}

void ZCComplexWizard::nextButtonClicked()
{
    ZCWizardPage* pPagina = PaginaActual();
    if (!pPagina || !pPagina->isComplete())
        return;
    if (pPagina->isLastPage()) {
        accept();
    } else if (ZCWizardPage* pSiguiente = pPagina->nextPage()) {
        m_aPaginas.append(pSiguiente);
        ActivaPagina(pSiguiente);
    }
}
