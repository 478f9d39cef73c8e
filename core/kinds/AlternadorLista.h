/*
 * Gives typed access to the properties of an object that switches a list between up to ten views.
 * The values live in the ZCMapObjeto: the getters and setters here turn a property index into a
 * read or a SetDataPropiedad call of the right type. The views fill ten slots that follow one
 * another, and the rules declared at the end show the slots step by step, offer choices for them
 * and close gaps after a set.
 */
#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCMapObjeto.h"

// Switches between other views of the same list.

// clang-format off
/// The properties, by index.
enum : int {
    // The ten slots must stay together and in order: the rules loop from AlternadorLista_Objeto1
    // to AlternadorLista_Objeto10 and reach the neighbours with i - 1 and i + 1. As the first one
    // is 0, a slot's property index is also its number.
    AlternadorLista_Objeto1, AlternadorLista_Objeto2, AlternadorLista_Objeto3, AlternadorLista_Objeto4,
    AlternadorLista_Objeto5, AlternadorLista_Objeto6, AlternadorLista_Objeto7, AlternadorLista_Objeto8,
    AlternadorLista_Objeto9, AlternadorLista_Objeto10, AlternadorLista_Toolbar, AlternadorLista_PosicionToolbar,
    AlternadorLista_CambioVistaPrivado, AlternadorLista_TimerMilisegundos,
    AlternadorLista_NumeroPropiedades
};

inline const ZCIdentificadorRef& GetToolbarAlternadorLista(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(AlternadorLista_Toolbar); }
inline bool SetToolbarAlternadorLista(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(AlternadorLista_Toolbar, v); }
// The enum is kept as a qint8, so this template argument and the cast in the setter must stay the
// same type.
inline EMIPosicionGeneric GetPosicionToolbarAlternadorLista(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(AlternadorLista_PosicionToolbar)); }
inline bool SetPosicionToolbarAlternadorLista(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(AlternadorLista_PosicionToolbar, qint8(v)); }
inline bool EsCambioVistaPrivadoAlternadorLista(const ZCMapObjeto* o) { return o->Propiedad<bool>(AlternadorLista_CambioVistaPrivado); }
inline bool SetCambioVistaPrivadoAlternadorLista(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(AlternadorLista_CambioVistaPrivado, v); }
inline unsigned int GetTimerAlternadorLista(const ZCMapObjeto* o) { return o->Propiedad<unsigned int>(AlternadorLista_TimerMilisegundos); }
inline bool SetTimerAlternadorLista(ZCMapObjeto* o, unsigned int v) { return o->SetDataPropiedad(AlternadorLista_TimerMilisegundos, v); }

// The index i is a slot from 0 to 9, not a position among the filled ones.
inline const ZCIdentificadorTotal& GetIdObjetoAlternadorLista(const ZCMapObjeto* o, int i) { return GetIdObjetoCadena(o, AlternadorLista_Objeto1, i); }
inline bool SetIdObjetoAlternadorLista(ZCMapObjeto* o, int i, const ZCIdentificadorTotal& v) { return SetIdObjetoCadena(o, AlternadorLista_Objeto1, i, v); }
/// The slots that are set.
void GetIdObjetosAlternadorLista(const ZCMapObjeto*, QList<ZCIdentificadorTotal>&);
/// The views for an origin, without the alternator itself.
void GetAllObjetosParaAlternadorLista(const ZCMapObjeto*, EMIOrigenDeDatos, ZCIdentificadorRef& tabla, ZCEnumList&, bool ninguno);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadAlternadorLista(int, ZCMapObjeto*);
void PostSetPropiedadAlternadorLista(int, ZCMapObjeto*);
void GetItemsPropiedadAlternadorLista(int, ZCMapObjeto*, ZCEnumList&);
