#include "clientgui/forms/BloqueoFicha.h"

#include "basegui/app/ZCWaitCursor.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/records/Mezcla.h"
#include "core/records/ZCFicha.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"

BloqueoFicha::BloqueoFicha(ZCPVControl& formulario) : m_formulario(formulario) {}
BloqueoFicha::~BloqueoFicha() = default;

bool BloqueoFicha::HaceFalta() const
{
    const ZCMapObjeto* formulario = m_formulario.GetObjetoMain();
    return m_formulario.GetTransaccionEnCurso() || (formulario && formulario->TieneEstilo(eoBloqueoDuro));
}

bool BloqueoFicha::Toma(ZCFicha& ficha, QList<ZCFicha*> extensiones)
{
    Suelta();
    return Sigue(ficha, std::move(extensiones));
}

bool BloqueoFicha::Sigue(ZCFicha& ficha, QList<ZCFicha*> extensiones)
{
    m_pendiente = false;
    if (!HaceFalta()) {
        Termina();
        // Others may have changed it since it was last read. It is shown at once, and anew when the server says so.
        if (ZCMainSucursalRun* raiz = GetGestorSucursalesRun()->m_raiz; raiz && ficha.GetRegistro()->GetDir())
            emit raiz->hayQuePreguntar();
        return true;
    }
    const QString tabla = ficha.GetTabla()->GetNombre();
    const Lectura lectura;
    QString motivo;
    const bool bien = Bloquea(ficha, std::move(extensiones), motivo);
    m_leidaTras = LlamadaZatp::GetHechas();
    if (bien)
        return true;
    m_pendiente = motivo.isEmpty() || lectura.FaltaServidor(); // the session tells of the server
    if (!m_pendiente)
        GetGestorMensajes()->Send(tr("No se ha podido bloquear la ficha de %1").arg(tabla) + "\n\n" + motivo,
                                  tr("Bloqueo de ficha"), ZCGestorMensajes::Aviso);
    return false;
}

bool BloqueoFicha::Bloquea(ZCFicha& ficha, QList<ZCFicha*> extensiones, QString& motivo)
{
    const ZCWaitCursor espera;
    const Lectura lectura;
    const bool cedida = m_transaccion && m_transaccion->EsPropia();
    // A busy record ends the transaction, and with it the lock of the others. Those that extend the main one may stay
    // without: it begins again without them.
    for (;;) {
        if (!m_transaccion || !m_transaccion->EsPropia()) {
            m_transaccion.reset();
            auto transaccion = std::make_unique<TransaccionVista>(m_formulario);
            if (!transaccion->EmpiezaEnElRun(tr("Modificación ficha %1").arg(ficha.GetTabla()->GetNombre())))
                return false;
            m_transaccion = std::move(transaccion);
        }
        if (ficha.GetRegistro()->GetDir() && !Relee(ficha)) {
            motivo = MotivoRechazo(m_fallo, ficha).frase;
            // The lock has gone over to it: nobody gets that because an answer is missing.
            if (!cedida || !lectura.FaltaServidor())
                m_transaccion.reset();
            return false;
        }
        for (int i = 0; m_transaccion && i < extensiones.size();) {
            ZCFicha& extension = *extensiones.at(i);
            if (!extension.GetRegistro()->GetDir() || Relee(extension))
                ++i;
            else
                extensiones.removeAt(i);
        }
        if (m_transaccion)
            return true;
    }
}

bool BloqueoFicha::Relee(ZCFicha& ficha)
{
    // Read beside the record, which may have been changed by a process: that stays.
    const std::unique_ptr<ZCProcesadorFicha> otro(m_formulario.GetProcesadorInterno()->CrearProcesadorFicha(&ficha));
    ZCFicha& ahora = *otro->GetFicha();
    const zdir dir = ficha.GetRegistro()->GetDir();
    TransaccionVista enElla(m_formulario);
    const bool leida = enElla.Haz(ahora, [&](unsigned int trn) { return ahora.LockLeer(dir, trn); });
    m_fallo = enElla.GetFallo();
    if (!m_formulario.GetTransaccionEnCurso())
        m_transaccion.reset();
    if (!leida)
        return false;
    const auto mezcla = DiarioTransaccion::EscritaAlLado(ficha) ? &MezclaAlEscribir : &MezclaCambios;
    mezcla(*ficha.GetRegistro(), *ahora.GetRegistro());
    ficha.CheckAllFichasMaestros();
    // Who has typed over what a view beside it has stored hears of that when he stores it.
    if (!CamposQueChocan(*ficha.GetRegistro(), *ahora.GetRegistro()).isEmpty())
        return true;
    auto* suya = qobject_cast<ZCClientFicha*>(&ficha);
    const auto* cerrada = qobject_cast<ZCClientFicha*>(&ahora);
    if (suya && cerrada)
        suya->TomaCerrada(*cerrada);
    return true;
}

bool BloqueoFicha::EsReciente() const { return m_transaccion && m_leidaTras == LlamadaZatp::GetHechas(); }

void BloqueoFicha::Suelta()
{
    m_pendiente = false;
    const auto transaccion = std::move(m_transaccion);
    const ZCFicha* ficha = transaccion ? m_formulario.GetProcesadorInterno()->GetFicha() : nullptr;
    if (transaccion && !transaccion->ConfirmaAlDejar())
        GetGestorMensajes()->Send(
            tr("Error al modificar ficha de: %1").arg(ficha ? ficha->GetTabla()->GetNombre() : QString()),
            ZCGestorMensajes::Aviso);
}

void BloqueoFicha::Termina()
{
    if (m_transaccion)
        m_transaccion->Deja();
    m_transaccion.reset();
}
