/*
 * Works on a list of records in the client, with the help of a reader thread that is made when
 * first needed. Requests for rows, totals and related records are handed to the reader, which is
 * then started at low priority. A changed list takes another path: StartThreadLectorFichas queues
 * one EmpiezaLector, which gives the reader the new list. m_porEmpezar marks that pending start,
 * while m_deNuevo and m_vaciado decide whether the reader begins afresh.
 */
#include "clientgui/runner/ZCProcesadorListaClient.h"

#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCGestorProcesadores.h"

#include <algorithm>
#include <utility>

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

ZCProcesadorListaClient::~ZCProcesadorListaClient()
{
    GetGestorProcesadores()->SaleProcesador(this);
    // Let go rather than deleted here, since destroying a QThread that is still running ends the
    // program.
    if (m_lector)
        ZCThreadLectorClientLista::Suelta(m_lector);
}

ZCClientFicha* ZCProcesadorListaClient::GetClientFicha() const { return static_cast<ZCClientFicha*>(GetFicha()); }

bool ZCProcesadorListaClient::EresTu(unsigned int instancia, const ZCIdentificadorPrimario& tabla) const
{
    const ZCClientFicha* ficha = GetClientFicha();
    return ficha->GetIDTabla() == tabla && ficha->GetSucursal()->GetInstancia()->m_numero == instancia;
}

// Asks at once for the records missing from a stretch of the list and returns the position
// reached, where a caller can ask again. The value primeraPagina stands for the first page: a list
// of 30 rows is covered whole, one of 1000 only up to row 48. Any other value begins there, with
// the end of the list as the limit.
unsigned int ZCProcesadorListaClient::OptimizaLecturas(unsigned int desde)
{
    constexpr unsigned int filasPagina = 48;
    const ZCTabladir& dirs = GetTabladir();
    const bool pagina = desde == primeraPagina;
    ZCTabladir faltan;
    const unsigned int pos = LoteParaLeer(*GetClientFicha(), dirs, pagina ? 0 : desde,
                                          pagina ? std::min(dirs.count(), filasPagina) : dirs.count(), faltan);
    GetDatos().Prepara(GetTabla(), faltan.GetDirs());
    return pos;
}

// The reader

void ZCProcesadorListaClient::InitThreadLectorFichas()
{
    if (!m_lector)
        m_lector = new ZCThreadLectorClientLista(GetClientFicha());
}

void ZCProcesadorListaClient::StartThreadLectorFichas()
{
    // A list that is being changed changes many times: the reader begins once, when the event loop gets its turn.
    if (m_lector && !m_porEmpezar) {
        m_porEmpezar = true;
        // If this object is destroyed before its turn comes, Qt drops the queued call.
        QMetaObject::invokeMethod(this, &ZCProcesadorListaClient::EmpiezaLector, Qt::QueuedConnection);
    }
    // The child lists are told even when this one has no reader or is already waiting to start.
    for (ZCProcesadorLista* hijo : GetHijos())
        hijo->StartThreadLectorFichas();
}

void ZCProcesadorListaClient::EmpiezaLector()
{
    // Cleared first, so that a change from here on can queue another start.
    m_porEmpezar = false;
    const ZCClientFicha* ficha = GetClientFicha();
    const ZCCacheRegistrosTabla* cache = ficha->GetSucursal()->GetCacheRegistros(ficha->GetIDTabla());
    const quint64 vaciado = cache ? cache->GetVaciado() : 0;
    // Stores the new count while comparing it with the former one: 3 before and 4 now means that
    // the cache was emptied in between, so the reader must begin again. At the next start, 4
    // against 4 gives false. A missing cache counts as 0.
    const bool olvidada = std::exchange(m_vaciado, vaciado) != vaciado;
    // The exchange stands on the left of the || so that m_deNuevo is always cleared, even when the
    // cache was emptied too.
    m_lector->SetLista(GetTabladir(), std::exchange(m_deNuevo, false) || olvidada);
    m_lector->start(QThread::LowPriority);
}

void ZCProcesadorListaClient::ResetThreadLectorFichas()
{
    // Only leaves a note: it takes effect when EmpiezaLector next runs.
    m_deNuevo = true;
    for (ZCProcesadorLista* hijo : GetHijos())
        hijo->ResetThreadLectorFichas();
}

void ZCProcesadorListaClient::AddAcumulador(int hueco, const ZCFormula* formula)
{
    InitThreadLectorFichas();
    m_lector->AddAcumulador(hueco, formula ? *formula : ZCFormula());
}

ZCDecimal ZCProcesadorListaClient::GetAcumulado(int hueco) const
{
    // Without a reader nothing has been added up, so the total is 0.
    return m_lector ? m_lector->GetAcumulado(hueco) : ZCDecimal(0);
}

void ZCProcesadorListaClient::LeeAntes(unsigned int pos)
{
    InitThreadLectorFichas();
    m_lector->LeeAntes(pos);
    // While a start is pending the thread is left alone: EmpiezaLector will start it after handing
    // over the current list.
    if (!m_porEmpezar)
        m_lector->start(QThread::LowPriority);
}

void ZCProcesadorListaClient::AddColaThreadLectorFichasMaestras(const ZCClientFicha* maestro, const QByteArray& clave,
                                                                int fila, int columna)
{
    InitThreadLectorFichas();
    m_lector->AddColaThreadLectorFichasMaestras(maestro, clave, fila, columna);
    // Does not wait for a pending start, unlike LeeAntes, as the request brings its own record and
    // key. Starting a thread that already runs does nothing.
    m_lector->start(QThread::LowPriority);
}

void ZCProcesadorListaClient::AddColaThreadLectorObjetos(const ZCClientFicha* ficha, const QString& clave, int fila,
                                                         int columna)
{
    InitThreadLectorFichas();
    m_lector->AddColaThreadLectorObjetos(ficha, clave, fila, columna);
    m_lector->start(QThread::LowPriority);
}

void ZCProcesadorListaClient::AddColaThreadLectorFichasVarias(const ZCClientFicha* ficha,
                                                              const ZCIdentificadorPrimario& indice,
                                                              const QByteArray& clave, int fila, int columna)
{
    InitThreadLectorFichas();
    m_lector->AddColaThreadLectorFichasVarias(ficha, indice, clave, fila, columna);
    m_lector->start(QThread::LowPriority);
}

ZCDato ZCProcesadorListaClient::CalcularFormulaConFichaExterna(ZCClientFicha* ficha, const ZCFormula& formula)
{
    // The processor's own record takes the normal way. Another record gets a calculator of its own
    // that shares the run variables of this processor.
    if (ficha == GetClientFicha())
        return CalcularFormula(formula);
    ZCClientCalculador calculador(ficha);
    calculador.m_variables = m_pRunVariables;
    calculador.SetVariableSistema(0, GetTabladir().count());
    // Variable 0 is the number of rows and variable 1 the position counted from one: at position 4
    // of a list of 20, the formula sees 20 and 5.
    calculador.SetVariableSistema(1, unsigned(GetPosicion() + 1));
    return calculador.Calcular(formula);
}

#include "moc_ZCProcesadorListaClient.cpp"
