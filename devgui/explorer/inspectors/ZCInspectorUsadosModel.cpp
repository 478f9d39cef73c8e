/*
 * Fills the list of the base model by asking the object what it uses.
 */
#include "devgui/explorer/inspectors/ZCInspectorUsadosModel.h"

#include "core/model/ZCMapObjeto.h"

void ZCInspectorUsadosModel::Busca(const ZCMapObjeto* objeto, Lista& lista) const { objeto->GetObjetosQueUsas(lista); }

#include "moc_ZCInspectorUsadosModel.cpp"
