#pragma once

#include <QString>

class ZCMapCaja;

/// Why an operation on a solution or a box was refused, as a sentence.
QString MotivoDelEstibador(unsigned short error);
/// Who holds a box, as a sentence; empty when nobody is known to. People forget their own windows.
QString QuienModifica(const ZCMapCaja*);
