/*
 * Gives typed access to the two settings of a toolbar, which the object stores as small integers.
 * The getters turn the stored number into an enum, and from there it becomes either a text for the
 * user or a Qt value for the widget.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

#include <QSize>

// A toolbar; its entries are its launchers.

enum EMIEstiloToolbar : int { tbrIconoYTextoDebajo = 0, tbrIconoYTextoAlLado, tbrIcono, tbrTexto };
// This extern declaration gives the constexpr definition external linkage; without it the constant
// would be private to its source file.
extern const ZCNombresEnum _apszMOToolbarEstilos;

enum EMISizeIconoToolbar : int { tbiPequeno = 0, tbiMediano, tbiGrande };
extern const ZCNombresEnum _apszMOToolbarSizeIconos;

// clang-format off
/// The properties, by index.
enum : int {
    // Must follow the order of the property table; the last name is then the count, here 2.
    Toolbar_Modo, Toolbar_TamanoIcono,
    Toolbar_NumeroPropiedades
};

// The cast checks no range, so a stored number outside the enum passes through to the callers.
inline EMIEstiloToolbar GetEstiloToolbar(const ZCMapObjeto* o) { return EMIEstiloToolbar(o->Propiedad<qint8>(Toolbar_Modo)); }
inline bool SetEstiloToolbar(ZCMapObjeto* o, EMIEstiloToolbar v) { return o->SetDataPropiedad(Toolbar_Modo, qint8(v)); }
inline EMISizeIconoToolbar GetSizeIconoToolbar(const ZCMapObjeto* o) { return EMISizeIconoToolbar(o->Propiedad<qint8>(Toolbar_TamanoIcono)); }
inline bool SetSizeIconoToolbar(ZCMapObjeto* o, EMISizeIconoToolbar v) { return o->SetDataPropiedad(Toolbar_TamanoIcono, qint8(v)); }

inline QString GetDescripcionEstiloToolbar(const ZCMapObjeto* o) { return _apszMOToolbarEstilos.Texto(GetEstiloToolbar(o)); }
inline QString GetDescripcionSizeIconoToolbar(const ZCMapObjeto* o) { return _apszMOToolbarSizeIconos.Texto(GetSizeIconoToolbar(o)); }
Qt::ToolButtonStyle GetQtStyleToolbar(const ZCMapObjeto*);
QSize GetQtSizeIconoToolbar(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadToolbar(int, ZCMapObjeto*);
