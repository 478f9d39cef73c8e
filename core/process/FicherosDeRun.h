#pragma once

class QFile;

/// Files that a run deletes while it has records to store. Whoever reads orders from files, and deletes these, finds
/// them again when the records are undone or tried again, unless the run has sent or stored something by then, which it
/// would do twice. Then, and when it has no records to store, it counts as done (`ZCProcesador::AnotaHecho`). The file
/// must be one that the run may touch.
namespace FicherosDeRun {

bool Borra(QFile& fichero);

} // namespace FicherosDeRun
