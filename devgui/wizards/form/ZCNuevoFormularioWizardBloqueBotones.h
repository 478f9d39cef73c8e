#pragma once

#include <QWidget>

class QAction;
class QComboBox;
class QLabel;
class QMenu;
class ZCBotonesModel;
class ZCNuevoFormularioWizard;
class ZCTreeView;

/// The tab in which the buttons of a new form are listed.
class ZCNuevoFormularioWizardBloqueBotones : public QWidget
{
    Q_OBJECT
public:
    ZCNuevoFormularioWizardBloqueBotones(ZCNuevoFormularioWizard*, QWidget* parent);
    ~ZCNuevoFormularioWizardBloqueBotones() override;

    /// Shows what fits where the wizard puts the buttons.
    void reset();
    int GetAlineacionH() const;
    int GetAlineacionV() const;
    const ZCBotonesModel* GetModelo() const { return m_modelo; }

    static QString GetTextoComando(int nComando);
    /// The command of a button that can be added.
    static int GetComandoBoton(int nBoton);

public slots:
    void OnCreaMenuBotones();
    void OnAddBoton(QAction*);
    void OnAddBoton(int nBoton = 0);
    void OnBorrar();
    void OnSubir();
    void OnBajar();
    void UpdateUserInterface();

private:
    ZCNuevoFormularioWizard* m_wizard;
    ZCTreeView* m_vista;
    ZCBotonesModel* m_modelo;
    QLabel* m_dibujo;
    QLabel* m_etiquetaV;
    QLabel* m_etiquetaH;
    QComboBox* m_alineacionV;
    QComboBox* m_alineacionH;
    QAction* m_anadir;
    QAction* m_borrar;
    QAction* m_subir;
    QAction* m_bajar;
    QMenu* m_menu;
};
