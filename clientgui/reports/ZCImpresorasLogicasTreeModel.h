#pragma once

#include "basegui/models/ZCTreeModel.h"

/// The logical printers of the solutions that are open, and what each is connected to. It holds no data of its own:
/// what is changed here is in the manager at once.
class ZCImpresorasLogicasTreeModel : public ZCTreeModel
{
    Q_OBJECT
public:
    enum ETipo { Proyecto = 0, Impresora };
    enum EColumna { Nombre = 0, Conexion, Origen };

    explicit ZCImpresorasLogicasTreeModel(QObject* padre);

    QVariant data(const QModelIndex&, int papel) const override;
    Qt::ItemFlags flags(const QModelIndex&) const override;
    /// Who edits a name edits its connection.
    QModelIndex buddy(const QModelIndex&) const override;

    bool EsImpresora(const QModelIndex&) const;
    /// An empty name disconnects, and so does a printer that is not there.
    void setDataConexion(const QModelIndex&, const QString& impresora);
    void setPaperSource(const QModelIndex&, int origen);

    static QString GetTextoSinConexion();
    static QStringList GetOrigenesPapel();

protected:
    void CargarNodo(ZCTreeItem*) const override;
};
