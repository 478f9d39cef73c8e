/*
 * Closing page of the installation wizard, which reports success or the reason for failure. The
 * text browser starts empty and is filled on activation, since m_fallo is not settled when the
 * page is built.
 */
#include "devgui/wizards/installation/ZCInstalacionFinPage.h"

#include "devgui/wizards/installation/ZCInstalacionWizard.h"

#include <QHBoxLayout>
#include <QLabel>
#include <QTextBrowser>

ZCInstalacionFinPage::ZCInstalacionFinPage(ZCInstalacionWizard* wizard)
    : ZCInstalacionWizardPage(wizard), m_texto(CreaTexto(QString()))
{
    auto* todo = new QHBoxLayout(this);
    todo->setSpacing(0);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->addWidget(CreaBanner());
    todo->addWidget(m_texto, 1);
}

QString ZCInstalacionFinPage::GetTextoPage() const
{
    // The one arg() call fills in both places of %1. The name goes in as HTML.
    return tr("<h1 style='margin:10px'>Completado el asistente de instalación de %1</h1> \t\t\t  "
              "<p style='margin:10px'>%1 ha sido instalado en su Zintra zServer. <br><br>\t\t\t\t"
              "Presione finalizar para cerrar el asistente.</p>")
        .arg(GetNombreHtml());
}

void ZCInstalacionFinPage::onActivatedPage()
{
    // An empty m_fallo means success. Otherwise its text is escaped first and its line breaks
    // replaced afterwards; the other way round the br tags would be shown as text.
    const QString texto =
        m_wizard->m_fallo.isEmpty()
            ? GetTextoPage()
            : QStringLiteral("<h1 style='margin:10px'>%1</h1><p style='margin:10px'>%2</p>")
                  .arg(tr("%1 no se ha instalado").arg(GetNombreHtml()),
                       m_wizard->m_fallo.toHtmlEscaped().replace(QLatin1Char('\n'), QLatin1String("<br>")));
    m_texto->setHtml(texto + GetNotaHtml());
    m_wizard->SetDefaultTextoBotonNext();
    // The installation has already run, so there is nothing left to cancel.
    m_wizard->SetVisibleBotonCancel(false);
}

#include "moc_ZCInstalacionFinPage.cpp"
