#pragma once

#include "basegui/editors/ZCTextEdit.h"

#include <QModelIndex>

class QAbstractItemModel;
class QSortFilterProxyModel;
class ZCCompleter;
class ZCModelUnion;

/// Editor of a formula in the platform's own language. While one types it offers what the catalogues have: fields
/// behind "#", constants behind "~", and so on. It takes the partial word away and tells what was chosen; whoever
/// listens inserts the text. Ctrl+E asks for the list, Ctrl+Shift+E is for those who do not want it any more.
class ZCEditFormulaZ7 : public ZCTextEdit
{
    Q_OBJECT
public:
    explicit ZCEditFormulaZ7(QWidget* parent = nullptr);

    // The catalogues belong to others.
    void SetModelCampos(QAbstractItemModel* m) { m_campos = m; }
    void SetModelConstantes(QAbstractItemModel* m) { m_constantes = m; }
    void SetModelVariablesGlobales(QAbstractItemModel* m) { m_variablesGlobales = m; }
    void SetModelVariablesLocales(QAbstractItemModel* m) { PonPalabras(m); }
    void SetModelVariablesSistema(QAbstractItemModel* m) { PonPalabras(m); }
    void SetModelFunciones(QAbstractItemModel* m) { PonPalabras(m); }
    void SetModelFuncionesDll(QAbstractItemModel* m) { m_funcionesDll = m; }
    void SetModelFuncionesProceso(QAbstractItemModel* m) { m_funcionesProceso = m; }
    void SetModelFuncionesCampo(QAbstractItemModel* m) { m_funcionesCampo = m; }

signals:
    /// The catalogue and the entry that was chosen from it.
    void completado(QAbstractItemModel* pModel, const QModelIndex& index);

protected:
    void keyPressEvent(QKeyEvent*) override;
    /// Tab chooses from an open list.
    bool focusNextPrevChild(bool next) override;

protected slots:
    void onInsertCompletion(const QModelIndex& index);

private:
    /// What can stand at the cursor: a catalogue, null for none, and what of it is already written.
    struct Propuesta
    {
        QAbstractItemModel* modelo = nullptr;
        QString prefijo;
        int inicio = 0; ///< in the line: from here on the chosen entry replaces what is written
    };
    Propuesta Propone();
    void Muestra(const Propuesta&, bool pedida);
    void PonPalabras(QAbstractItemModel*);
    QString PrefijoDeTabla() const;

    ZCCompleter* m_completer;
    ZCModelUnion* m_palabras;
    QSortFilterProxyModel* m_palabrasOrdenadas;
    QSortFilterProxyModel* m_extensiones; ///< the record extensions among the fields
    bool m_ordenadas = false;
    QAbstractItemModel* m_campos = nullptr;
    QAbstractItemModel* m_constantes = nullptr;
    QAbstractItemModel* m_variablesGlobales = nullptr;
    QAbstractItemModel* m_funcionesDll = nullptr;
    QAbstractItemModel* m_funcionesProceso = nullptr;
    QAbstractItemModel* m_funcionesCampo = nullptr;
    int m_inicio = 0;
    bool m_completa = true;
};
