/*
 * Passes the resets of the grid's model on to the footer's model, so that a view of the footer
 * rebuilds its sections too.
 */
#include "clientgui/grids/ZCRejillaModel_Pie.h"

ZCRejillaModel_Pie::ZCRejillaModel_Pie(ZCModel* rejilla, bool conCabeceraVertical, QObject* padre)
    : ZCModel(padre), m_rejilla(rejilla), m_delante(conCabeceraVertical)
{
    connect(rejilla, &QAbstractItemModel::modelAboutToBeReset, this, [this] { beginResetModel(); });
    connect(rejilla, &QAbstractItemModel::modelReset, this, [this] { endResetModel(); });
}

#include "moc_ZCRejillaModel_Pie.cpp"
