#pragma once

#include "core/model/ZCGestorPaletas.h"
#include "devgui/wizards/grid/ZCNuevaRejillaWizard.h"

class QComboBox;
class ZCMapRejillaEdicionModel;
class ZCMapRejillaEdicionTableView;

/// The colours of the grid, with a preview. What is chosen goes into the grid at once.
class ZCNuevaRejillaEstilosPage : public ZCNuevaRejillaWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaRejillaEstilosPage(ZCNuevaRejillaWizard*);

public slots:
    void OnChangePaletaColores(int);

private:
    void rellenaComboPaletas();
    void addPaletasToCombo(const ZCGestorPaletas&);
    void SetPaletaColores(int);

    ZCGestorPaletas m_paletasSistema;
    ZCGestorPaletas m_paletasCaja;
    QComboBox* m_paletas;
    ZCMapRejillaEdicionTableView* m_vista;
    ZCMapRejillaEdicionModel* m_modelo;
};
