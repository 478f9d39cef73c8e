#pragma once

#include <functional>

class ZCMenuListas;
class ZCPVControl;

/// Has the entries of a menu act on a view, which is asked for at each click and may be null. What no view knows how to
/// do yet has no entry.
void ConectaOrdenesDeLista(ZCMenuListas* menu, const std::function<ZCPVControl*()>& vista);
