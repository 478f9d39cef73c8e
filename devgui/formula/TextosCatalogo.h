#pragma once

#include <QString>

class QAbstractItemModel;
class QObject;
class ZCMapObjeto;

// How single objects are written in formulas of both languages.

/// As stored: "~BOX@ID" a constant, "$BOX@ID" a variable, "fun:BOX@ID(" a function, "dll:BOX@LIBRARY.ID(" one of a
/// library. Empty for anything else.
QString ReferenciaEnFormula(const ZCMapObjeto*);
/// What follows the "(" of a function, with the names of its parameters. Empty for anything else.
QString ParametrosEnFormula(const ZCMapObjeto*);

/// `campo` is the field, or the static table whose name is meant; `camino` the path that leads there.
QString CampoEnScript(const ZCMapObjeto* campo, const QString& camino);
QString ConstanteEnScript(const ZCMapObjeto*);
QString VariableEnScript(const ZCMapObjeto*, bool global);

/// The operators of a language with what they do.
QAbstractItemModel* CreaModeloOperadores(int lenguaje, QObject* parent);
/// What can be asked of a field, by name.
QAbstractItemModel* CreaModeloFuncionesCampo(QObject* parent);
