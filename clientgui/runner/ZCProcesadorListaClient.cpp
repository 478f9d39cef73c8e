#include "clientgui/runner/ZCProcesadorListaClient.h"

#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCGestorProcesadores.h"

#include <algorithm>

ZCProcesadorListaClient::ZCProcesadorListaClient(ZCClientFicha* ficha)
    : ZCProcesadorClient(*ficha->GetSucursal(), ficha)
{
    m_bEscuchaCambios = true;
}

ZCProcesadorListaClient::ZCProcesadorListaClient(ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& tabla)
    : ZCProcesadorListaClient(new ZCClientFicha(sucursal, tabla))
{
}

ZCProcesadorListaClient::ZCProcesadorListaClient(ZCMainSucursalRun* sucursal, const ZCIdentificadorRef& tabla)
    : ZCProcesadorListaClient(new ZCClientFicha(sucursal, tabla))
{
}

ZCProcesadorListaClient::~ZCProcesadorListaClient() { GetGestorProcesadores()->SaleProcesador(this); }

ZCClientFicha* ZCProcesadorListaClient::GetClientFicha() const { return static_cast<ZCClientFicha*>(GetFicha()); }

bool ZCProcesadorListaClient::EresTu(unsigned int instancia, const ZCIdentificadorPrimario& tabla) const
{
    const ZCClientFicha* ficha = GetClientFicha();
    return ficha->GetIDTabla() == tabla && ficha->GetSucursal()->GetInstancia()->m_numero == instancia;
}

unsigned int ZCProcesadorListaClient::OptimizaLecturas(unsigned int desde)
{
    constexpr unsigned int filasPagina = 48, bytesPorLote = 20480, maximoLote = 240;
    const ZCTabladir& dirs = GetTabladir();
    const ZCClientFicha& ficha = *GetClientFicha();
    const ZCCacheRegistrosTabla* cache = ficha.GetSucursal()->GetCacheRegistros(ficha.GetIDTabla());
    const unsigned int fin = desde == primeraPagina ? std::min(dirs.count(), filasPagina) : dirs.count();
    if (!cache || ficha.GetSucursal()->EsTablaEnMemoria(ficha.GetIDTabla()))
        return fin;
    const int lote =
        int(qBound(filasPagina, bytesPorLote / unsigned(std::max(ficha.GetRegistro()->Longitud(), 1)), maximoLote));
    QVector<quint32> numeros;
    unsigned int pos = desde == primeraPagina ? 0 : desde;
    for (; pos < fin && numeros.size() < lote; ++pos) {
        if (!cache->Conoce(dirs.at(pos)))
            numeros.append(dirs.at(pos));
    }
    GetDatos().Prepara(GetTabla(), numeros);
    return pos;
}

ZCDato ZCProcesadorListaClient::CalcularFormulaConFichaExterna(ZCClientFicha* ficha, const ZCFormula& formula)
{
    if (ficha == GetClientFicha())
        return CalcularFormula(formula);
    ZCClientCalculador calculador(ficha);
    calculador.m_pVariables = m_pRunVariables;
    calculador.SetVariableSistema(0, GetTabladir().count());
    calculador.SetVariableSistema(1, unsigned(GetPosicion() + 1));
    return calculador.Calcular(formula);
}

#include "moc_ZCProcesadorListaClient.cpp"
