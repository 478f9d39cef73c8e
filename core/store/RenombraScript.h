#pragma once

#include <QList>
#include <QStringList>

class ZCMapObjeto;

/// A file or folder of a bank has another path, or is called otherwise: what names it in the loaded boxes, as a
/// property or in an `#include`, follows. Each box that has to change is locked first; one that cannot be is told, and
/// goes on naming the old path. Returns the objects that have changed.
QList<ZCMapObjeto*> RenombraSendaScript(const QString& vieja, const QString& nueva);
/// What in the loaded boxes names a file or folder, or something in it: objects and scripts, as people call them.
QStringList GetQuienNombraElScript(const QString& senda);
