/*
 * The outermost object of a thread lends its memory to those inside it; only its own end clears
 * the pointer.
 */
#include "clientgui/session/records/UnaVezPorLlenado.h"

static thread_local UnaVezPorLlenado::Memoria* memoriaDelHilo = nullptr;

UnaVezPorLlenado::UnaVezPorLlenado()
{
    if (!memoriaDelHilo)
        memoriaDelHilo = &m_memoria;
}

UnaVezPorLlenado::~UnaVezPorLlenado()
{
    if (memoriaDelHilo == &m_memoria)
        memoriaDelHilo = nullptr;
}

UnaVezPorLlenado::Memoria* UnaVezPorLlenado::Get() { return memoriaDelHilo; }
