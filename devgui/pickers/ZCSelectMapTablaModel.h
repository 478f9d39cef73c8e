#pragma once

#include "devgui/pickers/SelectorObjeto.h"

/// The tables of the data boxes with their sub-objects; below a link the fields of the table to which it leads.
class ZCSelectMapTablaModel : public ObjetosDeCajaModel
{
    Q_OBJECT
public:
    using ObjetosDeCajaModel::ObjetosDeCajaModel;

    /// For the name and the icon behind a link to a static table, that link.
    ZCMapObjeto* GetObjeto(const QModelIndex&) const override;
    /// From a table to the field, joined by "."; empty for what is no field.
    QString getIdCampo(const QModelIndex&) const;
    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;
    QModelIndex BuscaBajo(const QModelIndex& duenyo, const ZCMapObjeto*) const override;

private:
    enum ENodo { NodoTabla = 1, NodoClase, NodoSubObjeto, NodoCampo, NodoNombre, NodoIcono };
    void CargaCampo(ZCTreeItem*, const ZCMapObjeto* campo) const;
};
