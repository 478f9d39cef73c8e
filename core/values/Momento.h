#pragma once

#include <QDateTime>

class QDataStream;

// A moment that another machine reads, which may be in another time zone. It travels with the digits of the clock here
// and their offset, and arrives by the clock there. What was written without an offset keeps its digits.

void EscribeMomento(QDataStream&, const QDateTime&);
QDateTime LeeMomento(QDataStream&);
