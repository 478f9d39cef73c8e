/*
 * Declares the closing page of the wizard, which keeps pointers only to the widgets that resetPage
 * fills or hides and takes their content from the wizard each time.
 */
#pragma once

#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"

class QLabel;
class ZCLabelTextIcon;

/// What the form will be.
class ZCNuevoFormularioFinPage : public ZCNuevoFormularioWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevoFormularioFinPage(ZCNuevoFormularioWizard*);

    void resetPage() override;
    bool isLastPage() override { return true; }

private:
    ZCLabelTextIcon* m_id;
    QLabel* m_nombre;
    QLabel* m_etiquetaTabla;
    ZCLabelTextIcon* m_tabla;
    ZCLabelTextIcon* m_plantilla;
    QLabel* m_etiquetaPosicion;
    ZCLabelTextIcon* m_posicion;
};
