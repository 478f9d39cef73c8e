#pragma once

#include <QString>

#include <functional>

class ZCMapCaja;

/// Finds a project by its identifier: one of another version than the loaded one, perhaps.
using BuscaCaja = std::function<const ZCMapCaja*(const QString& id)>;

/// A script with all that it includes, ready to run; `caja` is what "(CurrentProject)" stands for. Without `cajas` the
/// files are those of the loaded projects.
QByteArray GetScriptEntero(const QByteArray& texto, const ZCMapCaja* caja, const BuscaCaja& cajas);
/// The first file that a script includes, or one that it includes, and that does not exist: it is left out. Empty when
/// all are there.
QString GetIncludeQueFalta(const QByteArray& texto, const ZCMapCaja* caja);
