#pragma once

#include "core/model/emi.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QList>

#include <functional>

class QWidget;
class ZCMapCaja;
class ZCMapObjeto;
class ZCSitio;

// What programs call: a wizard, and then what it was asked for.

/// The wizard for a new table, form or grid, then the object: one undo step of the main window, announced. `tabla` is
/// proposed, with `fija` for good. The box files it in its current folder. `otros` gets what else was made with it in
/// the box. Null when it was cancelled, the box does not hold that kind, or cannot be edited, which is told.
ZCMapObjeto* NuevoConAsistente(EMITipoMapObjeto, ZCMapCaja*, QWidget* parent, const ZCIdentificadorRef& tabla = {},
                               bool fija = false, QList<ZCMapObjeto*>* otros = nullptr);

/// The wizard for a new solution with its first boxes, for the program to open like any other. The server is proposed.
/// `entra` signs in to one that has no session. Null when it was cancelled.
ZCSitio* NuevaSolucion(QWidget* parent, const QString& servidor, const std::function<bool(const QString&)>& entra);

/// A solution as one file, and the way back, through a session for development. True when it is done.
bool EmpaquetaSolucion(const ZCSitio*, QWidget* parent);
bool InstalaPaquete(const QString& fichero, const QString& servidor, const QString& enganche, QWidget* parent);
