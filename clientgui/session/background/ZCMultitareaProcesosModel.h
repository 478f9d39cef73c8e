#pragma once

#include "basegui/models/ZCModel.h"
#include "clientgui/session/background/ZCThreadProcesoClient.h"

/// The processes that the client runs in threads of their own.
class ZCMultitareaProcesosModel : public ZCModel
{
    Q_OBJECT
public:
    explicit ZCMultitareaProcesosModel(QObject* padre = nullptr);

    /// Looks again.
    void Reinit();

    int rowCount(const QModelIndex& padre = {}) const override;
    QVariant data(const QModelIndex&, int papel) const override;

private:
    QList<ZCThreadProcesoClientInfo> m_procesos;
};
