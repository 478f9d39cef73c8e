#pragma once

#include "devgui/wizards/solution/ZCNuevaSolucionWizardPage.h"

#include <QList>

class ZCListBoxCheckCajas;
class ZCMapCaja;

/// The boxes of shared solutions from which the new ones may inherit.
class ZCNuevaSolucionCajasSharedPage : public ZCNuevaSolucionWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaSolucionCajasSharedPage(ZCNuevaSolucionWizard*);
    ~ZCNuevaSolucionCajasSharedPage() override;

    /// Whether there is one for the chosen template. The first call asks the servers.
    bool HayCajas();
    void GetCajasSelect(QList<ZCMapCaja*>&) const;

    ZCWizardPage* nextPage() override;
    bool isComplete() override { return true; }
    void onActivatedPage() override;

private:
    void Carga();

    ZCListBoxCheckCajas* m_lista;
    QList<ZCMapCaja*> m_cajas; ///< headers
    bool m_cargadas = false;
    bool m_hayDatos = false;
};
