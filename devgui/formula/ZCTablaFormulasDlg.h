#pragma once

#include "basegui/app/ZCDialog.h"

#include <QAbstractItemDelegate>

class QTableWidget;

/// A dialog with a table of two columns in which the keyboard never leaves the cells: it opens the first one, Tab goes
/// round through the buttons and back, Escape in a cell leaves the dialog, unless others have been changed.
class ZCTablaFormulasDlg : public ZCDialog
{
    Q_OBJECT
public:
    void accept() override;

protected:
    ZCTablaFormulasDlg(const QString& titulo, QWidget* parent, const QString& nombreSettings, int filas,
                       const QStringList& titulos, int columnaInicial);

    /// The delegate is given over.
    void PonDelegado(QAbstractItemDelegate*);
    void PonCelda(int row, int column, const QString& texto, bool editable);
    void EditaPrimera();
    /// Builds the result from the table.
    virtual void Recoge() = 0;

    bool HayTrabajo() const override { return m_escrita; }
    bool eventFilter(QObject*, QEvent*) override;
    void showEvent(QShowEvent*) override;

    QTableWidget* m_tabla;

protected slots:
    void onCloseEditor(QWidget*, QAbstractItemDelegate::EndEditHint hint);

private:
    int m_columnaInicial;
    bool m_escrita = false; ///< a cell has another content than when the dialog was shown
};
