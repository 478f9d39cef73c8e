#include "core/process/EjecutaTrigger.h"

#include "core/kinds/Trigger.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/NombraFicha.h"
#include "core/records/ZCFicha.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>

bool EjecutaTrigger(ZCProcesadorFicha& procesador, const ZCMapObjeto* trigger, ZCRegistro* registro)
{
    const PerdidasDeRun::Regla regla(*registro, EsTriggerAnterior(trigger));
    procesador.GetFicha()->SetRegistroExterno(registro);
    procesador.GetFicha()->CheckAllFichasMaestros();
    // It goes before what fails in it.
    procesador.SetTitulo(
        QStringLiteral("%1 (%2)").arg(GetDescripcionTipoTrigger(trigger), registro->GetTabla()->GetNombre()));
    const bool bien = procesador.EjecutarProceso(trigger, nullptr, nullptr);
    const MotivoDeRegla& dejada = regla.GetDejada();
    if (EsTriggerAnterior(trigger)) {
        const bool cortada = !procesador.m_fallo.isEmpty(); // in the middle of its work
        // What a rule tells that accepts is no reason.
        if (!bien && (!dejada.nivel || cortada || !regla.GetDicho().isEmpty()))
            MotivoDeRegla::Niega(NombraFicha(*registro), cortada ? QString(procesador.m_fallo) : regla.GetDicho());
        else if (dejada.nivel)
            MotivoDeRegla::NiegaPor(dejada);
        return bien && !dejada.nivel;
    }
    if (dejada.nivel) {
        const QString frase =
            QCoreApplication::translate("ZCProcesador", "«%1», de %2, ha dejado una ficha como estaba.")
                .arg(GetDescripcionTipoTrigger(trigger), registro->GetTabla()->GetNombre()) +
            QLatin1Char('\n') + dejada.GetFrase();
        procesador.m_bServidor ? SendMensajeError(frase)
                               : GetGestorMensajes()->Send(ZCGestorMensajes::SalidaDebugErrores, frase);
    }
    return true;
}
