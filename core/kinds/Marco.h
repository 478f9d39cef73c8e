/*
 * Gives typed access to the properties of a main window and declares what is built around it:
 * finding the window an application starts with, creating the standard objects, and following a
 * path through its docks. The accessors reach a generic object by property number, so the enum,
 * the table in Marco.cpp and the types used here have to agree.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

class QIcon;

// The main window of an application.

enum EMIModoArranqueMarco : int { arrTab = 0, arrMDI, arrSDI };
// The declaration is needed for more than the inline description below: without it the constexpr
// definition in Marco.cpp would have internal linkage.
extern const ZCNombresEnum _apszMOMarcoModosArranque;

// clang-format off
/// The properties, by index.
enum : int {
    // Values run from 0 to 4, which makes the count 5. A property added in the middle would shift
    // the later ones away from their rows.
    Marco_Icono, Marco_Titulo, Marco_FormularioPrincipal, Marco_ModoArranque, Marco_MenuPrincipal,
    Marco_NumeroPropiedades
};

inline const ZCIdentificadorRef& GetIconoMarco(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Marco_Icono); }
inline bool SetIconoMarco(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Marco_Icono, v); }
inline const ZCFormula& GetTituloMarco(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Marco_Titulo); }
inline bool SetTituloMarco(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Marco_Titulo, v); }
inline const ZCIdentificadorRef& GetFormularioMarco(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Marco_FormularioPrincipal); }
inline bool SetFormularioMarco(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Marco_FormularioPrincipal, v); }
// Kept as qint8, the tdInt8 of the table, and cast back without a range check: a stored 1 becomes
// arrMDI.
inline EMIModoArranqueMarco GetModoArranqueMarco(const ZCMapObjeto* o) { return EMIModoArranqueMarco(o->Propiedad<qint8>(Marco_ModoArranque)); }
inline bool SetModoArranqueMarco(ZCMapObjeto* o, EMIModoArranqueMarco v) { return o->SetDataPropiedad(Marco_ModoArranque, qint8(v)); }
inline const ZCIdentificadorRef& GetMenuMarco(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Marco_MenuPrincipal); }
inline bool SetMenuMarco(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Marco_MenuPrincipal, v); }

// Shares its name with the accessor of the reference; the second argument chooses this one, which
// fills in the picture itself.
void GetIconoMarco(const ZCMapObjeto*, QIcon&);
inline QString GetDescripcionModoArranqueMarco(const ZCMapObjeto* o) { return _apszMOMarcoModosArranque.Texto(GetModoArranqueMarco(o)); }
/// The frame with which the client opens an application: its own, else the first that it inherits. Null without one.
const ZCMapObjeto* GetMarcoInicio(const ZCMapCaja*);
// The standard objects of a new application.
ZCMapObjeto* mapwizard_createMarcoEstandar(ZCMapCaja*, const QString& nombre);
// Null when the menu could not be created.
ZCMapObjeto* mapwizard_createMenuEstandar(ZCMapCaja*, const QString& nombre);
ZCMapObjeto* mapwizard_createToolBarEstandar(ZCMapCaja*, const QString& nombre);
// clang-format on

// Called by the object itself.
void GetItemsPropiedadMarco(int, ZCMapObjeto*, ZCEnumList&);
// The last parameter is an output: the dock that bears the name, or null, while the result is the
// object that the dock holds.
const ZCMapObjeto* SigueSendaMarco(const ZCMapObjeto*, const ZCIdentificadorPrimario&, const ZCMapObjeto*&);
