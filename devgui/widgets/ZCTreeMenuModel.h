#pragma once

#include "basegui/models/ZCTreeModel.h"

#include <QSet>

class ZCMapObjeto;

/// The entries of a Menu object as a tree. Submenus are read when they are opened, so that a menu may contain itself.
class ZCTreeMenuModel : public ZCTreeModel
{
    Q_OBJECT
public:
    enum ETipoNodo { NodoMenu = 0, NodoAccion, NodoMenuEnStock, NodoAccionEnStock };

    explicit ZCTreeMenuModel(QObject* padre);

    /// With `menuArriba` the menu itself is the only node at the top.
    void setMapMenu(const ZCMapObjeto* menu, bool menuArriba);
    QModelIndex GetFirstNodo() const { return index(0, 0); }
    /// An `ETipoNodo`, -1 for an invalid index.
    int getTipoNodo(const QModelIndex& indice) const;
    /// The menu, action or launcher of a node; null for a stock action.
    ZCMapObjeto* getMapObjeto(const QModelIndex& indice) const;
    /// -1 for a node that is no stock action.
    int getStockActionCode(const QModelIndex& indice) const;
    /// Has all action nodes below a node drawn again.
    void NotificarActionsChanged(ZCTreeItem* nodo);

    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override;
    Qt::ItemFlags flags(const QModelIndex& indice) const override;

protected slots:
    void onSignalRunMOAction(int nSignal);

protected:
    void CargarNodo(ZCTreeItem* nodo) const override;

private:
    void Reinicia();

    const ZCMapObjeto* m_menu = nullptr;
    bool m_menuArriba = false;
    mutable QSet<const ZCMapObjeto*> m_conectadas; ///< actions whose signal comes here
};
