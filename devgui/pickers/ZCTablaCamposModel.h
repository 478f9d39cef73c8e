#pragma once

#include "basegui/models/ZCTreeModel.h"

#include <QPair>

class ZCMapObjeto;

/// Fields that somebody puts together, in his order, below a node for their table. Each has a text of the caller's,
/// which is shown. Fields and table stay the caller's.
class ZCTablaCamposModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCTablaCamposModel(QObject* parent);

    /// Another table begins with no fields. The index of its node; invalid while there are none.
    QModelIndex SetMapTabla(const ZCMapObjeto* tabla);
    virtual QModelIndex AddCampo(const ZCMapObjeto* campo, const QByteArray& texto);
    virtual bool BorraCampo(const QModelIndex&);
    // The new index; invalid when nothing moved.
    virtual QModelIndex SubeCampo(const QModelIndex& indice) { return MueveCampo(indice, -1); }
    virtual QModelIndex BajaCampo(const QModelIndex& indice) { return MueveCampo(indice, 1); }
    /// Null for what is no field.
    const ZCMapObjeto* GetMapCampo(QModelIndex) const;

    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { NodoTabla = 0, NodoCampo };
    bool EsCampo(const QModelIndex&) const;
    QModelIndex MueveCampo(const QModelIndex&, int filas);

    const ZCMapObjeto* m_tabla = nullptr;
    QList<QPair<const ZCMapObjeto*, QByteArray>> m_campos; ///< by their rows
};
