/*
 * Keeps one program-wide flag and emits a signal only when it really changes.
 */
#include "core/process/ParadaPedida.h"

ParadaPedida& ParadaPedida::Una()
{
    static ParadaPedida una;
    return una;
}

void ParadaPedida::Pon(bool hay)
{
    if (m_hay.exchange(hay) != hay)
        emit cambia(hay);
}

#include "moc_ParadaPedida.cpp"
