#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/model/emi.h"

class QWidget;
class ZCMapObjeto;

/// Base of the trees whose rows show project objects or their properties. It tells a `ZCMapDelegate` which property of
/// which object a cell shows, so that one delegate edits them all.
class ZCMapModel : public ZCTreeModel
{
    Q_OBJECT
public:
    using ZCTreeModel::ZCTreeModel;

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override = 0;
    void CargarNodo(ZCTreeItem*) const override = 0;

    /// 0 a common property, 1 one of the object's kind, -1 none.
    virtual int GetTipoDato(const QModelIndex&) const { return -1; }
    /// The object that a row shows, or whose property it shows.
    virtual ZCMapObjeto* GetMapObjeto(const QModelIndex&) const { return nullptr; }
    virtual ZCMapObjeto* GetMapObjeto(const QModelIndex& index)
    {
        return static_cast<const ZCMapModel*>(this)->GetMapObjeto(index);
    }
    virtual EPropiedadComun GetPropiedadComun(const QModelIndex&) const { return EPropiedadComun(-1); }
    virtual int GetPropiedadMapInfo(const QModelIndex&) const { return 0; }
    /// The delegate has just made an editor for a cell; the model may adjust it.
    virtual void EditorCreado(QWidget*, const QModelIndex&) const {}
};
