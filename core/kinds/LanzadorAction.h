/*
 * Gives typed access to the four properties of a launcher. The mode tells which of the three
 * targets counts: the action, the menu or the stock menu; a separator uses none. The setters write
 * one property and leave the others alone, so a target from an earlier mode may still be stored,
 * and readers should look at the mode first.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

// One entry of a menu or toolbar.

enum EMIEstiloLanzadorAction : int { lanAccion = 0, lanMenu, lanMenuEnStock, lanSeparador };
extern const ZCNombresEnum _apszMOLanzadorActionEstilos;

/// Menus that the client builds by itself.
enum EMIMenuStockLanzadorAction : int {
    // These numbers are stored in the object and also index the table of names, so they must stay
    // contiguous from 0 and keep their order.
    stkFicha = 0,
    stkLista,
    stkNavegante,
    stkVentana,
    stkVer,
    // Offered as a choice only to a launcher that already has it.
    stkPersonalizar,
    stkEstilo,
    stkIdioma,
    stkBarraDeHerramientas,
    stkVistasAlternativas,
    stkCestas,
    stkListaExtendida
};
extern const ZCNombresEnum _apszMOLanzadorActionMenusStock;

// clang-format off
/// The properties, by index.
enum : int {
    // Each value is the row of the property in the table of the kind.
    LanzadorAction_Modo, LanzadorAction_Accion, LanzadorAction_Menu, LanzadorAction_MenuEnStock,
    LanzadorAction_NumeroPropiedades
};

// The mode is kept in one signed byte and cast back without a range check, so what is stored must
// be a value of the enum.
inline EMIEstiloLanzadorAction GetEstiloLanzadorAction(const ZCMapObjeto* o) { return EMIEstiloLanzadorAction(o->Propiedad<qint8>(LanzadorAction_Modo)); }
inline bool SetEstiloLanzadorAction(ZCMapObjeto* o, EMIEstiloLanzadorAction v) { return o->SetDataPropiedad(LanzadorAction_Modo, qint8(v)); }
inline const ZCIdentificadorRef& GetActionLanzadorAction(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(LanzadorAction_Accion); }
inline bool SetActionLanzadorAction(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(LanzadorAction_Accion, v); }
inline const ZCIdentificadorRef& GetMenuLanzadorAction(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(LanzadorAction_Menu); }
inline bool SetMenuLanzadorAction(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(LanzadorAction_Menu, v); }
// Meaningful only when the mode is lanMenuEnStock; a stored 0 reads as stkFicha whatever the mode.
inline EMIMenuStockLanzadorAction GetMenuEnStockLanzadorAction(const ZCMapObjeto* o) { return EMIMenuStockLanzadorAction(o->Propiedad<qint8>(LanzadorAction_MenuEnStock)); }
inline bool SetMenuEnStockLanzadorAction(ZCMapObjeto* o, EMIMenuStockLanzadorAction v) { return o->SetDataPropiedad(LanzadorAction_MenuEnStock, qint8(v)); }

inline bool EsSeparadorLanzadorAction(const ZCMapObjeto* o) { return GetEstiloLanzadorAction(o) == lanSeparador; }
inline QString GetDescripcionEstiloLanzadorAction(const ZCMapObjeto* o) { return _apszMOLanzadorActionEstilos.Texto(GetEstiloLanzadorAction(o)); }
inline QString GetDescripcionMenuEnStockLanzadorAction(const ZCMapObjeto* o) { return _apszMOLanzadorActionMenusStock.Texto(GetMenuEnStockLanzadorAction(o)); }
// Hands over the whole table of names, without the exception that the property's own list makes
// for stkPersonalizar.
inline void GetMenusEnStockLanzadorAction(ZCEnumList& items) { _apszMOLanzadorActionMenusStock.AddItems(items); }
/// A menu or toolbar launches the action, or opens the menu.
bool TienesMapObjetoEnAlgunLanzadorAction(const ZCMapObjeto* menu, const ZCMapObjeto*);
// Matches launchers in stock menu mode only, so a number left over from another mode does not
// count.
bool TienesMenuStockEnAlgunLanzadorAction(const ZCMapObjeto* menu, EMIMenuStockLanzadorAction);
// clang-format on

// Called by the object itself.
void OnInitLanzadorAction(ZCMapObjeto*);
bool IsVisiblePropiedadLanzadorAction(int, ZCMapObjeto*);
void GetItemsPropiedadLanzadorAction(int, ZCMapObjeto*, ZCEnumList&);
