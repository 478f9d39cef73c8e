/*
 * Finds the session and the table of a processor by trying its possible classes in turn, and
 * settles whether it is deleted after use. LiberaProcesador and PrestaProcesador work through the
 * same flag, m_bObjetoMemoria.
 */
#include "clientgui/runner/ProcesadorClient.h"

#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"

// qobject_cast turns null into null, so a null processor yields null.
ZCMainSucursalRun* ProcesadorClient_GetSucursal(const ZCProcesador* procesador)
{
    if (const auto* ficha = qobject_cast<const ZCProcesadorFichaClient*>(procesador))
        return ficha->GetSucursal();
    if (const auto* lista = qobject_cast<const ZCProcesadorListaClient*>(procesador))
        return lista->GetSucursal();
    const auto* sinOrigen = qobject_cast<const ZCProcesadorSinOrigenClient*>(procesador);
    return sinOrigen ? sinOrigen->GetSucursal() : nullptr;
}

const ZCMapObjeto* ProcesadorClient_GetMapTabla(const ZCProcesador* procesador)
{
    if (const auto* ficha = qobject_cast<const ZCProcesadorFicha*>(procesador))
        return ficha->GetTabla();
    const auto* lista = qobject_cast<const ZCProcesadorLista*>(procesador);
    return lista ? lista->GetTabla() : nullptr;
}

void LiberaProcesador(ZCProcesador* procesador)
{
    if (procesador && !procesador->m_bObjetoMemoria)
        delete procesador;
}

// Keeps the earlier flag so that loans can nest: the inner one puts back true, the outer one what
// was there before. The processor must outlive the loan.
PrestaProcesador::PrestaProcesador(ZCProcesador& procesador)
    : m_procesador(procesador), m_antes(procesador.m_bObjetoMemoria)
{
    procesador.m_bObjetoMemoria = true;
}

PrestaProcesador::~PrestaProcesador() { m_procesador.m_bObjetoMemoria = m_antes; }
