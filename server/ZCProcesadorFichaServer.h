/*
 * Declares a processor tied to one ZCServerFicha, with the overrides that copy it, store its
 * record or derive other processors from it. PonFicha joins record and calculator, for the
 * constructor and for SetFichaDeTrabajo alike. CreaHijoEn is shared by the two ways of reading a
 * master.
 */
#pragma once

#include "server/ZCProcesadorServer.h"

class ZCServerFicha;

/// Runs on the server what works on one record.
class ZCProcesadorFichaServer : public ZCProcesadorServer<ZCProcesadorFicha>
{
public:
    /// The record is its own from now on.
    explicit ZCProcesadorFichaServer(ZCServerFicha*);

    ZCProcesador* DuplicarProcesador() override;
    void SetFichaDeTrabajo(ZCFicha*) override;
    ZCProcesadorFicha* DuplicarProcesadorConMismaFicha() override;
    ZCProcesadorFicha* CrearSubProcesadorFichaMaestroLee(const ZCIdentificadorPrimario& campo) override;
    ZCProcesadorFicha* CrearSubProcesadorFichaMaestroLockLee(unsigned int trn,
                                                             const ZCIdentificadorPrimario& campo) override;
    bool ModificarFichaNoAsegurada() override;
    ZCProcesadorLista* CargarHistorico(const ZCIdentificadorPrimario& plural, bool progreso) override;

private:
    void PonFicha(ZCServerFicha*);
    ZCProcesadorFicha* CreaHijoEn(const ZCFicha* maestro);
};
