/*
 * Declares the first page of the wizard, whose widgets are the only store of its choices. The
 * wizard sets the proposed table and whether it can be changed, then reads the rest through the
 * getters; the two slots keep dependent widgets enabled or disabled.
 */
#pragma once

#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"

class QCheckBox;
class QComboBox;
class QListWidget;
class ZCEditBrowserIdiomas;

/// Table, name and template of a new form, and whether it gets layouts and buttons.
class ZCNuevoFormularioInicioPage : public ZCNuevoFormularioWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevoFormularioInicioPage(ZCNuevoFormularioWizard*);

    void SetIdTabla(const ZCIdentificadorRef&);
    void SetCanChancheTabla(bool);
    ZCIdentificadorRef GetIdTabla() const;
    const ZCMapObjeto* GetMapTabla() const;
    const ZCStringsMapIdiomas& GetNombres() const;
    int GetPlantillaBloques() const;
    bool GetGenerarLayouts() const;
    bool TieneBotones() const;
    int GetPosicionBotones() const;

    ZCWizardPage* nextPage() override;
    // Depends on the current choice: true for template 0 only, after which no controls need
    // choosing.
    bool isLastPage() override;
    bool isComplete() override;
    bool eventFilter(QObject*, QEvent*) override;

public slots:
    void OnStateChangedCheckBotones(int nState);
    void OnPlantillaChanged();

private:
    QComboBox* m_tabla;
    ZCEditBrowserIdiomas* m_nombre;
    QListWidget* m_plantillas;
    QCheckBox* m_layouts;
    QCheckBox* m_botones;
    QComboBox* m_posicion;
};
