/*
 * Keeps a record and the calculator that works on it in step, and makes further processors from
 * them: full copies, copies on the same record, children on a master record and lists from a
 * plural link. The constructor and SetFichaDeTrabajo both go through PonFicha, so the calculator
 * is replaced whenever the record is. m_bFichaExterna tells whether the record belongs to somebody
 * else.
 */
#include "server/ZCProcesadorFichaServer.h"

#include "server/ZCProcesadorListaServer.h"
#include "server/ZCServerCalculador.h"
#include "server/ZCServerFicha.h"

ZCProcesadorFichaServer::ZCProcesadorFichaServer(ZCServerFicha* ficha) : ZCProcesadorServer(ficha->GetDatos())
{
    PonFicha(ficha);
}

void ZCProcesadorFichaServer::PonFicha(ZCServerFicha* ficha)
{
    // Holds the old calculator until the end, so that it is deleted only when the new one is in
    // place.
    const std::unique_ptr<ZCCalculador> anterior(m_pCalculador);
    m_pFicha = ficha;
    m_pCalculador = new ZCServerCalculador(ficha);
    // Formulas must see the same variables as the process that runs here.
    m_pCalculador->m_pVariables = m_pRunVariables;
    if (m_pMOMain)
        m_pCalculador->m_pMOActual = m_pMOMain;
}

void ZCProcesadorFichaServer::SetFichaDeTrabajo(ZCFicha* ficha)
{
    // This must look at the flag before it is set: only a record of its own is deleted, and that
    // after PonFicha has dropped the calculator made for it.
    const std::unique_ptr<ZCFicha> anterior(m_bFichaExterna ? nullptr : m_pFicha);
    m_bFichaExterna = true;
    PonFicha(static_cast<ZCServerFicha*>(ficha));
}

ZCProcesador* ZCProcesadorFichaServer::DuplicarProcesador()
{
    auto otro = std::make_unique<ZCProcesadorFichaServer>(new ZCServerFicha(GetDatos(), m_pFicha->GetTabla()));
    otro->m_pFicha->CopyFrom(m_pFicha);
    return otro.release();
}

ZCProcesadorFicha* ZCProcesadorFichaServer::DuplicarProcesadorConMismaFicha()
{
    auto otro = std::make_unique<ZCProcesadorFichaServer>(new ZCServerFicha(GetDatos(), m_pFicha->GetTabla()));
    // Frees the blank record made above. The duplicate doesn't own m_pFicha, which has to outlive
    // it.
    otro->SetFichaDeTrabajo(m_pFicha);
    return otro.release();
}

ZCProcesadorFicha* ZCProcesadorFichaServer::CreaHijoEn(const ZCFicha* maestro)
{
    ZCProcesadorFicha* hijo = maestro ? CrearSubProcesadorFicha(maestro) : nullptr;
    // The child has been given only the table of the master, so the contents are copied here.
    if (hijo)
        hijo->GetFicha()->CopyFrom(maestro);
    return hijo;
}

ZCProcesadorFicha* ZCProcesadorFichaServer::CrearSubProcesadorFichaMaestroLee(const ZCIdentificadorPrimario& campo)
{
    return CreaHijoEn(m_pFicha->TicarMaestro(campo));
}

ZCProcesadorFicha* ZCProcesadorFichaServer::CrearSubProcesadorFichaMaestroLockLee(unsigned int trn,
                                                                                  const ZCIdentificadorPrimario& campo)
{
    return CreaHijoEn(m_pFicha->LockTicarMaestro(campo, trn));
}

bool ZCProcesadorFichaServer::ModificarFichaNoAsegurada() { return m_pFicha->Modificar(0); }

ZCProcesadorLista* ZCProcesadorFichaServer::CargarHistorico(const ZCIdentificadorPrimario& plural, bool progreso)
{
    return ZCProcesadorListaServer::DeHistorico(*m_pFicha, plural, progreso);
}
