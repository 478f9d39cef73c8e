#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/session/FichaOcupada.h"
#include "core/records/ZCFicha.h"

#include <algorithm>

// A record that nobody else may change while the form is open.

bool ZCPVControlFormulario::isHardLocked()
{
    return GetFormulario() && GetFormulario()->TieneEstilo(eoBloqueoDuro) && !EsSubformulario();
}

bool ZCPVControlFormulario::OpenBloqueoDuro()
{
    // Whoever goes on with the same record lets nobody else have it in between.
    if (m_bloqueo && m_bloqueo->EsPropia() && GetDir() &&
        FichaOcupada::Tiene(GetTransaccionEnCurso(), *GetFicha()->GetRegistro())) {
        const QList<QPointer<ZCFicha>> bloqueadas = GetBloqueadas();
        const bool hecha = m_bloqueo->Confirma(bloqueadas) == Confirmacion::Hecha;
        if (hecha)
            BloqueaOtraVez(bloqueadas);
        if (hecha)
            return bool(m_bloqueo);
    }
    CloseBloqueoDuro();
    if (m_soloFoto || !GetFicha() || EsSubformulario())
        return true;
    const bool bloqueada = m_bloqueo.Toma(*GetFicha(), m_extensiones.GetTodas());
    if (m_bloqueo.EstaPendiente())
        m_vieja = true;
    return bloqueada;
}

void ZCPVControlFormulario::CloseBloqueoDuro() { m_bloqueo.Suelta(); }

bool ZCPVControlFormulario::TrabajaEnLaDeFuera() const
{
    return GetParentPVC() && GetParentPVC()->GetTransaccionEnCurso();
}

void ZCPVControlFormulario::TerminaBloqueo()
{
    if (!TrabajaEnLaDeFuera())
        m_bloqueo.Termina();
}

QList<QPointer<ZCFicha>> ZCPVControlFormulario::GetBloqueadas()
{
    QList<QPointer<ZCFicha>> bloqueadas;
    if (!m_bloqueo)
        return bloqueadas;
    bloqueadas.append(GetFicha());
    for (ZCFicha* extension : m_extensiones.GetTodas())
        if (FichaOcupada::Tiene(GetTransaccionEnCurso(), *extension->GetRegistro()))
            bloqueadas.append(extension);
    return bloqueadas;
}

void ZCPVControlFormulario::BloqueaOtraVez(const QList<QPointer<ZCFicha>>& bloqueadas)
{
    // One that a colleague has is not asked for: a refusal would free all the others.
    QList<ZCFicha*> extensiones = m_extensiones.GetTodas();
    extensiones.erase(std::remove_if(extensiones.begin(), extensiones.end(),
                                     [&](ZCFicha* extension) { return !bloqueadas.contains(extension); }),
                      extensiones.end());
    const QByteArray antes = GetFicha()->GetRegistro()->GetBuffer();
    m_bloqueo.Sigue(*GetFicha(), extensiones);
    if (m_bloqueo.EstaPendiente())
        m_vieja = true;
    if (antes != GetFicha()->GetRegistro()->GetBuffer())
        FichaToControles();
}

void ZCPVControlFormulario::ReleeBloqueada()
{
    ZCPVControlFormulario* principal = GetFormularioPrincipal();
    // A handler may have stored it by now, and begun anew with the record as it is.
    if (!principal->m_bloqueo.EsReciente()) {
        if (!principal->m_bloqueo || !principal->GetDir())
            return;
        principal->m_vieja = true;
        Puerta([&] {
            principal->AlMezclar([&] {
                if (principal->m_bloqueo.Relee(*principal->GetFicha()))
                    principal->m_vieja = false;
            });
        });
    }
    principal->FichaToControles();
}
