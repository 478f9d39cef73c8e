#include "programs/zclient/ZCClientWindow.h"

#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/script/ZCZintraMainWindowForScript.h"

#include <QScopedValueRollback>

// The events of the frame object, and what the window does when views come and go.

void ZCClientWindow::LanzaSuceso(EMISignalEventoConnect nSignal)
{
    const ZCMapObjeto* manejador =
        m_procesadorMarco && !m_enManejador ? m_procesadorMarco->m_pMOMain->GetEventoSlot(nSignal) : nullptr;
    if (!manejador)
        return;
    const QScopedValueRollback<bool> enManejador(m_enManejador, true);
    ZCPVControl::PonParametrosEvento(m_procesadorMarco.get(), nSignal, {});
    ZCZintraMainWindowForScript emisor(*this);
    Puerta([&] { m_procesadorMarco->EjecutarEventoSlot(manejador->GetIdentificador(), &emisor, true); });
}

void ZCClientWindow::OnViewAdded(ZCViewMapVision* pView)
{
    m_activada = pView;
    ActualizaMenusDeView();
}

void ZCClientWindow::OnCurrentViewChanged(ZCViewMapVision* pView)
{
    ActualizaMenusDeView();
    // Sub-windows become active again with each window of the program that closes.
    if (m_activada != pView) {
        m_activada = pView;
        LanzaSuceso(sgVistaActivada);
    }
}

void ZCClientWindow::OnViewClosed()
{
    ActualizaMenusDeView();
    LanzaSuceso(sgVistaCerrada);
}
