#pragma once

#include "devgui/wizards/grid/ZCNuevaRejillaWizard.h"

class QComboBox;
class QLabel;
class ZCEditBrowserIdiomas;

/// Table and name of a new grid, and the forms that it opens.
class ZCNuevaRejillaInicioPage : public ZCNuevaRejillaWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaRejillaInicioPage(ZCNuevaRejillaWizard*);

    void SetIdTabla(const ZCIdentificadorRef&);
    void SetCanChancheTabla(bool);
    ZCIdentificadorRef GetIdTabla() const;
    const ZCStringsMapIdiomas& GetNombres() const;

    void ModificaMapInfo() override;
    bool eventFilter(QObject*, QEvent*) override;

public slots:
    void OnChangeName();
    void FillComboForms();
    /// A grid without a name is called like its table.
    void FillEditNombre();

private:
    QComboBox* m_tabla;
    ZCEditBrowserIdiomas* m_nombre;
    QComboBox* m_alta;
    QComboBox* m_modificacion;
    QComboBox* m_baja;
    QLabel* m_noElimina; ///< shown for a form that cannot delete
};
