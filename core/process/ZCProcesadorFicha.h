#pragma once

#include "core/process/ZCProcesador.h"

class ZCRegistro;

/// Runs what works on one record. The subclass gives it the record and its evaluator.
class ZCProcesadorFicha : public ZCProcesador
{
    Q_OBJECT
public:
    ZCProcesadorFicha();
    ~ZCProcesadorFicha() override;

    ZCFicha* m_ficha = nullptr;
    /// The record is somebody else's.
    bool m_fichaExterna = false;
    /// The record before an event handler ran, for who wants to know what it changed.
    std::unique_ptr<ZCRegistro> m_pRegistroGuardado;

    ZCFicha* GetFicha() const override { return m_ficha; }
    /// Of the evaluator; null without one.
    const ZCMapObjeto* GetTabla() const;
    bool EsTuTablaOrigen(const ZCIdentificadorRef&) const override;
    bool EjecutarInstruccion(const ZCMapObjeto*) override;
    void NotificacionRefresco(const ZCTabladir&) override;

    /// Works on a record that it does not own. The own one goes, the variables stay.
    virtual void SetFichaDeTrabajo(ZCFicha*) = 0;
    virtual ZCProcesadorFicha* DuplicarProcesadorConMismaFicha() = 0;
    /// A child on a copy of the master to which a link field leads; null when there is none, or it cannot be locked.
    virtual ZCProcesadorFicha* CrearSubProcesadorFichaMaestroLee(const ZCIdentificadorPrimario& campo) = 0;
    virtual ZCProcesadorFicha* CrearSubProcesadorFichaMaestroLockLee(unsigned int trn,
                                                                     const ZCIdentificadorPrimario& campo) = 0;
    /// Writes the record outside any transaction.
    virtual bool ModificarFichaNoAsegurada() = 0;
    /// The records of a plural link; null when there is none to be had.
    virtual ZCProcesadorLista* CargarHistorico(const ZCIdentificadorPrimario& /*plural*/, bool /*progreso*/)
    {
        return nullptr;
    }

protected:
    std::function<void()> GuardaOrigen() override;
};
