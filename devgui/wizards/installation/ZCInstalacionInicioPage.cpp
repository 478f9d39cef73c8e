/*
 * Welcome page of the installation wizard: a banner beside a text that names the solution. The
 * text is built once, in the constructor, so the name has to be known to the wizard before this
 * page is made.
 */
#include "devgui/wizards/installation/ZCInstalacionInicioPage.h"

#include "devgui/wizards/installation/ZCInstalacionInstanciasPage.h"
#include "devgui/wizards/installation/ZCInstalacionWizard.h"

#include <QHBoxLayout>
#include <QLabel>
#include <QTextBrowser>

ZCInstalacionInicioPage::ZCInstalacionInicioPage(ZCInstalacionWizard* wizard) : ZCInstalacionWizardPage(wizard)
{
    auto* todo = new QHBoxLayout(this);
    todo->setSpacing(0);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->addWidget(CreaBanner());
    todo->addWidget(CreaTexto(GetTextoPage()), 1);
}

QString ZCInstalacionInicioPage::GetTextoPage() const
{
    return tr("<h1 style='margin:10px'>Bienvenido al asistente de instalación de %1</h1> \t\t\t\t"
              "<p style='margin:10px'>Este asistente instalará %1 en su servidor Zintra zServer.<br><br> \t\t\t\t"
              "Presione siguiente para continuar.</p>")
        .arg(GetNombreHtml());
}

// Read when it is asked for, so the wizard may create that page after this one.
ZCWizardPage* ZCInstalacionInicioPage::nextPage() { return m_wizard->m_instancias; }
// Puts back the usual caption after the directory page has changed it to install.
void ZCInstalacionInicioPage::onActivatedPage() { m_wizard->SetDefaultTextoBotonNext(); }

#include "moc_ZCInstalacionInicioPage.cpp"
