#pragma once

#include <QString>

/// The one way by which a name from outside (a box, a bank file, an attached file, a site) becomes a path below
/// `carpeta`. False, and `ruta` unchanged, for an empty name, ".", "..", and a name that holds a separator or a NUL.
bool RutaSegura(const QString& carpeta, const QString& nombre, QString& ruta);
