#pragma once

#include <QModelIndexList>

/// For `match` of a list: who types a name into it gets the row that has all of it, although longer ones that begin so
/// stand around it.
QModelIndexList PrefiereEntera(const QModelIndexList& halladas, int rol, const QVariant& buscado, Qt::MatchFlags);
