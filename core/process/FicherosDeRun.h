#pragma once

class QFile;

/// Files that a run deletes while it has records to store. Whoever reads orders from files, and deletes these, finds
/// them again when the records are undone or tried again, unless something has left meanwhile that does not come back:
/// what has been sent would be sent again. Then, and when the run has no records to store, it counts as done
/// (`ZCProcesador::AnotaHecho`). The file must be one that the run may touch.
namespace FicherosDeRun {

bool Borra(QFile& fichero);

} // namespace FicherosDeRun
