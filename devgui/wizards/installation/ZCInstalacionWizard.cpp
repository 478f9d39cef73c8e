/*
 * Owns the course of an installation: it loads the images, creates the pages and keeps the phase
 * in m_fase. The run page calls Instala, which runs the virtual RunInstalacion and then goes on to
 * an end page. reject reads the phase to decide whether closing cancels, is ignored or counts as
 * accepting. RunInstalacion as written here only plays through numbered steps; derived wizards put
 * the work there.
 */
#include "devgui/wizards/installation/ZCInstalacionWizard.h"

#include "basegui/app/ZCHeaderBox.h"
#include "core/store/ZCInstalacionInfo.h"
#include "core/values/Hilos.h"
#include "core/values/Lectura.h"
#include "devgui/wizards/installation/ZCInstalacionFinPage.h"
#include "devgui/wizards/installation/ZCInstalacionInicioPage.h"
#include "devgui/wizards/installation/ZCInstalacionInstanciasPage.h"
#include "devgui/wizards/installation/ZCInstalacionPermisosFinPage.h"
#include "devgui/wizards/installation/ZCInstalacionRunPage.h"

#include <QProgressBar>

ZCInstalacionWizard::ZCInstalacionWizard(const QString& servidor, const QString& enganche,
                                         const ZCInstalacionInfo* info, QWidget* parent)
    : ZCComplexWizard(parent), m_servidor(servidor), m_enganche(enganche), m_info(info)
{
    QImage imagen;
    // A path that is empty or cannot be loaded leaves the pixmap null, and CreaBanner hides its
    // label for a null one.
    if (!info->m_logo.isEmpty() && imagen.load(info->m_logo))
        m_logo = QPixmap::fromImage(imagen);
    if (!info->m_banner.isEmpty() && imagen.load(info->m_banner))
        m_banner = QPixmap::fromImage(imagen);
    // Comes after the images, because the page constructors copy the pixmaps into their labels.
    CreatePages();
    setWindowTitle(tr("Instalación de %1").arg(info->m_nombre));
    resize(sizeHint().expandedTo(QSize(500, 360)));
}

ZCInstalacionWizard::ZCInstalacionWizard(const QString& servidor, const QString& enganche, QWidget* parent)
    : ZCComplexWizard(parent), m_servidor(servidor), m_enganche(enganche)
{
}

void ZCInstalacionWizard::CreatePages()
{
    m_headerBox->hide(); // its pages have theirs
    m_inicio = new ZCInstalacionInicioPage(this);
    m_instancias = new ZCInstalacionInstanciasPage(this);
    m_run = new ZCInstalacionRunPage(this);
    m_fin = new ZCInstalacionFinPage(this);
    m_permisos = new ZCInstalacionPermisosFinPage(this);
    setFirstPage(m_inicio);
}

const QString& ZCInstalacionWizard::GetPathDosDir() const { return m_instancias->GetPathDosDir(); }

void ZCInstalacionWizard::RunInstalacion()
{
    // Eleven of the 101 rounds add a task (i = 0, 10, ... 100), so the list ends with "Paso 11" as
    // the bar reaches 100.
    for (int i = 0, paso = 0; i <= 100; ++i) {
        if (i > 0)
            Esperar(100);
        if (i % 10 == 0)
            m_run->addTarea(tr("Paso %1").arg(++paso));
        m_run->GetBarra()->setValue(i);
        m_run->UpdateInterfaz();
    }
}

void ZCInstalacionWizard::Instala()
{
    m_fase = Instalando;
    RunInstalacion();
    nextButtonClicked();
    // What was pressed meanwhile does not close a page that nobody has seen.
    DejaPasarSucesos();
    // Set last: a close that was let through just above still finds Instalando, and reject ignores
    // it.
    m_fase = Terminada;
}

void ZCInstalacionWizard::reject()
{
    if (m_fase == Antes)
        ZCComplexWizard::reject();
    else if (m_fase == Terminada) {
        accept(); // what was ticked counts, too
        // accept may return with the wizard still open, as when a permission is refused; closing
        // must work even then.
        if (isVisible())
            done(Accepted);
    }
}

#include "moc_ZCInstalacionWizard.cpp"
