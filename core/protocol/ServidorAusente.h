#pragma once

class QElapsedTimer;
class QString;

// One outage of a server, as its users live it: from the first request that fails until one is answered again to a
// session that the server knows. They are told once, whoever notices it first.

/// Whether the user has yet to be told that a server is away, or has been: from now on he is. Any thread may ask.
bool EsNoticiaServidorAusente(const QString& servidor);
/// A request that began then has been answered: whatever fails from now on is news again.
void ServidorContesta(const QString& servidor, const QElapsedTimer& desde);
