#include "core/values/SinPedir.h"

#include <utility>

/// How many of them live, one within the other.
static thread_local int sinPedir = 0;

SinPedir::SinPedir() { ++sinPedir; }
SinPedir::~SinPedir() { --sinPedir; }
bool SinPedir::EnEsteHilo() { return sinPedir > 0; }

SinPedir::Pedido::Pedido() : m_antes(std::exchange(sinPedir, 0)) {}
SinPedir::Pedido::~Pedido() { sinPedir = m_antes; }
