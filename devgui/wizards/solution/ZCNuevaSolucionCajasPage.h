#pragma once

#include "devgui/wizards/solution/ZCNuevaSolucionWizardPage.h"

#include <array>

class QLineEdit;

/// The names of the boxes that a new solution begins with.
class ZCNuevaSolucionCajasPage : public ZCNuevaSolucionWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaSolucionCajasPage(ZCNuevaSolucionWizard*);

    QString GetNombre(int caja) const;

    ZCWizardPage* nextPage() override;
    bool isComplete() override;
    void onActivatedPage() override;

private:
    struct Caja
    {
        QLabel* etiqueta;
        QLineEdit* nombre;
    };
    int GetNumeroCajas() const;

    std::array<Caja, 3> m_cajas; ///< the third is never shown
    QLabel* m_dibujo;
};
