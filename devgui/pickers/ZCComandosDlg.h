#pragma once

#include "devgui/pickers/SelectorArbol.h"

class QLineEdit;
class QSortFilterProxyModel;
class ZCComandosModel;
class ZCMapObjeto;

/// Chooses the command of an instruction. What is typed narrows the list, whatever its accents, to the commands that
/// have it in their names or are known under it elsewhere, and to those of groups called so; the arrow keys move in the
/// tree meanwhile.
class ZCComandosDlg : public SelectorArbol
{
    Q_OBJECT
public:
    ZCComandosDlg(ZCMapObjeto* instruccion, QWidget* parent);

    /// Nothing for a command that the tree does not have.
    void SetCurrentCmd(int comando);
    /// -1 when no command is selected.
    int GetCmdSelected() const;

public slots:
    void OnFiltrar();

protected:
    bool SePuedeElegir(const QModelIndex& enFuente) const override;
    bool eventFilter(QObject*, QEvent*) override;

private:
    ZCComandosModel* m_modelo;
    QSortFilterProxyModel* m_proxy;
    QLineEdit* m_filtro;
};
