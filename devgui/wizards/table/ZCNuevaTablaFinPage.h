/*
 * Declares the closing page, which ends the path through isLastPage and renews its labels in
 * resetPage; it asks for nothing itself.
 */
#pragma once

#include "devgui/wizards/table/ZCNuevaTablaWizard.h"

class ZCLabelTextIcon;

/// What the table will be.
class ZCNuevaTablaFinPage : public ZCNuevaTablaWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaTablaFinPage(ZCNuevaTablaWizard*);

    void resetPage() override;
    bool isLastPage() override { return true; }

private:
    ZCLabelTextIcon* m_id;
    QLabel* m_plural;
    QLabel* m_singular;
    QLabel* m_tipo;
};
