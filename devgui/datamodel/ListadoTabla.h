#pragma once

#include <QHash>
#include <QString>

class ZCMapObjeto;

/// The definition of a table as people print it: HTML for a text document. Its pictures are those of
/// IconosListadoTabla.
QString printTabla(ZCMapObjeto* tabla, const QString& titulo);
/// The path of each picture by the name that the listing gives it.
QHash<QString, QString> IconosListadoTabla();
