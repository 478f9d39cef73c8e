#pragma once

#include "core/protocol/ZCCambioInstalacion.h"

class VersionSiguiente;
class ZCAccesoDatos;

/// Totals that the next version makes of something else, with the number of records to which others add, and of those
/// in which people or processes have written, too. While the installed version is loaded.
///
/// Records are read, which takes its time; without `cuenta` these are all that may come out of it, and no numbers.
CambiosInstalacion GetCambiosDeTotales(ZCAccesoDatos&, const VersionSiguiente&, bool cuenta = true);
