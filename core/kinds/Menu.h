/*
 * Gives typed access to a menu's display mode and icon, both reached by number in a generic
 * object, and declares the functions that the kind's description hooks in.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

class QIcon;
class ZCImagen;

// A menu; its entries are its launchers.

enum EMIEstiloMenu : int { menIconoYTexto = 0, menIcono, menTexto };
extern const ZCNombresEnum _apszMOMenuEstilos;

// clang-format off
/// The properties, by index.
enum : int {
    // Menu_Modo is 0 and Menu_Icono is 1, as in the table of Menu.cpp, and the count is 2.
    Menu_Modo, Menu_Icono,
    Menu_NumeroPropiedades
};

// The mode travels as qint8 and is cast without a check, so a value outside 0 to 2 would reach the
// caller unchanged.
inline EMIEstiloMenu GetEstiloMenu(const ZCMapObjeto* o) { return EMIEstiloMenu(o->Propiedad<qint8>(Menu_Modo)); }
inline bool SetEstiloMenu(ZCMapObjeto* o, EMIEstiloMenu v) { return o->SetDataPropiedad(Menu_Modo, qint8(v)); }
inline const ZCIdentificadorRef& GetIconoMenu(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Menu_Icono); }
inline bool SetIconoMenu(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Menu_Icono, v); }

inline QString GetDescripcionEstiloMenu(const ZCMapObjeto* o) { return _apszMOMenuEstilos.Texto(GetEstiloMenu(o)); }
void GetIconoMenu(const ZCMapObjeto*, QIcon&);
const ZCImagen* GetImagenIconoMenu(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadMenu(int, ZCMapObjeto*);
void GetItemsPropiedadMenu(int, ZCMapObjeto*, ZCEnumList&);
