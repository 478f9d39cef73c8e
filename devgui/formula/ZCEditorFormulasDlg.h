#pragma once

#include "basegui/app/ZCDialog.h"

class QAbstractItemModel;
class QComboBox;
class QModelIndex;
class QPlainTextEdit;
class QStandardItemModel;
class QStatusBar;
class QToolBar;
class ZCCamposTreeModel;
class ZCFormula;
class ZCMapObjeto;
class ZCTreeView;

/// A formula is written, in the platform's own language or in JavaScript, with fields, operators, functions and system
/// variables to choose from. Accepting it verifies it first.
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
    // As people see it: boxes by their names. Each language keeps a text of its own.
    void SetFormulaEditable(int lenguaje, const QString& texto, int posicion);
    int GetFormulaEditable(QString& texto) const;

    bool VerFichasExtension = true; ///< set before SetOrigen: fields of record extensions are offered, too

public slots:
    void onComboBoxLenguajesCurrentIndexChanged(int nIndex);
    void onInsertaCampo(const QModelIndex& index);
    /// Tells in the status bar whether the formula is right.
    bool onVerificaFormula();
    void accept() override;

protected:
    void keyPressEvent(QKeyEvent*) override;

private:
    using Inserta = void (ZCEditorFormulasDlg::*)(const QModelIndex&);
    ZCTreeView* CreaCatalogo(const QString& texto, int icono, const char* tecla, QAbstractItemModel*, Inserta);
    void onInsertaTexto(const QModelIndex&);
    void InsertTextEditorAtCurrentPos(const QString&);
    void PonOperadores();
    bool Verifica(QString& error) const;
    QPlainTextEdit* GetEditor() const { return m_editores[m_lenguaje]; }

    const ZCMapObjeto* m_origen = nullptr;
    const ZCMapObjeto* m_destino = nullptr;
    int m_lenguaje = 0;
    QToolBar* m_toolbar;
    QComboBox* m_lenguajes;
    QPlainTextEdit* m_editores[2];
    QStatusBar* m_estado;
    ZCCamposTreeModel* m_campos;
    QStandardItemModel* m_operadores;
    QStandardItemModel* m_funciones;
    QStandardItemModel* m_variables;
    QAction* m_accionCampos = nullptr;
    QAction* m_accionFunciones = nullptr;
    ZCTreeView* m_arbolCampos = nullptr;
};
