#include "core/values/SinPedir.h"

#include "core/values/Lectura.h"

#include <utility>

static constexpr int enNinguno = -1;
/// The loop of events in which the innermost of them began.
static thread_local int nivelSinPedir = enNinguno;
static thread_local int nivelEntero = enNinguno;  ///< the same
static thread_local int nivelIrrumpe = enNinguno; ///< in which something is asked in the midst of such work

SinPedir::SinPedir() : m_antes(std::exchange(nivelSinPedir, NivelDeSucesos())) {}
SinPedir::~SinPedir() { nivelSinPedir = m_antes; }
bool SinPedir::EnEsteHilo() { return nivelSinPedir != enNinguno && nivelSinPedir == NivelDeSucesos(); }

SinPedir::Pedido::Pedido()
    : m_irrumpia(std::exchange(nivelIrrumpe, EnEsteHilo() ? NivelDeSucesos() : nivelIrrumpe)),
      m_antes(std::exchange(nivelSinPedir, enNinguno))
{
}
SinPedir::Pedido::~Pedido()
{
    nivelSinPedir = m_antes;
    nivelIrrumpe = m_irrumpia;
}
bool SinPedir::Pedido::Irrumpe() { return nivelIrrumpe != enNinguno && nivelIrrumpe == NivelDeSucesos(); }

SinPedir::Entero::Entero() : m_antes(std::exchange(nivelEntero, NivelDeSucesos())) {}
SinPedir::Entero::~Entero() { nivelEntero = m_antes; }
bool SinPedir::Entero::EnEsteHilo() { return nivelEntero != enNinguno && nivelEntero == NivelDeSucesos(); }
