#pragma once

#include "basegui/app/ZCDialog.h"

class QModelIndex;
class ZCImpresorasLogicasTreeModel;
class ZCTreeView;

/// Connects the logical printers of the solutions to those of this computer. Every choice counts at once, and is kept
/// when the dialog goes.
class ZConfigImpresorasLogicasDlg : public ZCDialog
{
    Q_OBJECT
public:
    explicit ZConfigImpresorasLogicasDlg(QWidget* padre);
    ~ZConfigImpresorasLogicasDlg() override;

public slots:
    /// Enter belongs to the list.
    void accept() override {}

private:
    void AddBotonesConectarSalir();
    void onChangeSel(const QModelIndex& actual);
    void activatedItemPrinter(const QModelIndex&);

    QPushButton* m_conectar = nullptr;
    QPushButton* m_salir = nullptr;
    ZCImpresorasLogicasTreeModel* m_modelo;
    ZCTreeView* m_arbol;
};
