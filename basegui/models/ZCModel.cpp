#include "basegui/models/ZCModel.h"

ZCModel::ZCModel(QObject* pParent) : QAbstractItemModel(pParent) {}

int ZCModel::columnCount(const QModelIndex&) const { return m_aszTitulos.size(); }

QVariant ZCModel::headerData(int nSeccion, Qt::Orientation eOrientacion, int nRole) const
{
    if (eOrientacion == Qt::Horizontal && nRole == Qt::DisplayRole && nSeccion >= 0 && nSeccion < m_aszTitulos.size())
        return m_aszTitulos.at(nSeccion);
    return QAbstractItemModel::headerData(nSeccion, eOrientacion, nRole);
}

QModelIndex ZCModel::index(int nRow, int nColumn, const QModelIndex& parent) const
{
    return !parent.isValid() && hasIndex(nRow, nColumn, parent) ? createIndex(nRow, nColumn) : QModelIndex();
}

QModelIndex ZCModel::parent(const QModelIndex&) const { return QModelIndex(); }

QVariant ZCModel::GetPieData(int, int) const { return QVariant(); }
