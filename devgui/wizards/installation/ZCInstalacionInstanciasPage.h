#pragma once

#include "devgui/wizards/installation/ZCInstalacionWizardPage.h"

class ZCEditBrowserDosDir;

/// Asks for the server's directory for the data, where the installation needs one.
class ZCInstalacionInstanciasPage : public ZCInstalacionWizardPage
{
    Q_OBJECT
public:
    explicit ZCInstalacionInstanciasPage(ZCInstalacionWizard*);

    const QString& GetPathDosDir() const;

    ZCWizardPage* nextPage() override;
    bool isComplete() override;
    void onActivatedPage() override;

protected slots:
    void onTextEditedDosDir(const QString&) { emit completeStateChanged(); }

private:
    ZCEditBrowserDosDir* m_directorio;
};
