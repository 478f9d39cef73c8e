#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"

#include <QIcon>

/// What pasted objects use and their new place does not have, each with its users below it; beside it what shall take
/// its place. Without a choice the copies go on naming what they did.
class ZCResolucionIdsModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCResolucionIdsModel(QObject* parent = nullptr);

    /// Writes the choices into the map, which stays the caller's.
    void Init(const ZCUsuariosIds*, ZCResolucionIds*, ZCContenedorMapObjetos*);
    /// Null for an invalid index.
    const ZCIdentificadorTotal* GetIdTotal(const QModelIndex&) const;
    ZCContenedorMapObjetos* GetContenedor() const { return m_contenedor; }

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    bool setData(const QModelIndex&, const QVariant&, int role = Qt::EditRole) override;
    Qt::ItemFlags flags(const QModelIndex&) const override;
    /// Whoever edits a row edits its choice.
    QModelIndex buddy(const QModelIndex&) const override;
    /// 1 in the column of the choices, else -1.
    virtual int GetTipoDato(const QModelIndex&) const;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { NodoSinResolver = 0, NodoUsuario = 1 };

    /// Null where nothing was decided.
    const ZCIdentificadorRef* GetElegido(const ZCIdentificadorTotal&) const;

    const ZCUsuariosIds* m_usuarios = nullptr;
    ZCResolucionIds* m_elegidos = nullptr;
    ZCContenedorMapObjetos* m_contenedor = nullptr;
    QList<ZCIdentificadorTotal> m_claves; ///< the nodes point into it
    QIcon m_pregunta;
};
