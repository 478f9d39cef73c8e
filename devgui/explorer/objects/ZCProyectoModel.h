#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/model/emi.h"
#include "core/values/ZCIdentificadorPrimario.h"

class ZCMapCaja;
class ZCMapObjeto;
class ZCProyectoCarpeta;
class ZCProyectoItem;

/// The folders of a box with their objects, in the order that people gave them. Its rows point at the entries of the
/// box's folders: whoever changes those tells the model, and takes a row away before its entry is deleted. The moves
/// change both.
class ZCProyectoModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCProyectoModel(QObject* parent = nullptr);

    void SetCaja(ZCMapCaja*);
    ZCMapCaja* GetCaja() const { return m_caja; }

    /// Folder or object; null for an invalid index.
    ZCProyectoItem* GetItem(const QModelIndex&) const;
    ZCMapObjeto* GetObjeto(const QModelIndex&) const;
    ZCMapObjeto* GetObjeto(const ZCProyectoItem*) const;
    /// The folder itself, or that in which an object lies; null at the top.
    ZCProyectoCarpeta* GetCarpeta(const QModelIndex&) const;
    void GetObjetosCarpetas(const QList<QModelIndex>&, QList<ZCMapObjeto*>&, QList<ZCProyectoCarpeta*>&) const;
    QModelIndex LocalizarObjeto(const ZCMapObjeto*) const;
    QModelIndex LocalizarCarpeta(const ZCProyectoCarpeta*) const;

    // The entries exist already. Each row appears where its entry lies; an object that has its row keeps it.
    QModelIndex AddObjeto(ZCMapObjeto*, int row = -1);
    void AddObjetos(const QList<ZCMapObjeto*>&, int row, QList<QModelIndex>* indexes);
    void AddObjetos(const QList<ZCMapObjeto*>& objetos, QList<QModelIndex>* indexes)
    {
        AddObjetos(objetos, -1, indexes);
    }
    bool DelObjeto(ZCMapObjeto*);
    bool DelObjeto(ZCTreeItem*, EMITipoMapObjeto, const ZCIdentificadorPrimario&);
    QModelIndex AddCarpeta(ZCProyectoCarpeta*);
    void DelCarpeta(ZCProyectoCarpeta*);
    QModelIndex onObjetoMoved(ZCMapObjeto*);

    // Folders and rows together. -1 is the end; rows are counted without the entry that moves. A moved entry keeps its
    // colour.
    QModelIndex MoveItemTo(EMITipoMapObjeto, ZCIdentificadorPrimario, ZCProyectoCarpeta* destino, int row);
    QModelIndex MoveCarpetaTo(ZCProyectoCarpeta*, ZCProyectoCarpeta* destino, int row);
    /// Sorts the folder in which the entry lies.
    void sortCarpeta(const QModelIndex&, bool carpetasPrimero);

    bool IsCopiarEnabled(const QModelIndex&) const;
    bool IsCortarEnabled(const QModelIndex& index) const { return IsCopiarEnabled(index); }

    QVariant data(const QModelIndex&, int role) const override;
    bool setData(const QModelIndex&, const QVariant&, int role = Qt::EditRole) override;
    Qt::ItemFlags flags(const QModelIndex&) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum Tipo { Carpeta = 0, Objeto = 1 };

    ZCTreeItem* GetItemCarpeta(const ZCProyectoCarpeta*) const;
    void QuitaFila(ZCTreeItem*);
    QVariant DatoCarpeta(const ZCProyectoCarpeta*, int columna, int role) const;

    ZCMapCaja* m_caja = nullptr;
};
