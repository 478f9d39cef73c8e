#pragma once

#include "basegui/models/ZCTreeItem.h"

// A tree node that stands for a kind, a group or a command holds its number.
inline void* DatoDeNumero(int n) { return reinterpret_cast<void*>(qintptr(n)); }
inline int NumeroDe(const ZCTreeItem* nodo) { return int(reinterpret_cast<qintptr>(nodo->GetData())); }
