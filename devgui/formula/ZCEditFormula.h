#pragma once

#include "devgui/formula/CatalogosFormula.h"
#include "devgui/formula/ZCTextoFormula.h"

#include <QMainWindow>
#include <QModelIndex>

class QMenu;
class QTextEdit;
class QTreeWidgetItem;
class ZCAction;
class ZCDockWidget;
class ZCFormulaHighlighter;

/// A window in which a formula in the platform's own language is written, with everything that it can name in docks
/// beside it.
class ZCEditFormula : public QMainWindow
{
    Q_OBJECT
public:
    explicit ZCEditFormula(QWidget* parent = nullptr);
    ~ZCEditFormula() override;

    /// The object whose formula it is, and the table whose fields it may use; null for none.
    void SetOrigen(const ZCMapObjeto* origen, const ZCMapObjeto* destino);
    // As it is stored. What nobody has changed comes back as it was.
    void SetFormula(const ZCFormula& formula);
    void GetFormula(ZCFormula& formula) const;
    QTextEdit* GetEditor() const { return m_editor; }

    /// The caller owns it.
    QMenu* createPopupMenu() override;

public slots:
    void OnErrorMsg(const QString& szMsg, int nTipoMsg);
    void OnErrorMsgBox(const QString& szMsg, int nTipoMsg);
    /// Tells in the status bar, or asks in a box, what is wrong. False when one wants to go on editing.
    bool VerificaFormula(bool interactiva);
    bool VerificaFormula() { return VerificaFormula(true); }
    /// How the function at the cursor is written, and what it does.
    void OnMuestraAyuda();

    void OnInsertaCampo(const QModelIndex& i) { Inserta(CatalogosFormula::Campos, i); }
    void OnInsertaVariableGlobal(const QModelIndex& i) { Inserta(CatalogosFormula::VariablesGlobales, i); }
    void OnInsertaConstante(const QModelIndex& i) { Inserta(CatalogosFormula::Constantes, i); }
    void OnInsertaVariableLocal(const QModelIndex& i) { Inserta(CatalogosFormula::VariablesLocales, i); }
    void OnInsertaVariableSistema(const QModelIndex& i) { Inserta(CatalogosFormula::VariablesSistema, i); }
    void OnInsertaFuncion(const QModelIndex& i) { Inserta(CatalogosFormula::Funciones, i); }
    void OnInsertaOperador(QTreeWidgetItem* item);
    void OnInsertaFuncionProceso(const QModelIndex& i) { Inserta(CatalogosFormula::FuncionesProceso, i); }
    void OnInsertaFuncionDll(const QModelIndex& i) { Inserta(CatalogosFormula::FuncionesDll, i); }

    void OnVistaLineal(bool lineal);
    void OnActivaFunciones() { Activa(CatalogosFormula::Funciones); }
    void OnActivaCampos() { Activa(CatalogosFormula::Campos); }
    void OnActivaVariablesGlobales() { Activa(CatalogosFormula::VariablesGlobales); }
    void OnActivaConstantes() { Activa(CatalogosFormula::Constantes); }
    void OnActivaOperadores() { Activa(CatalogosFormula::Operadores); }
    void OnActivaVariablesLocales() { Activa(CatalogosFormula::VariablesLocales); }
    void OnActivaVariablesSistema() { Activa(CatalogosFormula::VariablesSistema); }
    void OnActivaFuncionesDll() { Activa(CatalogosFormula::FuncionesDll); }
    void OnActivaFuncionesProceso() { Activa(CatalogosFormula::FuncionesProceso); }

protected:
    void CreateDockWidgets();
    void CreateEditor();
    void CreateActions();
    void CreateDockActions();
    void CreateToolbars();
    void CreateMenu();
    void CreateShortcuts();
    void LoadSettings();
    void SaveSettings();
    /// Shows what the new origin offers, and hides what is empty.
    void InitDocksAndActions();

private:
    void Activa(CatalogosFormula::ECatalogo);
    void Inserta(CatalogosFormula::ECatalogo, const QModelIndex&);

    CatalogosFormula* m_catalogos;
    ZCTextoFormula m_texto;
    QString m_visto; ///< the text right after loading
    QTextEdit* m_editor = nullptr;
    ZCFormulaHighlighter* m_colores = nullptr;
    bool m_verificada = true;
    ZCDockWidget* m_docks[CatalogosFormula::NumeroCatalogos] = {};
    QToolBar *m_tbarMain = nullptr, *m_tbarEdicion = nullptr, *m_tbarTools = nullptr;
    QList<QAction*> m_edicion;
    ZCAction *m_verificar = nullptr, *m_ayuda = nullptr;
};
