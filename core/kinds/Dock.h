/*
 * Gives typed access to the properties of a dock, which is a plain ZCMapObjeto whose values are
 * reached by index. The choices are kept as qint8 and cast to their enumeration on reading,
 * without a range check. Setters hand back the result of SetDataPropiedad, and the description
 * functions turn a stored number into its name.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Places a form, a toolbar or a basket at an edge of the main window.

enum EMIPosicionDock : int { pdkArriba = 0, pdkAbajo, pdkIzquierda, pdkDerecha };
extern const ZCNombresEnum _apszMODockPosiciones;

enum EMIModoAparcamientoDock : int { adkIncluir = 0, adkAnadir };
extern const ZCNombresEnum _apszMODockModosAparcamiento;

// Matters for forms; IsVisiblePropiedadDock hides this choice for any other docked object.
enum EMITiposWidgetDock : int { wdkDock = 0, wdkToolbar };
extern const ZCNombresEnum _apszMODockTiposWidget;

// clang-format off
/// The properties, by index.
enum : int {
    // These indexes are also the storage order in Dock.cpp. The first four line up with the older
    // layout in Dock_migracion.cpp, so moving them would pair old values with the wrong
    // properties.
    Dock_Objeto, Dock_Posicion, Dock_ModoAparcar, Dock_CondicionVisibleInicial, Dock_TipoVentana,
    Dock_NumeroPropiedades
};

inline const ZCIdentificadorTotal& GetIdObjetoDock(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Dock_Objeto); }
inline bool SetIdObjetoDock(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Dock_Objeto, v); }
// Read as qint8 because Dock.cpp declares the property tdInt8; the type asked for has to agree
// with the declared one.
inline EMIPosicionDock GetPosicionDock(const ZCMapObjeto* o) { return EMIPosicionDock(o->Propiedad<qint8>(Dock_Posicion)); }
inline bool SetPosicionDock(ZCMapObjeto* o, EMIPosicionDock v) { return o->SetDataPropiedad(Dock_Posicion, qint8(v)); }
inline EMIModoAparcamientoDock GetModoAparcamientoDock(const ZCMapObjeto* o) { return EMIModoAparcamientoDock(o->Propiedad<qint8>(Dock_ModoAparcar)); }
inline bool SetModoAparcamientoDock(ZCMapObjeto* o, EMIModoAparcamientoDock v) { return o->SetDataPropiedad(Dock_ModoAparcar, qint8(v)); }
inline const ZCFormula& GetCondicionVisibleDock(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Dock_CondicionVisibleInicial); }
inline bool SetCondicionVisibleDock(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Dock_CondicionVisibleInicial, v); }
// Returns the stored value even when the docked object is no form, so check the kind of object
// where that matters.
inline EMITiposWidgetDock GetTipoWidgetDock(const ZCMapObjeto* o) { return EMITiposWidgetDock(o->Propiedad<qint8>(Dock_TipoVentana)); }
inline bool SetTipoWidgetDock(ZCMapObjeto* o, EMITiposWidgetDock v) { return o->SetDataPropiedad(Dock_TipoVentana, qint8(v)); }

// Takes its text from a name table of its own in Dock_reglas.cpp, not from _apszMODockPosiciones.
QString GetDescripcionPosicionDock(const ZCMapObjeto*);
inline QString GetDescripcionModoAparcamientoDock(const ZCMapObjeto* o) { return _apszMODockModosAparcamiento.Texto(GetModoAparcamientoDock(o)); }
inline QString GetDescripcionTipoWidgetDock(const ZCMapObjeto* o) { return _apszMODockTiposWidget.Texto(GetTipoWidgetDock(o)); }
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadDock(int, ZCMapObjeto*);
void GetItemsPropiedadDock(int, ZCMapObjeto*, ZCEnumList&);
