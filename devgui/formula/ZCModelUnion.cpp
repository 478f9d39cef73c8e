/*
 * Shows the rows of several models as one flat list. No mapping is stored: a row number is
 * translated on each request, by subtracting the row counts of the models that come before. When a
 * source is reset, loses rows or is destroyed, the whole union is reset, since the rows of later
 * models move too.
 */
#include "devgui/formula/ZCModelUnion.h"

void ZCModelUnion::AddModel(QAbstractItemModel* modelo)
{
    beginResetModel();
    m_modelos.append(modelo);
    endResetModel();
    connect(modelo, &QAbstractItemModel::modelAboutToBeReset, this, [this] { beginResetModel(); });
    connect(modelo, &QAbstractItemModel::modelReset, this, [this] { endResetModel(); });
    connect(modelo, &QAbstractItemModel::rowsAboutToBeRemoved, this, [this] { beginResetModel(); });
    connect(modelo, &QAbstractItemModel::rowsRemoved, this, [this] { endResetModel(); });
    // When destroyed() arrives, the derived parts of the source are already gone, so here its
    // pointer is only compared to take it off the list.
    connect(modelo, &QObject::destroyed, this, [this, modelo] {
        beginResetModel();
        m_modelos.removeOne(modelo);
        endResetModel();
    });
}

QAbstractItemModel* ZCModelUnion::GetModelIndex(int row, int column, QModelIndex& indice) const
{
    for (QAbstractItemModel* modelo : m_modelos) {
        const int filas = modelo->rowCount();
        if (row < filas) {
            indice = modelo->index(row, column);
            return modelo;
        }
        // With models of 3 and 4 rows, row 5 passes the first one (5 - 3 = 2) and is row 2 of the
        // second.
        row -= filas;
    }
    return nullptr;
}

// The range is not checked here: an index beyond the last row gets an empty QVariant from data().
QModelIndex ZCModelUnion::index(int row, int column, const QModelIndex&) const { return createIndex(row, column); }

int ZCModelUnion::rowCount(const QModelIndex& parent) const
{
    int filas = 0;
    if (!parent.isValid())
        for (const QAbstractItemModel* modelo : m_modelos)
            filas += modelo->rowCount();
    return filas;
}

QVariant ZCModelUnion::data(const QModelIndex& indice, int role) const
{
    QModelIndex suyo;
    const QAbstractItemModel* modelo = GetModelIndex(indice.row(), indice.column(), suyo);
    return modelo ? modelo->data(suyo, role) : QVariant();
}

#include "moc_ZCModelUnion.cpp"
