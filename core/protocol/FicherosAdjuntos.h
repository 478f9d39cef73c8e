#pragma once

class QString;
class ZCZatpBlockingSocket;

// The files attached to a box, as they follow it when somebody connects to its instance.

/// Adds a file of this computer; false when it cannot be read, and nothing has been sent.
bool EnviaFicheroAdjunto(ZCZatpBlockingSocket&, const QString& nombre, const QString& path);
void EnviaFinFicherosAdjuntos(ZCZatpBlockingSocket&);
/// Stores them in a folder, which is made when there are any. One whose name leads out of it, and one that cannot be
/// written, are read past.
void RecibeFicherosAdjuntos(ZCZatpBlockingSocket&, const QString& carpeta);
