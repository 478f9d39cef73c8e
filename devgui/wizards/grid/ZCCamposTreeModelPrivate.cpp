/*
 * Greys out fields in the tree by comparing the object of a row with the pointers that the list
 * items keep under Qt::UserRole.
 */
#include "devgui/wizards/grid/ZCCamposTreeModelPrivate.h"

#include "core/model/ZCMapObjeto.h"

#include <QListWidget>

Qt::ItemFlags ZCCamposTreeModelPrivate::flags(const QModelIndex& indice) const
{
    const ZCMapObjeto* campo = indice.isValid() ? getMapObjeto(indice) : nullptr;
    for (int i = 0; campo && i < m_elegidos->count(); ++i)
        if (m_elegidos->item(i)->data(Qt::UserRole).value<const ZCMapObjeto*>() == campo)
            return Qt::NoItemFlags;
    return ZCCamposTreeModel::flags(indice);
}

#include "moc_ZCCamposTreeModelPrivate.cpp"
