#pragma once

#include "basegui/app/ZCDialog.h"
#include "devgui/formula/CatalogosFormula.h"
#include "devgui/formula/ZCTextoFormula.h"

class QComboBox;
class QModelIndex;
class QsciScintilla;
class QStatusBar;
class QToolBar;
class ZCAction;
class ZCEditFormulaZ7;
class ZCEditorPopup;
class ZCFormulaHighlighter;
class ZCTreeView;

/// A formula is written, in the platform's own language or in JavaScript, with everything that it can name to choose
/// from. Each language keeps a text of its own. Accepting it verifies it first.
class ZCEditorFormulasDlg : public ZCDialog
{
    Q_OBJECT
public:
    explicit ZCEditorFormulasDlg(QWidget* parent = nullptr);
    ~ZCEditorFormulasDlg() override;

    /// The object whose formula it is, and the table whose fields it may use; null for none.
    void SetOrigen(const ZCMapObjeto* origen, const ZCMapObjeto* destino);

    // As it is stored
    void SetFormula(const ZCFormula& formula);
    void GetFormula(ZCFormula& formula) const;
    // As people see it: boxes by their names. What nobody has changed comes back as it was given.
    void SetFormulaEditable(int lenguaje, const QString& texto, int posicion);
    int GetFormulaEditable(QString& texto) const;
    /// What is known of the references in the text. Set it before the text.
    void SetTextoFormula(const ZCTextoFormula& texto) { m_texto = texto; }

    void showEditor();
    void setFocusToEditor();

    bool VerFichasExtension = true; ///< set before SetOrigen: fields of record extensions are offered, too

public slots:
    void onComboBoxLenguajesCurrentIndexChanged(int nIndex);
    void onCampos() { MuestraCatalogo(CatalogosFormula::Campos); }
    void onConstantes() { MuestraCatalogo(CatalogosFormula::Constantes); }
    void onVariablesGlobales() { MuestraCatalogo(CatalogosFormula::VariablesGlobales); }
    void onVariablesLocales() { MuestraCatalogo(CatalogosFormula::VariablesLocales); }
    void onVariablesSistema() { MuestraCatalogo(CatalogosFormula::VariablesSistema); }
    void onOperadores() { MuestraCatalogo(CatalogosFormula::Operadores); }
    void onFuncionesZ7() { MuestraCatalogo(CatalogosFormula::Funciones); }
    void onFuncionesDll() { MuestraCatalogo(CatalogosFormula::FuncionesDll); }
    void onFuncionesProceso() { MuestraCatalogo(CatalogosFormula::FuncionesProceso); }
    /// Writes the line that includes a script of the box.
    void onImportJS();
    /// Tells in the status bar, or asks in a box, what is wrong. False when one wants to go on editing.
    bool onVerificaFormula(bool bErrorEnStatusBar = true);
    void OnErrorMsg(const QString& szMsg, int nTipoMsg);
    void OnErrorMsgBox(const QString& szMsg, int nTipoMsg);

    void onInsertaCampo(const QModelIndex& i) { Inserta(CatalogosFormula::Campos, i); }
    void onInsertaVariableGlobal(const QModelIndex& i) { Inserta(CatalogosFormula::VariablesGlobales, i); }
    void onInsertaConstante(const QModelIndex& i) { Inserta(CatalogosFormula::Constantes, i); }
    void onInsertaVariableLocal(const QModelIndex& i) { Inserta(CatalogosFormula::VariablesLocales, i); }
    void onInsertaVariableSistema(const QModelIndex& i) { Inserta(CatalogosFormula::VariablesSistema, i); }
    void onInsertaFuncionZ7(const QModelIndex& i) { Inserta(CatalogosFormula::Funciones, i); }
    void onInsertaFuncionDll(const QModelIndex& i) { Inserta(CatalogosFormula::FuncionesDll, i); }
    void onInsertaFuncionProceso(const QModelIndex& i) { Inserta(CatalogosFormula::FuncionesProceso, i); }
    void onInsertaOperador(const QModelIndex& i) { Inserta(CatalogosFormula::Operadores, i); }
    void onCompletarFormula(QAbstractItemModel* modelo, const QModelIndex& index);

    void accept() override;

protected:
    bool HayTrabajo() const override;
    void keyPressEvent(QKeyEvent*) override;

private:
    enum EEdicion { Cortar, Copiar, Pegar, Deshacer, Rehacer };
    /// One of the lists below the toolbar's buttons, made when it is first opened.
    struct Catalogo
    {
        ZCAction* accion = nullptr;
        ZCEditorPopup* popup = nullptr;
        ZCTreeView* vista = nullptr;
        QLatin1String clave; ///< in the settings
    };
    struct Cargado
    {
        QString dado;  ///< the text as it was given
        QString visto; ///< and as the editor showed it
    };

    void CreaAcciones();
    void CreaCatalogo(CatalogosFormula::ECatalogo);
    void MuestraCatalogo(CatalogosFormula::ECatalogo);
    void Inserta(CatalogosFormula::ECatalogo, const QModelIndex&);
    void InsertaTexto(const QString& texto, const QString& referencia);
    void InsertTextEditorAtCurrentPos(const QString&);
    void CreaScript();
    void Edita(EEdicion);
    void ActualizaAcciones();
    void ActualizaCatalogos();
    void MarcaEnEditor(int desde, int largo);
    QString GetTextoEditor() const;

    CatalogosFormula* m_catalogos;
    ZCTextoFormula m_texto;
    int m_lenguaje = 0;
    bool m_verificada = true;
    QStatusBar* m_estado;
    ZCEditFormulaZ7* m_formula;
    ZCFormulaHighlighter* m_colores;
    QsciScintilla* m_script = nullptr; ///< made when the language is first chosen
    QToolBar* m_toolbar;
    QComboBox* m_lenguajes;
    Catalogo m_listas[CatalogosFormula::NumeroCatalogos];
    QList<QAction*> m_edicion;
    ZCAction* m_importar;
    Cargado m_cargado[2];
};
