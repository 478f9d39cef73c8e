#pragma once

#include "basegui/models/ZCTreeModel.h"

class ZCMapObjeto;

/// The commands of processes in their groups, or all in one list. Those that the instruction may not use are disabled,
/// and their tool tip says why.
/// `Qt::EditRole` of a command is its number; groups have none.
class ZCComandosModel : public ZCTreeModel
{
    Q_OBJECT
public:
    enum EModo { ModoArbol = 0, ModoLista };

    ZCComandosModel(ZCMapObjeto* instruccion, QObject* parent);

    void SetModo(int modo);
    int GetModo() const { return m_modo; }
    /// Of a command below a node, loading what lies on the way; invalid when it is not there.
    QModelIndex GetIndiceComando(int comando, const QModelIndex& desde = QModelIndex()) const;

    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;
    Qt::ItemFlags flags(const QModelIndex&) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { NodoGrupo = 0, NodoComando };

    ZCMapObjeto* m_instruccion;
    int m_modo = ModoArbol;
};
