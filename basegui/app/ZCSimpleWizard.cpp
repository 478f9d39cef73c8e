#include "basegui/app/ZCSimpleWizard.h"

#include <QLayout>
#include <QStackedWidget>

ZCSimpleWizard::ZCSimpleWizard(QWidget* parent) : ZCBaseWizard(parent) {}

void ZCSimpleWizard::setNumPages(int paginas)
{
    m_numeroPaginas = paginas;
    if (!m_paginas.isEmpty())
        ActualizaBotones(m_paginas.size() > 1, m_paginas.size() >= m_numeroPaginas);
}

QWidget* ZCSimpleWizard::createPage(int) { return nullptr; }

/// The first page has to exist before the window gets its place on the screen.
void ZCSimpleWizard::setVisible(bool visible)
{
    if (visible && m_paginas.isEmpty())
        Avanza();
    ZCBaseWizard::setVisible(visible);
}

void ZCSimpleWizard::Avanza()
{
    QWidget* pagina = createPage(m_paginas.size());
    if (!pagina)
        return;
    m_paginas.append(pagina);
    ActualizaBotones(m_paginas.size() > 1, m_paginas.size() >= m_numeroPaginas);
    MuestraPagina(pagina);
    // The wizard had its size before this page existed. It grows around its middle, to stay on the screen.
    const QSize antes = size();
    m_pila->updateGeometry(); // or the hint does not know the page yet
    layout()->activate();
    resize(antes.expandedTo(sizeHint()));
    if (isVisible() && size() != antes)
        move(pos() - QPoint(width() - antes.width(), height() - antes.height()) / 2);
}

void ZCSimpleWizard::backButtonClicked()
{
    if (m_paginas.size() < 2)
        return;
    QWidget* pagina = m_paginas.takeLast();
    setButtonEnabled(true);
    ActualizaBotones(m_paginas.size() > 1, false);
    MuestraPagina(m_paginas.last());
    DejaPagina(pagina);
}

void ZCSimpleWizard::DejaPagina(QWidget* pagina)
{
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
