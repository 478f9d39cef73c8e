#pragma once

#include "basegui/app/ZCView.h"
#include "basegui/models/ZCTreeModel.h"
#include "core/model/emi.h"

class ZCMapCaja;
class ZCMapObjeto;

/// The objects of one box by kind, with the sub-objects that have windows of their own below them. Those follow the
/// notices of all editors; main objects are added and removed by whoever owns the model. Main objects keep their place
/// until the next SetCaja: new ones are the last of their kind, and a kind that has lost its last object stays.
class ZCMapCajaModel : public ZCTreeModel, public ZCView
{
    Q_OBJECT
public:
    explicit ZCMapCajaModel(QObject* parent = nullptr);

    /// The index of the box; invalid without one.
    QModelIndex SetCaja(const ZCMapCaja*);
    /// Identifiers and names can be typed, where the box is locked for editing.
    void SetEditable(bool editable) { m_editable = editable; }

    QModelIndex AddObjeto(ZCMapObjeto*);
    void DelObjeto(ZCMapObjeto*);

    /// Null for the box and for a kind.
    ZCMapObjeto* GetObjeto(const QModelIndex&) const;
    ZCTreeItem* GetItemObjeto(ZCMapObjeto*);
    ZCTreeItem* GetItemCarpeta(int kind) const;
    int GetPosInsertCarpeta(int kind) const;

    QVariant data(const QModelIndex&, int role) const override;
    bool setData(const QModelIndex&, const QVariant&, int role = Qt::EditRole) override;
    Qt::ItemFlags flags(const QModelIndex&) const override;
    bool removeRows(int row, int count, const QModelIndex& parent = QModelIndex()) override;
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

public slots:
    QModelIndex onAddedSubObjetoVIP(ZCMapObjeto* pSubObjetoVIP);
    void onDeletedSubObjetoVIP(ZCMapObjeto* pSubObjetoVIP);

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum Tipo { Caja = 0, Clase = 1, Objeto = 2 };

    void sortCarpetas() const;
    void QuitaFila(const ZCTreeItem*);
    ZCTreeItem* Busca(const ZCTreeItem* padre, const ZCMapObjeto*) const;

    const ZCMapCaja* m_caja = nullptr;
    mutable ZCTreeItem* m_itemCaja = nullptr;
    bool m_editable = false;
};
