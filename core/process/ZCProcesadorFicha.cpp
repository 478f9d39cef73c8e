/*
 * Runs instructions on one record, reports when that record has changed and can put it back as it
 * was. The destructor deletes the record unless m_fichaExterna says that it is somebody else's.
 */
#include "core/process/ZCProcesadorFicha.h"

#include "core/formula/ZCCalculador.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/Ejecutores.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/records/ZCFicha.h"

ZCProcesadorFicha::ZCProcesadorFicha() : ZCProcesador(odFicha) {}

ZCProcesadorFicha::~ZCProcesadorFicha()
{
    GetGestorProcesadores()->SaleProcesador(this);
    if (!m_fichaExterna)
        delete m_ficha;
}

const ZCMapObjeto* ZCProcesadorFicha::GetTabla() const { return m_pCalculador ? m_pCalculador->m_pMOTabla : nullptr; }

bool ZCProcesadorFicha::EsTuTablaOrigen(const ZCIdentificadorRef& tabla) const
{
    return GetTabla() && GetTabla()->GetFullID() == tabla;
}

bool ZCProcesadorFicha::EjecutarInstruccion(const ZCMapObjeto* instruccion) { return Ejecuta(ejFicha, instruccion); }

void ZCProcesadorFicha::NotificacionRefresco(const ZCTabladir& cambiadas)
{
    for (unsigned int i = 0; i < cambiadas.count(); ++i) {
        const zdir n = cambiadas.at(i);
        if (m_ficha && m_ficha->GetRegistro() && m_ficha->GetRegistro()->GetDir() == n)
            emit fichaChanged(n);
    }
}

std::function<void()> ZCProcesadorFicha::GuardaOrigen()
{
    // Without a record there is nothing to put back, and the caller gets an empty function.
    if (!m_ficha || !m_ficha->GetRegistro())
        return {};
    // The function holds `this` and must not be called once the processor is gone.
    return [this, copia = std::make_shared<const ZCRegistro>(*m_ficha->GetRegistro())] {
        // Whoever has kept a record busy may have stored this one.
        if (!m_fichaExterna && copia->GetDir() && !copia->HaCambiado()) {
            if (ZCDatosProceso* datos = GetDatosDelRun())
                datos->Refresca();
            // A stored, unchanged record of its own is read anew. A new, changed or foreign one,
            // or one that cannot be read, gets the copy back.
            if (m_ficha->Leer(copia->GetDir()))
                return;
        }
        *m_ficha->GetRegistro() = *copia;
        m_ficha->CheckAllFichasMaestros();
    };
}
