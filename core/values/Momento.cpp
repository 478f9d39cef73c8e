/*
 * Writes moments with their offset from UTC and turns them into local time on reading; invalid
 * ones pass through unconverted.
 */
#include "core/values/Momento.h"

#include "core/values/Flujo.h"

void EscribeMomento(QDataStream& s, const QDateTime& momento)
{
    const QDateTime aqui = momento.toLocalTime();
    s << (aqui.isValid() ? aqui.toOffsetFromUtc(aqui.offsetFromUtc()) : momento);
}

QDateTime LeeMomento(QDataStream& s)
{
    const QDateTime momento = LeeFechaHora(s);
    return momento.isValid() ? momento.toLocalTime() : momento;
}

QDateTime EnElReloj(const QDateTime& momento)
{
    // Date and time are each valid but not together: 02:30 in a skipped hour becomes 03:30.
    const bool falta = !momento.isValid() && momento.date().isValid() && momento.time().isValid();
    return falta ? QDateTime(momento.date(), momento.time().addSecs(60 * 60), momento.timeSpec()) : momento;
}
