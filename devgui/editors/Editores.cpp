/*
 * Maps each kind of object to the function that makes its editor; static RegistraEditor objects
 * fill the table.
 */
#include "devgui/editors/Editores.h"

#include "core/model/ZCMapObjeto.h"

#include <QHash>

// Built on first use, so a static object of another source can register itself whatever the order
// of initialization.
static QHash<int, FabricaEditor>& TablaEditores()
{
    static QHash<int, FabricaEditor> tabla;
    return tabla;
}

// A second registration of a kind replaces the first.
RegistraEditor::RegistraEditor(EMITipoMapObjeto kind, FabricaEditor fabrica) { TablaEditores().insert(kind, fabrica); }

bool HayEditor(EMITipoMapObjeto kind) { return TablaEditores().contains(kind); }

ZCMapObjetoEditView* CreaEditor(ZCMapObjeto* objeto, QWidget* parent)
{
    const FabricaEditor fabrica = objeto ? TablaEditores().value(objeto->GetTipo()) : nullptr;
    return fabrica ? fabrica(objeto, parent) : nullptr;
}
