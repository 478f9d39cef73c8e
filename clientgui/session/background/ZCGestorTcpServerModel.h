/*
 * Declares a table over a snapshot of services, which Init renews and the reading methods consult.
 */
#pragma once

#include "basegui/models/ZCModel.h"

#include <memory>

class ZCTcpServerInfo;

/// The TCP services that the client offers.
class ZCGestorTcpServerModel : public ZCModel
{
    Q_OBJECT
public:
    explicit ZCGestorTcpServerModel(QObject* padre = nullptr);
    ~ZCGestorTcpServerModel() override;

    /// Looks again.
    void Init();

    int rowCount(const QModelIndex& padre = {}) const override;
    QVariant data(const QModelIndex&, int papel) const override;

private:
    using Servicio = std::shared_ptr<ZCTcpServerInfo>;
    // The keys by which Init matches old rows with new ones.
    static QList<quint16> Puertos(const QList<Servicio>&);

    // Shared, so copies of the list hold the same infos.
    QList<Servicio> m_servicios;
};
