#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/session/MotivoRechazo.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/records/Mezcla.h"
#include "core/records/ZCFicha.h"
#include "core/values/Lectura.h"

#include <QApplication>

// A record that nobody else may change while the form is open.

bool ZCPVControlFormulario::isHardLocked()
{
    return GetFormulario() && GetFormulario()->TieneEstilo(eoBloqueoDuro) && !EsSubformulario();
}

bool ZCPVControlFormulario::OpenBloqueoDuro()
{
    CloseBloqueoDuro();
    m_porBloquear = false;
    if (m_soloFoto || !GetFicha() || !GetFormulario() || EsSubformulario() ||
        (!GetTransaccionEnCurso() && !isHardLocked()))
        return true;
    QApplication::setOverrideCursor(Qt::WaitCursor);
    const Lectura lectura;
    QString error;
    const bool bloqueada = BloqueaFicha(error);
    QApplication::restoreOverrideCursor();
    m_leidaTras = LlamadaZatp::GetHechas();
    if (bloqueada)
        return true;
    if (error.isEmpty() || lectura.FaltaServidor()) { // the session tells of the server
        m_vieja = m_porBloquear = true;
        return false;
    }
    GetGestorMensajes()->Send(tr("No se ha podido bloquear la ficha de %1").arg(GetNombreTablaFicha()) + "\n\n" + error,
                              tr("Bloqueo de ficha"), ZCGestorMensajes::Aviso);
    return false;
}

bool ZCPVControlFormulario::BloqueaLeida(ZCFicha& ficha)
{
    // Read beside the record, which may have been changed by a process: that stays.
    const std::unique_ptr<ZCProcesadorFicha> otro(m_procesador->CrearProcesadorFicha(&ficha));
    const auto bloquea = [&](unsigned int trn) {
        return otro->GetFicha()->LockLeer(ficha.GetRegistro()->GetDir(), trn);
    };
    if (!Opera(*otro->GetFicha(), {}, bloquea))
        return false;
    MezclaCambios(*ficha.GetRegistro(), *otro->GetFicha()->GetRegistro());
    ficha.CheckAllFichasMaestros();
    return true;
}

bool ZCPVControlFormulario::BloqueaFicha(QString& motivo)
{
    // A busy record ends the transaction, and with it the lock of the others. Those that extend the main one may stay
    // without: it begins again without them.
    QList<ZCFicha*> extensiones = GetFichasExtension();
    for (;;) {
        m_bloqueo = std::make_unique<TransaccionVista>(*this, tr("Modificación ficha %1").arg(GetNombreTablaFicha()));
        if (!m_bloqueo->EstaAbierta()) {
            m_bloqueo.reset();
            return false;
        }
        if (GetDir() && !BloqueaLeida(*GetFicha())) {
            motivo = MotivoRechazo(std::exchange(m_fallo, {}).codigo, *GetFicha()).frase;
            CloseBloqueoDuro();
            return false;
        }
        ZCFicha* ocupada = nullptr;
        for (ZCFicha* extension : qAsConst(extensiones)) {
            if (extension->GetRegistro()->GetDir() && !BloqueaLeida(*extension)) {
                ocupada = extension;
                break;
            }
        }
        if (!ocupada || m_bloqueo)
            return true;
        extensiones.removeOne(ocupada);
    }
}

void ZCPVControlFormulario::CloseBloqueoDuro()
{
    const auto bloqueo = std::move(m_bloqueo);
    if (bloqueo && !bloqueo->ConfirmaAlDejar())
        GetGestorMensajes()->Send(tr("Error al modificar ficha de: %1").arg(GetNombreTablaFicha()),
                                  ZCGestorMensajes::Aviso);
}

void ZCPVControlFormulario::ReleeBloqueada()
{
    ZCPVControlFormulario* principal = GetFormularioPrincipal();
    const QPointer<ZCPVControlFormulario> vive(principal);
    // A handler may have stored it by now, and begun anew with the record as it is.
    const bool reciente = principal->m_bloqueo && principal->m_leidaTras == LlamadaZatp::GetHechas();
    if (!reciente) {
        if (!principal->m_bloqueo || !principal->GetDir())
            return;
        principal->m_vieja = true;
        Puerta([&] {
            if (principal->BloqueaLeida(*principal->GetFicha()) && vive)
                principal->m_vieja = false;
        });
    }
    if (vive)
        principal->FichaToControles(-1);
}
