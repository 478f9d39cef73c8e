#include "core/process/EjecutaTrigger.h"

#include "core/kinds/Trigger.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/NombraFicha.h"
#include "core/records/ZCFicha.h"

bool EjecutaTrigger(ZCProcesadorFicha& procesador, const ZCMapObjeto* trigger, ZCRegistro* registro)
{
    const PerdidasDeRun::Regla regla(*registro, EsTriggerAnterior(trigger));
    procesador.GetFicha()->SetRegistroExterno(registro);
    procesador.GetFicha()->InitAllFichasMaestros(); // the change has been told to them since the trigger before it
    // It goes before what fails in it.
    procesador.SetTitulo(
        QStringLiteral("%1 (%2)").arg(GetDescripcionTipoTrigger(trigger), registro->GetTabla()->GetNombre()));
    // Behind the change, a rule only refuses by what it cannot write.
    const bool bien = procesador.EjecutarProceso(trigger, nullptr, nullptr) || !EsTriggerAnterior(trigger);
    const bool cortada = !procesador.m_fallo.isEmpty(); // in the middle of its work
    const MotivoDeRegla& dejada = regla.GetDejada();
    // What a rule tells that accepts is no reason.
    if (cortada || (!bien && (!dejada.nivel || !regla.GetDicho().isEmpty())))
        MotivoDeRegla::Niega(NombraFicha(*registro), cortada ? QString(procesador.m_fallo) : regla.GetDicho());
    else if (dejada.nivel)
        MotivoDeRegla::NiegaPor(dejada);
    return bien && !cortada && !dejada.nivel;
}
