/*
 * Gives models a flat table whose width is the number of column titles, with empty footer cells
 * unless a subclass supplies them.
 */
#include "basegui/models/ZCModel.h"

ZCModel::ZCModel(QObject* parent) : QAbstractItemModel(parent) {}

int ZCModel::columnCount(const QModelIndex&) const { return m_titulosColumnas.size(); }

QVariant ZCModel::headerData(int seccion, Qt::Orientation orientacion, int role) const
{
    if (orientacion == Qt::Horizontal && role == Qt::DisplayRole && seccion >= 0 && seccion < m_titulosColumnas.size())
        return m_titulosColumnas.at(seccion);
    return QAbstractItemModel::headerData(seccion, orientacion, role);
}

QModelIndex ZCModel::index(int row, int column, const QModelIndex& parent) const
{
    // A valid parent has no children, which keeps the table flat; `hasIndex` refuses rows and
    // columns out of range.
    return !parent.isValid() && hasIndex(row, column, parent) ? createIndex(row, column) : QModelIndex();
}

QModelIndex ZCModel::parent(const QModelIndex&) const { return QModelIndex(); }

QVariant ZCModel::GetPieData(int, int) const { return QVariant(); }
