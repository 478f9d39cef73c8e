#pragma once

#include "core/model/ZCMapObjeto.h"

// What several kinds have in common.

/// The i-th sub-object of a kind in the user's order; null outside the list.
inline ZCMapObjeto* GetSubObjeto(const ZCMapObjeto* o, EMITipoMapObjeto kind, int i)
{
    const ZCSublista* lista = o->GetSublista(kind);
    return lista ? lista->value(i) : nullptr;
}

/// The object that a property of type tdReferenciaTotal or tdReferencia names; null when it is not loaded.
ZCMapObjeto* GetObjetoPropiedad(int, const ZCMapObjeto*);

/// The language of a process or an event handler: 0 the platform's own, 1 JavaScript.
int GetLenguajeScript(const ZCMapObjeto*);
void GetPathFileScript(const ZCMapObjeto*, QString& senda);
/// A form that always opens as a dialog.
bool GetSiempreCuadroDeDialogo(const ZCMapObjeto*);
