#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

// Instructions that run at one moment of adding, modifying or deleting a record of its table.

/// The moment at which a trigger runs. The identifier of a trigger is its type: _apszMOTriggerIDs.
enum EMITipoTrigger : int {
    trgNinguno = -1,
    trgAltaAnterior = 0,
    trgAltaInterno,
    trgAltaPosterior,
    trgModificacionAnterior,
    trgModificacionInterno,
    trgModificacionPosterior,
    trgBajaAnterior,
    trgBajaInterno,
    trgBajaPosterior
};
extern const ZCNombresEnum _apszMOTriggerTipos;

// clang-format off
/// The properties, by index.
enum : int {
    Trigger_Tipo,
    Trigger_NumeroPropiedades
};

EMITipoTrigger GetTipoTrigger(const ZCMapObjeto*);
ZCIdentificadorPrimario GetIDTrigger(EMITipoTrigger);
void SetIDTrigger(ZCMapObjeto*, EMITipoTrigger);
QString GetDescripcionTipoTrigger(EMITipoTrigger);
inline QString GetDescripcionTipoTrigger(const ZCMapObjeto* o) { return GetDescripcionTipoTrigger(GetTipoTrigger(o)); }
// clang-format on
/// Whether it is one, and runs before the change, which it may refuse.
bool EsTriggerAnterior(const ZCMapObjeto*);

// Called by the object itself.
void AutoCalculaPropiedadTrigger(int, ZCMapObjeto*);
EMIOrigenDeDatos GetOrigenTrigger(ZCMapObjeto*, ZCIdentificadorRef&);
