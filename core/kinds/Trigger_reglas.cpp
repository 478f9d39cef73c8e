/*
 * Translates between the identifier of a trigger, its type and its description. One list of
 * identifiers, ordered by type, serves both directions.
 */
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
static const QVector<ZCIdentificadorPrimario> idsTriggers = [] {
    QVector<ZCIdentificadorPrimario> todos;
    // The position is the enum value: "M1" is at 3, which is trgModificacionAnterior.
    for (const char* id : {"A1", "A2", "A3", "M1", "M2", "M3", "B1", "B2", "B3"})
        todos.append(ZCIdentificadorPrimario(id));
    return todos;
}();

EMITipoTrigger GetTipoTrigger(const ZCMapObjeto* trigger)
{
    // An unknown identifier gives -1, which is exactly trgNinguno.
    return EMITipoTrigger(idsTriggers.indexOf(trigger->GetIdentificador()));
}

bool EsTriggerAnterior(const ZCMapObjeto* trigger)
{
    // The kind is tested first, since another object could bear an identifier such as A1.
    const EMITipoTrigger tipo = trigger->GetTipo() == moTrigger ? GetTipoTrigger(trigger) : trgNinguno;
    return tipo == trgAltaAnterior || tipo == trgModificacionAnterior || tipo == trgBajaAnterior;
}

// Out of range, as with trgNinguno, value() gives a default identifier instead of failing.
ZCIdentificadorPrimario GetIDTrigger(EMITipoTrigger tipo) { return idsTriggers.value(tipo); }

void SetIDTrigger(ZCMapObjeto* trigger, EMITipoTrigger tipo) { trigger->SetIdentificador(GetIDTrigger(tipo), true); }

QString GetDescripcionTipoTrigger(EMITipoTrigger tipo)
{
    // Keeps -1 from being used as an index into the texts.
    return tipo == trgNinguno ? QCoreApplication::translate("MapTriggerTipos", "Ninguno")
                              : _apszMOTriggerTipos.Texto(tipo);
}
