#pragma once

#include "core/model/emi.h"

class QWidget;
class ZCMapObjeto;
class ZCMapObjetoEditView;

using FabricaEditor = ZCMapObjetoEditView* (*)(ZCMapObjeto*, QWidget* parent);

/// A row of the table of editors: a static object in the source of the editor.
struct RegistraEditor
{
    RegistraEditor(EMITipoMapObjeto kind, FabricaEditor);
};
template<class Ventana>
ZCMapObjetoEditView* NuevoEditor(ZCMapObjeto* objeto, QWidget* parent)
{
    return new Ventana(objeto, parent);
}

bool HayEditor(EMITipoMapObjeto kind);
/// A new window for the object; null for what only the inspector edits. Whoever shows it calls OnViewCreated() once.
ZCMapObjetoEditView* CreaEditor(ZCMapObjeto*, QWidget* parent);
