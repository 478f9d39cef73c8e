#pragma once

#include "devgui/wizards/installation/ZCInstalacionWizardPage.h"

/// Says what is about to be installed.
class ZCInstalacionInicioPage : public ZCInstalacionWizardPage
{
    Q_OBJECT
public:
    explicit ZCInstalacionInicioPage(ZCInstalacionWizard*);

    ZCWizardPage* nextPage() override;
    void onActivatedPage() override;

private:
    QString GetTextoPage() const;
};
