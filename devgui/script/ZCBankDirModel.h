#pragma once

#include "basegui/models/ZCTreeModel.h"

#include <QHash>
#include <QIcon>

class QDir;
class QHeaderView;
class ZCBankDir;
class ZCBankItem;
class ZCMapCaja;

/// File banks as a tree: that of one box, which can be changed here, or those of several, to choose from. It follows
/// what others do to a bank. Whatever changes one says itself who has the box, when that is somebody else, and then
/// answers false or an invalid index.
class ZCBankDirModel : public ZCTreeModel
{
    Q_OBJECT
public:
    enum ETipoNodo { nodoCarpeta = 0, nodoFichero = 1 };

    explicit ZCBankDirModel(QObject* parent = nullptr);

    /// With `conRaiz` the root folder is a node of its own. Sorts the bank. Null for none.
    void setBankDir(ZCBankDir* raiz, bool conRaiz);
    void setBankDir(const QList<const ZCBankDir*>& bancos);

    /// -1 for an invalid index.
    int getTipoNodo(const QModelIndex&) const;
    ZCBankItem* getBankItem(const QModelIndex&) const;
    QIcon getIconItem(const QModelIndex&) const;
    QIcon getIconItem(ZCBankItem*) const;
    static QString GetPathIconItem(ZCBankItem*);
    /// Names take the room that dates and sizes leave.
    static void ReparteAncho(QHeaderView*);
    /// The deepest node of the path that exists.
    QModelIndex GetIndexByPath(const QString& path);
    QModelIndex GetIndexItem(const ZCBankItem*);

    // Into a folder, or at the top for an invalid index; what is imported may also be put beside a file.
    QModelIndex NuevaCarpeta(const QModelIndex& donde);
    QModelIndex NuevoFichero(const QModelIndex& donde, const char* extension);
    QModelIndex ImportarDir(const QModelIndex& donde, const QDir&);
    QModelIndex ImportarFichero(const QModelIndex& donde, const QString& ruta);
    bool EliminarItemAt(const QModelIndex&);
    /// What names the item by its path follows, here and after a new name.
    QModelIndex MoverItem(const QModelIndex& origen, const QModelIndex& destino);

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    Qt::ItemFlags flags(const QModelIndex&) const override;
    bool setData(const QModelIndex&, const QVariant& valor, int role = Qt::EditRole) override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    void CargarHijosNodoDir(ZCTreeItem*, const ZCBankDir* carpeta) const;
    const ZCMapCaja* GetCaja() const;
    bool EsPrimero(const QModelIndex&) const;
    /// Null where nothing can be put.
    ZCBankDir* GetCarpeta(const QModelIndex& donde, bool juntoAFichero) const;
    /// Rows for what the folder holds, if they have been made.
    void Sincroniza(ZCBankDir*);
    void OnModificado(ZCBankItem*);
    void OnBorrado(ZCBankItem*);

    ZCBankDir* m_raiz = nullptr;
    QList<const ZCBankDir*> m_bancos;
    bool m_conRaiz = false;
    mutable ZCTreeItem* m_primero = nullptr;
    mutable QHash<const ZCBankItem*, int> m_tamanos; ///< of the files that were painted
};
