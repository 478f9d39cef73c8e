#include "basegui/app/ZCComplexWizard.h"

#include "basegui/app/ZCWizardPage.h"

#include <QStackedWidget>
#include <QTimer>

ZCComplexWizard::ZCComplexWizard(QWidget* parent, const QString& titulo, const QString& textoHeader)
    : ZCBaseWizard(parent, titulo, textoHeader)
{
}

ZCWizardPage* ZCComplexWizard::PaginaActual() const
{
    return m_aPaginas.isEmpty() ? nullptr : static_cast<ZCWizardPage*>(m_aPaginas.last());
}

void ZCComplexWizard::setFirstPage(ZCWizardPage* pagina)
{
    // All pages count for the size of the window, so that it keeps it.
    const auto paginas = findChildren<ZCWizardPage*>(QString(), Qt::FindDirectChildrenOnly);
    for (ZCWizardPage* otra : paginas)
        m_pPila->addWidget(otra);
    m_aPaginas = {pagina};
    ActivaPagina(pagina);
}

void ZCComplexWizard::ActivaPagina(ZCWizardPage* pagina)
{
    connect(pagina, &ZCWizardPage::completeStateChanged, this, &ZCComplexWizard::ActualizaCompleta,
            Qt::UniqueConnection);
    ActualizaBotones(m_aPaginas.size() > 1, pagina->isLastPage());
    pagina->resetPage();
    pagina->onActivatedPage();
    MuestraPagina(pagina);
    ActualizaCompleta();
    QTimer::singleShot(0, pagina, [this, pagina] {
        if (PaginaActual() == pagina)
            pagina->onPostActivatedPage();
    });
}

void ZCComplexWizard::ActualizaCompleta()
{
    if (ZCWizardPage* pagina = PaginaActual())
        setButtonEnabled(pagina->isComplete());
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
    ZCWizardPage* pagina = PaginaActual();
    if (!pagina || !pagina->isComplete())
        return;
    if (pagina->isLastPage()) {
        accept();
    } else if (ZCWizardPage* siguiente = pagina->nextPage()) {
        m_aPaginas.append(siguiente);
        ActivaPagina(siguiente);
    }
}
