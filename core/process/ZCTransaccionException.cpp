#include "core/process/ZCTransaccionException.h"

#include "core/records/ZCFicha.h"

ZCTransaccionException::ZCTransaccionException(const ZCFicha* ficha)
    : ZCTransaccionException(ficha->GetRegistro() ? ficha->GetRegistro()->GetError() : quint16(0))
{
}
