#pragma once

#include "devgui/wizards/table/ZCNuevaTablaWizard.h"

class ZCListBoxCheck;

/// The masters to which the new table points.
class ZCNuevaTablaEnlacesPage : public ZCNuevaTablaWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaTablaEnlacesPage(ZCNuevaTablaWizard*);

    /// Begins anew with all masters but the parents of the table. False when there are none.
    bool LlenaListMaestros();
    QList<ZCIdentificadorRef> GetMarcadas() const;

    ZCWizardPage* nextPage() override;

private:
    ZCListBoxCheck* m_maestras;
};
