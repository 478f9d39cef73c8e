#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "devgui/formula/catalogues/ArbolVivo.h"

#include <QPointer>

class ZCMapCaja;

/// The outside libraries that a box sees, each with its functions.
class ZCFuncionesDllModel : public ArbolVivo<ZCTreeModel>
{
    Q_OBJECT
public:
    explicit ZCFuncionesDllModel(QObject* parent);

    /// Null empties it.
    void Init(const ZCMapCaja* caja);
    /// A library or a function; null for an invalid index.
    const ZCMapObjeto* GetMapObjeto(const QModelIndex&) const;

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { NodoDll = 0, NodoFuncion };

    QPointer<const ZCMapCaja> m_caja;
};
