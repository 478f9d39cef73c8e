#pragma once

#include "core/model/ZCMapObjeto.h"

#include <QStringList>

/// Objects, and what they answer about themselves, for the tests of this folder.

/// In a box or in another object. `tabla` is the table that it works on, or the parent of a table.
ZCMapObjeto* Nuevo(ZCContenedorMapObjetos*, EMITipoMapObjeto, const QByteArray& id, const ZCMapObjeto* tabla = nullptr);
QStringList Ids(const ZCMapObjeto*, EMITipoMapObjeto);
/// The texts of a choice list.
QStringList Items(const ZCMapObjeto*, int propiedad);
QList<int> Visibles(const ZCMapObjeto*);
ZCIdentificadorRef TablaDe(const ZCMapObjeto*, int propiedad);
