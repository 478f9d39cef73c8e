/*
 * Builds a processor around one client record and tells whether it works on a given table of a
 * given instance. The other constructors make an empty record and delegate to the one that takes a
 * unique_ptr, where the setup is done once.
 */
#include "clientgui/runner/ZCProcesadorFichaClient.h"

#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/process/ZCGestorProcesadores.h"

ZCProcesadorFichaClient::ZCProcesadorFichaClient(std::unique_ptr<ZCClientFicha> ficha)
    : ZCProcesadorClient(*ficha->GetSucursal(), ficha.get()),
      m_instancia(ficha->GetSucursal()->GetInstancia()->m_numero), m_idTabla(ficha->GetIDTabla())
{
    // The base already holds the bare pointer, so the unique_ptr must let go or it would delete
    // the record on leaving.
    ficha.release();
    m_bEscuchaCambios = true;
}

ZCProcesadorFichaClient::ZCProcesadorFichaClient(ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& tabla)
    : ZCProcesadorFichaClient(std::make_unique<ZCClientFicha>(sucursal, tabla))
{
}

ZCProcesadorFichaClient::ZCProcesadorFichaClient(ZCMainSucursalRun* sucursal, const ZCIdentificadorRef& tabla)
    : ZCProcesadorFichaClient(std::make_unique<ZCClientFicha>(sucursal, tabla))
{
}

ZCProcesadorFichaClient::ZCProcesadorFichaClient(const ZCClientFicha* ficha)
    : ZCProcesadorFichaClient(ficha->GetSucursal(), ficha->GetIDTabla())
{
}

// Signs off here, while the members that EresTu compares still exist.
ZCProcesadorFichaClient::~ZCProcesadorFichaClient() { GetGestorProcesadores()->SaleProcesador(this); }

// The cast holds because the constructors hand over nothing but a ZCClientFicha.
ZCClientFicha* ZCProcesadorFichaClient::GetClientFicha() const { return static_cast<ZCClientFicha*>(m_ficha); }

bool ZCProcesadorFichaClient::EresTu(unsigned int instancia, const ZCIdentificadorPrimario& tabla) const
{
    return m_idTabla == tabla && m_instancia == instancia;
}

#include "moc_ZCProcesadorFichaClient.cpp"
