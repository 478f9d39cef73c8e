#pragma once

#include "core/model/ZCMapObjeto.h"
#include "devgui/editors/ZCMapModel.h"

#include <QPointer>

/// The sub-objects of one object, in a folder for each of their kinds. It makes and deletes them with their rows; a row
/// goes by itself when its object does. Derived models add columns and texts.
class ZCMapObjetoModel : public ZCMapModel
{
    Q_OBJECT
public:
    enum ETipoItem { itemCarpeta = 0, itemObjeto = 1 };

    explicit ZCMapObjetoModel(QObject* parent = nullptr);

    void SetMapObjeto(ZCMapObjeto*);
    /// Whether each folder still shows its objects in their order: then a repaint is all that a change asks for.
    bool EsActual() const;
    /// Gives new objects their rows. False, for `SetMapObjeto` to mend, when the others are not in their order.
    bool PonAlDia();
    using ZCMapModel::GetMapObjeto;
    /// The shown object itself for what is no row of an object.
    ZCMapObjeto* GetMapObjeto(const QModelIndex&) const override;
    ZCMapObjeto* NewMapObjeto(EMITipoMapObjeto kind);
    /// In the owner of `hermano`, at a position of its list; -1 is the end.
    ZCMapObjeto* NewMapObjetoHermano(const ZCMapObjeto* hermano, int posicion);
    ZCTreeItem* InsertMapObjeto(const ZCMapObjeto*, ZCTreeItem* parent, int row);
    /// False when there is no object or its kind refuses.
    bool DeleteMapObjeto(const QModelIndex&);
    /// Null for a kind without a folder.
    ZCTreeItem* GetItemCarpeta(EMITipoMapObjeto) const;
    using ZCMapModel::GetItem;
    ZCTreeItem* GetItem(const ZCMapObjeto* objeto) const { return GetItem(m_raizArbol, objeto); }
    ZCTreeItem* GetItem(ZCTreeItem* desde, const ZCMapObjeto*) const;
    /// Appends the objects of some rows of any view, each once and no automatic ones; without `descendientes` none that
    /// lies below another.
    void GetMapObjetos(const QList<QModelIndex>&, QList<ZCMapObjeto*>& objetos, bool descendientes) const;

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    Qt::ItemFlags flags(const QModelIndex&) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

    QPointer<ZCMapObjeto> m_objeto;
    mutable QList<ZCTreeItem*> m_carpetas;
    QList<EMITipoMapObjeto> m_kinds; ///< the only ones shown, unless empty

private:
    void OnObjetoDeleted(ZCMapObjeto*);
};
