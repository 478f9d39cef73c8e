#pragma once

class QString;
class ZCMapCaja;

/// Writes the box as it is here beside the solution's local files, when it cannot take the place of the stored one.
bool GuardaAparte(const ZCMapCaja& caja, QString& ruta);
