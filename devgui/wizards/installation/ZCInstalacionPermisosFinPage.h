#pragma once

#include "devgui/wizards/installation/ZCInstalacionWizardPage.h"

class ZCListBoxCheck;

/// The end of an installation that has brought new applications: who may run them.
class ZCInstalacionPermisosFinPage : public ZCInstalacionWizardPage
{
    Q_OBJECT
public:
    explicit ZCInstalacionPermisosFinPage(ZCInstalacionWizard*);

    ZCListBoxCheck* GetGrupos() const { return m_grupos; }

    void resetPage() override {}
    bool isLastPage() override { return true; }
    void onActivatedPage() override;

private:
    QString GetTextoPage() const;

    QTextBrowser* m_texto;
    ZCListBoxCheck* m_grupos;
};
