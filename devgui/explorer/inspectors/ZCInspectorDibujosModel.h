#pragma once

#include "basegui/models/ZCTreeModel.h"

#include <QHash>
#include <QPixmap>

class ZCMapCaja;
class ZCMapObjeto;

/// The drawings of a box as small pictures; with inheritance those of the boxes above it, too.
class ZCInspectorDibujosModel : public ZCTreeModel
{
    Q_OBJECT
public:
    ZCInspectorDibujosModel(ZCMapCaja*, bool conHerencia, QObject* parent);

    bool EsConHerencia() const { return m_conHerencia; }
    void SetCaja(ZCMapCaja*);
    ZCMapObjeto* GetMapObjeto(const QModelIndex&);

    QVariant data(const QModelIndex&, int role) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    ZCMapCaja* m_caja;
    const bool m_conHerencia;
    mutable QHash<qint64, QPixmap> m_miniaturas; ///< by the image's cache key
};
