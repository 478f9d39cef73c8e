#pragma once

#include "basegui/app/ZCView.h"
#include "basegui/models/ZCTreeModel.h"

class ZCMapObjeto;

/// A list of project objects that somebody else has collected.
class ZCListaMapObjetosModel : public ZCTreeModel, public ZCView
{
    Q_OBJECT
public:
    explicit ZCListaMapObjetosModel(QObject* parent = nullptr);

    void Init(const QList<const ZCMapObjeto*>&);
    /// Names the kind of each object in place of its identifier. Before it is shown.
    void SetModoUsuarioFinal();
    const ZCMapObjeto* getObjeto(const QModelIndex&) const;

    QVariant data(const QModelIndex&, int role) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    QList<const ZCMapObjeto*> m_objetos;
    bool m_usuarioFinal = false;
};
