/*
 * Asks for the data directory of an installation, the last step before it runs. Whether one is
 * needed is up to the wizard: if not, the field is disabled and the page counts as complete with
 * nothing in it.
 */
#include "devgui/wizards/installation/ZCInstalacionInstanciasPage.h"

#include "core/store/ZCInstalacionInfo.h"
#include "devgui/editors/serverdir/ZCEditBrowserDosDir.h"
#include "devgui/wizards/installation/ZCInstalacionRunPage.h"
#include "devgui/wizards/installation/ZCInstalacionWizard.h"

#include <QFrame>
#include <QLabel>
#include <QVBoxLayout>

constexpr unsigned char carpetasDeDatos = 2;

ZCInstalacionInstanciasPage::ZCInstalacionInstanciasPage(ZCInstalacionWizard* wizard)
    : ZCInstalacionWizardPage(wizard), m_directorio(new ZCEditBrowserDosDir(nullptr, true))
{
    const QString nombre = wizard->m_info->m_nombre;
    m_directorio->SetInfo(wizard->m_servidor, wizard->m_enganche, carpetasDeDatos);
    auto* etiqueta = new QLabel(tr("Seleccione el directorio de datos para %1.").arg(nombre));
    // The name is inserted as it is, not as HTML, so the label must not interpret it.
    etiqueta->setTextFormat(Qt::PlainText);
    etiqueta->setWordWrap(true);
    auto* dentro = new QVBoxLayout;
    dentro->setSpacing(8);
    dentro->setContentsMargins(8, 8, 8, 8);
    dentro->addWidget(etiqueta);
    dentro->addWidget(m_directorio);
    dentro->addStretch();
    auto* todo = new QVBoxLayout(this);
    // No margins out here, so that the header reaches the edges; the fields have their own in the
    // inner layout.
    todo->setSpacing(0);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->addWidget(
        CreateHeader(tr("Elegir lugar de instalación"), tr("Elija el directorio para instalar %1").arg(nombre)));
    todo->addLayout(dentro, 100);
    connect(m_directorio, &ZCEditBrowserDosDir::textEdited, this, &ZCInstalacionInstanciasPage::onTextEditedDosDir);
}

const QString& ZCInstalacionInstanciasPage::GetPathDosDir() const { return m_directorio->GetPathDosDir(); }

ZCWizardPage* ZCInstalacionInstanciasPage::nextPage() { return m_wizard->m_run; }

bool ZCInstalacionInstanciasPage::isComplete()
{
    // An empty path holds the wizard up only if a directory is needed.
    return !m_wizard->NecesitaDirectorioDeDatos() || !GetPathDosDir().isEmpty();
}

void ZCInstalacionInstanciasPage::onActivatedPage()
{
    // Asked at each activation, and the field and its placeholder are set either way, so coming
    // back after a change leaves no old state.
    const bool hace = m_wizard->NecesitaDirectorioDeDatos();
    m_directorio->setEnabled(hace);
    m_directorio->lineEdit()->setPlaceholderText(hace ? QString() : tr("No hace falta ningún directorio"));
    // The page after this one runs the installation, so the button says what it will do.
    m_wizard->SetTextoBotonNext(tr("&Instalar"));
}

#include "moc_ZCInstalacionInstanciasPage.cpp"
