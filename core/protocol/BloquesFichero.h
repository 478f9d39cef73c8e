#pragma once

#include <QtGlobal>

class QIODevice;
class ZCZatpBlockingSocket;

// Files on the wire, for both ends: blocks that are compressed each by itself, and a length of 0 at the end.

/// Sends the rest of a device. False when it cannot be read, or holds less than it said: then the end has not been
/// sent, and only the end of the link can tell the other side.
bool EnviaBloques(ZCZatpBlockingSocket&, QIODevice& origen);
/// Receives a file. False when the device does not take it. The rest is dropped then, so that the link stays in step.
/// The device may be null: nothing is unpacked then. A block that is longer than the bound, packed or unpacked, is
/// taken for damage.
bool RecibeBloques(ZCZatpBlockingSocket&, QIODevice* destino, quint32 maximoBloque = 0x7fffffff);
