#pragma once

#include <QModelIndexList>

class QAbstractItemModel;
class ZCProcesadorListaClient;

// Somebody types a name into a list.

/// The position of the record whose field is the text, or with `comienzo` begins so, whether it has been read or not;
/// -1 for none.
int FilaPorNombre(const ZCProcesadorListaClient&, int campo, const QString& texto, bool comienzo);

/// For `match` of a model over the records of a list, whose column shows the field `ruta`: `halladas` among the rows
/// that have been read, unless another one has the whole name.
QModelIndexList FilaTecleada(const QAbstractItemModel&, const ZCProcesadorListaClient*, const QString& ruta,
                             const QModelIndexList& halladas, const QModelIndex& desde, int rol,
                             const QVariant& buscado, Qt::MatchFlags);
/// How many that has found so far.
int GetFilasHalladas();
