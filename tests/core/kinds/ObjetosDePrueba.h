#pragma once

#include "core/model/ZCMapCaja.h"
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

/// Two boxes of the store, the second inheriting the first: clients, and orders that point to their client and to an
/// item of a static table.
struct Ventas
{
    ZCMapCaja* datos;
    ZCMapCaja* caja;
    ZCMapObjeto* clientes;
    ZCMapObjeto* pedidos;
};
Ventas NuevasVentas();
