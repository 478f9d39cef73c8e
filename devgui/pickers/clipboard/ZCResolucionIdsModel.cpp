/*
 * Shows unresolved identifiers as a tree, with their users as children, and edits the choices in
 * the second column. The nodes hold pointers instead of copies: those of the first level into
 * m_claves, those of the users into the map given to Init. That map must therefore outlive the
 * model's use and stay unchanged, and so must the map of choices, which data reads and setData
 * writes directly.
 */
#include "devgui/pickers/clipboard/ZCResolucionIdsModel.h"

#include "core/values/ZCEnumList.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QApplication>
#include <QStyle>

#include <algorithm>
#include <vector>

ZCResolucionIdsModel::ZCResolucionIdsModel(QObject* parent)
    : ZCTreeModel(parent), m_pregunta(QApplication::style()->standardIcon(QStyle::SP_MessageBoxQuestion))
{
    m_titulosColumnas << tr("Id sin resolver") << tr("Id resuelto");
}

void ZCResolucionIdsModel::Init(const ZCUsuariosIds* usuarios, ZCResolucionIds* elegidos,
                                ZCContenedorMapObjetos* contenedor)
{
    // The old nodes point into the previous list of keys, so list and tree have to change within
    // one reset.
    beginResetModel();
    m_usuarios = usuarios;
    m_elegidos = elegidos;
    m_contenedor = contenedor;
    m_claves = usuarios ? usuarios->keys() : QList<ZCIdentificadorTotal>();
    GetRoot()->ReinitRoot(nullptr);
    endResetModel();
}

void ZCResolucionIdsModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    if (!m_usuarios)
        return;
    if (item == GetRoot()) {
        // Sorts by type and then by readable text. The type is compared as text too, so type 12
        // comes before type 3; what matters is that a type stays together.
        std::vector<std::pair<QString, const ZCIdentificadorTotal*>> orden;
        for (const ZCIdentificadorTotal& clave : m_claves)
            orden.emplace_back(QString::number(clave.GetTipo()) + clave.ObtenerIDLegible(), &clave);
        // As the sort is stable, entries with equal text end up in the reverse of the order of the
        // keys.
        std::reverse(orden.begin(), orden.end());
        std::stable_sort(orden.begin(), orden.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
        // Loads the users at once, so the tree is complete after the root is loaded.
        for (const auto& clave : orden)
            CargarNodo(item->AddChild(const_cast<ZCIdentificadorTotal*>(clave.second), NodoSinResolver));
    } else if (item->GetTipo() == NodoSinResolver) {
        // The node's key came from this same map, so it is found without a check as long as the
        // map is not changed.
        const auto suyos = m_usuarios->constFind(*static_cast<const ZCIdentificadorTotal*>(item->GetData()));
        for (const ZCIdentificadorTotal& usuario : *suyos)
            item->AddChild(const_cast<ZCIdentificadorTotal*>(&usuario), NodoUsuario)->SetCargado(true);
    }
}

const ZCIdentificadorTotal* ZCResolucionIdsModel::GetIdTotal(const QModelIndex& index) const
{
    // The cast holds for both kinds of node, since each carries a ZCIdentificadorTotal.
    return index.isValid() ? static_cast<const ZCIdentificadorTotal*>(GetItem(index)->GetData()) : nullptr;
}

const ZCIdentificadorRef* ZCResolucionIdsModel::GetElegido(const ZCIdentificadorTotal& id) const
{
    const auto elegido = m_elegidos->constFind(id);
    return elegido == m_elegidos->cend() ? nullptr : &*elegido;
}

QVariant ZCResolucionIdsModel::data(const QModelIndex& index, int role) const
{
    const ZCIdentificadorTotal* id = GetIdTotal(index);
    if (!id || !m_usuarios)
        return {};
    if (index.column() == 0) {
        switch (role) {
        case Qt::DisplayRole: return id->ObtenerIDLegible();
        case Qt::DecorationRole: return GetGestorRecursos()->GetIcono(id->GetTipo());
        default: return {};
        }
    }
    if (GetTipoDato(index) != 1 || GetItem(index)->GetTipo() != NodoSinResolver)
        return {};
    const ZCIdentificadorRef* elegido = GetElegido(*id);
    // Three states: no entry is undecided and shows no text, an empty reference is a decision for
    // none and shows its own text, and both keep the question icon; a real reference shows its
    // identifier and the icon of the type.
    const bool alguno = elegido && !elegido->IsEmpty();
    switch (role) {
    case Qt::DisplayRole:
        return alguno ? elegido->ObtenerIDLegible() : elegido ? ZCEnumList::tr(".Ninguno") : QString();
    case Qt::EditRole: return elegido ? QVariant::fromValue(*elegido) : QVariant();
    case Qt::DecorationRole: return alguno ? GetGestorRecursos()->GetIcono(id->GetTipo()) : m_pregunta;
    default: return {};
    }
}

bool ZCResolucionIdsModel::setData(const QModelIndex& index, const QVariant& valor, int role)
{
    const ZCIdentificadorTotal* id = GetIdTotal(index);
    // Repeats the conditions of flags, since setData can be called without asking them first.
    if (role != Qt::EditRole || !id || !m_usuarios || GetTipoDato(index) != 1 ||
        GetItem(index)->GetTipo() != NodoSinResolver)
        return false;
    // Replaces an earlier choice or proposal for the same identifier.
    m_elegidos->insert(*id, valor.value<ZCIdentificadorRef>());
    emit dataChanged(index, index);
    return true;
}

Qt::ItemFlags ZCResolucionIdsModel::flags(const QModelIndex& index) const
{
    if (!index.isValid())
        return Qt::ItemIsEnabled;
    const bool editable = GetTipoDato(index) == 1 && GetItem(index)->GetTipo() == NodoSinResolver;
    return ZCTreeModel::flags(index) | (editable ? Qt::ItemIsEditable : Qt::NoItemFlags);
}

QModelIndex ZCResolucionIdsModel::buddy(const QModelIndex& index) const
{
    // Views ask for the buddy before they edit, so a click on the identifier opens the list beside
    // it. Rows of users are redirected too, but flags refuses them there.
    return index.isValid() && index.column() == 0 ? index.sibling(index.row(), 1) : index;
}

int ZCResolucionIdsModel::GetTipoDato(const QModelIndex& index) const { return index.column() == 1 ? 1 : -1; }

#include "moc_ZCResolucionIdsModel.cpp"
