#pragma once

#include "core/process/ZCProcesadorDatos.h"

class ZCFichaEnlaces;

/// Works on one record, wherever that is kept.
class ZCProcesadorDatosFicha : public ZCProcesadorDatos<ZCProcesadorFicha>
{
public:
    /// The record is its own from now on.
    ZCProcesadorDatosFicha(ZCDatosProceso&, ZCFichaEnlaces*);

    ZCProcesador* DuplicarProcesador() override;
    void SetFichaDeTrabajo(ZCFicha*) override;
    ZCProcesadorFicha* DuplicarProcesadorConMismaFicha() override;
    ZCProcesadorFicha* CrearSubProcesadorFichaMaestroLee(const ZCIdentificadorPrimario& campo) override;
    ZCProcesadorFicha* CrearSubProcesadorFichaMaestroLockLee(unsigned int trn,
                                                             const ZCIdentificadorPrimario& campo) override;
    bool ModificarFichaNoAsegurada() override;
    ZCProcesadorLista* CargarHistorico(const ZCIdentificadorPrimario& plural, bool progreso) override;

private:
    void PonFicha(ZCFichaEnlaces*);
    /// On an empty record of the same table.
    ZCProcesadorFicha* OtroIgual();
    ZCProcesadorFicha* CreaHijoEn(const ZCFicha* maestro);
};
