#pragma once

#include <QDateTime>

class QDataStream;

// A moment that another machine reads, which may be in another time zone. It travels with the digits of the clock here
// and their offset, and arrives by the clock there. What was written without an offset keeps its digits.

void EscribeMomento(QDataStream&, const QDateTime&);
QDateTime LeeMomento(QDataStream&);

/// A moment by the clock here. On the night on which clocks are put forward the hour that they leave out is the next;
/// Qt takes it for none at all.
QDateTime EnElReloj(const QDateTime&);
