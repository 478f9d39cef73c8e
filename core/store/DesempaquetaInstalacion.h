#pragma once

#include <QString>

#include <functional>

class ZCInstalacionInfo;

/// `ZCMapEstibador::LeerInstalacion` for people who wait: `sigue` hears how much is done, again and again. When it
/// answers false the package is given up, and no error is told.
bool DesempaquetaInstalacion(const QString& fichero, const QString& carpeta, ZCInstalacionInfo&,
                             const std::function<bool(int milesimas)>& sigue);
