/*
 * Takes the error of a record's last operation, 0 if it has no registro, and throws when a failed
 * write met a busy record.
 */
#include "core/process/ZCTransaccionException.h"

#include "core/records/ZCFicha.h"

ZCTransaccionException::ZCTransaccionException(const ZCFicha* ficha)
    : ZCTransaccionException(ficha->GetRegistro() ? ficha->GetRegistro()->GetError() : quint16(0))
{
}

bool EscritaSiLibre(const ZCFicha& ficha, bool escrita)
{
    const ZCTransaccionException excepcion(&ficha);
    if (!escrita && excepcion.EsPorOcupada())
        throw excepcion;
    return escrita;
}
