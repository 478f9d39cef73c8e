#pragma once

#include "core/model/ZCMapObjeto.h"

// The settings of a serial port.

// clang-format off
/// The properties, by index.
enum : int {
    DispositivoSerie_ConfiguracionWIN, DispositivoSerie_ConfiguracionPOSIX,
    DispositivoSerie_NumeroPropiedades
};

inline const QString& GetConfiguracionWINDispositivoSerie(const ZCMapObjeto* o) { return o->Propiedad<QString>(DispositivoSerie_ConfiguracionWIN); }
inline bool SetConfiguracionWINDispositivoSerie(ZCMapObjeto* o, const QString& v) { return o->SetDataPropiedad(DispositivoSerie_ConfiguracionWIN, v); }
inline const QString& GetConfiguracionPOSIXDispositivoSerie(const ZCMapObjeto* o) { return o->Propiedad<QString>(DispositivoSerie_ConfiguracionPOSIX); }
inline bool SetConfiguracionPOSIXDispositivoSerie(ZCMapObjeto* o, const QString& v) { return o->SetDataPropiedad(DispositivoSerie_ConfiguracionPOSIX, v); }
// clang-format on
