#pragma once

#include "core/process/FalloDeLlamada.h"
#include "core/process/ZCProcesador.h"

#include <QScopedValueRollback>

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
        if (m_prestada)
            m_raiz.m_nTransaccion = m_llamada.m_nTransaccion;
        m_raiz.Recoge(m_llamada, true);
        m_llamada.m_llamador = nullptr;
    }

    bool Ejecuta(const ZCMapObjeto* proceso, QWidget* widget)
    {
        return Ejecuta([&] { return m_llamada.EjecutarProceso(proceso, widget, nullptr); });
    }
    /// Whatever runs on the called processor, and its answer. Throws what it has failed with in the transaction of its
    /// caller.
    template<class F>
    auto Ejecuta(F corre) -> decltype(corre())
    {
        if (ZCProcesador::m_bDebugMode && m_raiz.m_bDebugEntrarEnOtroProceso)
            m_llamada.m_bDebugStopNext = true;
        m_llamada.m_bProcesoLlamado = true;
        const bool juntos = m_prestada && m_raiz.m_nTransaccion && m_raiz.EstaEnMarcha();
        const QScopedValueRollback<bool> calla(m_llamada.m_callaError, juntos);
        m_llamada.m_fallo = {};
        auto bien = corre();
        if (ZCProcesador::m_bDebugMode && (m_llamada.m_bDebugStopNext || m_llamada.m_pMODebugStop))
            m_raiz.m_bDebugStopNext = true;
        if (juntos && !m_llamada.m_fallo.isEmpty())
            throw FalloDeLlamada(m_llamada.m_fallo);
        return bien;
    }

private:
    ZCProcesador& m_raiz;
    ZCProcesador& m_llamada;
    const bool m_prestada;
};
