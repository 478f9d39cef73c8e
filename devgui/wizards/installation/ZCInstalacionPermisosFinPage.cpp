/*
 * Builds the last page with a text browser above a list of user groups to tick, next to the
 * banner. Text and list start empty and are filled on activation, when the wizard's note is known
 * and the wizard is asked for its groups. The page only holds the ticks; the wizard reads them
 * through GetGrupos when it is accepted.
 */
#include "devgui/wizards/installation/ZCInstalacionPermisosFinPage.h"

#include "basegui/editors/ZCListBoxCheck.h"
#include "devgui/wizards/installation/ZCInstalacionWizard.h"

#include <QHBoxLayout>
#include <QLabel>
#include <QTextBrowser>

ZCInstalacionPermisosFinPage::ZCInstalacionPermisosFinPage(ZCInstalacionWizard* wizard)
    : ZCInstalacionWizardPage(wizard), m_texto(CreaTexto(QString())), m_grupos(new ZCListBoxCheck)
{
    auto* columna = new QVBoxLayout;
    columna->setContentsMargins(0, 0, 0, 0);
    columna->setSpacing(6);
    columna->addWidget(m_texto);
    columna->addWidget(new QLabel(tr("Grupos de usuarios:")));
    columna->addWidget(m_grupos);
    auto* todo = new QHBoxLayout(this);
    todo->setSpacing(0);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->addWidget(CreaBanner());
    todo->addLayout(columna);
}

QString ZCInstalacionPermisosFinPage::GetTextoPage() const
{
    return tr("<h1 style='margin:10px'>Completado el asistente de instalación de %1</h1> \t\t\t  "
              "<p style='margin:10px'>%1 ha sido instalado en su Zintra zServer. <br><br>\t\t\t  "
              "Marque los grupos de usuarios a los que desea dar permiso para ejecutar la aplicacion.<br><br>\t\t\t\t"
              "Presione finalizar para cerrar el asistente.</p>")
        .arg(GetNombreHtml());
}

void ZCInstalacionPermisosFinPage::onActivatedPage()
{
    m_texto->setHtml(GetTextoPage() + GetNotaHtml());
    m_wizard->populateListBoxGruposUsuarios();
    // Counts the rows that the call above has added. A lone group is ticked in advance; with two
    // or more, none is ticked here.
    if (m_grupos->count() == 1)
        m_grupos->item(0)->setCheckState(Qt::Checked);
    m_wizard->SetDefaultTextoBotonNext();
    m_wizard->SetVisibleBotonCancel(false);
}

#include "moc_ZCInstalacionPermisosFinPage.cpp"
