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
    const std::unique_ptr<ZCCalculador> anterior(m_pCalculador);
    m_pFicha = ficha;
    m_pCalculador = ficha->NuevoCalculador();
    m_pCalculador->m_pVariables = m_pRunVariables;
    if (m_pMOMain)
        m_pCalculador->m_pMOActual = m_pMOMain;
}

void ZCProcesadorDatosFicha::SetFichaDeTrabajo(ZCFicha* ficha)
{
    const std::unique_ptr<ZCFicha> anterior(m_bFichaExterna ? nullptr : m_pFicha);
    m_bFichaExterna = true;
    PonFicha(static_cast<ZCFichaEnlaces*>(ficha));
}

ZCProcesadorFicha* ZCProcesadorDatosFicha::OtroIgual()
{
    ZCProcesadorFicha* otro = CrearProcesadorFicha(m_pFicha);
    if (otro)
        otro->m_bEnEvento = GetProcesadorPrincipal()->m_bEnEvento;
    return otro;
}

ZCProcesador* ZCProcesadorDatosFicha::DuplicarProcesador()
{
    ZCProcesadorFicha* otro = OtroIgual();
    if (otro)
        otro->GetFicha()->CopyFrom(m_pFicha);
    return otro;
}

ZCProcesadorFicha* ZCProcesadorDatosFicha::DuplicarProcesadorConMismaFicha()
{
    ZCProcesadorFicha* otro = OtroIgual();
    if (otro)
        otro->SetFichaDeTrabajo(m_pFicha);
    return otro;
}

ZCProcesadorFicha* ZCProcesadorDatosFicha::CreaHijoEn(const ZCFicha* maestro)
{
    ZCProcesadorFicha* hijo = maestro ? CrearSubProcesadorFicha(maestro) : nullptr;
    if (hijo)
        hijo->GetFicha()->CopyFrom(maestro);
    return hijo;
}

ZCProcesadorFicha* ZCProcesadorDatosFicha::CrearSubProcesadorFichaMaestroLee(const ZCIdentificadorPrimario& campo)
{
    return CreaHijoEn(m_pFicha->TicarMaestro(campo));
}

ZCProcesadorFicha* ZCProcesadorDatosFicha::CrearSubProcesadorFichaMaestroLockLee(unsigned int trn,
                                                                                 const ZCIdentificadorPrimario& campo)
{
    return CreaHijoEn(m_pFicha->LockTicarMaestro(campo, trn));
}

bool ZCProcesadorDatosFicha::ModificarFichaNoAsegurada()
{
    return static_cast<ZCFichaEnlaces*>(m_pFicha)->ModificarNoAsegurada();
}

ZCProcesadorLista* ZCProcesadorDatosFicha::CargarHistorico(const ZCIdentificadorPrimario& plural, bool progreso)
{
    return ZCProcesadorDatosLista::DeHistorico(GetDatos(), *m_pFicha, plural, progreso);
}
