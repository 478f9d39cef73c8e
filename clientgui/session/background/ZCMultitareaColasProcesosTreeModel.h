#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "clientgui/session/background/ZCThreadColaProcesosClient.h"

/// The client's queues, and below each the processes that run or wait in it.
class ZCMultitareaColasProcesosTreeModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCMultitareaColasProcesosTreeModel(QObject* padre = nullptr);

    /// Looks again.
    void Reinit();

    QVariant data(const QModelIndex&, int papel) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { nodoCola, nodoProceso };

    QVariant DatoDeProceso(const ZCThreadProcesoClientInfo&, int columna) const;

    QList<ZCThreadColaProcesosClientInfo> m_colas;
};
