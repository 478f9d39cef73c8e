#include "basegui/app/ZCSimpleWizard.h"

#include <QStackedWidget>

ZCSimpleWizard::ZCSimpleWizard(QWidget* parent) : ZCBaseWizard(parent) {}

void ZCSimpleWizard::setNumPages(int paginas)
{
    m_numeroPaginas = paginas;
    if (!m_paginas.isEmpty())
        ActualizaBotones(m_paginas.size() > 1, m_paginas.size() >= m_numeroPaginas);
}

QWidget* ZCSimpleWizard::createPage(int) { return nullptr; }

void ZCSimpleWizard::showEvent(QShowEvent* event)
{
    if (m_paginas.isEmpty())
        Avanza();
    ZCBaseWizard::showEvent(event);
}

void ZCSimpleWizard::Avanza()
{
    QWidget* pagina = createPage(m_paginas.size());
    if (!pagina)
        return;
    m_paginas.append(pagina);
    ActualizaBotones(m_paginas.size() > 1, m_paginas.size() >= m_numeroPaginas);
    MuestraPagina(pagina);
    // The wizard had its size before this page existed.
    resize(size().expandedTo(sizeHint()));
}

void ZCSimpleWizard::backButtonClicked()
{
    if (m_paginas.size() < 2)
        return;
    QWidget* pagina = m_paginas.takeLast();
    setButtonEnabled(true);
    ActualizaBotones(m_paginas.size() > 1, false);
    MuestraPagina(m_paginas.last());
    m_pila->removeWidget(pagina);
    pagina->deleteLater();
}

void ZCSimpleWizard::nextButtonClicked()
{
    if (m_paginas.size() >= m_numeroPaginas)
        accept();
    else
        Avanza();
}
