#pragma once

#include <QString>

/// A function in a formula works in a transaction of its own. What the runs that wait for it have changed stays busy
/// for it, however often it tries.
namespace RunEnEspera {

/// Whether a run of the calling thread works in the transaction.
bool Tiene(unsigned int trn);
/// Says that it has the record, and what can be done about it.
QString Nombra(const QString& ficha);
/// Whether that has been said in this thread since somebody last asked.
bool TomaNombrada();

} // namespace RunEnEspera
