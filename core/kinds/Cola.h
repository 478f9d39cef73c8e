#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

#include <QThread>

// Runs processes one after the other on a thread of its own.

enum EMIPrioridadCola : int { priNormal = 0, priBaja, priMuyBaja, priNinguna };
extern const ZCNombresEnum _apszMOColaPrioridades;

// clang-format off
/// The properties, by index.
enum : int {
    Cola_Prioridad,
    Cola_NumeroPropiedades
};

inline EMIPrioridadCola GetPrioridadCola(const ZCMapObjeto* o) { return EMIPrioridadCola(o->Propiedad<qint8>(Cola_Prioridad)); }
inline bool SetPrioridadCola(ZCMapObjeto* o, EMIPrioridadCola v) { return o->SetDataPropiedad(Cola_Prioridad, qint8(v)); }

inline QString GetDescripcionPrioridadCola(EMIPrioridadCola v) { return _apszMOColaPrioridades.Texto(v); }
QThread::Priority GetPrioridadQtCola(const ZCMapObjeto*);
// clang-format on
