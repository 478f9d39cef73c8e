/*
 * Decides which cells can be edited: the values of NodoPropiedad rows, and none while m_editable
 * is false. buddy() asks the virtual flags(), so a subclass that disables a value also stops its
 * description from leading there.
 */
#include "devgui/editors/inspector/ZCPropertyModel.h"

ZCPropertyModel::ZCPropertyModel(QObject* parent) : ZCMapModel(parent)
{
    m_titulosColumnas << tr("Descripción") << tr("Valor");
}

Qt::ItemFlags ZCPropertyModel::flags(const QModelIndex& index) const
{
    if (!index.isValid() || !m_editable)
        return Qt::NoItemFlags;
    const Qt::ItemFlags flags = QAbstractItemModel::flags(index);
    return GetItem(index)->GetTipo() == NodoPropiedad && index.column() == 1 ? flags | Qt::ItemIsEditable : flags;
}

QModelIndex ZCPropertyModel::buddy(const QModelIndex& index) const
{
    if (!index.isValid() || index.column() != 0)
        return index;
    const QModelIndex valor = index.sibling(index.row(), 1);
    return flags(valor) & Qt::ItemIsEnabled ? valor : index;
}

#include "moc_ZCPropertyModel.cpp"
