#pragma once

#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"

class QTabWidget;
class ZCCamposTreeSelectorModel;
class ZCNuevoFormularioWizardBloque;
class ZCNuevoFormularioWizardBloqueBotones;

/// A tab for each block of fields, and the last one for the buttons.
class ZCNuevoFormularioControlesPage : public ZCNuevoFormularioWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevoFormularioControlesPage(ZCNuevoFormularioWizard*);

    /// The tabs follow the choices of the first page. Blocks that remain keep their fields.
    void onActivatedPage() override;
    void onPostActivatedPage() override;
    ZCWizardPage* nextPage() override;

    /// The tree from which all blocks take their fields.
    ZCCamposTreeSelectorModel* GetModeloCampos() const { return m_campos; }
    int GetTabBotones() const;
    int GetNumTabsBloques() const;

    // Blocks and rows count from 0. A block without a tab has no fields.
    int GetNumCamposBloque(int b) const;
    const ZCMapObjeto* GetMapCampo(int b, int i) const;
    QByteArray GetIdCampo(int b, int i) const;
    int GetPlantillaControles(int b, int i) const;
    int GetDistribucionBloque(int b) const;
    bool GetEstirarControlesBloques(int b) const;

    // Without a tab for buttons there are none, and no alignment (-1).
    int GetAlineacionHBotones() const;
    int GetAlineacionVBotones() const;
    int GetNumBotones() const;
    int GetComandoBoton(int) const;
    QString GetTextoBoton(int) const;

private:
    ZCNuevoFormularioWizardBloque* GetBloque(int b) const;
    ZCNuevoFormularioWizardBloqueBotones* GetBloqueBotones() const;
    void PonTabBotones();

    QTabWidget* m_tabs;
    ZCCamposTreeSelectorModel* m_campos;
};
