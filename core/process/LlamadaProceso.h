#pragma once

#include "core/process/ZCProcesador.h"

/// A run that another one starts and waits for, in the same transaction unless told. What it leaves comes back however
/// it ends.
class LlamadaProceso
{
public:
    enum ETransaccion { TransaccionPrestada, TransaccionPropia };

    LlamadaProceso(ZCProcesador& llamador, ZCProcesador& llamado, ETransaccion transaccion = TransaccionPrestada)
        : m_raiz(*llamador.GetProcesadorPrincipal()), m_llamada(*llamado.GetProcesadorPrincipal()),
          m_prestada(transaccion == TransaccionPrestada)
    {
        if (m_prestada)
            m_llamada.m_nTransaccion = m_raiz.m_nTransaccion;
        m_llamada.m_llamador = &m_raiz;
    }
    LlamadaProceso(const LlamadaProceso&) = delete;
    LlamadaProceso& operator=(const LlamadaProceso&) = delete;
    ~LlamadaProceso()
    {
        // It may have undone the transaction, and begun another one.
        if (m_prestada) {
            m_raiz.m_nTransaccion = m_llamada.m_nTransaccion;
            m_raiz.m_nOperacionesTransaccion += m_llamada.m_nOperacionesTransaccion;
        }
        m_raiz.m_bTransaccionFinalizada |= m_llamada.m_bTransaccionFinalizada;
        m_raiz.m_haPreguntado |= m_llamada.m_haPreguntado;
        m_llamada.m_llamador = nullptr;
    }

    bool Ejecuta(const ZCMapObjeto* proceso, QWidget* widget)
    {
        return Ejecuta([&] { return m_llamada.EjecutarProceso(proceso, widget, nullptr); });
    }
    /// Whatever runs on the called processor, and its answer.
    template<class F>
    auto Ejecuta(F corre) -> decltype(corre())
    {
        if (ZCProcesador::m_bDebugMode && m_raiz.m_bDebugEntrarEnOtroProceso)
            m_llamada.m_bDebugStopNext = true;
        m_llamada.m_bProcesoLlamado = true;
        const auto bien = corre();
        if (ZCProcesador::m_bDebugMode && (m_llamada.m_bDebugStopNext || m_llamada.m_pMODebugStop))
            m_raiz.m_bDebugStopNext = true;
        return bien;
    }

private:
    ZCProcesador& m_raiz;
    ZCProcesador& m_llamada;
    const bool m_prestada;
};
