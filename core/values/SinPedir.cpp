#include "core/values/SinPedir.h"

#include "core/values/Lectura.h"

#include <utility>

static constexpr int enNinguno = -1;
/// The loop of events in which the innermost of them began.
static thread_local int nivelSinPedir = enNinguno;
static thread_local int nivelEntero = enNinguno; ///< the same

SinPedir::SinPedir() : m_antes(std::exchange(nivelSinPedir, NivelDeSucesos())) {}
SinPedir::~SinPedir() { nivelSinPedir = m_antes; }
bool SinPedir::EnEsteHilo() { return nivelSinPedir != enNinguno && nivelSinPedir == NivelDeSucesos(); }

SinPedir::Pedido::Pedido() : m_antes(std::exchange(nivelSinPedir, enNinguno)) {}
SinPedir::Pedido::~Pedido() { nivelSinPedir = m_antes; }

SinPedir::Entero::Entero() : m_antes(std::exchange(nivelEntero, NivelDeSucesos())) {}
SinPedir::Entero::~Entero() { nivelEntero = m_antes; }
bool SinPedir::Entero::EnEsteHilo() { return nivelEntero != enNinguno && nivelEntero == NivelDeSucesos(); }
