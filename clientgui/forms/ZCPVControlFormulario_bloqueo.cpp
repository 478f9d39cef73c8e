#include "clientgui/forms/ZCPVControlFormulario.h"

// A record that nobody else may change while the form is open.

bool ZCPVControlFormulario::isHardLocked()
{
    return GetFormulario() && GetFormulario()->TieneEstilo(eoBloqueoDuro) && !EsSubformulario();
}

bool ZCPVControlFormulario::OpenBloqueoDuro()
{
    CloseBloqueoDuro();
    if (m_soloFoto || !GetFicha() || EsSubformulario() || !m_bloqueo.HaceFalta())
        return true;
    const QPointer<ZCPVControlFormulario> vive(this);
    const bool bloqueada = m_bloqueo.Toma(*GetFicha(), m_extensiones.GetTodas());
    if (vive && m_bloqueo.EstaPendiente())
        m_vieja = true;
    return bloqueada;
}

void ZCPVControlFormulario::CloseBloqueoDuro() { m_bloqueo.Suelta(); }

void ZCPVControlFormulario::ReleeBloqueada()
{
    ZCPVControlFormulario* principal = GetFormularioPrincipal();
    const QPointer<ZCPVControlFormulario> vive(principal);
    // A handler may have stored it by now, and begun anew with the record as it is.
    if (!principal->m_bloqueo.EsReciente()) {
        if (!principal->m_bloqueo || !principal->GetDir())
            return;
        principal->m_vieja = true;
        Puerta([&] {
            if (principal->m_bloqueo.Relee(*principal->GetFicha()))
                principal->m_vieja = false;
        });
    }
    if (vive)
        principal->FichaToControles(-1);
}
