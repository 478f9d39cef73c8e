#pragma once

#include "core/protocol/ZCCambioInstalacion.h"
#include "server/ZCRelevo.h"

/// What the data projects of other solutions do with tables and fields that the next versions do not have any more
/// under their names: links, totals and formulas that would find nothing there. `soluciones` are those of the installed
/// boxes, by identifier.
CambiosInstalacion GetCambiosDeVecinas(ZCConexion&, const ZCRelevo&, const ZCRelevo::Cajas&,
                                       const QMap<QString, QString>& soluciones);
