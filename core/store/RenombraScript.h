#pragma once

#include <QList>
#include <QString>

class ZCMapObjeto;

/// A file or folder of a bank has another path, or is called otherwise: what names it in the loaded boxes, as a
/// property or in an `#include`, follows. Each box that has to change is locked first; one that cannot be is told, and
/// goes on naming the old path. Returns the objects that have changed.
QList<ZCMapObjeto*> RenombraSendaScript(const QString& vieja, const QString& nueva);
