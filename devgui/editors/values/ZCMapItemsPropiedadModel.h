#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/model/emi.h"
#include "core/values/ZCEnumList.h"

class ZCMapObjeto;

/// The objects that a property may name, below their boxes and kinds.
class ZCMapItemsPropiedadModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCMapItemsPropiedadModel(QObject* parent = nullptr);

    /// With `agrupar` the objects of a box stand below their kinds. With a value `solo` that object is the only one.
    void SetMapObjeto(const ZCMapObjeto*, int propiedad, bool agrupar, const QVariant& solo = {});

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    /// Null for a row that is no object.
    ZCMapObjeto* GetObjeto(const QModelIndex&) const;
    /// The row for no object.
    bool EsNinguno(const QModelIndex&) const;
    /// Invalid when the object is not offered.
    QModelIndex GetIndexObjeto(const ZCMapObjeto*) const;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { NodoCaja = 0, NodoTipo = 1, NodoObjeto = 2, NodoNinguno = 3 };

    const ZCMapObjeto* m_objeto = nullptr;
    ZCEnumList m_items;
    int m_tipoDato = tdNinguno;
    EMITipoMapObjeto m_tipoReferido = moNinguno;
    bool m_agrupar = true;
};
