#include "clientgui/session/records/UnaVezPorLlenado.h"

#include "core/values/Lectura.h"

#include <utility>

thread_local UnaVezPorLlenado::EnUso UnaVezPorLlenado::enUso;

UnaVezPorLlenado::UnaVezPorLlenado() : UnaVezPorLlenado(Get() ? *Get() : m_memoria) {}
UnaVezPorLlenado::UnaVezPorLlenado(Memoria& memoria) : m_antes(std::exchange(enUso, {&memoria, NivelDeSucesos()})) {}
UnaVezPorLlenado::~UnaVezPorLlenado() { enUso = m_antes; }

UnaVezPorLlenado::Memoria* UnaVezPorLlenado::Get() { return enUso.nivel == NivelDeSucesos() ? enUso.memoria : nullptr; }

void UnaVezPorLlenado::OlvidaVariables()
{
    if (Memoria* memoria = Get())
        memoria->variables.clear();
}
