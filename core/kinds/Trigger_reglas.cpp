#include "core/kinds/Trigger.h"

#include <QCoreApplication>

void AutoCalculaPropiedadTrigger(int i, ZCMapObjeto* trigger)
{
    if (i == Trigger_Tipo)
        trigger->SetDataPropiedad(i, GetDescripcionTipoTrigger(trigger));
}

EMIOrigenDeDatos GetOrigenTrigger(ZCMapObjeto* trigger, ZCIdentificadorRef& ref)
{
    if (const ZCMapObjeto* tabla = trigger->GetObjetoPadre())
        ref = tabla->GetFullID();
    return odFicha;
}

/// By type.
static const char* const _aszIDTriggers[] = {"A1", "A2", "A3", "M1", "M2", "M3", "B1", "B2", "B3"};

EMITipoTrigger GetTipoTrigger(const ZCMapObjeto* trigger)
{
    for (int tipo = trgAltaAnterior; tipo <= trgBajaPosterior; ++tipo)
        if (trigger->GetIdentificador().GetTexto() == QLatin1String(_aszIDTriggers[tipo]))
            return EMITipoTrigger(tipo);
    return trgNinguno;
}

bool EsTriggerAnterior(const ZCMapObjeto* trigger)
{
    const EMITipoTrigger tipo = trigger->GetTipo() == moTrigger ? GetTipoTrigger(trigger) : trgNinguno;
    return tipo == trgAltaAnterior || tipo == trgModificacionAnterior || tipo == trgBajaAnterior;
}

ZCIdentificadorPrimario GetIDTrigger(EMITipoTrigger tipo)
{
    return tipo >= trgAltaAnterior && tipo <= trgBajaPosterior ? ZCIdentificadorPrimario(_aszIDTriggers[tipo])
                                                               : ZCIdentificadorPrimario();
}

void SetIDTrigger(ZCMapObjeto* trigger, EMITipoTrigger tipo) { trigger->SetIdentificador(GetIDTrigger(tipo), true); }

QString GetDescripcionTipoTrigger(EMITipoTrigger tipo)
{
    return tipo == trgNinguno ? QCoreApplication::translate("MapTriggerTipos", "Ninguno")
                              : _apszMOTriggerTipos.Texto(tipo);
}
