#pragma once

#include "core/protocol/ZCCambioInstalacion.h"

class VersionSiguiente;
class ZCAccesoDatos;
class ZCRelevo;

/// Totals that the next version makes of something else, with the number of records where that gives another one, and
/// of those in which people or processes have written, too; and those that keep what a table has added that goes, while
/// others go on. While the installed version is loaded.
///
/// Records are read, which takes its time; without `cuenta` these are all that may come out of it, and no numbers.
CambiosInstalacion GetCambiosDeTotales(ZCAccesoDatos&, const ZCRelevo&, VersionSiguiente, bool cuenta = true);
