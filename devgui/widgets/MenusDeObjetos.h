#pragma once

#include "core/values/ZCIdentificadorRef.h"

#include <QMap>

class QAction;
class QMenu;
class QMenuBar;
class QToolBar;
class QWidget;
class ZCMapObjeto;

// Menus and toolbars as a solution describes them. All that are built with one action map share one QAction for each
// Action object; these belong to the owner widget, which the map must not outlive. Afterwards the caller walks the map
// and connects what it holds. Launchers of objects that are not loaded are left out; stock menus are those of
// AccionesEnStock.h at the time of the call.

using ZCMapaAcciones = QMap<ZCIdentificadorRef, QAction*>;

/// Never null; empty for a menu without launchers. It belongs to the owner.
QMenu* createMenu(const ZCMapObjeto* menu, QWidget* propietario, QMap<ZCIdentificadorRef, QAction*>& acciones);
/// Below the menus of `senda`, none of which it shows again.
QMenu* createMenu(const ZCMapObjeto* menu, QWidget* propietario, QMap<ZCIdentificadorRef, QAction*>& acciones,
                  QList<const ZCMapObjeto*>& senda);
/// Puts the entries of a menu into a menu bar, all with their texts: by itself a bar shows only the icon of an entry
/// that has one.
void populateMenuBar(QMenuBar* barra, const QMenu* menu);
QToolBar* createToolbar(const ZCMapObjeto* toolbar, QWidget* propietario, QMap<ZCIdentificadorRef, QAction*>& acciones);
void populateToolbar(QToolBar* barra, const ZCMapObjeto* toolbar, QWidget* propietario,
                     QMap<ZCIdentificadorRef, QAction*>& acciones);
