/*
 * Lets the user choose the languages of the new boxes and later writes them into each box. The
 * list starts with the program's default languages, and the page can be left at any time because
 * an empty list has a fallback.
 */
#include "devgui/wizards/solution/ZCNuevaSolucionIdiomasPage.h"

#include "core/model/ZCMapCaja.h"
#include "devgui/explorer/solutions/ZCCajaIdiomasTab.h"
#include "devgui/wizards/solution/ZCNuevaSolucionFinPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionWizard.h"

#include <QVBoxLayout>

ZCNuevaSolucionIdiomasPage::ZCNuevaSolucionIdiomasPage(ZCNuevaSolucionWizard* wizard)
    : ZCNuevaSolucionWizardPage(wizard),
      m_idiomas(new ZCCajaIdiomasTab(tr("Idiomas:"), tr("Selección de nuevo idioma:")))
{
    QList<QLocale> propios;
    ZCMapCaja::GetIdiomasDefault(propios);
    for (const QLocale& idioma : qAsConst(propios))
        m_idiomas->AddIdioma(idioma);
    auto* todo = new QVBoxLayout(this);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->addWidget(m_idiomas);
}

void ZCNuevaSolucionIdiomasPage::GetIdiomasToCaja(ZCMapCaja* caja) const
{
    // Emptied first, so that the box ends with the languages of the list and none that it had
    // before.
    caja->ClearIdiomas();
    caja->SetModified();
    for (const QLocale& idioma : m_idiomas->GetIdiomas())
        caja->AddIdioma(idioma);
    // The user may have removed every language from the list, and a box is not left without one.
    if (caja->GetIdiomas().isEmpty())
        caja->AddIdiomasDefault();
}

ZCWizardPage* ZCNuevaSolucionIdiomasPage::nextPage() { return m_wizard->m_fin; }

#include "moc_ZCNuevaSolucionIdiomasPage.cpp"
