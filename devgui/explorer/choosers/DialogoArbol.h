#pragma once

#include <QDialog>

class QAbstractButton;
class QTreeView;

/// Base of the dialogs in which one row of a tree is chosen.
class DialogoArbol : public QDialog
{
    Q_OBJECT
protected:
    explicit DialogoArbol(QWidget* parent);

    /// The marked row; Qt makes the first one current, without marking it, when a tree gets the keyboard.
    QModelIndex GetElegida() const;

    QTreeView* m_arbol;
    QAbstractButton* m_aceptar;
};
