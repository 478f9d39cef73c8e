/*
 * Supplies the parts that the pages share: header, banner, text browser and the fragments of HTML
 * for name and note. They draw on the wizard's description, images and note, so the description
 * and images must be set before the pages are created. Strings bound for HTML are escaped here,
 * while the header shows its texts as plain text and takes them unescaped.
 */
#include "devgui/wizards/installation/ZCInstalacionWizardPage.h"

#include "core/store/ZCInstalacionInfo.h"
#include "devgui/wizards/installation/ZCInstalacionWizard.h"

#include <QHBoxLayout>
#include <QLabel>
#include <QTextBrowser>

ZCInstalacionWizardPage::ZCInstalacionWizardPage(ZCInstalacionWizard* wizard) : ZCWizardPage(wizard), m_wizard(wizard)
{
}

// For use in markup only: the ampersand in a name such as "A&B" becomes an entity, which a plain
// text label would show literally.
QString ZCInstalacionWizardPage::GetNombreHtml() const { return m_wizard->m_info->m_nombre.toHtmlEscaped(); }

QLabel* ZCInstalacionWizardPage::CreaBanner()
{
    auto* banner = new QLabel;
    banner->setPixmap(m_wizard->m_banner);
    banner->setAlignment(Qt::AlignTop);
    banner->setHidden(m_wizard->m_banner.isNull());
    return banner;
}

QTextBrowser* ZCInstalacionWizardPage::CreaTexto(const QString& html)
{
    auto* texto = new QTextBrowser;
    texto->setHtml(html);
    return texto;
}

QString ZCInstalacionWizardPage::GetNotaHtml() const
{
    // Without a note there is not even an empty paragraph, so a page can append the result
    // unconditionally.
    return m_wizard->m_nota.isEmpty()
               ? QString()
               : QStringLiteral("<p style='margin:10px'>%1</p>").arg(m_wizard->m_nota.toHtmlEscaped());
}

QFrame* ZCInstalacionWizardPage::CreateHeader(const QString& titulo, const QString& subtitulo)
{
    auto* cabecera = new QFrame(this);
    cabecera->setFrameStyle(QFrame::Box | QFrame::Sunken);
    cabecera->setAutoFillBackground(true);
    cabecera->setBackgroundRole(QPalette::Base);
    cabecera->setForegroundRole(QPalette::Text);
    auto* arriba = new QLabel(titulo);
    arriba->setTextFormat(Qt::PlainText);
    QFont fuente = cabecera->font();
    fuente.setWeight(QFont::Bold);
    arriba->setFont(fuente);
    auto* abajo = new QLabel(subtitulo);
    abajo->setTextFormat(Qt::PlainText);
    abajo->setWordWrap(true);
    // The frame is filled with the Base colour, and Text is the palette's colour to go on it.
    for (QLabel* etiqueta : {arriba, abajo})
        etiqueta->setForegroundRole(QPalette::Text);
    auto* logo = new QLabel;
    logo->setPixmap(m_wizard->m_logo);
    auto* textos = new QVBoxLayout;
    textos->addWidget(arriba);
    textos->addWidget(abajo);
    textos->addStretch();
    auto* todo = new QHBoxLayout(cabecera);
    // The stretch gives spare width to the texts and keeps the logo at the far edge.
    todo->addLayout(textos, 100);
    todo->addWidget(logo);
    return cabecera;
}

#include "moc_ZCInstalacionWizardPage.cpp"
