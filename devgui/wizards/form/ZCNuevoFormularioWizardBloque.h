#pragma once

#include <QWidget>

class QAction;
class QCheckBox;
class QComboBox;
class QLabel;
class ZCCamposControlesModel;
class ZCCamposTreeSelectorModel;
class ZCEditorPopup;
class ZCMapObjeto;
class ZCNuevoFormularioWizard;
class ZCTreeView;

/// The tab of one block of fields.
class ZCNuevoFormularioWizardBloque : public QWidget
{
    Q_OBJECT
public:
    ZCNuevoFormularioWizardBloque(ZCNuevoFormularioWizard*, QWidget* parent);

    /// Turns to the wizard's table and template as they are now. Fields of another table go.
    void reset();
    /// Blocks count from 1 on.
    void SetNumero(int numero) { m_numero = numero; }
    int GetDistribucion() const;
    bool GetEstirar() const;
    void SetEstirar(bool);
    const ZCCamposControlesModel* GetModelo() const { return m_modelo; }
    void AddCampo(const ZCMapObjeto*, const QByteArray& idCampo);

public slots:
    void OnMostrarCampos();
    void OnAddCampo(const QModelIndex&);
    void OnAddCamposChecked();
    void OnAddTabla();
    void OnBorrar();
    void OnSubir();
    void OnBajar();
    void UpdateUserInterface();
    void OnCampoChecked();

private:
    void AddDelArbol(const QModelIndex&);

    ZCNuevoFormularioWizard* m_wizard;
    int m_numero = 1;
    ZCTreeView* m_vista;
    ZCCamposControlesModel* m_modelo;
    ZCEditorPopup* m_popup;
    ZCTreeView* m_arbol;
    ZCCamposTreeSelectorModel* m_campos; ///< one for all blocks
    bool m_botonesPopup = false;         ///< fields are being ticked: a click adds none
    QLabel* m_dibujo;
    QComboBox* m_distribucion;
    QCheckBox* m_estirar;
    QAction* m_borrar;
    QAction* m_subir;
    QAction* m_bajar;
};
