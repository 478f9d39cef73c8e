/*
 * Feeds the grid widget of the editor with columns taken directly from the object and with rows
 * that repeat the same content. No copy of the columns is kept: counts, texts and titles are read
 * from the object at each call, so changes made past this model need a new SetTitanGrid to be
 * seen. Without an object the model has no columns.
 */
#include "devgui/datamodel/ZCTitanGridEditViewModel.h"

#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"

void ZCTitanGridEditViewModel::SetTitanGrid(ZCMapObjeto* rejilla)
{
    beginResetModel();
    m_rejilla = rejilla;
    endResetModel();
}

const ZCMapObjeto* ZCTitanGridEditViewModel::GetColumna(int columna) const
{
    return m_rejilla ? GetColumnaTitanGrid(m_rejilla, columna) : nullptr;
}

int ZCTitanGridEditViewModel::columnCount(const QModelIndex& parent) const
{
    // A valid parent has no columns, as cells have no children here.
    return m_rejilla && !parent.isValid() ? NumeroColumnasTitanGrid(m_rejilla) : 0;
}

QVariant ZCTitanGridEditViewModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* columna = index.isValid() ? GetColumna(index.column()) : nullptr;
    // The row plays no part, so each row shows the same text for a column.
    return columna && (role == Qt::DisplayRole || role == Qt::EditRole) ? GetContenidoCuerpoTitanCol(columna).GetTexto()
                                                                        : QVariant();
}

QVariant ZCTitanGridEditViewModel::headerData(int section, Qt::Orientation orientacion, int role) const
{
    const ZCMapObjeto* columna =
        orientacion == Qt::Horizontal && role == Qt::DisplayRole ? GetColumna(section) : nullptr;
    return columna ? columna->GetNombre() : QVariant();
}

ZCMapObjeto* ZCTitanGridEditViewModel::NuevaColumna(int posicion)
{
    if (!m_rejilla)
        return nullptr;
    // With three columns, -1 becomes 3, the place after the last.
    const int destino = posicion == -1 ? columnCount() : posicion;
    beginInsertColumns(QModelIndex(), destino, destino);
    ZCMapObjeto* nueva = m_rejilla->NewObjeto(moTitanCol);
    // A new column is created at the end, so any other position needs a move. Both happen between
    // begin and end, so the views see one insertion.
    if (posicion != -1)
        m_rejilla->MoverObjeto(nueva, destino);
    endInsertColumns();
    return nueva;
}

void ZCTitanGridEditViewModel::DeleteColumna(int columna)
{
    ZCMapObjeto* objeto = m_rejilla ? GetColumnaTitanGrid(m_rejilla, columna) : nullptr;
    // Tested before beginRemoveColumns, which must always be matched by its end.
    if (!objeto)
        return;
    beginRemoveColumns(QModelIndex(), columna, columna);
    m_rejilla->DeleteObjeto(objeto);
    endRemoveColumns();
}

#include "moc_ZCTitanGridEditViewModel.cpp"
