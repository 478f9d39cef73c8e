/*
 * Shows a progress bar and a growing list of tasks while the installation runs in the interface
 * thread. Activation only arranges the buttons; the work starts in onPostActivatedPage, whose call
 * of Instala returns when the installation has ended and the wizard has been moved on. The page
 * itself decides nothing about the work, only which end page follows.
 */
#include "devgui/wizards/installation/ZCInstalacionRunPage.h"

#include "core/store/ZCInstalacionInfo.h"
#include "core/values/Lectura.h"
#include "devgui/wizards/installation/ZCInstalacionFinPage.h"
#include "devgui/wizards/installation/ZCInstalacionPermisosFinPage.h"
#include "devgui/wizards/installation/ZCInstalacionWizard.h"

#include <QFrame>
#include <QLabel>
#include <QListWidget>
#include <QProgressBar>
#include <QVBoxLayout>

ZCInstalacionRunPage::ZCInstalacionRunPage(ZCInstalacionWizard* wizard)
    : ZCInstalacionWizardPage(wizard), m_barra(new QProgressBar), m_tareas(new QListWidget)
{
    m_barra->setRange(0, 100);
    m_barra->setValue(0);
    auto* dentro = new QVBoxLayout;
    dentro->setSpacing(8);
    dentro->setContentsMargins(8, 8, 8, 8);
    dentro->addWidget(new QLabel(tr("Instalando")));
    dentro->addWidget(m_barra);
    dentro->addWidget(m_tareas);
    dentro->addStretch();
    auto* todo = new QVBoxLayout(this);
    todo->setSpacing(0);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->addWidget(
        CreateHeader(tr("Instalando"), tr("Por favor espere mientras %1 se instala").arg(wizard->m_info->m_nombre)));
    todo->addLayout(dentro, 100);
}

void ZCInstalacionRunPage::addTarea(const QString& tarea)
{
    m_tareas->addItem(tarea);
    m_tareas->scrollToBottom();
    UpdateInterfaz();
}

// The installation keeps the event loop from running, so the bar and the list would not be
// repainted without this.
void ZCInstalacionRunPage::UpdateInterfaz() { DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents); }

ZCWizardPage* ZCInstalacionRunPage::nextPage()
{
    // The answer is right only after RunInstalacion, since a derived wizard may collect during the
    // work what it depends on.
    if (m_wizard->HayInstanciasCreadas())
        return m_wizard->m_permisos;
    return m_wizard->m_fin;
}

void ZCInstalacionRunPage::onActivatedPage()
{
    m_wizard->SetDefaultTextoBotonNext();
    m_wizard->SetVisibleBotonBack(false);
    m_wizard->SetVisibleBotonNext(false);
}

void ZCInstalacionRunPage::onPostActivatedPage() { m_wizard->Instala(); }

#include "moc_ZCInstalacionRunPage.cpp"
