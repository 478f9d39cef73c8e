/*
 * Works on a single record, its own or a borrowed one, and makes the processors that start from
 * it: duplicates, children on a master, lists of plural records. PonFicha keeps record and
 * calculator in step, so a change of record has to go through it.
 */
#include "core/process/ZCProcesadorDatosFicha.h"

#include "core/formula/ZCCalculador.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCProcesadorDatosLista.h"
#include "core/records/ZCFichaEnlaces.h"

ZCProcesadorDatosFicha::ZCProcesadorDatosFicha(ZCDatosProceso& datos, ZCFichaEnlaces* ficha) : ZCProcesadorDatos(datos)
{
    PonFicha(ficha);
}

void ZCProcesadorDatosFicha::PonFicha(ZCFichaEnlaces* ficha)
{
    // Frees the old calculator on return, when the new one is in place. Variables and main object
    // are handed on, as the new one starts without them.
    const std::unique_ptr<ZCCalculador> anterior(m_pCalculador);
    m_ficha = ficha;
    m_pCalculador = ficha->NuevoCalculador();
    m_pCalculador->m_variables = m_pRunVariables;
    if (m_pMOMain)
        m_pCalculador->m_objetoActual = m_pMOMain;
}

void ZCProcesadorDatosFicha::SetFichaDeTrabajo(ZCFicha* ficha)
{
    // Freed only if it was its own, and after PonFicha has dropped the calculator made from it.
    const std::unique_ptr<ZCFicha> anterior(m_fichaExterna ? nullptr : m_ficha);
    m_fichaExterna = true;
    PonFicha(static_cast<ZCFichaEnlaces*>(ficha));
}

ZCProcesadorFicha* ZCProcesadorDatosFicha::OtroIgual()
{
    ZCProcesadorFicha* otro = CrearProcesadorFicha(m_ficha);
    if (otro)
        otro->m_bEnEvento = GetProcesadorPrincipal()->m_bEnEvento;
    return otro;
}

ZCProcesador* ZCProcesadorDatosFicha::DuplicarProcesador()
{
    ZCProcesadorFicha* otro = OtroIgual();
    if (otro)
        otro->GetFicha()->CopyFrom(m_ficha);
    return otro;
}

ZCProcesadorFicha* ZCProcesadorDatosFicha::DuplicarProcesadorConMismaFicha()
{
    ZCProcesadorFicha* otro = OtroIgual();
    // The duplicate only borrows the record, which therefore has to outlive it; the empty one it
    // was made with is freed here.
    if (otro)
        otro->SetFichaDeTrabajo(m_ficha);
    return otro;
}

ZCProcesadorFicha* ZCProcesadorDatosFicha::CreaHijoEn(const ZCFicha* maestro)
{
    ZCProcesadorFicha* hijo = maestro ? CrearSubProcesadorFicha(maestro) : nullptr;
    // A copy, so the child's changes do not touch the master held by the link.
    if (hijo)
        hijo->GetFicha()->CopyFrom(maestro);
    return hijo;
}

ZCProcesadorFicha* ZCProcesadorDatosFicha::CrearSubProcesadorFichaMaestroLee(const ZCIdentificadorPrimario& campo)
{
    ZCProcesadorFicha* hijo = CreaHijoEn(m_ficha->TicarMaestro(campo));
    if (hijo) // the master may have been read before the run has written what adds up in it
        static_cast<ZCFichaEnlaces*>(hijo->GetFicha())->OlvidaTotales();
    return hijo;
}

ZCProcesadorFicha* ZCProcesadorDatosFicha::CrearSubProcesadorFichaMaestroLockLee(unsigned int trn,
                                                                                 const ZCIdentificadorPrimario& campo)
{
    return CreaHijoEn(m_ficha->LockTicarMaestro(campo, trn));
}

bool ZCProcesadorDatosFicha::ModificarFichaNoAsegurada()
{
    return static_cast<ZCFichaEnlaces*>(m_ficha)->ModificarNoAsegurada();
}

ZCProcesadorLista* ZCProcesadorDatosFicha::CargarHistorico(const ZCIdentificadorPrimario& plural, bool progreso)
{
    return ZCProcesadorDatosLista::DeHistorico(GetDatos(), *m_ficha, plural, progreso);
}
