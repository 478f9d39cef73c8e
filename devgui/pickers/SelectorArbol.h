#pragma once

#include "basegui/app/ZCDialog.h"

#include <QModelIndex>

class QAbstractItemModel;
class ZCTreeView;

/// A dialog in which one thing is chosen from a tree. "Aceptar", Return and a double click take the selected row if
/// it may be chosen; on any other row the last two open or close it. What is merely current, as the first row is when
/// the tree gets the keyboard, is not chosen. Indexes are those of the model itself, whatever proxy lies before it.
class SelectorArbol : public ZCDialog
{
    Q_OBJECT
public:
    /// Only when the selected row may be chosen; otherwise the dialog stays.
    void accept() override;

protected:
    SelectorArbol(const QString& titulo, const QString& nombreSettings, QWidget* parent);

    /// The dialog does not take the model over. Its first nodes are opened.
    void PonModelo(QAbstractItemModel*);
    virtual bool SePuedeElegir(const QModelIndex& enFuente) const = 0;
    /// Selects and shows it; nothing for an invalid one. A disabled row is only shown, and none is selected.
    void Elige(const QModelIndex&);
    QModelIndex GetElegido() const;
    /// The selected row is another one, or none.
    virtual void CambiaElegido() {}

    void showEvent(QShowEvent*) override;
    /// Return in the tree, and in whatever else this dialog is installed on.
    bool eventFilter(QObject*, QEvent*) override;

    ZCTreeView* m_arbol;

private:
    void TomaOAbre();
    void Actualiza();
};
