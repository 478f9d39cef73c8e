#pragma once

#include "devgui/pickers/SelectorObjeto.h"

/// All objects, by box and kind, below each its sub-objects but for instructions.
class ZCSelectMapObjetoModel : public ObjetosDeCajaModel
{
    Q_OBJECT
public:
    using ObjetosDeCajaModel::ObjetosDeCajaModel;

    bool m_subObjetos = false; ///< whether they are shown; set before the box

    ZCMapObjeto* GetObjeto(const QModelIndex&) const override;
    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;
    /// Of an object without making its nodes: a view asks this for each row of an open folder.
    bool hasChildren(const QModelIndex& padre = QModelIndex()) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;
    QModelIndex BuscaBajo(const QModelIndex& duenyo, const ZCMapObjeto*) const override;

private:
    enum ENodo { NodoClase = 1, NodoObjeto, NodoClaseSub };
    /// By their names, accents aside.
    static void sortCarpetas(QList<EMITipoMapObjeto>&);
};
