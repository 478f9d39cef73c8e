/*
 * Ties a launch to the transaction of the root processor: an existing one is joined and left
 * alone, while one begun here is aborted on destruction unless the root has moved to another
 * number.
 */
#include "clientgui/runner/TransaccionClient.h"

#include "clientgui/runner/TransaccionVista.h"
#include "core/process/ZCProcesador.h"

TransaccionClient::TransaccionClient(ZCProcesador& lanzador, const QString& titulo)
    : m_raiz(lanzador.GetProcesadorPrincipal()), m_propia(!m_raiz->m_nTransaccion)
{
    if (!m_propia || m_raiz->IniciarTransaccion(titulo))
        m_trn = m_raiz->m_nTransaccion;
}

TransaccionClient::~TransaccionClient()
{
    if (m_propia && m_trn && m_raiz && m_raiz->m_nTransaccion == m_trn)
        m_raiz->AbortarTransaccion();
}

bool TransaccionClient::Confirma()
{
    if (!m_propia)
        return m_trn;
    // A block in between may have ended it, and what it did with it.
    return m_trn && m_raiz && m_raiz->m_nTransaccion == m_trn && m_raiz->FinalizarTransaccion();
}

void TransaccionClient::Olvida()
{
    // With the number cleared, the root no longer names an undone transaction.
    if (m_propia && m_raiz)
        PrestaTransaccion(*m_raiz, 0);
    m_trn = 0;
}
