#pragma once

#include <QString>

class QElapsedTimer;

// One outage of a server, as its users live it: from the first request that fails until one is answered again to a
// session that the server knows. They are told once, whoever notices it first.

/// Whether the user has yet to be told that a server is away, or has been: from now on he is. A reason that he has not
/// heard is news also during an outage. Any thread may ask; one that works unasked (SinPedir) leaves it to the next.
bool EsNoticiaServidorAusente(const QString& servidor, const QString& motivo = QString());
/// A request that began then has been answered: whatever fails from now on is news again.
void ServidorContesta(const QString& servidor, const QElapsedTimer& desde);
