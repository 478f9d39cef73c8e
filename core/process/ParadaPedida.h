#pragma once

#include <functional>

// Somebody who does not know yet which process to look at asks for a stop at the next line that runs, of any process,
// or at the first statement of a script. On the GUI thread.

/// `alParar` is called when it stops there.
void PideParada(const std::function<void()>& alParar);
void RetiraParada();
bool HayParadaPedida();
/// It stops now.
void CumpleParada();
