#pragma once

#include "basegui/app/ZCView.h"
#include "basegui/models/ZCTreeModel.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"

class ZCMapObjeto;

/// What both inspectors of uses share: the inspected object, below it the objects that one of them names, below each
/// the places where that stands. The list is made once, when the object is chosen; deletions make it shorter.
class ZCInspectorUsosModel : public ZCTreeModel, public ZCView
{
    Q_OBJECT
public:
    explicit ZCInspectorUsosModel(QObject* parent);

    /// The index of the object; null clears the list.
    QModelIndex setMapObjeto(const ZCMapObjeto*);
    /// The inspected or the listed object of a row, or the one that holds the reference.
    ZCMapObjeto* getMapObjeto(const QModelIndex& index) const
    {
        return index.isValid() ? getMapObjeto(GetItem(index)) : nullptr;
    }
    ZCMapObjeto* getMapObjeto(const ZCTreeItem*) const;

    QVariant data(const QModelIndex&, int role) const override;
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

protected:
    enum Tipo { Inspeccionado = 0, Listado = 1, Uso = 2 };
    using Lista = QList<ZCIdentificadorTotalConUsos>;

    virtual void Busca(const ZCMapObjeto*, Lista&) const = 0;
    /// The object whose own properties need no name of an object before them.
    virtual const ZCMapObjeto* GetReferencia(const ZCTreeItem* uso) const = 0;
    virtual bool MuestraCadenaDeUsos() const = 0;
    /// Something else than the inspected object goes.
    virtual void OnBorrado(const ZCMapObjeto*) {}
    void CargarNodo(ZCTreeItem*) const override;

    const ZCMapObjeto* m_objeto = nullptr;

private:
    QVariant DatoUso(const ZCTreeItem*, int columna, int role) const;

    Lista m_lista;
};
