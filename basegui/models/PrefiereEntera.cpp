/*
 * Replaces a single prefix hit by the neighbouring row whose whole text matches, ignoring case.
 */
#include "basegui/models/PrefiereEntera.h"

#include <QVariant>

QModelIndexList PrefiereEntera(const QModelIndexList& halladas, int rol, const QVariant& buscado, Qt::MatchFlags como)
{
    const QString texto = buscado.toString();
    if (halladas.size() != 1 || (como & 15) != Qt::MatchStartsWith || texto.isEmpty())
        return halladas;
    // Searches down, then up, until the prefix ends. For "Ana", the hit "Anabel" gives way to
    // "Ana" just above it.
    for (const int paso : {1, -1}) {
        for (QModelIndex i = halladas.first(); i.isValid(); i = i.sibling(i.row() + paso, i.column())) {
            const QString suyo = i.data(rol).toString();
            if (!suyo.startsWith(texto, Qt::CaseInsensitive))
                break;
            if (suyo.size() == texto.size())
                return {i};
        }
    }
    return halladas;
}
