#pragma once

class ZCMapObjeto;

/// Removes what the system derived for a table: its plural links and the fields that lead to its extensions.
void LimpiarHistoricos(ZCMapObjeto* tabla);
