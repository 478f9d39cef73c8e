#pragma once

class QString;

/// Whether the user has yet to be told that a server cannot be reached, by a call or by whatever runs beside it: from
/// now on he has been. Who clicks is told again after a while, and everybody once the server has been back.
bool EsNoticiaServidorAusente(const QString& servidor);
