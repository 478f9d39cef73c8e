#pragma once

#include <QList>

class QString;
class ZCMapObjeto;

/// A line for the question before objects are deleted: who else uses them, the first few by name. Empty for nobody.
QString FraseUsuarios(const QList<ZCMapObjeto*>& objetos);
