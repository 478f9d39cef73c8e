#pragma once

class QFile;
class QString;

/// Files that a run deletes or renames while it has records to store. Whoever reads orders from files, and deletes
/// these, finds them again when the records are undone or tried again; else it counts as done
/// (`ZCProcesador::AnotaHecho`). What the run itself has made or changed stays as it leaves it. The file must be one
/// that it may touch.
namespace FicherosDeRun {

bool Borra(QFile& fichero);
bool Renombra(QFile& fichero, const QString& destino);

} // namespace FicherosDeRun
