#pragma once

class QMenu;
class ZCMainWindowDevelop;

/// Appends "Cortar", "Copiar", "Pegar" and "Pegar adaptando" to a menu. They go to whatever has the keyboard: a text, a
/// window of an object, the tree of a box, the parts of an object.
void CreaOrdenesPortapapeles(ZCMainWindowDevelop&, QMenu*);
