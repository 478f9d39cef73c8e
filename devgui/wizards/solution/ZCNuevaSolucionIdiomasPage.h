#pragma once

#include "devgui/wizards/solution/ZCNuevaSolucionWizardPage.h"

class ZCCajaIdiomasTab;
class ZCMapCaja;

/// The languages of the boxes of a new solution.
class ZCNuevaSolucionIdiomasPage : public ZCNuevaSolucionWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaSolucionIdiomasPage(ZCNuevaSolucionWizard*);

    /// Without any the box gets the program's own.
    void GetIdiomasToCaja(ZCMapCaja*) const;

    ZCWizardPage* nextPage() override;
    bool isComplete() override { return true; }

private:
    ZCCajaIdiomasTab* m_idiomas;
};
