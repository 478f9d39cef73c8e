#pragma once

#include "core/kinds/Action.h"

#include <functional>

class ZCMenuListas;
class ZCPVControl;

using OrdenDeLista = void (*)(ZCPVControl&);
/// What a list does itself when it gets a command; null for all others.
OrdenDeLista GetOrdenDeLista(EMIComandoAction);

/// Has each entry of a menu give its command. Those that are no command of the solution's stay as they are.
void ConectaOrdenesDeLista(ZCMenuListas* menu, const std::function<void(EMIComandoAction)>& manda);

/// What has been done, or what comes next.
void DiEnLaBarra(const QString& texto);
/// Why a command does nothing: in the status bar or, where a dialog may hide that, in a message.
void DiQueFalta(const QString& texto);
