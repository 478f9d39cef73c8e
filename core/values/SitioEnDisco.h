#pragma once

#include <QString>

// What the system says of the disk that holds a file or folder. Qt looks for the disk in the list of mounts, where that
// of a closed-off folder, in which a build or a service may run, is missing.

// Bytes that this user may still write there; the largest number when nobody knows.
qint64 GetSitioEnDisco(const QString& ruta);
bool EstanEnUnDisco(const QString& una, const QString& otra);
