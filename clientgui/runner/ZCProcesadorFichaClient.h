#pragma once

#include "clientgui/runner/ZCProcesadorClient.h"

class ZCClientFicha;
class ZCMainSucursalRunData;

/// Runs in the client what works on one record.
class ZCProcesadorFichaClient : public ZCProcesadorClient<ZCProcesadorDatosFicha>
{
    Q_OBJECT
public:
    // On an empty record. The table has to exist.
    ZCProcesadorFichaClient(ZCMainSucursalRunData*, const ZCIdentificadorPrimario& tabla);
    ZCProcesadorFichaClient(ZCMainSucursalRun*, const ZCIdentificadorRef& tabla);
    /// On an empty record of the same table.
    explicit ZCProcesadorFichaClient(const ZCClientFicha*);
    /// On this record, which is its own from now on.
    explicit ZCProcesadorFichaClient(std::unique_ptr<ZCClientFicha>);
    ~ZCProcesadorFichaClient() override;

    ZCClientFicha* GetClientFicha() const;
    bool EresTu(unsigned int instancia, const ZCIdentificadorPrimario& tabla) const override;

private:
    // For other threads: the record at work is exchanged meanwhile.
    const unsigned int m_instancia;
    const ZCIdentificadorPrimario m_idTabla;
};
