/*
 * Last page of the wizard, which has nothing to fill in and so is complete from the start.
 */
#pragma once

#include "devgui/wizards/solution/ZCNuevaSolucionWizardPage.h"

/// What is about to be made.
class ZCNuevaSolucionFinPage : public ZCNuevaSolucionWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaSolucionFinPage(ZCNuevaSolucionWizard*);

    void resetPage() override;
    bool isLastPage() override { return true; }
    bool isComplete() override { return true; }

private:
    QLabel* m_solucion;
    QLabel* m_plantilla;
    QLabel* m_cajas;
    QLabel* m_dibujo;
};
