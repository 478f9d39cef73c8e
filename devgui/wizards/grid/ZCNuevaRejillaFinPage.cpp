#include "devgui/wizards/grid/ZCNuevaRejillaFinPage.h"

#include "basegui/editors/ZCLabelTextIcon.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QLabel>
#include <QVBoxLayout>

ZCNuevaRejillaFinPage::ZCNuevaRejillaFinPage(ZCNuevaRejillaWizard* wizard) : ZCNuevaRejillaWizardPage(wizard)
{
    auto* id = new ZCLabelTextIcon;
    id->setIcono(GetGestorRecursos()->GetIcono(moRejilla, 1).pixmap(24));
    id->setTexto(wizard->GetIdentificadorRejilla().GetTexto());
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(new QLabel(tr("Pulse finalizar para crear la rejilla:")));
    layout->addWidget(id);
    layout->addStretch();
}

#include "moc_ZCNuevaRejillaFinPage.cpp"
