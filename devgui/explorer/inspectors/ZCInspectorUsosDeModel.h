#pragma once

#include "devgui/explorer/inspectors/ZCInspectorUsosModel.h"

/// Who uses an object, in all loaded boxes.
class ZCInspectorUsosDeModel : public ZCInspectorUsosModel
{
    Q_OBJECT
public:
    explicit ZCInspectorUsosDeModel(QObject* parent = nullptr) : ZCInspectorUsosModel(parent) {}

    /// Appends every row whose object is this one or lies inside it, from `item` or the root down.
    void FindMapObjetoAndDescendencia(const ZCMapObjeto*, QList<ZCTreeItem*>&, ZCTreeItem* item = nullptr) const;

protected:
    void Busca(const ZCMapObjeto*, Lista&) const override;
    const ZCMapObjeto* GetReferencia(const ZCTreeItem* uso) const override { return getMapObjeto(uso->GetParent()); }
    bool MuestraCadenaDeUsos() const override { return true; }
    void OnBorrado(const ZCMapObjeto*) override;

private:
    void QuitaFila(ZCTreeItem*);
};
