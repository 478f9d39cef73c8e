/*
 * Keeps a list of fields with their texts and shows it as rows below a table node. The list is
 * what counts: a field and its text are read from it by row, and the nodes only give the tree its
 * shape. Adding and deleting therefore change list and nodes together, while moving changes the
 * list alone. The table has to be set before fields are added.
 */
#include "devgui/pickers/ZCTablaCamposModel.h"

#include "core/kinds/Campo.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCTablaCamposModel::ZCTablaCamposModel(QObject* parent) : ZCTreeModel(parent) { m_titulosColumnas.append(tr("Campo")); }

QModelIndex ZCTablaCamposModel::SetMapTabla(const ZCMapObjeto* tabla)
{
    beginResetModel();
    // Setting the same table again keeps its fields and just rebuilds the nodes.
    if (tabla != m_tabla)
        m_campos.clear();
    m_tabla = tabla;
    m_raizArbol->ReinitRoot(nullptr);
    endResetModel();
    return index(0, 0);
}

void ZCTablaCamposModel::CargarNodo(ZCTreeItem* nodo) const
{
    if (!m_tabla)
        return;
    if (nodo == m_raizArbol) {
        if (!m_campos.isEmpty())
            nodo->AddChild(const_cast<ZCMapObjeto*>(m_tabla), NodoTabla);
    } else if (nodo->GetTipo() == NodoTabla) {
        for (const auto& campo : m_campos)
            nodo->AddChild(const_cast<ZCMapObjeto*>(campo.first), NodoCampo);
    }
}

QModelIndex ZCTablaCamposModel::AddCampo(const ZCMapObjeto* campo, const QByteArray& texto)
{
    if (rowCount() == 0) {
        beginInsertRows(QModelIndex(), 0, 0);
        // The table node appears with the first field. It is marked as loaded because its children
        // are added by hand; loading it from the list later would add them twice.
        m_raizArbol->AddChild(const_cast<ZCMapObjeto*>(m_tabla), NodoTabla)->SetCargado(true);
        endInsertRows();
    }
    const QModelIndex nodoTabla = index(0, 0);
    const int fila = rowCount(nodoTabla);
    beginInsertRows(nodoTabla, fila, fila);
    m_campos.append({campo, texto});
    GetItem(nodoTabla)->AddChild(const_cast<ZCMapObjeto*>(campo), NodoCampo);
    endInsertRows();
    return index(fila, 0, nodoTabla);
}

bool ZCTablaCamposModel::EsCampo(const QModelIndex& indice) const
{
    return indice.isValid() && GetItem(indice)->GetTipo() == NodoCampo;
}

// List entry and node leave at the same row, or later rows would show the wrong field. The table
// node stays after its last field is gone, and AddCampo uses it again.
bool ZCTablaCamposModel::BorraCampo(const QModelIndex& indice)
{
    if (!EsCampo(indice))
        return false;
    const int fila = indice.row();
    const QModelIndex nodoTabla = indice.parent();
    beginRemoveRows(nodoTabla, fila, fila);
    GetItem(nodoTabla)->DeleteChild(fila);
    m_campos.removeAt(fila);
    endRemoveRows();
    return true;
}

QModelIndex ZCTablaCamposModel::MueveCampo(const QModelIndex& indice, int filas)
{
    // At either end there is no neighbour: row 0 moved by -1 asks for row -1, which gives an
    // invalid index and moves nothing.
    const QModelIndex destino =
        EsCampo(indice) ? index(indice.row() + filas, indice.column(), indice.parent()) : QModelIndex();
    if (!destino.isValid())
        return {};
    // Persistent indexes are not changed, so a selection stays on its row; the returned index is
    // the one that follows the field.
    emit layoutAboutToBeChanged();
    m_campos.swapItemsAt(indice.row(), destino.row()); // rows are read through this list: the nodes stay
    emit layoutChanged();
    return destino;
}

const ZCMapObjeto* ZCTablaCamposModel::GetMapCampo(QModelIndex indice) const
{
    // Taken from the list and not from the node, whose pointer may belong to a neighbour after a
    // move.
    return EsCampo(indice) ? m_campos.at(indice.row()).first : nullptr;
}

QVariant ZCTablaCamposModel::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid() || indice.column() != 0)
        return {};
    const ZCMapObjeto* campo = GetMapCampo(indice);
    if (rol == Qt::DisplayRole && m_tabla)
        return EsCampo(indice) ? QString::fromLatin1(m_campos.at(indice.row()).second)
                               : m_tabla->GetIdentificador().GetTexto();
    if (rol != Qt::DecorationRole)
        return {};
    if (!EsCampo(indice))
        return m_tabla ? QVariant(GetGestorRecursos()->GetIcono(moTabla)) : QVariant();
    // An entry that is null or no field still shows its text, but no icon.
    if (!campo || campo->GetTipo() != moCampo)
        return {};
    QString ruta;
    GetMimeSourceIcosCampo(campo, ruta);
    return GetGestorRecursos()->GetIconoDeRuta(ruta);
}

#include "moc_ZCTablaCamposModel.cpp"
