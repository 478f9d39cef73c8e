#pragma once

#include "core/kinds/Action.h"
#include "core/kinds/LanzadorAction.h"

#include <QIcon>

class QMenu;

// Stock menus are those that the program itself supplies: the commands of a list, the window menu... Each kind of stock
// menu lists some of the stock actions.

int GetNumeroItemsMenuStock(EMIMenuStockLanzadorAction);
/// The code of the action at a place, from 0 on; -1 when there is none.
int GetStockActionCode(EMIMenuStockLanzadorAction, int posicion);
/// In the user's language; empty for an unknown code.
QString GetStockActionDescripcion(int codigo);
/// Null for the three modes of the frame.
QIcon GetStockActionIcon(int codigo);

/// The modes of the frame are commands that no action can name.
enum : int { comandoTAB = 48, comandoMDI, comandoSDI };
/// What it does; accNumeroDeComandos for an unknown code.
EMIComandoAction GetStockActionComando(int codigo);

// The menus that go into whatever is built from objects. The whole program shares the table, which only borrows:
// whoever registers a menu builds, and then puts back what was there.

/// Null when none is registered, or when it has been destroyed since.
QMenu* GetMenuEnStock(EMIMenuStockLanzadorAction);
void SetMenuEnStock(EMIMenuStockLanzadorAction, QMenu*);
