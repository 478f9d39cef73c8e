#pragma once

#include <QString>

/// Why an operation on a solution or a box was refused, as a sentence.
QString MotivoDelEstibador(unsigned short error);
