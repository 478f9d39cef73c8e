#pragma once

#include "core/model/ZCMapObjeto.h"

// What several kinds have in common.

/// The i-th sub-object of a kind in the user's order; null outside the list.
inline ZCMapObjeto* GetSubObjeto(const ZCMapObjeto* o, EMITipoMapObjeto kind, int i)
{
    const ZCSublista* lista = o->GetSublista(kind);
    return lista ? lista->value(i) : nullptr;
}

/// All sub-objects of a kind in the user's order.
inline const ZCSublista GetSubObjetos(const ZCMapObjeto* o, EMITipoMapObjeto kind)
{
    const ZCSublista* lista = o->GetSublista(kind);
    return lista ? *lista : ZCSublista();
}

/// The objects that follow `desde`, each told by the one before it. Ends where the chain would come back to an object
/// that it has passed.
template<class F>
QList<ZCMapObjeto*> GetCadena(const ZCMapObjeto* desde, F siguiente)
{
    QList<ZCMapObjeto*> cadena;
    for (ZCMapObjeto* o = siguiente(desde); o && o != desde && !cadena.contains(o); o = siguiente(o))
        cadena.append(o);
    return cadena;
}

// Choices of objects: by identifier, or by full descriptor with the full reference as value.
void AddItemID(const ZCMapObjeto*, ZCEnumList&);
void AddItemRef(const ZCMapObjeto*, ZCEnumList&);
/// The sub-objects of a kind by identifier, in the user's order. Nothing for a null object.
void AddItemsID(const ZCMapObjeto*, EMITipoMapObjeto kind, ZCEnumList&);
/// By full descriptor, with the typed reference as value.
void AddItemTotal(const ZCMapObjeto*, ZCEnumList&);
/// The objects of a kind that the box of `o` sees, sorted; `ninguno` adds the 'none' choice.
void AddObjetosVisibles(const ZCMapObjeto* o, EMITipoMapObjeto kind, ZCEnumList&, bool ninguno = false);
/// Of them those that work on a table.
void AddObjetosVisibles(const ZCMapObjeto* o, EMITipoMapObjeto kind, const ZCIdentificadorRef& tabla, ZCEnumList&,
                        bool ninguno = false);
/// The same as a list. Empty for an object in no box.
QList<const ZCMapObjeto*> GetObjetosVisibles(const ZCMapObjeto* o, EMITipoMapObjeto kind);

/// False for an object in no box.
bool EstaEnCajaAplicacion(const ZCMapObjeto*);
/// Whether a reference names any object; it need not be there.
bool NombraObjeto(const ZCIdentificadorRef&);
/// The views that take one record or a list of a table.
void AddObjetosAparcables(const ZCMapObjeto* o, EMIOrigenDeDatos, const ZCIdentificadorRef& tabla, ZCEnumList&,
                          bool ninguno = true);
/// The same without `o` itself.
void AddOtrosAparcables(const ZCMapObjeto* o, EMIOrigenDeDatos, const ZCIdentificadorRef& tabla, ZCEnumList&,
                        bool ninguno);
/// The objects of a kind that work on the same table as `o`, sorted.
void AddObjetosDeSuTabla(const ZCMapObjeto* o, EMITipoMapObjeto kind, ZCEnumList&, bool ninguno = true);

// Properties in a row, ten for most kinds, may name a chain of objects: each is opened from what the one before it
// delivers. The chain ends at the first empty slot. `primera` is the first of these properties.
constexpr int numeroObjetosCadena = 10;
constexpr bool EsDeCadena(int i, int primera) { return i >= primera && i < primera + numeroObjetosCadena; }
/// Slots from 0 on; empty outside them.
const ZCIdentificadorTotal& GetIdObjetoCadena(const ZCMapObjeto*, int primera, int n, int total = numeroObjetosCadena);
bool SetIdObjetoCadena(ZCMapObjeto*, int primera, int n, const ZCIdentificadorTotal&, int total = numeroObjetosCadena);
void GetIdObjetosCadena(const ZCMapObjeto*, int primera, QList<ZCIdentificadorTotal>&, int total = numeroObjetosCadena);
void SetIdObjetosCadena(ZCMapObjeto*, int primera, const QList<ZCIdentificadorTotal>&, int total = numeroObjetosCadena);
/// The first view in the chain; null when there is none or it is not loaded.
ZCMapObjeto* GetVistaCadena(const ZCMapObjeto*, int primera);
/// All slots before the property `i` are filled.
bool EstaLlenaCadenaHasta(const ZCMapObjeto*, int primera, int i);
/// The choices of a slot behind the first.
void AddSiguientesCadena(const ZCMapObjeto*, int primera, int i, ZCEnumList&);

/// For the row of a kind whose formulas read the records of its table.
void GetTablaDeFormulas(int, ZCMapObjeto*, ZCIdentificadorRef&);
/// The object that a property of type tdReferenciaTotal or tdReferencia names; null when it is not loaded.
ZCMapObjeto* GetObjetoPropiedad(int, const ZCMapObjeto*);

/// The language of a process or an event handler: 0 the platform's own, 1 JavaScript.
int GetLenguajeScript(const ZCMapObjeto*);
void AddLenguajes(ZCEnumList&);
void GetPathFileScript(const ZCMapObjeto*, QString& senda);
/// A form that always opens as a dialog.
bool GetSiempreCuadroDeDialogo(const ZCMapObjeto*);

// For GetErrores of the kinds.
/// A form or grid that `o` shows has to work on its table.
void ControlaMismaTabla(const ZCMapObjeto* o, int propiedad, EMITipoMapObjeto kind, const ZCIdentificadorRef& vista,
                        const QString& texto, ZCMapErrorInfo*);
