#pragma once

#include <QList>
#include <QStringList>

#include <functional>

class ZCMapCaja;
class ZCMapObjeto;

/// A file or folder of a bank has another path, or is called otherwise: what names it in the loaded boxes, as a
/// property or in an `#include`, follows. Each box that has to change is locked first. For one that cannot be, `espera`
/// is asked, and true tries again; else it is told, and goes on naming the old path. Returns the objects that have
/// changed.
QList<ZCMapObjeto*> RenombraSendaScript(const QString& vieja, const QString& nueva,
                                        const std::function<bool(const ZCMapCaja*)>& espera = nullptr);
/// What in the loaded boxes names a file or folder, or something in it: objects and scripts, as people call them.
QStringList GetQuienNombraElScript(const QString& senda);
