#pragma once

#include "basegui/app/ZCWizardPage.h"

class QFrame;
class QLabel;
class QTextBrowser;
class ZCInstalacionWizard;

/// Base of the pages of the installation wizard.
class ZCInstalacionWizardPage : public ZCWizardPage
{
    Q_OBJECT
public:
    explicit ZCInstalacionWizardPage(ZCInstalacionWizard*);

    /// A band with title, subtitle and the logo. The page places it.
    QFrame* CreateHeader(const QString& titulo, const QString& subtitulo);

protected:
    /// What is installed, for rich text.
    QString GetNombreHtml() const;
    QLabel* CreaBanner();
    QTextBrowser* CreaTexto(const QString& html);
    /// What an end says below everything else; empty when there is nothing to say.
    QString GetNotaHtml() const;

    ZCInstalacionWizard* m_wizard;
};
