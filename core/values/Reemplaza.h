#pragma once

#include <QSaveFile>

/// Puts what has been written in place of the old file, which stays when not all of it could be. QSaveFile alone does
/// not notice that the last bytes have found no room on the disk.
inline bool Reemplaza(QSaveFile& fichero) { return fichero.flush() && fichero.commit(); }
