#pragma once

#include "basegui/models/ZCTreeModel.h"

class ZCMapCaja;

/// The boxes that the developer has open, with what each inherits and who works on it.
class ZCEstibadorModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCEstibadorModel(QObject* parent = nullptr);

    /// Names and versions can be typed, where the box is locked for editing.
    void SetEditable(bool editable) { m_editable = editable; }
    void Reinit();
    /// Until the next Reinit: a box is about to go.
    void Vacia();
    ZCTreeItem* AddCaja(ZCMapCaja*);
    /// Null for an inherited box that is not loaded.
    ZCMapCaja* GetCaja(const QModelIndex&) const;
    /// Shows lock, name and user of a box anew.
    void Refresca(const ZCMapCaja*);

    QVariant data(const QModelIndex&, int role) const override;
    bool setData(const QModelIndex&, const QVariant&, int role = Qt::EditRole) override;
    Qt::ItemFlags flags(const QModelIndex&) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum Tipo { Abierta = 0, Heredada = 1 };

    void Refresca(const ZCTreeItem*, const ZCMapCaja*);

    bool m_editable = false;
};
