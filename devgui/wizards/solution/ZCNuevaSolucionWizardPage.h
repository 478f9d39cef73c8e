#pragma once

#include "basegui/app/ZCWizardPage.h"

class QGroupBox;
class QLabel;
class ZCNuevaSolucionWizard;

/// Base of the pages of the wizard for new solutions.
class ZCNuevaSolucionWizardPage : public ZCWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaSolucionWizardPage(ZCNuevaSolucionWizard*);

protected:
    /// A frame with the picture of the chosen template; `dibujo` receives the label that has it.
    static QGroupBox* CreaCuadro(QLabel*& dibujo);
    void PonDibujo(QLabel* dibujo) const;

    ZCNuevaSolucionWizard* m_wizard;
};
