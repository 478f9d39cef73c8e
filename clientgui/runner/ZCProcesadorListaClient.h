#pragma once

#include "clientgui/runner/ZCProcesadorClient.h"

class ZCClientFicha;
class ZCMainSucursalRunData;

/// Runs in the client what works on a list of records, and holds the list that views, searches and baskets show.
class ZCProcesadorListaClient : public ZCProcesadorClient<ZCProcesadorDatosLista>
{
    Q_OBJECT
public:
    // On an empty list. The table has to exist.
    ZCProcesadorListaClient(ZCMainSucursalRunData*, const ZCIdentificadorPrimario& tabla);
    ZCProcesadorListaClient(ZCMainSucursalRun*, const ZCIdentificadorRef& tabla);
    /// Reads into this record, which is its own from now on.
    explicit ZCProcesadorListaClient(ZCClientFicha*);
    ~ZCProcesadorListaClient() override;

    ZCClientFicha* GetClientFicha() const;
    bool EresTu(unsigned int instancia, const ZCIdentificadorPrimario& tabla) const override;

    /// As many as one answer takes, and only those that the cache lacks. From `primeraPagina` on: the first rows.
    unsigned int OptimizaLecturas(unsigned int desde) override;
    enum : unsigned int { primeraPagina = 0xFFFFFFFF };
    unsigned int PrecargaPrimeraPagina() { return OptimizaLecturas(primeraPagina); }

    /// Over another record of the same table, as if it stood in the list.
    ZCDato CalcularFormulaConFichaExterna(ZCClientFicha*, const ZCFormula&);
};
