/*
 * Offers the boxes of shared solutions, to be ticked as those to inherit from. The headers are
 * loaded once, when the wizard first asks whether there are any, and kept until the page dies.
 * What is listed depends on the template, so both that answer and the list are worked out from the
 * kept headers each time.
 */
#include "devgui/wizards/solution/ZCNuevaSolucionCajasSharedPage.h"

#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/explorer/choosers/ZCListBoxCheckCajas.h"
#include "devgui/wizards/solution/ZCNuevaSolucionIdiomasPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionWizard.h"

#include <QLabel>
#include <QVBoxLayout>

ZCNuevaSolucionCajasSharedPage::ZCNuevaSolucionCajasSharedPage(ZCNuevaSolucionWizard* wizard)
    : ZCNuevaSolucionWizardPage(wizard), m_lista(new ZCListBoxCheckCajas)
{
    auto* todo = new QVBoxLayout(this);
    todo->addWidget(new QLabel(tr("Proyectos heredables de soluciones compartidas:")));
    todo->addWidget(m_lista);
}

// The page owns the headers; the list only shows them, and `GetCajasSelect` hands them out without
// giving them away.
ZCNuevaSolucionCajasSharedPage::~ZCNuevaSolucionCajasSharedPage() { qDeleteAll(m_cajas); }

void ZCNuevaSolucionCajasSharedPage::Carga()
{
    if (m_cargadas)
        return;
    // Set apart from the result, so that finding no boxes is remembered too and the sites are not
    // asked again.
    m_cargadas = true;
    for (ZCSitio* sitio : GetEstibador()->GetSitios())
        if (sitio->estilo & ZCSitio::esCompartido)
            GetEstibador()->LoadDirSitio(sitio, m_cajas);
    for (const ZCMapCaja* caja : qAsConst(m_cajas))
        m_hayDatos |= caja->GetTipo() == ZCMapCaja::cajaDatos;
}

bool ZCNuevaSolucionCajasSharedPage::HayCajas()
{
    Carga();
    // Data boxes suit either kind of new box, the others only an application. With nothing but
    // application boxes loaded, a template of data alone gets false and the page is skipped.
    return !m_cajas.isEmpty() && (m_hayDatos || m_wizard->TienePlantillaConCajasAplicacion());
}

void ZCNuevaSolucionCajasSharedPage::GetCajasSelect(QList<ZCMapCaja*>& cajas) const { m_lista->GetCajasSelect(cajas); }

ZCWizardPage* ZCNuevaSolucionCajasSharedPage::nextPage() { return m_wizard->m_idiomas; }

void ZCNuevaSolucionCajasSharedPage::onActivatedPage()
{
    m_lista->clear();
    for (ZCMapCaja* caja : qAsConst(m_cajas))
        if (caja->GetTipo() == ZCMapCaja::cajaDatos || m_wizard->TienePlantillaConCajasAplicacion())
            m_lista->AddCaja(caja);
}

#include "moc_ZCNuevaSolucionCajasSharedPage.cpp"
