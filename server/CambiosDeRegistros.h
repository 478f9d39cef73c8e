#pragma once

#include "core/protocol/ZCCambioInstalacion.h"
#include "server/ZCRelevo.h"

#include <functional>

class CalculadosRelevados;

/// What the next versions of data boxes would take from the records, with the number of those that have something
/// there, and what may only have been renamed. Records are read, and nothing is written.
CambiosInstalacion GetCambiosDeRegistros(ZCConexion&, const ZCRelevo&, const ZCRelevo::Cajas&,
                                         const CalculadosRelevados&,
                                         const std::function<void(int porCiento, const QString& tabla)>& progreso = {});

/// As people call an object: without a name by its identifier.
QString NombreVisible(const ZCMapObjeto*);
