/*
 * Last page of the installation wizard, whose text is chosen anew at each activation instead of
 * being fixed in the constructor.
 */
#pragma once

#include "devgui/wizards/installation/ZCInstalacionWizardPage.h"

/// Says how the installation has ended.
class ZCInstalacionFinPage : public ZCInstalacionWizardPage
{
    Q_OBJECT
public:
    explicit ZCInstalacionFinPage(ZCInstalacionWizard*);

    void resetPage() override {}
    bool isLastPage() override { return true; }
    void onActivatedPage() override;

private:
    QString GetTextoPage() const;

    QTextBrowser* m_texto;
};
