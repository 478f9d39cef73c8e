/*
 * Walks through pages that choose their own successor. `m_paginas` is the way gone, used as a
 * stack: Next appends the page named by the current one, Back removes the last, and both end in
 * `ActivaPagina`. Whenever a page reports a change, `ActualizaCompleta` asks it again whether Next
 * is allowed.
 */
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
    // The cast holds as long as nothing but a `ZCWizardPage` is put into the list.
    return m_paginas.isEmpty() ? nullptr : static_cast<ZCWizardPage*>(m_paginas.last());
}

void ZCComplexWizard::setFirstPage(ZCWizardPage* pagina)
{
    // All pages count for the size of the window, so that it keeps it.
    const auto paginas = findChildren<ZCWizardPage*>(QString(), Qt::FindDirectChildrenOnly);
    for (ZCWizardPage* otra : paginas)
        m_pila->addWidget(otra);
    // A new way begins, whatever was visited before.
    m_paginas = {pagina};
    ActivaPagina(pagina);
}

void ZCComplexWizard::ActivaPagina(ZCWizardPage* pagina)
{
    // A page is activated again at each return to it; without the unique connection one signal
    // would then arrive several times.
    connect(pagina, &ZCWizardPage::completeStateChanged, this, &ZCComplexWizard::ActualizaCompleta,
            Qt::UniqueConnection);
    ActualizaBotones(m_paginas.size() > 1, pagina->isLastPage());
    // The page is reset and prepared before it is shown, and asked whether it is complete after
    // that, since both calls may change the answer. Coming back with Back resets it too.
    pagina->resetPage();
    pagina->onActivatedPage();
    MuestraPagina(pagina);
    ActualizaCompleta();
    // Runs once control is back in the event loop. The page as context cancels the call if it is
    // destroyed, and the test skips it if the user has already moved on.
    QTimer::singleShot(0, pagina, [this, pagina] {
        if (PaginaActual() == pagina)
            pagina->onPostActivatedPage();
    });
}

void ZCComplexWizard::ActualizaCompleta()
{
    if (ZCWizardPage* pagina = PaginaActual()) {
        // An answer may turn the page into the last one, or back, so this is asked each time too.
        ActualizaBotones(m_paginas.size() > 1, pagina->isLastPage());
        setButtonEnabled(pagina->isComplete());
    }
}

void ZCComplexWizard::backButtonClicked()
{
    if (m_paginas.size() < 2)
        return;
    // From A, B, C the way shrinks to A, B; C stays in the stack widget and can be reached again.
    m_paginas.removeLast();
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
        // Without a next page nothing happens and the current one stays.
        m_paginas.append(siguiente);
        ActivaPagina(siguiente);
    }
}
