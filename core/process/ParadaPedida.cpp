#include "core/process/ParadaPedida.h"

#include <atomic>
#include <utility>

static std::function<void()> alPararDondeSea;
static std::atomic<bool> hayParadaPedida{false};

void PideParada(const std::function<void()>& alParar)
{
    alPararDondeSea = alParar;
    hayParadaPedida = true;
}

void RetiraParada()
{
    hayParadaPedida = false;
    alPararDondeSea = nullptr;
}

bool HayParadaPedida() { return hayParadaPedida; }

void CumpleParada()
{
    hayParadaPedida = false;
    if (const std::function<void()> alParar = std::exchange(alPararDondeSea, nullptr))
        alParar();
}
